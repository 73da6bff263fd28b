/*
 * Takes the late trials and the quests through their dialogs and pictures each one. A trial is run
 * as an event, Look checks its opening, Decide writes the deciding fields and ends it, and Look
 * then waits for the dialog of that outcome. All rounds share one game, so each must close its
 * dialogs before the next event is run.
 */
#include "core/rules/global.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "ui/window.h"

namespace {

class LateStory : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }
    static const EventDialog* Shown() { return EventDialogController::Instance().Shown(); }

    /// Closes what comes before the dialog with that header, looks at it, and closes it too.
    void Look(std::string_view headerKey, const QString& name)
    {
        // The condition does work of its own: each pass lets the game run on for 0.2 and hides a
        // dialog with another header, so earlier dialogs are worked off while it waits. Headers
        // are compared after LM, not as raw keys.
        ASSERT_TRUE(RunUntil([&] {
            Run(0.2);
            if (Shown() && Shown()->Header() != LM(headerKey))
                EventDialogController::Instance().HideDialog();
            return Shown() != nullptr;
        })) << headerKey;
        QTest::mouseMove(_window, {1, _window->height() / 2}); // away from the buttons and their tooltips
        Run(0.5);
        CheckTexts();
        Picture("late_" + name);
        EventDialogController::Instance().HideDialog();
    }
    /// Ends the trial with these fields.
    static void Decide(std::string_view id, std::initializer_list<std::pair<const char*, int>> fields)
    {
        // The trial must be running already, since the event found is dereferenced. The fields are
        // set before EndEvent because the outcome expected afterwards depends on them.
        const auto trial = Game().FindEvent(id);
        for (const auto& [name, value] : fields)
            trial->Set(name, Json(value));
        GameEventController::Instance().EndEvent(*trial);
    }
};

}

TEST_F(LateStory, TheLastThreeTrialsPictures)
{
    BeginGame();
    Answer();
    for (const char* id : {"food", "production", "luxury", "authority"})
        Game().ResourcesContext[id].SetCount(100);

    for (const bool isWon : {true, false}) {
        const QString result = isWon ? "won" : "lost";
        Game().RunEvent("PyramidsAgeTrial");
        Look("trial_pyramids_age_title", "pyramids");
        // isWon counts as 1 or 0, so SneferuCompletedCount is 8 in the won round and 7 in the lost
        // one, while the other two fields stay equal.
        Decide("PyramidsAgeTrial",
               {{"Duration", 7}, {"PyramidCompletedCount", 10}, {"SneferuCompletedCount", 7 + isWon}});
        Look(isWon ? "event_culture_union_win_silver_title" : "trial_pyramids_age_failed_title", "pyramids_" + result);

        Game().RunEvent("ReformsTrial");
        Look("trial_reforms_title", "reforms");
        // Again a single step decides: _reformProgress is 100 for a win and 99 for a loss.
        Decide("ReformsTrial", {{"Duration", 1}, {"_reformProgress", 99 + isWon}});
        Look(isWon ? "event_culture_union_win_bronze_title" : "trial_reforms_fail_title", "reforms_" + result);

        Game().RunEvent("FirstIntermediatePeriod");
        Look("trial_first_intermediate_period_title", "chaos");
        // Here the lower number wins: 60 ends well and 100 does not.
        Decide("FirstIntermediatePeriod", {{"_chaosPower", isWon ? 60 : 100}});
        Look(isWon ? "event_culture_union_win_silver_title" : "trial_first_intermediate_period_fail_title",
             "chaos_" + result);
        // A win brings two more dialogs, which are looked at in their order before the scores come
        // up.
        if (isWon) {
            Look("trial_first_intermediate_period_success_2_title", "farewell");
            Look("trial_first_intermediate_period_success_3_title", "what_came_after");
        }
        // ExitType is read only when the scores are on screen. Hiding them afterwards clears the
        // way for the lost round.
        ASSERT_TRUE(RunTo("scores/answer0"));
        EXPECT_EQ(Global::GlobalsEvent().ExitType, isWon ? "ShowScoresWin" : "ScoresFinalFail");
        EventDialogController::Instance().HideDialog();
    }
}

TEST_F(LateStory, TheQuestsOfTheLandPictures)
{
    BeginGame();
    Answer();
    const std::pair<const char*, const char*> quests[] = {{"QuestMemphisStone", "quest_memphis_stone_title"},
                                                          {"QuestSinaiCopper", "quest_sinai_copper_title"},
                                                          {"LowerNubiaConquest", "quest_lower_nubia_conquest_title"},
                                                          {"SethKingdomConquest", "quest_seth_kingdom_conquest_title"}};
    // The event's id also names the picture, so each quest gets a file of its own.
    for (const auto& [id, title] : quests) {
        Game().RunEvent(id);
        Look(title, id);
    }
}
