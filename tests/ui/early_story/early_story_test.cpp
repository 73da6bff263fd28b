/*
 * Starts early quests and trials by name, checks the texts of each dialog they open, takes a
 * picture of it and closes it. WinAndLose brings a trial to both of its ends and leaves the
 * dialogs to Read, whose page number runs on through the whole test.
 */
#include "events/engine/event.h"
#include "ui/window.h"

namespace {

class EarlyStoryWindow : public Window {
protected:
    static GameContext& Game() { return GameContext::Current(); }

    /// Looks at each dialog that comes, and closes it.
    void Read(const QString& what)
    {
        for (int page = 0; page < 10; ++page) {
            Run(1);
            // Two things end the wait: a dialog that can be closed, or an idle queue, which means
            // that this part of the story is over.
            ASSERT_TRUE(RunUntil([&] {
                Run(0.5);
                return CanPress("closeEvent") || EffectQueue::Instance().IsIdle();
            }));
            if (!CanPress("closeEvent"))
                return;
            Run(0.5);
            CheckTexts();
            // The number comes before the name and is padded, as in early_story_01_settlement, so
            // the pictures sort in the order of the story.
            Picture(QString("early_story_%1_%2").arg(++_pages, 2, 10, QChar('0')).arg(what));
            Click("closeEvent");
        }
    }

    /// Holds the trial twice: the field decides the first for the player, and the second runs out.
    void WinAndLose(const char* trialId, const char* field, const Json& won, const Json& open)
    {
        const auto trial = Game().RunEvent(trialId);
        Read(trialId);
        trial->Set(field, won);
        Read("won");
        // The field goes back to its undecided value first, or the second run would start out as
        // won.
        trial->Set(field, open);
        Game().RunEvent(trialId);
        for (int opening = 0; opening < 2; ++opening) {
            ASSERT_TRUE(RunTo("closeEvent"));
            EventDialogController::Instance().HideDialog();
            Run(1);
        }
        // With no time left, the undecided trial is to end as lost.
        trial->Duration = 0;
        Read("lost");
    }

    int _pages = 0;
};

}

TEST_F(EarlyStoryWindow, QuestsAndTrialsPictures)
{
    BeginGame();
    for (const auto& resource : Game().ResourcesContext.Resources()) {
        resource->SetIsUnlocked(true);
        resource->SetCount(20);
    }
    Game().FindEvent("QuestNewSociety")->SafeCall("ShowDialog");
    Read("settlement");
    Game().SetPopulationLimit(20);
    Game().SetPopulation(5);
    Read("assimilation");

    WinAndLose("CultureUnion", "_currentDoubt", 0, 10);
    WinAndLose("VarnuConquerTrial", "_isWin", true, false);
    Game().RunEvent("RoyalCrisisDrought");
    WinAndLose("RoyalCrisisTrial", "_currentAuthority", 75, 0);

    Game().RunEvent("QuestNationRise");
    Game().RunEvent("QuestNewChiefdom");
    Game().SkipTrial("trial_royal_crisis_title", false);
    Game().RunEvent("NewKingdom")->Set("ByCheat", true);
    Read("kingdom");
}
