/*
 * Follows the conquest of the neighbouring lands, which can succeed all at once by prayer or land
 * by land by supplies, and which fails after ten turns without help. The chance of total conquest
 * is set by hand in most tests, to make it certain or impossible, so that no result hangs on luck.
 * The tests also look at what the conquest leaves behind: cults, goodwill, broken talks, lasting
 * income and growth.
 */
#include "events/story/story_game.h"
#include "societies/diplomacy/talks.h"
#include "tasks/framework/task_template.h"

namespace {

class ConquestMedal : public testing::TestWithParam<MedalCase> {};

}

TEST_P(ConquestMedal, PrayersTakeAllLandsAtOnce)
{
    StoryGame game;
    game.Run("VarnuConquerTrial")->Set("_conquerTotalChances", 90);
    // One turn more than the case names, because the Step() below uses one up before the medal is
    // decided.
    game.OpenWith("VarnuConquerTrial", GetParam().TurnsLeft + 1);
    EXPECT_TRUE(game.Reads(GetParam().Medal)) << "the medal in reach counts the turn under way";
    game.Answer("Pray");
    game.Answer("Pray");
    // Two prayers lift the chance from 90 to certainty, and then there is nothing more to pray
    // for.
    EXPECT_TRUE(game.Button("Pray").IsLocked());
    game.Dismiss();
    game.SaveAndLoad();

    // A bare Step() instead of a whole turn keeps other income out of the figures. Luxury is read
    // between it and Settle(), which pays the reward.
    game.Game().FindEvent("VarnuConquerTrial")->Step();
    const float luxury = game.Stock("luxury");
    game.Settle();
    EXPECT_EQ(game.Globals().trial_finish_2, GetParam().Medal);
    EXPECT_EQ(game.Stock("luxury"), luxury + GetParam().Reward);
    EXPECT_TRUE(game.Achieved("TRIAL_2_2"));
    EXPECT_FALSE(game.Achieved("TRIAL_2_1"));
    EXPECT_FALSE(game.Achieved("TRIAL_2_3"));
}

// Gold needs 7 turns left, silver 4 to 6, and bronze covers the rest. With 0 left the trial is
// still won on its very last turn.
INSTANTIATE_TEST_SUITE_P(, ConquestMedal,
                         testing::Values(MedalCase{7, "gold", 60}, MedalCase{6, "silver", 40},
                                         MedalCase{4, "silver", 40}, MedalCase{3, "bronze", 20},
                                         MedalCase{0, "bronze", 20}));

TEST(VarnuConquerTrial, LandByLandAndThenTheScorpionDies)
{
    StoryGame game;
    game.Found("ED01", 10, "lion");
    game.Run("PrepareVarnuConquer");
    game.Wait(2);
    EXPECT_TRUE(game.SkipTo("event_prepare_varnu_conquer_title"));
    game.Wait(3);

    // Each land needs one supply more than the one before. The dearest costs 10 * 5 = 50
    // production, which the refilled stores can pay.
    for (const int suppliesToCertainty : {8, 9, 10}) {
        game.Dismiss();
        game.FillStores(100);
        game.Open("VarnuConquerTrial");
        int supplies = 0;
        // The button locks when the conquest of the next land is certain. The bound of 20 ends the
        // loop should it never lock.
        for (; supplies < 20 && !game.Button("Supply").IsLocked(); ++supplies)
            game.Answer("Supply");
        EXPECT_EQ(supplies, suppliesToCertainty);
        EXPECT_EQ(game.Stock("production"), 100 - 5 * supplies);
        // Set after the supplies and still without effect on them: the land falls by its own
        // chance, while the total chance is ruled out.
        game.Game().FindEvent("VarnuConquerTrial")->Set("_conquerTotalChances", -100); // no lucky omen
        game.Wait(1);
        EXPECT_TRUE(game.SkipTo("trial_varnu_conquered_title"));
    }
    EXPECT_TRUE(game.SkipTo("event_culture_union_win_gold_title"));
    EXPECT_TRUE(game.Achieved("TRIAL_2_1"));
    EXPECT_EQ(game.Cell("ED01").SocietyContext()->CultId(), "upper_varnu");
    EXPECT_EQ(game.Cell("ED01").SocietyContext()->PlayerRelationship().Level(), 70);

    game.Wait(1);
    EXPECT_GT(game.IncomeFrom("ScorpionNewKingdom", "culture"), 0);
    game.Wait(1);
    EXPECT_EQ(game.IncomeFrom("ScorpionDeath", "authority"), -0.5f);
}

TEST(VarnuConquerTrial, EndsOurTalksWithTheLandsThatItTakes)
{
    StoryGame game;
    const SocietyContext& lions = game.Found("ED01", 100, "lion");
    CellContext& region = game.Cell("ED01");
    region.SetWorkersCount(1);
    // The talks must really be under way, or their absence at the end would prove nothing.
    ASSERT_TRUE(TaskTemplate::CreateTaskFrom(std::make_shared<JoinSocietyTaskTemplate>(lions, region), region));
    const auto trial = game.Run("VarnuConquerTrial");
    trial->Set("_conquerTotalChances", 100);
    trial->Step();
    game.Settle();
    // Read through the reference taken before the conquest, so the society must be changed in
    // place and not replaced.
    ASSERT_EQ(lions.CultId(), "upper_varnu");
    EXPECT_FALSE(region.HasTask(JoinSocietyTaskTemplate::TaskName));
}

TEST(VarnuConquerTrial, WithoutHelpNoHarshLandFalls)
{
    StoryGame game({.Choices = {"start_land_hell"}});
    // Kept as a plain number, since the record is looked up afresh after the load.
    const float growth = game.Found("MH15").Record()->PopulationLimitIncrement;
    game.Run("VarnuConquerTrial");
    // Nine turns leave the trial open and the tenth loses it.
    game.Wait(9);
    EXPECT_EQ(game.Globals().trial_finish_2, "");
    game.Wait(1);
    EXPECT_EQ(game.Globals().trial_finish_2, "fail");
    EXPECT_EQ(game.IncomeFrom("VarnuConquerTrial", "authority"), -0.5f);
    game.Dismiss();
    game.SaveAndLoad();
    // The failure speeds up the growth of the tribe by half, and the load must neither lose that
    // nor apply it twice.
    EXPECT_FLOAT_EQ(game.Cell("MH15").SocietyContext()->Record()->PopulationLimitIncrement, growth * 1.5f);
}
