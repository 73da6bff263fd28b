/*
 * Plays the civil war from the first murmurs through the growth of the separatists and the
 * division of the land to the trial and its endings. DividedLand starts the three events in their
 * order, and the tests then hold out for some turns, argue the separatists home, or win or lose
 * the final battle. The trial writes its medal into a global that survives a reload. Whatever the
 * ending, ExpectPeace checks that the measures of war have been undone.
 */
#include "events/story/civil_war/civil_war_trial.h"
#include "events/story/civil_war/separatists.h"
#include "events/story/two_lands/two_lands.h"
#include "societies/troubles/cell_states.h"
#include "world/task_names.h"

#include <set>

namespace {

const std::string& CivilWarResult()
{
    return Global::GlobalsEvent().trial_finish_5;
}

std::size_t RestlessRegions(TwoLands& game)
{
    return game.Game().Varnu->CellsWithTask(SeparatismTaskTemplate::TaskName).size();
}

/// The united land has split, and the trial has begun.
class DividedLand : public TwoLands {
public:
    DividedLand() : TwoLands(189)
    {
        // The south starts as ours with our god, so that the division has something to split off
        // and ExpectPeace can check that both come back.
        South().SetCultId("horus");
        South().SetControlType(SocietyControlType::Controlled);
        Begin("CivilWarSeparatism");
        Begin("CivilWarVarnuDivision");
        Begin("CivilWarTrial");
    }

    /// A mighty army beats every raid.
    void Hold(int turns)
    {
        // The army is refilled before every turn, so losses in one raid cannot decide the next.
        // With 0 turns nothing happens, which the medal case without any waiting relies on.
        for (; turns > 0; --turns) {
            SetStock("army", 9000);
            Wait(1);
        }
    }

    void ExpectPeace()
    {
        CloseAll();
        EXPECT_TRUE(South().IsControlled());
        EXPECT_EQ(South().CultId(), "horus");
        EXPECT_FALSE(South().Record()->ArmyIncrementLocked);
        EXPECT_FALSE(Global::GlobalsEvent().CivilWar_DisableWarActions);
        // Goes back to 1 from the 0.5 that holds during the division.
        EXPECT_EQ(Game().EconomyArmyConsumption(), 1);
        EXPECT_FALSE(Events().IsEventActive("CivilWarEconomy"));
        EXPECT_EQ(RestlessRegions(*this), 0u);
        EXPECT_FALSE(Cell("ED03").HasTask(TaskNames::UnderAttack));
        EXPECT_TRUE(Game().WasEventRun("KhasekhemwyProject"));
    }
};

}

TEST(Separatism, FollowsFiveTurnsOfMurmurAndGrowsForFour)
{
    TwoLands game(179);
    game.FinishEarlyQuests();
    game.Begin("CivilWarPrepare");
    game.Wait(4);
    // Keeps the army from growing in the turn that follows, so that the tenth can be foreseen:
    // 3019 gives 301, rounded down.
    game.South().Record()->ArmyIncrementLocked = true;
    game.South().SetArmy(3019);
    game.Wait(1);
    EXPECT_EQ(game.South().Army(), 301);
    EXPECT_EQ(game.GoodwillOfSouth(), 60);
    EXPECT_EQ(RestlessRegions(game), 7u);

    // The growth has to carry on from the save for its full four turns.
    game.SaveAndLoad();
    for (int turn = 0; turn < 4; ++turn) {
        const int before = game.South().Army();
        // The growth is random, from 380 to 420 in steps of ten, and so is checked against the set
        // of possible values.
        game.Wait(1);
        EXPECT_TRUE(std::set({380, 390, 400, 410, 420}).contains(game.South().Army() - before));
    }
    EXPECT_FALSE(game.IconOf("CivilWarSeparatismGrowth"));
    EXPECT_EQ(CivilWarResult(), "");
}

TEST(Separatism, ASkippedTrialStaysSkippedWhenTheQuestsAreFinishedAfterwards)
{
    TwoLands game(179);
    // The early quests are not finished yet, which is why the trial is skipped. That decision must
    // hold when they are finished a moment later.
    game.Run("CivilWarPrepare");
    EXPECT_EQ(game.ShownDialog(), LM("trial_skip_title"));
    game.CloseAll();
    game.FinishEarlyQuests();
    game.SetTurn(187);
    game.Begin("Calendar");
    game.Wait(2);
    for (const char* id : {"CivilWarSeparatism", "CivilWarVarnuDivision", "CivilWarTrial"})
        EXPECT_FALSE(game.Game().WasEventRun(id)) << id;
}

TEST(Separatism, WithoutFaithThereIsNoWar)
{
    TwoLands game(184);
    game.Begin("CivilWarSeparatism");
    game.South().SetArmy(900);
    game.Cell("ED05").SetPopulation(10'000);
    // Set before FillStores, which leaves the army alone: the sum below still starts from 100.
    game.SetStock("army", 100);
    game.FillStores();
    game.Run("CivilWarSeparatismGrowth");

    game.Answer("Suppress");
    // One Suppress takes 200 of the 10'000 people, 5 of our army and 40 of the separatists.
    EXPECT_EQ(game.Cell("ED05").Population(), 9800);
    EXPECT_FLOAT_EQ(game.Stock("army"), 95);
    EXPECT_EQ(game.South().Army(), 860);
    // Pressed until a single worker is left, at which point the button must lock and not take the
    // last one.
    game.AnswerTimes(10, "Suppress");
    EXPECT_EQ(game.Game().Population(), 1);
    EXPECT_TRUE(game.Dialog()->Buttons[2].IsLocked());

    game.AnswerTimes(2, "Reform");
    EXPECT_EQ(CivilWarResult(), "");
    game.Answer("Reform");
    EXPECT_EQ(game.ShownDialog(), LM("trial_civil_war_skipped_header"));
    EXPECT_EQ(CivilWarResult(), "bronze");
    EXPECT_TRUE(Global::GlobalsEvent().CivilWarSkipped);
    // Three reforms at rising prices, 15, 20 and 25, cost 60, and the reward gives back 10, which
    // leaves 950.
    EXPECT_EQ(game.Stock("production"), 1000 - 15 - 20 - 25 + 10);
    EXPECT_EQ(game.Stock("luxury"), 1005);
    EXPECT_EQ(game.GoodwillOfSouth(), 100);
    EXPECT_EQ(RestlessRegions(game), 0u);
    EXPECT_FALSE(game.South().Record()->ArmyIncrementLocked);
    EXPECT_TRUE(game.Earned("TRIAL_5_1") && !game.Earned("TRIAL_5_2"));
}

TEST(Division, APerishedUpperLandRisesAgainAndTakesTheSouth)
{
    TwoLands game(188);
    // With the people of the south gone, the division has to raise a new one and take its regions
    // from whoever holds them now.
    game.Service().RemoveSociety(game.South().SocietyId());
    game.Found("ED09", 50, "falcon");
    game.Holder("ED01").SetCultId("horus");
    const int limit = game.Game().PopulationLimit();
    game.Begin("CivilWarVarnuDivision");

    EXPECT_EQ(game.South().GetSocietyCellsCount(), 6);
    EXPECT_TRUE(game.South().IsIndependent());
    EXPECT_EQ(game.GoodwillOfSouth(), 0);
    EXPECT_EQ(game.Holder("ED01").CultId(), "hare");
    EXPECT_TRUE(Global::GlobalsEvent().CivilWar_DisableWarActions);
    EXPECT_EQ(game.Game().EconomyArmyConsumption(), 0.5f);
    EXPECT_EQ(game.Game().PopulationLimit(), limit + 3);
    // The larger population limit belongs to the war economy and must go with it, down to the very
    // number from before.
    game.Events().EndEvent("CivilWarEconomy");
    EXPECT_EQ(game.Game().PopulationLimit(), limit);
}

TEST(Division, TheSeparatistsReturnToTheirOwnGodAlsoWithoutTheNorth)
{
    TwoLands game(188);
    game.South().SetCultId("horus");
    game.South().SetControlType(SocietyControlType::Controlled);
    // Passes a region of the south to the people of the north, so that the split starts with fewer
    // regions in separatist hands.
    game.Service().AddCellToSociety(game.Cell("ED04"), game.Holder("ED01"));
    game.Begin("CivilWarVarnuDivision");
    EXPECT_EQ(game.South().CultId(), SocietyContext::UpperVarnuCult);
    EXPECT_EQ(game.GoodwillOfSouth(), 10);
}

TEST(CivilWar, RaidsKingsAndTheAssaultComeOnTheirTurns)
{
    DividedLand game;
    std::map<int, std::string> seen;
    for (int step = 1; step <= 11; ++step) {
        game.SetStock("army", 9000);
        game.FillStores();
        const int before = game.South().Army();
        game.EndTurn();
        for (const char* id : {"CivilWarAiRaid", "CivilWarFinalBattle"})
            if (game.Events().GetEvent(id)->Duration == 2)
                seen[step] = id;
        if (game.Dialog() && game.Dialog()->Layout == "battle") {
            // Fleeing ends the battle without a victory, and the raids go on as planned.
            game.FleeBattle();
            seen[step] += "battle";
        }
        game.CloseAll();
        // A new king shows as exactly 200 more in the army over the step. Appending to the entry
        // of the same step gives texts such as "battle and king".
        if (game.South().Army() == before + 200)
            seen[step] += " and king";
        if (step == 1)
            game.SaveAndLoad();
    }
    // The last raid comes at step 9 without a king. The assault is announced at step 11 and so
    // falls on turn 13, which the tests below count on.
    EXPECT_EQ(seen, (std::map<int, std::string>{{1, "CivilWarAiRaid"},
                                                {3, "battle and king"},
                                                {4, "CivilWarAiRaid"},
                                                {6, "battle and king"},
                                                {7, "CivilWarAiRaid"},
                                                {9, "battle"},
                                                {11, "CivilWarFinalBattle"}}));
}

TEST(CivilWar, WhoMakesPeaceReadsWhoseRaidIsCalledOff)
{
    DividedLand game;
    game.Hold(1);
    ASSERT_TRUE(game.Events().IsEventActive("CivilWarAiRaid"));
    // Built before peace is made, because the south then returns to our god and its name would
    // come out differently.
    const std::string news = LM("event_attack_cancelled_description", game.South().CultOnlyName());
    // Few enough that two arguments win over the last of them.
    game.South().SetArmy(70);
    game.FillStores();
    game.Open("CivilWarTrial");
    game.AnswerTimes(2, "Argue");
    // The notice may come behind other dialogs. If it never comes, the loop stops after 20 and the
    // checks that follow fail.
    for (int shown = 0; game.Dialog() && game.ShownDialog() != LM("event_attack_cancelled_header") && shown < 20;
         ++shown)
        game.CloseDialog();
    ASSERT_TRUE(game.Dialog());
    EXPECT_EQ(game.Dialog()->Message(), news);
}

struct PeaceMedal {
    // Both sides of each border are tested: 6 turns still bring gold and 7 silver, 10 still silver
    // and 11 bronze.
    int TurnsUsed;
    const char* Medal;
    float Production, Luxury;
};
class CivilWarMedals : public testing::TestWithParam<PeaceMedal> {};

TEST_P(CivilWarMedals, TalkingTheLastOneHomeIsGradedByTheTurnsUsed)
{
    DividedLand game;
    game.Hold(GetParam().TurnsUsed);
    game.SaveAndLoad();
    game.South().SetArmy(70);
    game.FillStores();
    game.SetStock("army", 7);
    game.Open("CivilWarTrial");
    game.AnswerTimes(2, "Recruit");
    game.Answer("Buy");
    // Two recruitings and one purchase add 100 men to the 7.
    EXPECT_EQ(game.Stock("army"), 107);
    game.AnswerTimes(2, "Argue");

    EXPECT_EQ(CivilWarResult(), GetParam().Medal);
    EXPECT_EQ(game.Stock("food"), 1000 - 10 - 15 + 10);
    // The two recruitings cost 10 and 15, so with gold the stock is 1000 - 25 + 120 = 1095.
    EXPECT_EQ(game.Stock("production"), 1000 - 10 - 15 + GetParam().Production);
    EXPECT_EQ(game.Stock("luxury"), 1000 - 5 + GetParam().Luxury);
    EXPECT_TRUE(game.Earned("TRIAL_5_2") && !game.Earned("TRIAL_5_3"));
    EXPECT_EQ(game.Earned("TRIAL_5_4"), GetParam().TurnsUsed < 3) << "the first raid is fought on the third turn";
    game.ExpectPeace();
    // The hired men leave when peace comes, and the 7 from before the war remain.
    EXPECT_EQ(game.Stock("army"), 7);
}

INSTANTIATE_TEST_SUITE_P(, CivilWarMedals,
                         testing::Values(PeaceMedal{0, "gold", 120, 90}, PeaceMedal{6, "gold", 120, 90},
                                         PeaceMedal{7, "silver", 80, 60}, PeaceMedal{10, "silver", 80, 60},
                                         PeaceMedal{11, "bronze", 40, 30}));

TEST(CivilWar, AWonFinalBattleIsBronze)
{
    DividedLand game;
    // The final battle falls on the thirteenth turn, and the refilled army wins it.
    game.Hold(13);
    EXPECT_EQ(CivilWarResult(), "bronze");
    EXPECT_TRUE(game.Earned("TRIAL_5_2") && game.Earned("TRIAL_5_3"));
    game.ExpectPeace();
}

TEST(CivilWar, ALostFinalBattleCostsPeopleAndCultureAndStillUnitesTheLand)
{
    DividedLand game;
    game.Hold(12);
    game.SaveAndLoad();
    // Brings up the battle without answering it. The populations are set only now, so that the
    // turn cannot change them before the loss is counted.
    game.EndTurn();
    game.Cell("ED01").SetPopulation(20'000);
    game.Cell("ED02").SetPopulation(500);
    game.FleeBattle();

    EXPECT_EQ(game.ShownDialog(), LM("event_culture_union_fail_title"));
    EXPECT_EQ(CivilWarResult(), "fail");
    EXPECT_EQ(game.Cell("ED01").Population(), 20'000 - 12'051);
    // The loss stops at 1, so a region is never emptied by it.
    EXPECT_EQ(game.Cell("ED02").Population(), 1);
    EXPECT_FALSE(game.Earned("TRIAL_5_2"));
    game.ExpectPeace();
    game.SaveAndLoad();
    // Looked up after the reload, to show that the loss of culture is part of the save.
    const auto trial = game.Game().GetEvent<Events::CivilWarTrial>();
    const SourceContext* loss = game.Resource("culture").GetSourceById(trial->ModelID());
    ASSERT_TRUE(loss);
    EXPECT_EQ(loss->Production() - loss->Consumption(), -Global::GetCultureProductionByTurn());
}

TEST(CivilWar, ALastSeparatistDoesNotMarchOnTheCapital)
{
    DividedLand game;
    game.Hold(12);
    ASSERT_TRUE(game.Cell("ED03").HasTask(TaskNames::UnderAttack));
    // Adds the difference to 1, whatever the amount is: with 900 separatists it adds -899. One
    // alone is too few for the assault, which must be called off at once.
    Separatists::Add(1 - Separatists::Amount());
    EXPECT_FALSE(game.Cell("ED03").HasTask(TaskNames::UnderAttack));
}

TEST(CivilWar, WithoutItsFinalBattleItIsWon)
{
    DividedLand game;
    game.Hold(12);
    // With the assault gone nothing is left to fight, and the next turn has to end the trial as a
    // win instead of leaving it open.
    game.South().CancelAllAttacks("icon_fist", true);
    game.Wait(1);
    EXPECT_EQ(CivilWarResult(), "bronze");
    game.ExpectPeace();
}
