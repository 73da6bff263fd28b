/*
 * Leads the player through the end of a game: the scores, the farewell and what may follow. The
 * ShowScores methods record why the game ends and whether a restart was asked for, and ShowScores
 * builds the sheet from that record, which lets the quiz return to it without arguments. The
 * buttons name methods of this class or put actions into the effect queue. From there the player
 * leaves, watches the stopped game or goes on in the endless mode.
 */
#include "events/campaign/ending/game_event_with_utils.h"

#include "events/campaign/ending/ending.h"
#include "events/engine/event.h"
#include "tasks/land/animals/animals.h"

template const ClassInfo& ClassOf<Events::GameEventWithUtils>();

namespace Events {

namespace {

constexpr float EndlessCultCostIncrement = 10;

/// Who leaves a game that is over sees how it ended.
std::string_view ExitTypeOfMenu(std::string_view whileItRuns)
{
    // A won or lost game overrides the menu's own reason, so leaving after a victory shows the
    // victory sheet again.
    const Globals& globals = Global::GlobalsEvent();
    return !globals.is_game_ended ? whileItRuns : globals.is_game_won ? Ending::ByVictory : Ending::ByDefeat;
}

// The exit type decides which answers are offered. The restart flag matters only for a decided
// game, where it picks the last button: new game or exit.
std::vector<DialogButton> AnswersToScores(std::string_view exitType, bool isRestart)
{
    const DialogButton quiz{.Text = "ui_quiz", .Method = "Exam"},
        restart{.Text = "ui_new_game", .Tooltip = "ui_new_game_tooltip", .Method = "Restart"},
        exit{.Text = "ui_exit", .Method = "Exit"};
    if (exitType == Ending::ByRestart)
        return {quiz, restart};
    if (exitType == Ending::ByExit)
        return {quiz, exit};
    if (exitType == Ending::ByDeath)
        return {quiz,
                {.Text = "ui_continue", .Method = "EndGame"},
                {.Text = "general_gameover_end_choice_1", .Method = "Observe"}};
    if (exitType == Ending::ByVictory || exitType == Ending::ByDefeat)
        return {quiz, {.Text = "general_after_play_choice_1", .Method = "AfterPlay"}, isRestart ? restart : exit};
    // An exit type that matches none of the above leaves just the quiz.
    return {quiz};
}

void PlayMusicOfScores()
{
    constexpr std::string_view Tracks[] = {"event_music_loop", "event_music_loop2"};
    // A track of the scores that is already playing goes on, so coming back from the quiz does not
    // cut it off.
    if (!IsOneOf(MusicController::GetCurrentMusic(), Tracks))
        MusicController::SwitchMusic(Tracks[Random::Instance().Presentation.Value() > 0.5f ? 0 : 1]);
}

/// No cemetery, and no wonder but the two that found the capital.
bool HasBuiltNoTomb(const GameContext& game)
{
    // The two founding wonders are exempt only on the city map; on the Varnu map a wonder of any
    // name counts.
    const auto isOfTheDead = [](const CellContext::TaskPtr& task) {
        return task->Name() == Consts::Builds::Cemetery
               || (task->Record()->IsWonder && !IsOneOf(task->Name(), {"white_wall", "main_temple"}));
    };
    return !game.City->FindCellWhere([&](const CellContext& cell) {
        return std::ranges::any_of(cell.AssignedTasks(), isOfTheDead);
    }) && !game.Varnu->FindCellWhere(&CellContext::GetWonderTask);
}

}

int GameEventWithUtils::GetStartScores() const
{
    return Ending::StartScores();
}

// Despite its name this is the medals' share alone; the full total is this plus GetStartScores.
int GameEventWithUtils::GetFinalScores() const
{
    return Ending::MedalScores();
}

// Called from a menu, so the game may still be running or long decided; ExitTypeOfMenu tells the
// two apart.
void GameEventWithUtils::ShowScoresRestart()
{
    ShowScoresOf(ExitTypeOfMenu(Ending::ByRestart), true);
}

void GameEventWithUtils::ShowScoresExit()
{
    ShowScoresOf(ExitTypeOfMenu(Ending::ByExit), false);
}

// Sets the exit type of death, after which the game counts as decided.
void GameEventWithUtils::ShowScoresFail()
{
    ShowScoresOf(Ending::ByDeath, false);
}

void GameEventWithUtils::ShowScoresFinalFail()
{
    ShowScoresOf(Ending::ByDefeat, false);
}

void GameEventWithUtils::ShowScoresWin()
{
    // The rewards follow even in a game without scores, because the early return in ShowScores
    // leaves only that method.
    ShowScoresOf(Ending::ByVictory, false);
    RewardWin();
}

void GameEventWithUtils::ShowScoresOf(std::string_view exitType, bool restart)
{
    // Both have to be stored before ShowScores, which reads them for the buttons and for the lock
    // on closing.
    isRestart = restart;
    Global::GlobalsEvent().ExitType = exitType;
    ShowScores();
}

void GameEventWithUtils::ShowScores()
{
    PlayMusicOfScores();
    // Without scores the sheet is skipped and the closing event is queued straight away.
    if (!Ending::HasScores())
        return UI().ExecuteInQueue("EndGame");
    const Scores scores = Ending::CountScores();
    PlaySoundInQueue(scores.TotalResult > 0 ? EventSoundType::Positive : EventSoundType::Negative);
    EventDialog dialog = CreateScoresDialog(scores);
    dialog.Buttons = AnswersToScores(Global::GlobalsEvent().ExitType, isRestart);
    // A player who only opened the menu of a running game may close the sheet and play on; after a
    // decision he must answer.
    dialog.LockCloseButton = Ending::IsDecided();
    UI().ShowDialog(std::move(dialog));
}

void GameEventWithUtils::RewardWin()
{
    const Globals& globals = Global::GlobalsEvent();
    // Shortens the list below to a condition and a name; rewards are independent, so one missed
    // does not stop the rest.
    const auto rewardIf = [this](bool isEarned, std::string_view id) {
        if (isEarned)
            RewardAchieve(id);
    };
    RewardAchieve("WIN_ANY");
    rewardIf(!globals.RewardPopulationLimitFailed, "FINAL_WORKERS_LIMIT");
    rewardIf(GC().PopulationLimit() >= 100, "FINAL_WORKERS_MAX");
    rewardIf(!globals.CultActionActivated, "FINAL_GOD_NOUSE");
    rewardIf(!globals.CultWorshipped, "FINAL_GOD_ABJURER");
    rewardIf(HasBuiltNoTomb(GC()), "FINAL_NULL");
    // Rewards the ranks below the one reached: rank 4 gives WIN_1 to WIN_3, and rank 1 gives none.
    for (int ranksPassed = 1; ranksPassed < Ending::RankOf(GetStartScores() + GetFinalScores()); ++ranksPassed)
        RewardAchieve("WIN_" + std::to_string(ranksPassed));
    rewardIf(globals.SelectedStartBonusCult == "Horus", "WIN_HORUS");
    rewardIf(globals.SelectedStartBonusCult == "Ptah", "WIN_PTAH");
    rewardIf(globals.SelectedStartBonusCult == "Seth", "WIN_SETH");
    rewardIf(!globals.WasBattleLostOnce, "FINAL_BATTLE_ROYAL");
    rewardIf(!globals.WasAnimalKilled, "FINAL_ANIMAL_LOVER");
    rewardIf(AnimalsTaskTemplateHelper::AllAnimalsAreDomesticated(), "FINAL_ANIMAL_ARK");
}

void GameEventWithUtils::BeginGeneralGameOver()
{
    // Builds an action that holds the event by shared ownership until the click. The click itself
    // only queues the leaving, so it runs from the effect queue and not inside the dialog.
    const auto queued = [self = Shared(this)](void (GameEventWithUtils::*leave)()) {
        return [self, leave] { EffectQueue::Instance().AddAction(std::bind_front(leave, self)); };
    };
    PlaySoundInQueue(EventSoundType::Neutral);
    UI().ShowDialog(Ending::Farewell({
        {.Text = "general_gameover_end_choice_1", .Method = "Observe"},
        {.Text = "general_gameover_end_choice_3",
         .Tooltip = "ui_new_game_tooltip",
         .Action = queued(&GameEventWithUtils::Restart)},
        {.Text = "general_gameover_end_choice_2", .Action = queued(&GameEventWithUtils::Exit)},
        {.Text = "ui_quiz", .Method = "GameOverExam"},
    }));
}

// Leaves the map open to look at while play is stopped. The caption set by StopTheTurns also makes
// IsOver true from now on.
void GameEventWithUtils::Observe()
{
    MusicController::SwitchMusicToCurrentMap();
    Ending::StopTheTurns(UI());
    UI().LockButton("techs");
    UI().LockButton("cults");
}

void GameEventWithUtils::Exam()
{
    // Returns to the scores after the quiz and counts them afresh under the same exit type. The
    // shared pointer keeps the event alive meanwhile.
    UI().StartQuiz([self = Shared(this)] { self->ShowScores(); });
}

void GameEventWithUtils::GameOverExam()
{
    // Started from the farewell, so it returns there and not to the scores.
    UI().StartQuiz([self = Shared(this)] { self->BeginGeneralGameOver(); });
}

void GameEventWithUtils::EndGame()
{
    // Captures nothing and asks for the current game only when the queue runs it.
    EffectQueue::Instance().AddAction([] { GameContext::Current().RunEvent("GeneralGameoverEnd"); });
}

void GameEventWithUtils::AfterPlay()
{
    // Once the endless mode is on there is nothing left to offer, so a further click does nothing.
    if (Global::GlobalsEvent().EndlessModeEnabled)
        return;
    UI().ShowDialog(
        {.Header = "general_after_play_title",
         .Message = "general_after_play_descr",
         .Fresco = "courier_varnu",
         .Buttons = {{.Text = "ui_yes", .Tooltip = "general_after_play_yes_tooltip", .Method = "AfterPlay2"},
                     {.Text = "ui_no", .Tooltip = "general_after_play_no_tooltip", .Method = "Exit"}},
         .HasCloseButton = false,
         .OnRedCross = [self = Shared(this)] { // he has not left, so he plays on
             // Closing counts as a yes: the endless mode is switched on first, so that the game he
             // returns to is no longer over by decision.
             self->AfterPlay2();
             self->BackToGame();
         }});
}

void GameEventWithUtils::AfterPlay2()
{
    // Also takes the scores away, since HasScores is false in the endless mode.
    Global::SetEndlessModeEnabled(true);
    Global::GlobalsEvent().CultCostIncrement = EndlessCultCostIncrement;
    Global::GlobalsEvent().RandomEventsBlocked = false;
}

}
