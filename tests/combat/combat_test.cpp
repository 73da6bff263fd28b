/*
 * Plays whole battles through their dialogs, from the queued attack to the choice after it, and
 * checks figures, words, stocks and armies on the way. The Battles fixture makes the peoples,
 * queues a battle whose callback appends to results, and presses buttons by their localized text.
 * Field reads the layout being shown, so the same figure means the living before a fight and the
 * dead after it. A battle that is put off adds nothing to results until it is fought or given up.
 */
#include "combat/combat_controller.h"
#include "combat/combat_features.h"
#include "combat/war_layout.h"
#include "core/base/math_utility.h"
#include "events/engine/globals.h"
#include "game_driver.h"
#include "societies/society_controller.h"

#include <gtest/gtest.h>

namespace {

using enum CombatResult;
using Results = std::vector<CombatResult>;
using Words = std::vector<std::string>;

// Each test gets its own game and an empty list of results. An order can be given only while a
// dialog with that button is open, so the helpers must be called in the order a player would go.
class Battles : public testing::Test {
protected:
    /// A people on a cell of the city map.
    SocietyContext& Tribe(int army)
    {
        CellContext& home = game.FindLand("h_hills");
        home.Explore();
        SocietyContext& tribe = *SocietyController::Instance().CreateSociety("libyan", home.ID(), false);
        tribe.SetArmy(army);
        // Goodwill starts at 40, the figure from which the tests read every later gain or loss.
        tribe.PlayerRelationship().SetLevelSilent(40);
        // Dialogs that the new people brought up are answered here, so that the next one shown
        // belongs to the test.
        game.AnswerAll();
        return tribe;
    }
    SocietyContext& Strangers(int army)
    {
        return SocietyController::Instance().GenerateFakeSociety("seapeople", "sea_people", army);
    }
    CellContext& Home() { return game.Cell(Global::StartCell()); }

    void Queue(SocietyContext& enemy, CellContext& cell, std::string_view reason)
    {
        // Only queues; nothing is shown until the game settles. That lets a test line up a second
        // battle before the first one opens.
        CombatController::Instance().Initialize(std::make_shared<IQueueLocker>(), enemy, cell, reason,
                                                [this](CombatResult result) { results.push_back(result); });
    }
    void Open(SocietyContext& enemy, CellContext& cell, std::string_view reason)
    {
        Queue(enemy, cell, reason);
        game.Settle();
    }
    void Attack(SocietyContext& tribe, std::string_view reason) { Open(tribe, *tribe.GetSocietyOriginCell(), reason); }
    void Order(const std::string& action) { game.Answer(LM("ui_combat_action_" + action + "_text")); }
    void FightItOut()
    {
        Order("start_fight");
        game.Fight();
    }

    // There is no check for a missing layout, so a battle must have been opened before this is
    // called.
    static const WarLayout& Field() { return *WarLayout::Shown(); }
    static std::pair<int, int> Figures() { return {Field().Player.Figure, Field().Enemy.Figure}; }
    static void ExpectChoices(const Words& actions)
    {
        Words expected, shown;
        for (const std::string& action : actions)
            expected.push_back(LM(action == "close" ? "ui_close_button" : "ui_combat_action_" + action + "_text"));
        for (const DialogButton& button : GameDriver::Dialog()->Buttons)
            shown.push_back(button.Text());
        // The whole list is compared, in order, so a button too many fails as well as one that is
        // missing.
        EXPECT_EQ(shown, expected);
    }

    GameDriver game;
    Results results;
};

}

TEST_F(Battles, ARaidIsWonAndTheBeatenAreLeftInPeace)
{
    // The witness takes no part. It is there to show what the neighbours think of the player's
    // choice.
    SocietyContext &tribe = Tribe(40), &witness = Tribe(10);
    game.SetStock("army", 400.5f);
    Attack(tribe, "raid");
    // 40 warriors, a quarter asleep, half as many again for their ancestors.
    EXPECT_EQ(Figures(), std::pair(400, 45));
    EXPECT_EQ(Field().ChanceLabel, "90%");
    EXPECT_EQ(Field().Features[0].IconId, "icon_forefather");
    EXPECT_EQ(Field().Features[1].Description, LM("combat_feature_raidByPlayer_text", 25));

    FightItOut();
    EXPECT_EQ(results, Results{PlayerWin});
    EXPECT_EQ(game.ShownDialog(), LM("ui_combat_victory_easy_text"));
    EXPECT_EQ(Field().ForegroundFresc, "result_victory_libyan_1");
    // After the fight this figure counts the fallen, here all 45 who came.
    EXPECT_EQ(Field().Enemy.Figure, 45);
    // 400 of the 400.5 marched; the half that stayed behind is added to those who survived.
    EXPECT_FLOAT_EQ(game.Stock("army"), 0.5f + Field().Player.Strength);
    // More fell than the 40 on record, since the ancestors had swelled their ranks, and yet one
    // warrior is left to the people.
    EXPECT_EQ(tribe.Army(), 1);
    ExpectChoices({"devastate", "leave"});

    // Neither Escape nor the cross gets rid of the choice after a victory: the order that follows
    // still finds its button.
    EventDialogController::Instance().PressEscape();
    game.CloseDialog();
    Order("leave");
    EXPECT_EQ(game.ShownDialog(), LM("ui_combat_action_leave_dialog_header"));
    EXPECT_EQ(witness.PlayerRelationship().Level(), 42);
    EXPECT_EQ(tribe.PlayerRelationship().Level(), 40);
    // The choice made afterwards does not report the battle a second time.
    EXPECT_EQ(results.size(), 1);
    EXPECT_FALSE(Global::GlobalsEvent().WasBattleLostOnce);
}

TEST_F(Battles, ALostDefenceCostsTheWholeGuardAndItsCaptivesMayBeBeggedFor)
{
    SocietyContext &tribe = Tribe(400), &witness = Tribe(10);
    game.SetStock("army", 34);
    Open(tribe, Home(), "raid");
    // Three quarters fight on either side: 34 * 0.75 = 25.5 is cut to 25, and 400 gives 300.
    EXPECT_EQ(Figures(), std::pair(25, 300));
    game.CloseDialog(); // a defence cannot wait

    FightItOut();
    EXPECT_EQ(results, Results{PlayerLose});
    // All 25 are gone, and the 9 who did not fight remain.
    EXPECT_EQ(game.Stock("army"), 9);
    EXPECT_EQ(tribe.Army(), 400 - Field().Enemy.Figure);
    // The captives are three in ten of the 25 lost, rounded up for the message.
    EXPECT_TRUE(game.Dialog()->Message().ends_with(LM("ui_combat_complete_army_captured", 8))); // 7.5
    EXPECT_TRUE(Global::GlobalsEvent().WasBattleLostOnce);
    ExpectChoices({"descend", "proud"});

    Order("descend");
    const bool areBack = game.ShownDialog() == LM("ui_combat_action_descend_dialog_success_header");
    // Chance decides whether the begging succeeds. If it does, the 8 captives join the 9 at home;
    // either way the witness thinks less of the player.
    EXPECT_EQ(game.Stock("army"), areBack ? 17 : 9);
    EXPECT_EQ(witness.PlayerRelationship().Level(), 37);
}

TEST_F(Battles, BeggingForTheCaptivesCostsTheGoodwillThatIsTold)
{
    SocietyContext &tribe = Tribe(9000), &witness = Tribe(10);
    game.Resource("army").SetIsUnlocked(true);
    Global::AbsolutBonusSet(Global::GlobalsEvent(), "army", 15, "events");
    game.SetStock("army", 1000); // whose upkeep takes all the recruits
    Open(tribe, Home(), "raid");
    FightItOut();
    // The offer has to be read before the order, which replaces the dialog it stands in.
    const std::string offer = game.Dialog()->Buttons.at(0).Tooltip();
    Order("descend");
    // The price is taken from what the witness really lost and then looked for in both texts. The
    // closing "<" is the start of the markup after the number, so that -3 is not found within -30.
    const std::string cost =
        "Goodwill of the neighbours: -" + MathUtility::ToShortText(40 - witness.PlayerRelationship().Level()) + "<";
    for (const std::string& text : {offer, game.Dialog()->Message()})
        EXPECT_NE(text.find(cost), text.npos) << cost << '\n' << text;
}

TEST_F(Battles, TheCrossOrdersARetreatAndEscapeDoesNot)
{
    SocietyContext& tribe = Tribe(100);
    game.SetStock("army", 150);
    Attack(tribe, "subjugation");
    Order("start_fight");
    // The first stance is not fixed, so the test reads it and orders the other one. The button of
    // the current stance is the locked one: the first for attack, the second for defence.
    const bool attacks = Field().IsAttacking;
    EXPECT_EQ(game.Dialog()->Buttons[0].IsLocked(), attacks);
    Order(attacks ? "defend" : "attack");
    EXPECT_NE(game.Dialog()->Buttons[0].IsLocked(), attacks);
    EXPECT_EQ(game.Dialog()->Buttons[1].IsLocked(), attacks);
    EventDialogController::Instance().PressEscape();
    game.Fight(10);
    // Escape has changed nothing, and the battle still runs. An ASSERT, because the retreat below
    // would mean nothing without a fight.
    ASSERT_TRUE(CombatController::Instance().IsFighting());

    // The cross, unlike Escape, counts as an order to retreat; the frame after it lets the order
    // take effect.
    game.CloseDialog();
    GameSession::RunFrame(5);
    EXPECT_EQ(results, Results{PlayerRetreatDuringBattle});
    // All 150 had marched, so the survivors are the whole stock.
    EXPECT_FLOAT_EQ(game.Stock("army"), Field().Player.Strength);
    EXPECT_EQ(tribe.Army(), 150 - Field().Enemy.Figure); // the 50 who came for their ancestors stay
}

TEST_F(Battles, WithoutAFightNobodyFalls)
{
    SocietyContext& tribe = Tribe(100);
    game.SetStock("army", 0);
    Attack(tribe, "annexation");
    // An empty army is still shown as 1, but the first two buttons are locked, which leaves no way
    // to begin the fight.
    EXPECT_EQ(Field().Player.Figure, 1);
    EXPECT_TRUE(game.Dialog()->Buttons[0].IsLocked() && game.Dialog()->Buttons[1].IsLocked());
    Order("retreat");
    EXPECT_FALSE(game.Dialog());
    // Turning back from this annexation is not reported, whereas refusing the exile at home,
    // below, counts as a retreat before the battle.
    EXPECT_EQ(results, Results{});

    Open(tribe, Home(), "exile");
    Order("retreat");
    EXPECT_EQ(results, Results{PlayerRetreatBeforeBattle});
    // Nobody fell on either side, so the figures of the dead are zero.
    EXPECT_EQ(Figures(), std::pair(0, 0));
    EXPECT_EQ(tribe.Army(), 100);
    ExpectChoices({"close"});
}

TEST_F(Battles, TwoAttacksAtOnceAreFoughtEachWithItsOwnFigures)
{
    SocietyContext &first = Tribe(20), &second = Tribe(60);
    game.SetStock("army", 1000);
    Queue(first, Home(), "raid");
    Open(second, Home(), "exile");
    // The first in the queue is shown first: 1000 and 20 at three quarters make 750 and 15.
    EXPECT_EQ(Figures(), std::pair(750, 15));
    FightItOut();
    // The 15 dead of the first battle are taken from the first people only; the second still has
    // all its 60.
    EXPECT_EQ(std::pair(first.Army(), second.Army()), std::pair(5, 60));
    Order("exterminate");
    // Settling the first battle opens the second, for which half of the 60 have come.
    EXPECT_EQ(Field().Enemy.Figure, 30);
    // Answering everything also fights the second battle, and its 30 dead leave 30 of the 60.
    game.AnswerAll();
    EXPECT_EQ(results, (Results{PlayerWin, PlayerWin}));
    EXPECT_EQ(second.Army(), 30);
}

TEST_F(Battles, PostponedOnesComeBackLastFirstAndEndWithTheTurn)
{
    SocietyContext &first = Tribe(20), &second = Tribe(60);
    game.SetStock("army", 100);
    Attack(first, "subjugation");
    game.CloseDialog();
    Attack(second, "subjugation");
    // Remembered to show that the battle, when it is opened again, has as many features as before.
    const std::size_t features = Field().Features.size();
    game.Answer(LM("ui_close_button"));

    game.SetStock("army", 70);
    game.Open("DelayedBattle");
    // The 90 are the second people, 60 and half as many again, so the last one put off comes back
    // first. Our side is counted anew: 70, not the 100 of the first opening.
    EXPECT_EQ(Figures(), std::pair(70, 90));
    EXPECT_EQ(Field().Features.size(), features);
    game.CloseDialog();

    // The first people's land has become the player's own meanwhile, so nothing is lost.
    const std::string name = first.CultName();
    SocietyController::Instance().RemoveSociety(first.SocietyId());
    game.AnswerAll();
    game.EndTurn();
    // Two battles lapse with the turn, but only one of them is reported as a retreat.
    EXPECT_EQ(results, Results{PlayerRetreatBeforeBattle});
    EXPECT_EQ(game.ShownDialog(), LM("ui_combat_retreat_battle_title"));
    EXPECT_EQ(game.Dialog()->Message(), LM("ui_combat_lapsed_text", name));
    game.AnswerAll();
    EXPECT_FALSE(game.IconOf("DelayedBattle"));
}

TEST_F(Battles, AnAttackPutOffForTooLongIsGivenUpAndItsWorkerComesHome)
{
    SocietyContext& tribe = Tribe(20);
    CellContext& village = *tribe.GetSocietyOriginCell();
    // The worker stands for the one sent along with the raid. He stays on the cell as long as the
    // battle can still be fought and is taken off when it lapses.
    village.AddWorker();
    Attack(tribe, "raid");
    EXPECT_EQ(game.Dialog()->Buttons.back().Tooltip(), LM("ui_combat_postpone_tooltip"));
    game.Answer(LM("ui_close_button"));
    game.Open("DelayedBattle");
    EXPECT_EQ(village.WorkersCount(), 1) << "he goes to the battle";
    game.Answer(LM("ui_close_button"));
    EXPECT_EQ(village.WorkersCount(), 1);

    game.EndTurn();
    EXPECT_EQ(village.WorkersCount(), 0);
    EXPECT_EQ(std::ranges::count(game.TakeNotices(), LM("ui_combat_lapsed_text", tribe.CultName())), 1);
    // The raid that was given up is told of in a notice, but its callback gets no result.
    EXPECT_EQ(results, Results{});
}

TEST_F(Battles, APostponedOneDoesNotOutliveItsGame)
{
    SocietyContext& tribe = Tribe(20);
    // The id and the notice are kept as text, so that nothing after the load leans on objects of
    // the game before it.
    const std::string village = tribe.GetSocietyOriginCell()->ID(),
                      notice = LM("ui_combat_lapsed_text", tribe.CultName());
    game.Cell(village).AddWorker();
    Attack(tribe, "raid");
    game.CloseDialog();
    ASSERT_TRUE(game.IconOf("DelayedBattle"));
    // Loading gives the battle up just as the end of a turn does: the icon goes, the worker is
    // released and one notice tells of it.
    game.SaveAndLoad();
    EXPECT_FALSE(game.IconOf("DelayedBattle"));
    EXPECT_EQ(game.Cell(village).WorkersCount(), 0) << "he would wait there for ever";
    EXPECT_EQ(std::ranges::count(game.TakeNotices(), notice), 1);
}

TEST_F(Battles, AUnionSharesItsLosses)
{
    SocietyContext &leader = Tribe(60), &member = Tribe(40);
    // Both records must carry the mark, for the union is made of the peoples that have it.
    leader.Record()->EnemyUnion = member.Record()->EnemyUnion = true;
    game.SetStock("army", 60);
    Open(member, Home(), "exile");
    EXPECT_EQ(Field().Enemy.Name, LM("ui_battle_enemy_union_name", leader.CultOnlyName()));
    Order("start_fight");
    game.Fight(20);
    Order("retreat");
    // The union has 100 warriors, of whom 50 come for an exile. If 40 of them still stand, the
    // share lost is 0.2, and the leader keeps 48 of 60 and the member 32 of 40.
    const float share = 1 - Field().Enemy.Strength / 50;
    EXPECT_NEAR(leader.Army(), 60 - 60 * share, 0.5);
    EXPECT_NEAR(member.Army(), 40 - 40 * share, 0.5);
}

TEST_F(Battles, AgainstNarmerTheWholeLowerLandBleedsAlike)
{
    CellContext& delta = game.Cell("ED01");
    // The land may already have a people, depending on the map, and a second one is not made in
    // that case.
    SocietyContext& ally =
        delta.HasSociety() ? *delta.SocietyContext() : *SocietyController::Instance().CreateSocietyAtVarnuMap("ED01");
    SocietyContext& narmer = Strangers(300);
    game.AnswerAll();
    ally.SetArmy(50);
    game.SetStock("army", 200);
    Open(narmer, game.Cell("ED03"), "NarmerFinalBattle");
    Order("start_fight");
    game.Fight(15);
    Order("retreat");
    const float share = (Field().Player.StartStrength - Field().Player.Strength) / Field().Player.StartStrength;
    EXPECT_EQ(game.Stock("army"), 200 - std::nearbyint(200 * share));
    // The player's share of losses falls on the ally too, though it is rounded differently. At
    // 0.33 the player loses 66 of 200, while the ally's 16.5 is cut to 16, which leaves 34.
    EXPECT_EQ(ally.Army(), 50 - int(50 * share));
    EXPECT_EQ(narmer.Army(), 300 - int(300 - Field().Enemy.Strength));
}

TEST_F(Battles, AVictoryAgainstTheOddsIsSungOf)
{
    SocietyContext& enemy = Strangers(0);
    // The order matters: 36 against 64 must not bring the achievement, 35 against 65 must, and the
    // count at the end runs over both.
    for (const int ours : {36, 35}) {
        // The player is the weaker side and will lose often, so the battle is repeated until it is
        // won. The limit of 1000 stops a run that cannot be won and prints the strengths.
        for (results.clear(); results.empty() || results.back() != PlayerWin;) {
            ASSERT_LT(results.size(), 1000)
                << Field().Player.StartStrength << " never beat " << Field().Enemy.StartStrength;
            game.AnswerAll();
            // Both armies are restored before every attempt, since the last one cost them men.
            game.SetStock("army", ours);
            enemy.SetArmy(100 - ours);
            Open(enemy, Home(), "suppressionOfTheUprising");
            Order("cheat");
            if (Field().IsAttacking)
                Order("defend");
            game.Fight(24); // behind the shields until their general may fall
            Order("attack");
            game.Fight();
        }
        EXPECT_EQ(game.ShownDialog(), LM("ui_combat_victory_heroic_text"));
        EXPECT_EQ(std::ranges::count(game.Achievements, "STNDRT_BATTLE"), ours == 35);
    }
}

TEST_F(Battles, BeatenSeaRaidersLeaveWeaponsAndHands)
{
    // The technology and the room for people are given before both victories, so that the number
    // of raiders alone decides: 49 leave two choices, 50 add slaves as the third.
    FindIn(game.Game().Techs, "tech_slavery")->SetExplored();
    game.Game().SetPopulationLimit(50);
    game.AnswerAll();
    const auto win = [&](int raiders) {
        for (results.clear(); results != Results{PlayerWin};) {
            game.AnswerAll();
            // Cleared again after the answers, so that only the battle below can end the loop.
            results.clear();
            game.SetStock("army", 100);
            Open(Strangers(raiders), game.Cell("ED03"), "seaPeopleRaid");
            FightItOut();
        }
    };
    win(49);
    ExpectChoices({"cripple", "trophy"});
    const float army = game.Stock("army");
    Order("trophy");
    // 5 to 15 percent of 49 is 2.45 to 7.35, which is 4.9 give or take 2.45; the rest of the
    // margin is for rounding.
    EXPECT_NEAR(game.Stock("army") - army, 4.9, 2.51); // 5 to 15 of a hundred

    win(50);
    const int people = game.Game().Population();
    // The promise is read before the order and held against the people who really came.
    const std::string promise = game.Dialog()->Buttons.at(2).Tooltip();
    Order("slave");
    EXPECT_EQ(promise, LM("ui_combat_action_slave_descr", game.Game().Population() - people));
}

TEST_F(Battles, EveryKindHasItsWordsForVictoryAndDefeat)
{
    SocietyContext& tribe = Tribe(1);
    const auto expectWords = [&] {
        // A brace would be a placeholder that was not filled in, and an underscore a key shown in
        // place of its text.
        for (const std::string& text : {game.ShownDialog(), game.Dialog()->Message(), Field().Enemy.Name})
            EXPECT_TRUE(!text.empty() && text.find_first_of("{_") == text.npos && !text.starts_with("Missing")) << text;
    };
    // Fourteen reasons, on the player's land and on theirs, each won and lost, make 56 battles.
    // The odds of 90 to 1 settle who wins.
    for (const char* reason : {"raid", "ruinousRaid", "civilWarRaid", "seaPeopleRaid", "NarmerWeakening", "annexation",
                               "civilWarAnnexation", "subjugation", "exile", "suppressionOfTheUprising",
                               "chiefdomFormation", "BattleWithAliens", "NarmerCounterAttack", "NarmerFinalBattle"})
        for (CellContext* cell : {&Home(), tribe.GetSocietyOriginCell()})
            for (const bool wins : {true, false}) {
                SCOPED_TRACE(reason);
                game.SetStock("army", wins ? 900 : 10);
                tribe.SetArmy(wins ? 10 : 900);
                Open(tribe, *cell, reason);
                // The words are checked three times, because preparation, fight and outcome each
                // have their own.
                expectWords();
                Order("start_fight");
                expectWords();
                game.Fight();
                expectWords();
                EXPECT_EQ(results.back(), wins ? PlayerWin : PlayerLose);
                game.AnswerAll();
            }
}

TEST_F(Battles, SeparatistsTakeNeitherStoresNorLandAndDoNotThreatenTo)
{
    SocietyContext& enemy = Strangers(900);
    for (const auto& [reason, price] : {std::pair("civilWarRaid", "yields of this land -50% for 10 turns"),
                                        {"civilWarAnnexation", "the trial is failed. Dead: 48205"}}) {
        game.SetStock("army", 10);
        Open(enemy, game.Cell("ED03"), reason);
        // The words from before the battle are kept and those of the defeat added to them, so that
        // the threats below are looked for in both.
        std::string words = game.Dialog()->Message();
        EXPECT_NE(words.find(price), words.npos) << words;
        FightItOut();
        words += game.Dialog()->Message();
        for (const char* untrue : {"<icon=spike/>", "<icon=hammer/>", "nobody is left"})
            EXPECT_EQ(words.find(untrue), words.npos) << words;
        game.AnswerAll();
    }
}

TEST_F(Battles, TheMarchThinsTheArmyAndTheAliensKeepTheirOmens)
{
    game.SetStock("army", 100);
    bool isFar = false;
    const CellContext& far = game.Cell("ED09");
    // The march is counted through the supply modifier of the cell and cut to whole men. The last
    // argument is set by the call, to true for this cell and back to false for the near one.
    EXPECT_EQ(CombatController::GetPlayerArmy(true, "raid", &far, isFar),
              int(100 * SocietyContext::GetSupplyComplexityArmyModifier(far)));
    EXPECT_TRUE(isFar);
    EXPECT_EQ(CombatController::GetPlayerArmy(true, "raid", &game.Cell("ED03"), isFar), 100);
    EXPECT_FALSE(isFar);

    using enum CombatFeature::Id;
    // The reason decides whether a feature counts. HorusIndifference is in both lists, yet under
    // exile the two values stay at 1.
    const CombatModifiers exile = ApplyGeneratedFeatures({BadOrganizationByAi, HorusIndifference}, "exile");
    EXPECT_EQ(exile.Forecast, 1);
    EXPECT_EQ(exile.GoodEventsBonus, 1);
    const CombatModifiers raid = ApplyGeneratedFeatures({SupplyComplexity, HorusIndifference, EvilSpirits}, "raid");
    EXPECT_FLOAT_EQ(raid.Forecast, 0.8f);
    EXPECT_EQ(raid.GoodEventsBonus, 1.5f);

    SocietyContext& aliens = Strangers(50);
    std::set<Words> omens;
    for (int attempt = 0; attempt < 30; ++attempt) {
        Open(aliens, game.Cell("ED03"), "BattleWithAliens");
        Words words;
        for (const CombatFeature& feature : Field().Features)
            words.push_back(feature.Description);
        // Openings without omens are left out. The set then holds one entry only if the same omens
        // come back each time and came at least once.
        if (!words.empty())
            omens.insert(words);
        game.CloseDialog();
    }
    EXPECT_EQ(omens.size(), 1);
    EXPECT_FALSE(CombatController::Instance().IsAnyBattleInStack());
}
