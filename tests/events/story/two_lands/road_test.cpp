/*
 * Plays the story by ending turns: the event Calendar is run once, and the tests then check which
 * pages, icons and results turn up on which turn. Each test starts some turns ahead of the date it
 * is about and steps on with Wait, which closes pages and wins battles, or with EndTurn, which
 * leaves them open to be read. Where the upper land is to be joined or annexed, BeginTheStory
 * comes first, and ExpectUnionWithoutWar can then carry the game on to turn 110. Outcomes are read
 * from the global event state and from the events the game has run.
 */
#include "events/story/two_lands/two_lands.h"
#include "societies/conquest/march.h"
#include "world/task_names.h"

// The calendar brings each link; the player only answers.

namespace {

/// The player may take in a people of the land, and the story begins.
void BeginTheStory(TwoLands& game)
{
    FindIn(game.Game().Techs, "tech_chiefdoms")->SetExplored();
    // Clears away whatever the new technology brings up, so that none of it is left among the
    // pages read later.
    game.Settle();
    game.AnswerAll();
    game.Begin("Calendar");
}

/// Ends a turn in which talks with the upper land succeed.
void JoinTheUpperLand(TwoLands& game)
{
    CellContext& cell = game.Cell("ED04");
    game.South().PlayerRelationship().SetLevelSilent(100);
    cell.SetThreatLevel(-100); // they agree at once
    ASSERT_TRUE(game.PlaceWorker(cell));
    ASSERT_TRUE(game.Press(cell, TaskNames::CreateSociety, SocietyAbilities::Join));
    // Wait would close the very pages that the callers go on to check, so the turn is ended by
    // hand.
    game.FillStores();
    game.EndTurn();
}

/// Closes the pages of this turn, and gives their headers.
std::vector<std::string> Read(TwoLands& game)
{
    std::vector<std::string> pages;
    // A battle page ends the reading and stays open for the caller to fight.
    for (; game.Dialog() && game.Dialog()->Layout != "battle"; game.CloseDialog())
        pages.push_back(game.ShownDialog());
    return pages;
}

/// The trial is held on turn 108, without a war, and not once more.
void ExpectUnionWithoutWar(TwoLands& game)
{
    while (game.Game().Turn() < 110) {
        game.FillStores();
        game.EndTurn();
        const bool isDue = game.Game().Turn() == 108;
        // The message has to be looked at before Read, which closes the page it stands on.
        EXPECT_EQ(game.Dialog() && Says(game.Dialog()->Message(), LM("trial_varnu_union_success_text_unfought", 240)),
                  isDue);
        // The flag counts as 1 or 0 here: exactly one such page on turn 108, and none on the turns
        // around it.
        EXPECT_EQ(std::ranges::count(Read(game), LM("event_culture_union_win_gold_title")), isDue);
    }
    EXPECT_TRUE(game.South().IsControlled());
    EXPECT_TRUE(game.Game().WasEventRun("NewKingdom"));
}

}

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
    // A counterattack won after a bribe does not earn TRIAL_3_3, whereas UnionMedals expects it
    // for one won without any.
    game.Answer("Bribe");
    game.Answer("CounterAttack");
    game.WinBattle();
    game.CloseAll();
    EXPECT_EQ(Global::GlobalsEvent().trial_finish_3, "gold");
    EXPECT_FALSE(game.Earned("TRIAL_3_3"));
    EXPECT_FALSE(raided.HasTask(TaskNames::UnderAttack));

    // Turn 123 is the goal however many turns went by above; from turn 109 this waits 14.
    game.Wait(123 - game.Game().Turn());
    EXPECT_TRUE(game.Game().WasEventEnded("NewKingdom"));
}

TEST(TwoLandsRoad, WhoRulesTheUpperLandHearsOfNoWar)
{
    TwoLands game(102);
    game.South().SetControlType(SocietyControlType::Controlled);
    const float goodwill = game.GoodwillOfSouth();
    // Empties the list, so that the check below sees only notices sent from here on.
    game.TakeNotices();
    game.Begin("Calendar");
    game.Wait(5);
    EXPECT_FALSE(IsOneOf(LM("trial_varnu_union_prepare_notification", 5), game.TakeNotices()));
    // Turn 107 becomes 108 without Wait, because the page of the victory must still be open below.
    game.EndTurn();
    EXPECT_FALSE(game.Game().WasEventRun("RiseOfNarmer") || game.Game().WasEventRun("UltimatumOfNarmer"));

    EXPECT_EQ(game.ShownDialog(), LM("event_culture_union_win_gold_title"));
    EXPECT_EQ(game.Dialog()->Message(), LM("trial_varnu_union_success_text_unfought", 240));
    game.Answer("ShowCompletedInfo");
    // Both pages bear the same header, so only the message tells that the answer has led on to the
    // second one.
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
        BeginTheStory(game);
        game.Wait(2);
        game.Open("UltimatumOfNarmer");
        // Closing the page leaves the ultimatum unanswered, which by itself would lose the trial
        // at the end of this turn. Joining the upper land in the same turn must win in both cases.
        stands ? game.Answer("Reject") : game.CloseAll();

        JoinTheUpperLand(game);
        ASSERT_TRUE(game.Dialog());
        EXPECT_EQ(game.Dialog()->Message(), LM("trial_varnu_union_success_text_unfought", 240)) << stands;
        game.CloseAll();
        EXPECT_TRUE(game.South().IsControlled());
        EXPECT_TRUE(game.Game().WasEventRun("NewKingdom"));
    }
}

TEST(TwoLandsRoad, WhoJoinsUsInTheTurnOfHisWordDoesNotSendIt)
{
    for (const int turn : {106, 107}) {
        // Joining ends a turn, so a start on turn 105 or 106 makes the people ours exactly on turn
        // 106 or 107.
        TwoLands game(turn - 1);
        BeginTheStory(game);
        JoinTheUpperLand(game);
        EXPECT_EQ(Read(game), std::vector{LM("dialogue_join_society_header")});
        EXPECT_EQ(game.South().Record()->ExtraArmy, 0);
        EXPECT_FALSE(game.IconOf("UltimatumOfNarmer"));
        game.SaveAndLoad();
        ExpectUnionWithoutWar(game);
    }
}

TEST(TwoLandsRoad, WhoWasOursWhenHisWordWasDueMustStillBeFoughtWhenHeBreaksFree)
{
    TwoLands game(106);
    BeginTheStory(game);
    JoinTheUpperLand(game);
    game.CloseAll();
    // Set free on turn 107, the upper land is an enemy again when turn 108 comes, and the trial
    // has to open.
    game.South().SetControlType(SocietyControlType::Independent);
    game.Wait(1);
    EXPECT_TRUE(game.Events().IsEventActive("VarnuUnionTrial"));
}

TEST(TwoLandsRoad, NarmersWordEndsWithTheBattleThatTakesHisCity)
{
    for (const bool isPutOff : {false, true}) {
        TwoLands game(100);
        // Times the march to arrive on turn 107, the day of the ultimatum. With a march of 3
        // turns, the story would begin on 104, the wait would reach 106, and the last turn would
        // bring the battle.
        game.SetTurn(107 - MarchKind::MarchDuration());
        BeginTheStory(game);
        ASSERT_TRUE(game.PlaceWorker(game.Cell("ED04")));
        ASSERT_TRUE(game.Press(game.Cell("ED04"), TaskNames::CreateSociety, SocietyAbilities::Annexation));
        game.Wait(MarchKind::MarchDuration() - 1);
        game.SetStock("army", 9000);
        game.FillStores();
        game.EndTurn();
        ASSERT_TRUE(game.Dialog() && game.Dialog()->Layout == "battle");
        if (isPutOff) {
            // Closing a battle page only puts the battle off; the ultimatum then shows, and its
            // icon stays until the delayed battle is won.
            game.CloseDialog();
            EXPECT_EQ(game.ShownDialog(), LM("trial_varnu_union_ultimatum_title"));
            game.CloseAll();
            EXPECT_TRUE(game.IconOf("UltimatumOfNarmer"));
            game.Open("DelayedBattle");
        }
        game.WinBattle();
        EXPECT_FALSE(IsOneOf(LM("trial_varnu_union_ultimatum_title"), Read(game)));
        EXPECT_FALSE(game.IconOf("UltimatumOfNarmer"));
        ExpectUnionWithoutWar(game);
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

    // Wait would win the battles, so the turns are ended by hand and each battle is fled.
    while (game.Game().Turn() < 202) {
        game.FillStores();
        game.EndTurn();
        // The comma runs CloseAll before every check, so pages that follow a flight are closed
        // too. At most three battles a turn are fled, which keeps the loop finite.
        for (int battles = 0; game.CloseAll(), game.Dialog() && battles < 3; ++battles)
            game.FleeBattle();
        // A fatal assertion inside a helper leaves only that helper; this check ends the test at
        // the first turn that went wrong.
        ASSERT_FALSE(testing::Test::HasFailure());
    }
    EXPECT_EQ(Global::GlobalsEvent().trial_finish_5, "fail");
    EXPECT_TRUE(game.Game().WasEventRun("KhasekhemwyProject"));
}
