/*
 * Plays the reforms trial from turn 265 by pressing its dialog buttons, then compares stocks,
 * fields of the event and achievements with worked sums. The fixture opens the dialog with known
 * stores. To reach an ending quickly, some tests write progress or duration straight into the
 * event. Progress outlives closing the dialog and a reload.
 */
#include "events/story/story_game.h"
#include "events/world/economy/consumption.h"

namespace {

/// Turn 265, with the dialog of the trial open.
struct Reforms : StoryGame {
    static constexpr auto Id = "ReformsTrial";

    explicit Reforms(const char* god = "start_spirits_evil") : StoryGame({.Choices = {god}})
    {
        SetTurn(265);
        FillStores(2000);
        SetStock("decentralization", 5);
        Run(Id);
        EXPECT_TRUE(SkipTo("trial_reforms_title"));
    }

    GameEvent& Trial() { return *Game().FindEvent(Id); }
    int Field(std::string_view name) { return Trial().Get<int>(name); }
    float RotFactor() { return Game().GetEvent<Events::Rot>()->LuxuryConsumption()->ConsBuff(); }
};

class ReformsMedal : public testing::TestWithParam<MedalCase> {};

}

TEST(ChildrenOfRa, BringCultureAndThenDecentralization)
{
    StoryGame game;
    game.Resource("decentralization").SetIsUnlocked(false);
    game.Run("RaChildrenReforms");
    EXPECT_EQ(game.IncomeFrom("RaChildrenReforms", "culture"), 20);
    EXPECT_FALSE(game.Resource("decentralization").IsUnlocked());
    game.Dismiss();
    EXPECT_TRUE(game.Resource("decentralization").IsUnlocked());
}

TEST(ReformsTrial, PassesFiveStagesOnItsWayToGold)
{
    Reforms game;
    std::vector<int> stagesAt;
    for (int change = 1; change <= 20; ++change) {
        game.Answer("Change");
        // A stage page takes the place of the trial's own title. A Change counts for 5 points, so
        // the fifth brings 25, and the twentieth brings 100, which ends the trial and must not be
        // taken for a stage.
        if (change < 20 && game.ShownDialog() != LM("trial_reforms_title")) {
            stagesAt.push_back(change * 5);
            game.Answer("ShowDialog");
        }
        if (change == 10) {
            game.Dismiss();
            game.SaveAndLoad();
            game.Open(game.Id);
        }
    }
    EXPECT_EQ(stagesAt, (std::vector{25, 40, 55, 70, 85}));
    EXPECT_EQ(game.Field("_rejectReformValue"), 5 + 20 - 2 - 2);
    EXPECT_EQ(game.Field("_rejectReformChance"), 10);
    // Twenty prices from 20 to 115 in steps of 5 add up to (20 + 115) * 10 = 1350, so with the 120
    // gained 770 is left.
    EXPECT_EQ(game.Stock("food"), 2000 - (20 + 115) * 10 + 4 * 30);
    EXPECT_EQ(game.Stock("decentralization"), 5 + 1 + 3);
    EXPECT_FLOAT_EQ(game.RotFactor(), 0.8f);
    EXPECT_EQ(game.ShownDialog(), LM("event_culture_union_win_gold_title"));
    EXPECT_TRUE(game.Achieved("TRIAL_7_1") && game.Achieved("TRIAL_7_2") && game.Achieved("TRIAL_7_3"));
}

TEST_P(ReformsMedal, GoesByTheTurnsLeft)
{
    const auto [turnsLeft, medal, reward] = GetParam();
    Reforms game;
    game.Answer("Seth");
    // The five stages are behind us and 4 points are missing, which is what one Create adds.
    game.Trial().Set("_reformProgress", Json(96));
    game.Trial().Set("_reformState", Json(5));
    game.OpenWith(game.Id, turnsLeft);
    game.Answer("Create");
    EXPECT_EQ(game.Globals().trial_finish_7, medal);
    EXPECT_EQ(game.Stock("decentralization"), 5 + reward);
    EXPECT_FALSE(game.Achieved("TRIAL_7_2") || game.Achieved("TRIAL_7_3"));
}

INSTANTIATE_TEST_SUITE_P(, ReformsMedal,
                         testing::Values(MedalCase{5, "gold", 3}, MedalCase{4, "silver", 2}, MedalCase{3, "silver", 2},
                                         MedalCase{2, "bronze", 1}));

TEST(ReformsTrial, StallsWhenRejectionIsCertainAndIsLost)
{
    Reforms game;
    for (int office = 1; office <= 8; ++office) {
        game.Answer("Create");
        // Create adds 4 points, so the seventh reaches 28 and is the first past the stage at 25.
        if (office == 7)
            game.Answer("ShowDialog");
    }
    // Eight prices from 30 to 44 in steps of 2 make 296.
    EXPECT_EQ(game.Stock("luxury"), 2000 - (30 + 44) * 4);
    EXPECT_TRUE(game.Button("Create").IsLocked() && game.Button("Change").IsLocked());
    game.Wait(1);
    EXPECT_EQ(game.Field("_reformProgress"), 32 - 5);
    // Less than the 5 points lost in a turn, to show that progress stops at 0.
    game.Trial().Set("_reformProgress", Json(3));
    game.Trial().Duration = 1;
    game.Wait(1);
    EXPECT_TRUE(game.SkipTo("trial_reforms_fail_title"));
    EXPECT_EQ(game.Field("_reformProgress"), 0);
    EXPECT_EQ(game.Globals().trial_finish_7, "fail");
    EXPECT_EQ(game.IncomeFrom(game.Id, "culture"), -Global::GetCultureProductionByTurn());
    EXPECT_FLOAT_EQ(game.RotFactor(), 0.9f);
    EXPECT_FALSE(game.Achieved("TRIAL_7_1"));
}

TEST(ReformsTrial, PtahCutsThePrices)
{
    Reforms game("start_spirits_neutral");
    game.Answer("Change");
    game.Answer("Ptah");
    // A tenth off, rounded down: 30 becomes 27, and 25, the price after one Change, becomes 22.
    EXPECT_EQ(game.Field("_createCost"), 27);
    EXPECT_EQ(game.Field("_changeCost"), 22);
    EXPECT_EQ(game.Field("_rejectReformChance"), 15);
    EXPECT_EQ(game.Stock("production"), 2000 - 20 - 20);
}

TEST(ReformsTrial, HorusGuardsUntilNothingCanBeLost)
{
    Reforms game("start_spirits_frendly");
    game.SetStock("army", 500);
    for (int guard = 0; guard < 4; ++guard)
        game.Answer("Horus");
    EXPECT_EQ(game.Field("_rejectReformValue"), 0);
    EXPECT_FALSE(game.Reads("-0%"));
    EXPECT_EQ(game.Field("_rejectReformChance"), 5);
    // Four guards but three payments, 50 + 52 + 54 = 156: the fourth takes no army, since nothing
    // is left to lower.
    EXPECT_EQ(game.Stock("army"), 500 - 50 - 52 - 54);
}
