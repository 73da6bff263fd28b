/*
 * Tries the peoples of the lower land, the ultimatum and the union trial, starting their events by
 * name instead of waiting for the calendar. The trial ends by a counterattack, by the decisive
 * battle or without either, and its outcome is read through UnionResult. Begun on turn 108, it
 * leaves nine turns to act, and the end of the next brings the decisive battle on turn 118. Wait
 * would win that battle by itself, so the last turn is ended by hand wherever the page must stay
 * open. The scenes at the top prepare the state their events need.
 */
#include "combat/war_layout.h"
#include "core/game_controller.h"
#include "events/story/quests/new_kingdom.h"
#include "events/story/two_lands/two_lands.h"
#include "events/story/union/union_trial.h"
#include "scenes.h"
#include "world/task_names.h"

namespace {

// Gives a reference to the live global, so each call sees the result as it stands at that moment.
const std::string& UnionResult()
{
    return Global::GlobalsEvent().trial_finish_3;
}

/// Up to the turn on which the battle for the capital is shown.
void WaitForNarmer(TwoLands& game, float army)
{
    game.Begin("VarnuUnionTrial");
    game.Wait(9);
    game.SaveAndLoad();
    const std::string warning = game.Open("DecisiveBattle");
    // The warning must name the enemy's army as it is now, so a test that wants a certain figure
    // sets it before calling this helper.
    EXPECT_TRUE(Says(warning, std::to_string(game.South().Army())) && Says(warning, "delta")) << warning;
    game.CloseAll();
    // Set only after the nine turns, so that nothing in them can change the army that goes into
    // the battle.
    game.SetStock("army", army);
    game.EndTurn();
    ASSERT_TRUE(game.Dialog() && game.Dialog()->Layout == "battle");
    EXPECT_EQ(UnionResult(), "");
}

}

// LowerVarnuIndependency cannot start while all three lower regions are ruled, so one of them is
// set free.
EVENT_SCENE("LowerVarnuIndependency", "LowerVarnuStrengthening")
{
    game.Cell("ED01").SocietyContext()->SetControlType(SocietyControlType::Independent);
}

EVENT_SCENE("VarnuUnionTrial", "DecisiveBattle")
{
    Global::GlobalsEvent().UltimatumAccepted = false;
    SocietyContext::UpperVarnu()->SetControlType(SocietyControlType::Independent);
    // The decisive battle belongs to a running trial, which therefore has to be started first.
    if (event.ID == "DecisiveBattle")
        game.Run("VarnuUnionTrial");
}

TEST(LowerLand, FreeRegionsBecomeChiefdomsAndKeepTheirNewWarriors)
{
    TwoLands game(80);
    EXPECT_FALSE(GameEventController::CanStart(*game.Events().GetEvent("LowerVarnuIndependency")));
    game.Holder("ED01").SetControlType(SocietyControlType::Independent);
    game.Wait(1);
    // Read after a turn has ended, so the growth of that turn is already in the base and the
    // difference below comes from the two events alone.
    const int army = game.Holder("ED01").Army();

    game.Begin("LowerVarnuIndependency");
    game.Begin("LowerVarnuStrengthening");
    EXPECT_EQ(game.Holder("ED01").CultId(), "ed01_chiefdom");
    EXPECT_EQ(game.Holder("ED02").CultId(), "lion");
    EXPECT_EQ(game.Holder("ED01").Army(), army + 30 + 50);
    game.Wait(1);
    // At least, not exactly: the people may grow in this turn, but the 80 new warriors must not be
    // lost.
    EXPECT_GE(game.Holder("ED01").Army(), army + 30 + 50);

    const int south = game.South().Army();
    game.Begin("RiseOfNarmer");
    EXPECT_EQ(game.South().Army(), south + 2 * 200);
}

TEST(Ultimatum, RejectedItOpensTheWar)
{
    TwoLands game(107);
    // Run leaves the page open for the price to be read; Begin would close it.
    game.Run("UltimatumOfNarmer");
    const std::string price = game.Dialog()->Buttons.at(1).Tooltip();
    EXPECT_TRUE(Says(price, "16") && Says(price, "delta")) << price;
    game.Answer("Reject");
    EXPECT_FALSE(game.IconOf("UltimatumOfNarmer")) << "the answer cannot be taken back";
    game.Wait(1);
    EXPECT_EQ(UnionResult(), "");
    EXPECT_TRUE(GameEventController::CanStart(*game.Events().GetEvent("VarnuUnionTrial")));
}

TEST(Ultimatum, AcceptedItLosesTheTrialAtOnce)
{
    TwoLands game(107);
    game.Run("UltimatumOfNarmer");
    game.Answer("Accept");
    // No turn is ended between the answer and this page, so the loss must follow from the answer
    // itself.
    EXPECT_EQ(game.ShownDialog(), LM("trial_varnu_conquer_failed_title"));
    EXPECT_EQ(UnionResult(), "fail");
    EXPECT_FALSE(GameEventController::CanStart(*game.Events().GetEvent("VarnuUnionTrial")));
}

TEST(Ultimatum, UnansweredItGivesNarmerTheLowerLandUntilTheCapitalStands)
{
    TwoLands game(107);
    // The worker stands there only so that the loss of the region can be seen to send him away.
    ASSERT_TRUE(game.PlaceWorker(game.Cell("ED01")));
    game.South().PlayerRelationship().SetLevelSilent(10);
    game.Begin("UltimatumOfNarmer");
    // The ultimatum is still unanswered here, so its pending end has to survive saving and
    // loading.
    game.SaveAndLoad();
    game.Wait(1);

    EXPECT_EQ(UnionResult(), "fail");
    EXPECT_FALSE(GameEventController::CanStart(*game.Events().GetEvent("VarnuUnionTrial")));
    EXPECT_TRUE(game.Game().WasEventRun("NewKingdom"));
    EXPECT_NEAR(game.GoodwillOfSouth(), 90, 2);
    // Addresses are compared: both regions must belong to the very same society as the upper land,
    // not merely to one with an equal cult. ED03 keeps a society of its own and changes its cult,
    // until it is "horus" again at the end.
    EXPECT_EQ(&game.Holder("ED01"), &game.South());
    EXPECT_EQ(&game.Holder("ED02"), &game.South());
    EXPECT_EQ(game.Cell("ED01").WorkersCount(), 0);
    EXPECT_EQ(game.Holder("ED03").CultId(), "upper_varnu");

    game.SaveAndLoad();
    // Fetched after the load, so that the flag set further down lands on the event of the loaded
    // game.
    const auto failed = game.Game().GetEvent<Events::VarnuUnionTrialFailed>();
    // Looks the resource up at each call, so it also holds for the game loaded later. A resource
    // counts as cut while it has a source under the failed trial's id.
    const auto isCut = [&](const char* id) { return game.Resource(id).GetSourceById(failed->ModelID()) != nullptr; };
    EXPECT_TRUE(isCut("food") && isCut("production") && isCut("luxury"));
    EXPECT_FALSE(isCut("culture"));
    Global::GlobalsEvent().InefficiencyModifier = 1;
    game.Holder("ED03").UpdateCellResources(game.Cell("ED03"));
    ASSERT_TRUE(game.PlaceWorker(game.Cell("ED03")));
    failed->MenesProjectEnded = true;
    game.Settle();
    game.CloseAll();
    // Income taken before the load is compared with income after it. If the region's yield came
    // back only on loading, the two would differ.
    const float income = game.Resource("food").Production();
    game.SaveAndLoad();
    EXPECT_EQ(game.Resource("food").Production(), income) << "the capital's region yields again at once";
    EXPECT_FALSE(isCut("food") || isCut("production") || isCut("luxury"));
    EXPECT_EQ(game.Holder("ED03").CultId(), "horus");
}

TEST(UnionTrial, FortifyingAndBribingChangeTheArmiesAndGrowDearer)
{
    TwoLands game(108);
    game.Holder("ED01").SetArmy(100);
    game.Holder("ED02").SetArmy(100);
    // Of the two peoples with 100 warriors, ED02 gets the cult of the upper land, and the sum
    // further down holds only one hundred.
    game.Holder("ED02").SetCultId("upper_varnu");
    game.Holder("ED03").SetArmy(0);
    game.South().SetArmy(101);
    game.SetStock("army", 100);
    game.Begin("VarnuUnionTrial");
    EXPECT_EQ(game.GoodwillOfSouth(), 10);
    game.SetStock("production", 11 + 13 + 15 + 17);
    game.SetStock("luxury", 6 + 7 + 7);

    game.Open("VarnuUnionTrial");
    game.Answer("Fortify");
    // The stock of 100 stands at 103 after the first fortifying. The sum is 103 + 121.8 = 224.8,
    // and the fraction is dropped.
    EXPECT_EQ(game.Game().GetEvent<Events::VarnuUnionTrial>()->GetPlayerArmy(), 224); // 103 + 0.6 × (103 + 100)
    game.AnswerTimes(2, "Fortify");
    game.AnswerTimes(2, "Bribe");
    EXPECT_EQ(game.South().Army(), 101 - 4 - 3);
    // Three fortifyings cost 11 + 13 + 15 = 39 of the 56, and two bribes cost 6 + 7 = 13 of the
    // 20. Both buttons are locked with 17 and 7 left.
    EXPECT_EQ(game.Stock("production"), 17);
    EXPECT_EQ(game.Stock("luxury"), 7);
    EXPECT_TRUE(game.Dialog()->Buttons[1].IsLocked() && game.Dialog()->Buttons[2].IsLocked());
    game.CloseAll();
    game.Wait(1);
    EXPECT_EQ(game.South().Army(), 94) << "no army grows during the war";
}

TEST(UnionTrial, BribesGrowDearerAlsoOnTheMildestLand)
{
    TwoLands game(108, {.Choices = {"start_land_paradise"}});
    game.Begin("VarnuUnionTrial");
    // Three bribes at 4, 5 and 6 use up the 15 exactly. A price that stood still at 4 would leave
    // 3 over.
    game.SetStock("luxury", 4 + 5 + 6);
    game.Open("VarnuUnionTrial");
    game.AnswerTimes(3, "Bribe");
    EXPECT_EQ(game.Stock("luxury"), 0);
}

TEST(UnionTrial, EndsTheTalksWithTheEnemy)
{
    TwoLands game(108);
    FindIn(game.Game().Techs, "tech_chiefdoms")->SetExplored();
    game.Settle();
    game.AnswerAll();
    game.South().PlayerRelationship().SetLevelSilent(100);
    CellContext& cell = game.Cell("ED04");
    ASSERT_TRUE(game.PlaceWorker(cell));
    ASSERT_TRUE(game.Press(cell, TaskNames::CreateSociety, SocietyAbilities::Join));
    // Makes sure the talks are under way, since otherwise their absence after the trial begins
    // would prove nothing.
    ASSERT_TRUE(cell.HasTask(TaskNames::JoinSociety));
    game.Begin("VarnuUnionTrial");
    EXPECT_EQ(game.GoodwillOfSouth(), 20);
    EXPECT_FALSE(cell.HasTask(TaskNames::JoinSociety));
}

TEST(UnionTrial, NamesTheArmiesThatEachOfItsBattlesWillMeet)
{
    TwoLands game(108);
    game.SetStock("army", 120);
    game.Begin("VarnuUnionTrial");
    game.Open("VarnuUnionTrial");
    // Both texts are copied on the first turn of the trial, and the figures of the two later
    // battles are then looked for in them.
    const std::string page = game.Dialog()->Message();
    game.Answer("ShowHelp");
    const std::string help = game.Dialog()->Message();
    const auto expectNamed = [&](int army) {
        for (const std::string& text : {page, help})
            EXPECT_TRUE(Says(text, " " + std::to_string(army) + " <icon=sword/>")) << army << '\n' << text;
    };
    game.CloseAll();

    game.Holder("ED03").SetControlType(SocietyControlType::Independent); // so that the attack can be called off
    game.Open("VarnuUnionTrial");
    game.Answer("CounterAttack");
    ASSERT_TRUE(WarLayout::Shown());
    expectNamed(WarLayout::Shown()->Player.Figure);
    expectNamed(WarLayout::Shown()->Enemy.Figure);
    game.CloseDialog();
    // The region is ruled again before the turns go on, so the decisive battle is met in the state
    // the page was written for.
    game.Holder("ED03").SetControlType(SocietyControlType::Controlled);

    game.Wait(9);
    game.EndTurn();
    ASSERT_TRUE(WarLayout::Shown());
    expectNamed(WarLayout::Shown()->Enemy.Figure);
    // The page read on turn 108 must already have named turn 118, the day of the battle.
    EXPECT_TRUE(Says(page, " " + std::to_string(game.Game().Turn())));
}

TEST(UnionTrial, WarnsWhereARetreatLosesIt)
{
    TwoLands game(108);
    game.Begin("VarnuUnionTrial");
    // The order matters: a retreat while the capital is not ours leaves the trial running for the
    // second pass, and the retreat of the second pass ends it.
    for (const bool isCapitalOurs : {false, true}) {
        game.Holder("ED03").SetControlType(isCapitalOurs ? SocietyControlType::Controlled
                                                         : SocietyControlType::Independent);
        game.Open("VarnuUnionTrial");
        game.Answer("ShowHelp");
        EXPECT_TRUE(Says(game.Dialog()->Message(),
                         LM(isCapitalOurs ? "trial_varnu_union_help_defending" : "trial_varnu_union_help_attacking")));
        game.CloseAll();
        game.Open("VarnuUnionTrial");
        game.Answer("CounterAttack");
        const DialogButton& retreat = game.Dialog()->Buttons[2];
        EXPECT_EQ(Says(retreat.Tooltip(), LM("trial_varnu_conquer_failed_title")), isCapitalOurs);
        game.Answer(retreat.Text());
        EXPECT_EQ(game.Game().GetEvent<Events::VarnuUnionTrial>()->IsRun(), !isCapitalOurs);
    }
}

// One case: the turns ended before the attack, the medal it must bring, and the culture gained
// with it.
struct UnionMedal {
    int TurnsUsed;
    const char* Medal;
    float Culture;
};
class UnionMedals : public testing::TestWithParam<UnionMedal> {};

TEST_P(UnionMedals, AWonCounterAttackIsGradedByTheTurnsLeft)
{
    TwoLands game(108);
    game.Begin("VarnuUnionTrial");
    game.Wait(GetParam().TurnsUsed);
    // The number of turns used decides the medal, so it has to come through a load unchanged.
    game.SaveAndLoad();
    game.SetStock("army", 5000);
    // Read after the waiting, so that the culture of those turns is not taken for the reward.
    const float culture = game.Stock("culture");
    game.Open("VarnuUnionTrial");
    game.Answer("CounterAttack");
    game.WinBattle();
    game.CloseAll();

    EXPECT_EQ(UnionResult(), GetParam().Medal);
    EXPECT_FLOAT_EQ(game.Stock("culture"), culture + GetParam().Culture);
    EXPECT_TRUE(game.Earned("TRIAL_3_2") && game.Earned("TRIAL_3_3") && !game.Earned("TRIAL_3_1"));
    EXPECT_FALSE(game.Cell("ED03").HasTask(TaskNames::UnderAttack));
    EXPECT_FALSE(game.South().Record()->ArmyIncrementLocked);
    EXPECT_TRUE(game.Game().WasEventRun("NewKingdom"));
    EXPECT_TRUE(game.Game().GetEvent<Events::NewKingdom>()->VarnuConquered);
}

// Takes the edges of the grades: 3 turns are the last for gold, 4 and 6 bound silver, 7 and 9
// bound bronze. After 9 turns the counterattack is still possible, one turn ahead of the decisive
// battle.
INSTANTIATE_TEST_SUITE_P(, UnionMedals,
                         testing::Values(UnionMedal{3, "gold", 240}, UnionMedal{4, "silver", 160},
                                         UnionMedal{6, "silver", 160}, UnionMedal{7, "bronze", 80},
                                         UnionMedal{9, "bronze", 80}));

TEST(UnionTrial, IsWonAtOnceWhenNarmersCityIsRuledAndALateReportChangesNothing)
{
    TwoLands game(108);
    game.South().SetControlType(SocietyControlType::Dependent);
    const float culture = game.Stock("culture");
    game.Begin("VarnuUnionTrial");
    // Reports a lost battle after the trial is already won. The gold must stand, and the 240
    // culture must have been paid once.
    game.Game().GetEvent<Events::VarnuUnionTrial>()->OnGeneralBattleCompleted(false);
    game.Settle();
    EXPECT_EQ(UnionResult(), "gold");
    EXPECT_FLOAT_EQ(game.Stock("culture"), culture + 240);
    EXPECT_EQ(game.GoodwillOfSouth(), 90);
    EXPECT_FALSE(game.Earned("TRIAL_3_1") || game.Earned("TRIAL_3_2"));
}

TEST(UnionTrial, AWonDecisiveBattleIsBronzeWithoutCulture)
{
    TwoLands game(108);
    // Differs from the 1000 that TwoLands gives, so the warning must show the present army.
    game.South().SetArmy(321);
    WaitForNarmer(game, 9000);
    const float culture = game.Stock("culture");
    game.WinBattle();
    game.CloseAll();
    EXPECT_EQ(UnionResult(), "bronze");
    // A counterattack with the same medal brings 80 culture; this victory brings none, and the
    // kingdom is told that the land was not conquered.
    EXPECT_EQ(game.Stock("culture"), culture);
    EXPECT_TRUE(game.Earned("TRIAL_3_1"));
    const auto kingdom = game.Game().GetEvent<Events::NewKingdom>();
    EXPECT_TRUE(kingdom->WasRun() && kingdom->VarnuUnionTrialEnded);
    EXPECT_FALSE(kingdom->VarnuConquered);
}

TEST(UnionTrial, NarmerIsNotBeatenByATurnThatEndsAtTheFirstMoment)
{
    for (int frames = 1; frames <= 3; ++frames) { // so often the events look round
        TwoLands game(108);
        game.Begin("VarnuUnionTrial");
        game.Wait(9);
        // One long frame lets the delay between turns pass; the one to three short frames after it
        // set the moment at which the turn will end.
        GameSession::RunFrame(GameController::TurnDelay);
        for (int frame = 0; frame < frames; ++frame)
            GameSession::RunFrame(0.03);
        // The empty action gives the queue something to finish, and the frames go on until it has
        // run dry.
        EffectQueue::Instance().AddAction([] {});
        while (EffectQueue::Instance().IsRunning())
            GameSession::RunFrame(0.03);
        // Ends the turn directly at the chosen moment. A refused turn fails here, as the checks
        // below would then speak of the wrong turn.
        ASSERT_TRUE(GameController::Instance().Turn());
        game.Settle();
        EXPECT_EQ(UnionResult(), "");
        EXPECT_TRUE(game.Dialog() && game.Dialog()->Layout == "battle");
    }
}

TEST(UnionTrial, FleeingTheDecisiveBattleLosesIt)
{
    TwoLands game(108);
    game.South().SetArmy(321);
    WaitForNarmer(game, 10);
    const float goodwill = game.GoodwillOfSouth();
    game.FleeBattle();
    // FleeBattle leaves only the pages of the battle, so the page of the lost trial is still open
    // to be read.
    EXPECT_EQ(game.ShownDialog(), LM("trial_varnu_conquer_failed_title"));
    EXPECT_TRUE(Says(game.Dialog()->Message(), "delta"));
    EXPECT_EQ(UnionResult(), "fail");
    EXPECT_EQ(game.GoodwillOfSouth(), goodwill + 50);
    EXPECT_FALSE(game.South().Record()->ArmyIncrementLocked);
    EXPECT_TRUE(game.Game().WasEventRun("NewKingdom"));
}

TEST(UnionTrial, WithoutABattleTheStoryGoesOnWithBronze)
{
    TwoLands game(108);
    game.Begin("VarnuUnionTrial");
    game.Wait(9);
    game.South().CancelAllAttacks("icon_fist", true);
    // With the attack called off, turn 118 comes without a battle. Had one been shown, Wait would
    // have won it and TRIAL_3_1 would be earned.
    game.Wait(1);
    EXPECT_EQ(UnionResult(), "bronze");
    EXPECT_FALSE(game.Earned("TRIAL_3_1"));
    EXPECT_FALSE(game.South().Record()->ArmyIncrementLocked);
    EXPECT_TRUE(game.Game().WasEventRun("NewKingdom"));
}

TEST(UnitedVarnu, GivesItsNameToNobodyWhoLeavesIt)
{
    TwoLands game(140);
    game.South().SetControlType(SocietyControlType::Controlled);
    SocietyContext& people = game.Holder("ED03");
    EXPECT_EQ(people.CultOnlyName(), LM("workers_tribe_cult_varnu_united"));
    // The reference stays on the same society, so the name must follow its control type and cannot
    // be fixed once.
    people.SetControlType(SocietyControlType::Independent);
    EXPECT_NE(people.CultOnlyName(), LM("workers_tribe_cult_varnu_united"));
}
