/*
 * Closes the campaign, from the loss of the whole population or the outcome of the last trial to
 * the farewell dialog. The two trial outcomes only queue a score method of their base class by
 * name, and the death of all does so too unless the endless mode is on. The farewell picks its
 * text and buttons from whether play may go on and from the ExitType kept in the globals.
 */
#include "events/campaign/ending/ending.h"
#include "events/campaign/ending/game_event_with_utils.h"
#include "events/engine/event.h"

namespace Events {

/// Waits from the first turn until nobody is left.
class GeneralGameoverAllDead : public GameEventWithUtils {
public:
    bool CanWeStart() override { return GC().Population() < 1; }

    void Begin() override
    {
        PlaySoundInQueue(EventSoundType::Negative);
        UI().ExecuteInQueue([] { MusicController::SwitchMusic("event/event_music_loop4active_negative"); });
        UI().ShowDialog({.Header = "general_gameover_alldead_title",
                         .Message = "general_gameover_alldead_descr",
                         .Fresco = "gameover_all_dead"});
        // The endless mode skips the scores and goes to the farewell directly. Otherwise the
        // scores are queued, so that they wait their turn behind what is already in the queue.
        if (Global::GlobalsEvent().EndlessModeEnabled)
            BeginGeneralGameOver();
        else
            UI().ExecuteInQueue("ShowScoresFail");
    }

    BOOST_DESCRIBE_CLASS(GeneralGameoverAllDead, (GameEventWithUtils), (), (), ())
};

// This event only informs. The number fills the title and the text, and the class counts no turns
// itself.
class LastTrialWarning : public GameEvent {
public:
    static constexpr int TurnsLeft = 10;

    void Begin() override
    {
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = LM("event_last_trial_warning_title", TurnsLeft),
                         .Message = LM("event_last_trial_warning_text", TurnsLeft),
                         .Fresco = "last_trial"});
    }

    BOOST_DESCRIBE_CLASS(LastTrialWarning, (GameEvent), (), (), ())
};

/// These two bring the final scores back.
class LastTrialFail : public GameEventWithUtils {
public:
    // The method is named, not called, so the scores take their place in the queue. Quiz::Leave
    // also runs this event, to return to the scores of a failed trial.
    void Begin() override { UI().ExecuteInQueue("ShowScoresFinalFail"); }

    BOOST_DESCRIBE_CLASS(LastTrialFail, (GameEventWithUtils), (), (), ())
};

class LastTrialSuccess : public GameEventWithUtils {
public:
    void Begin() override { UI().ExecuteInQueue("ShowScoresWin"); }

    BOOST_DESCRIBE_CLASS(LastTrialSuccess, (GameEventWithUtils), (), (), ())
};

/// The farewell that every early end leads to. Whoever only leaves a game without scores comes here too.
class GeneralGameoverEnd : public GameEvent {
public:
    void Begin() override
    {
        // Three cases follow. If play may not go on, the game is over and gets the farewell. If it
        // may and ExitType is a restart or an exit, the leaving text is shown. If it may and
        // ExitType is anything else, the farewell is shown, but with the button to continue.
        const bool isOver = !Ending::MayPlayOn();
        const bool isLeaving = !isOver && IsOneOf(Global::GlobalsEvent().ExitType, {Ending::ByRestart, Ending::ByExit});
        if (isOver)
            Ending::StopTheTurns(UI());
        PlaySoundInQueue(EventSoundType::Neutral);
        // Observe and Continue have opposite conditions, so exactly one of them is visible.
        UI().ShowDialog((isLeaving ? Ending::Leaving : Ending::Farewell)({
            {.Text = "general_gameover_end_choice_1", .Method = "Observe", .Visible = isOver},
            {.Text = "general_after_play_choice_1", .Method = "Continue", .Visible = !isOver},
            {.Text = "general_gameover_end_choice_3", .Tooltip = "ui_new_game_tooltip", .Method = "Restart"},
            {.Text = "general_gameover_end_choice_2", .Method = "Exit"},
            {.Text = "ui_quiz", .Method = "Exam"},
        }));
    }

    // Offered only when the game is over: the map's own music returns, while the turns stay
    // stopped.
    void Observe()
    {
        MusicController::SwitchMusicToCurrentMap();
        Ending::StopTheTurns(UI());
    }
    // If ExitType stayed set, the next run of this event would again take the player for someone
    // who is leaving.
    void Continue() { Global::GlobalsEvent().ExitType.clear(); } // he has not left
    void Restart() { UI().NewGame(); }
    void Exit() { UI().BackToMainMenu(); }
    void Exam()
    {
        // The callback finds the event by name in the current game and captures nothing, so it
        // does not depend on this object still existing. A new run also works out the buttons
        // again.
        UI().StartQuiz([] { GameContext::Current().RunEvent("GeneralGameoverEnd"); });
    }

    BOOST_DESCRIBE_CLASS(GeneralGameoverEnd, (GameEvent), (Observe, Continue, Restart, Exit, Exam), (), ())
};

}

template const ClassInfo& ClassOf<Events::GeneralGameoverAllDead>();
template const ClassInfo& ClassOf<Events::LastTrialWarning>();
template const ClassInfo& ClassOf<Events::LastTrialFail>();
template const ClassInfo& ClassOf<Events::LastTrialSuccess>();
template const ClassInfo& ClassOf<Events::GeneralGameoverEnd>();
