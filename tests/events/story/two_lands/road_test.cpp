#include "events/story/two_lands/two_lands.h"
#include "world/task_names.h"

// The calendar brings each link; the player only answers.

TEST(TwoLandsRoad, FromNarmersRiseToTheKingdom)
{
    TwoLands game(105);
    game.Begin("Calendar");
    game.Wait(2);
    game.Open("UltimatumOfNarmer");
    game.Answer("Reject");
    game.Wait(2);
    ASSERT_EQ(Global::GlobalsEvent().NarmerWeakeningCells.size(), 1u);
    CellContext& raided = game.Cell(Global::GlobalsEvent().NarmerWeakeningCells[0]);
    EXPECT_TRUE(raided.HasTask(TaskNames::UnderAttack));

    game.SetStock("army", 5000);
    game.Open("VarnuUnionTrial");
    game.Answer("Bribe");
    game.Answer("CounterAttack");
    game.WinBattle();
    game.CloseAll();
    EXPECT_EQ(Global::GlobalsEvent().trial_finish_3, "gold");
    EXPECT_FALSE(game.Earned("TRIAL_3_3"));
    EXPECT_FALSE(raided.HasTask(TaskNames::UnderAttack));

    game.Wait(123 - game.Game().Turn());
    EXPECT_TRUE(game.Game().WasEventEnded("NewKingdom"));
}

TEST(TwoLandsRoad, WhoRulesTheUpperLandHearsOfNoWar)
{
    TwoLands game(102);
    game.South().SetControlType(SocietyControlType::Controlled);
    const float goodwill = game.GoodwillOfSouth();
    game.TakeNotices();
    game.Begin("Calendar");
    game.Wait(5);
    EXPECT_FALSE(IsOneOf(LM("trial_varnu_union_prepare_notification", 5), game.TakeNotices()));
    game.EndTurn();
    EXPECT_FALSE(game.Game().WasEventRun("RiseOfNarmer") || game.Game().WasEventRun("UltimatumOfNarmer"));

    EXPECT_EQ(game.ShownDialog(), LM("event_culture_union_win_gold_title"));
    EXPECT_EQ(game.Dialog()->Message(), LM("trial_varnu_union_success_text_unfought", 240));
    game.Answer("ShowCompletedInfo");
    EXPECT_EQ(game.ShownDialog(), LM("event_culture_union_win_gold_title"));
    EXPECT_EQ(game.Dialog()->Message(), LM("trial_varnu_union_completed_info_text"));
    game.CloseAll();
    EXPECT_EQ(Global::GlobalsEvent().trial_finish_3, "gold");
    EXPECT_EQ(game.GoodwillOfSouth(), goodwill);
    EXPECT_TRUE(game.Game().WasEventRun("NewKingdom"));
}

TEST(TwoLandsRoad, WhomTheUpperLandJoinsBeforeTheWarHasWon)
{
    for (const bool stands : {true, false}) {
        TwoLands game(105);
        FindIn(game.Game().Techs, "tech_chiefdoms")->SetExplored();
        game.Settle();
        game.AnswerAll();
        game.Begin("Calendar");
        game.Wait(2);
        game.Open("UltimatumOfNarmer");
        stands ? game.Answer("Reject") : game.CloseAll();

        CellContext& cell = game.Cell("ED04");
        game.South().PlayerRelationship().SetLevelSilent(100);
        cell.SetThreatLevel(-100); // they agree at once
        ASSERT_TRUE(game.PlaceWorker(cell));
        ASSERT_TRUE(game.Press(cell, TaskNames::CreateSociety, SocietyAbilities::Join));
        game.FillStores();
        game.EndTurn();
        ASSERT_TRUE(game.Dialog());
        EXPECT_EQ(game.Dialog()->Message(), LM("trial_varnu_union_success_text_unfought", 240)) << stands;
        game.CloseAll();
        EXPECT_TRUE(game.South().IsControlled());
        EXPECT_TRUE(game.Game().WasEventRun("NewKingdom"));
    }
}

TEST(TwoLandsRoad, WhoIgnoresTheCivilWarLosesItAndTheStoryGoesOn)
{
    TwoLands game(178);
    game.FinishEarlyQuests();
    game.South().SetCultId("horus");
    game.South().SetControlType(SocietyControlType::Controlled);
    game.Begin("Calendar");
    game.Wait(11);
    EXPECT_TRUE(game.Events().IsEventActive("CivilWarTrial"));
    EXPECT_GT(game.South().Army(), 4 * 380);

    while (game.Game().Turn() < 202) {
        game.FillStores();
        game.EndTurn();
        for (int battles = 0; game.CloseAll(), game.Dialog() && battles < 3; ++battles)
            game.FleeBattle();
        ASSERT_FALSE(testing::Test::HasFailure());
    }
    EXPECT_EQ(Global::GlobalsEvent().trial_finish_5, "fail");
    EXPECT_TRUE(game.Game().WasEventRun("KhasekhemwyProject"));
}
