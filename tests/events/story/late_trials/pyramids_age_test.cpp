/*
 * Tests the age of pyramids, a trial won by what two other quests build: ten pyramids and eight
 * houses of Sneferu, or ten works of either kind in one game mode. AgeOfPyramids starts it and
 * offers two ways to fill the counts: Raise() completes real wonders through their quest, while
 * EndQuests() writes the numbers and ends both quests. The tests cover announcement and skipping,
 * the medals, and the reforms and enforcement whose effects must vanish with a defeat.
 */
#include "events/campaign/wonders/pyramid_quests.h"
#include "events/story/late_trials/pyramids_age.h"
#include "events/story/story_game.h"
#include "tasks/land/exploring/expeditions.h"

namespace {

/// Turn 223: Sneferu has spoken, and the dialog of the trial is open.
struct AgeOfPyramids : StoryGame {
    static constexpr auto Id = "PyramidsAgeTrial";

    // The trial starts through the event before it, and its title has to come up among the
    // dialogs. EXPECT is used because a constructor cannot leave by ASSERT.
    explicit AgeOfPyramids(const GameStart& start = {}) : StoryGame(start)
    {
        SetTurn(223);
        Events().GetEvent("ForthDynasty")->Duration = 29;
        Run("PyramidsAgeSnofruRise");
        EXPECT_TRUE(SkipTo("trial_pyramids_age_title"));
    }

    Events::PyramidsAgeTrial& Trial() { return *Game().GetEvent<Events::PyramidsAgeTrial>(); }
    /// Finishes the next wonders of a quest at once.
    void Raise(std::string_view questId, int count)
    {
        const auto quest = std::dynamic_pointer_cast<Events::WonderQuest>(Events().GetEvent(questId));
        for (int built = 0; built < count; ++built) {
            Dismiss();
            quest->RemoveSite();
            quest->CompleteCurrentWonderBase(Cell(quest->CurrentTaskCell()));
            Settle();
        }
        Dismiss();
    }
    /// Both quests end with so much built.
    void EndQuests(int pyramids, int houses)
    {
        Dismiss();
        Trial().PyramidCompletedCount = pyramids;
        Trial().SneferuCompletedCount = houses;
        Events().EndEvent("ForthDynastyPyramids");
        Events().EndEvent("SnofruPlaces");
        Settle();
    }
};

class PyramidsMedal : public testing::TestWithParam<MedalCase> {};

}

TEST(PyramidsAge, IsAnnouncedOrSkipped)
{
    StoryGame game;
    game.Run("PyramidsAgePrepare");
    // With the early quests open the trial is skipped. The same event run again after they are
    // finished announces it, five turns ahead.
    EXPECT_EQ(game.Dismiss(), std::vector{LM("trial_skip_title")});
    game.FinishEarlyQuests();
    game.Run("PyramidsAgePrepare");
    EXPECT_EQ(game.TakeNotices(), std::vector{LM("trial_pyramids_age_prepare_title", 5)});
}

TEST(PyramidsAge, StaysSkippedWhenTheQuestsAreFinishedAfterwards)
{
    StoryGame game({.Choices = {"company_full"}});
    game.Run("PyramidsAgePrepare");
    game.Dismiss();
    game.FinishEarlyQuests();
    game.SaveAndLoad();
    // This would normally lead on to the trial, but the skip was decided earlier and has to hold
    // through the load, although its reason is gone by now.
    game.Run("ForthDynasty");
    game.Dismiss();
    EXPECT_FALSE(game.Game().WasEventRun("PyramidsAgeSnofruRise"));
}

TEST(PyramidsAge, IsWonByWhatTheTwoQuestsBuild)
{
    AgeOfPyramids game;
    game.Raise("SnofruPlaces", 8);
    game.Raise("ForthDynastyPyramids", 4);
    game.SaveAndLoad();
    const std::string progress = game.Open(game.Id);
    // Progress made before the load must still be counted. All eight houses stand, so the search
    // for another is locked, while six pyramids are to come.
    ASSERT_TRUE(game.Reads("Pyramids: 4 of 10\nHouses of Sneferu: 8 of 8")) << progress;
    EXPECT_TRUE(game.Button("FindSneferu").IsLocked());
    game.Answer("FindPyramid");
    game.Raise("ForthDynastyPyramids", 6);
    EXPECT_EQ(game.Globals().trial_finish_6, "gold");
    EXPECT_TRUE(game.Achieved("TRIAL_6_1") && game.Achieved("TRIAL_6_2") && game.Achieved("TRIAL_6_3"));
    EXPECT_FALSE(game.IconOf(game.Id));
}

TEST(PyramidsAge, AsksForTenWorksInAllAmongVisitors)
{
    AgeOfPyramids game({.Choices = {"mode_ufo"}});
    EXPECT_EQ(game.Dialog()->Buttons.size(), 4u);
    EXPECT_TRUE(game.Reads("0 of 10"));
    // Two pyramids and eight houses would be far too little in the usual game, but here they add
    // up to ten.
    game.EndQuests(2, 8);
    EXPECT_EQ(game.Globals().trial_finish_6, "gold");
    EXPECT_TRUE(game.Reads("10 of 10"));
}

TEST_P(PyramidsMedal, GoesByTheTurnsLeft)
{
    const auto [turnsLeft, medal, reward] = GetParam();
    AgeOfPyramids game;
    game.Answer("Enforce");
    // Emptied after the enforcement has been paid, so the stores below show the rewards and
    // nothing else.
    game.FillStores(0);
    game.Trial().Duration = turnsLeft;
    game.EndQuests(10, 8);
    EXPECT_EQ(game.Globals().trial_finish_6, medal);
    EXPECT_EQ(game.Stock("food"), reward);
    EXPECT_EQ(game.Stock("production"), reward);
    EXPECT_EQ(game.Stock("authority"), 140);
    // One enforcement is enough to forfeit this. The win above, without any, does earn it.
    EXPECT_FALSE(game.Achieved("TRIAL_6_2"));
    EXPECT_EQ(game.Achieved("TRIAL_6_3"), turnsLeft == 19);
}

// Gold needs 10 turns left and silver 5, and below that it is bronze. The case of 19 is there for
// TRIAL_6_3.
INSTANTIATE_TEST_SUITE_P(, PyramidsMedal,
                         testing::Values(MedalCase{19, "gold", 180}, MedalCase{10, "gold", 180},
                                         MedalCase{9, "silver", 120}, MedalCase{5, "silver", 120},
                                         MedalCase{4, "bronze", 60}));

TEST(PyramidsAge, ReformsAndDrivingLastUntilItIsLost)
{
    AgeOfPyramids game;
    game.FillStores(1000);
    StrategicResourcesExpeditionTemplate::PutOn(game.Cell("ED03"));
    const auto expedition = [&] { return game.Cell("ED03").GetTask(StrategicResourcesExpeditionTemplate::TaskName); };
    // Put beyond the halved duration of 5 on purpose, to see what becomes of an expedition that is
    // already further along.
    expedition()->Progress = 6;
    for (int reform = 1; reform <= 10; ++reform) {
        game.Answer("Reform");
        // These three reforms lead to a page of their own, from which the player has to return
        // before the next answer.
        if (reform == 2 || reform == 4 || reform == 6)
            game.Answer("GoToTrial");
    }
    // Nine prices climb by 6 from 10 to 58, and the tenth reform takes 50 where the row would give
    // 64. Together that is 356 food.
    EXPECT_EQ(game.Stock("food"), 1000 - (10 + 16 + 22 + 28 + 34 + 40 + 46 + 52 + 58 + 50));
    EXPECT_TRUE(game.Button("Reform").IsLocked());
    EXPECT_EQ(game.Game().GetExpeditionDuration(), 5);
    EXPECT_EQ(game.Globals().RaidsBuffFromTrial, 110);
    // Halving 10 to 5 would fall behind the progress of 6, so this expedition gets 7 and still has
    // one turn to go.
    EXPECT_EQ(expedition()->Complexity, 7);
    EXPECT_EQ(game.IncomeFrom("ReformIncreaseAdministration", "culture"), Global::GetCultureProductionByTurn());
    EXPECT_EQ(game.IncomeFrom("ReformIncreaseCultRa", "food"), -4);
    EXPECT_EQ(game.IncomeFrom("ReformPharaohNames", "authority"), 2);

    game.Answer("Enforce");
    game.Answer("Enforce");
    EXPECT_EQ(game.Stock("authority"), 1000 - 5 - 8);
    game.Dismiss();
    game.SaveAndLoad();
    // Two enforcements yield 2 production and 1 luxury each, every turn, and must go on after the
    // load.
    EXPECT_EQ(game.IncomeFrom(game.Id, "production"), 4);
    EXPECT_EQ(game.IncomeFrom(game.Id, "luxury"), 2);

    game.Trial().PyramidCompletedCount = 10;
    // One house short: ten pyramids do not make up for it in the usual game.
    game.Trial().SneferuCompletedCount = 7;
    game.Trial().Duration = 0;
    // The fields were written from outside, so the events have to be told to look at their state
    // again before Settle().
    game.Events().MarkDirty();
    game.Settle();
    EXPECT_EQ(game.ShownDialog(), LM("trial_pyramids_age_failed_title"));
    EXPECT_EQ(game.Globals().trial_finish_6, "fail");
    // Even the defeat pays 135 authority at once, on top of the 987 left by the enforcements, but
    // it then costs 3 each turn.
    EXPECT_EQ(game.Stock("authority"), 987 + 135);
    EXPECT_EQ(game.IncomeFrom(game.Id, "authority"), -3);
    EXPECT_EQ(game.IncomeFrom(game.Id, "production"), 0);
    EXPECT_EQ(game.Globals().RaidsBuffFromTrial, 0);
    EXPECT_EQ(game.Game().GetExpeditionDuration(), 10);
    // The expedition under way gets its full length back as well, not only those sent out later.
    EXPECT_EQ(expedition()->Complexity, 10);
}

TEST(PyramidsAge, OffersAnArchitectAndEndsWhenItIsIgnored)
{
    AgeOfPyramids game;
    game.Wait(1);
    EXPECT_TRUE(game.Game().WasEventRun("RandomArchitect"));
    // Shortens the wait: the next turn is the last, and with nothing built it must end in failure.
    game.Trial().Duration = 1;
    game.Wait(1);
    EXPECT_EQ(game.Globals().trial_finish_6, "fail");
}
