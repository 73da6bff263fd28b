/*
 * Plays wars, tribute and raids as events over several turns, from the declaration to what is left
 * behind when they end. AtWar keeps one strong enemy and overwrites the hidden fields of the war
 * by name, so that reason and demands do not hang on chance. Time then moves by StepEvents or
 * whole turns, while PutOff and CloseDialog clear the way for the next dialog. Several tests save
 * and load halfway, which is why events and peoples are looked up again and not held.
 */
#include "combat/wars/sea_raiders.h"
#include "combat/wars/story_raids.h"
#include "combat/wars/tribute_payment.h"
#include "combat/wars/war_event.h"
#include "scenes.h"
#include "societies/frontier.h"

EVENT_SCENE("WarEvent")
{
    OpenTheLand(game);
    Neighbour(game, "EV04", 5);
}

EVENT_SCENE("SeaRaiders")
{
    event.Duration = 4;
}

namespace {

/// The people of EV04 hate the player and are twice as strong.
class AtWar : public Frontier {
public:
    // Values of the field _warReason, in which 2 and 3 are wars for land.
    static constexpr int ForToll = 0, ForLands = 2;

    // Only the id is kept. A reference to the people would not last across a load, so Enemy looks
    // it up on every call.
    AtWar() : _enemyId(Neighbour(*this, "EV04", 5).SocietyId()) {}

    SocietyContext& Enemy() { return *Game().FindSociety(_enemyId); }
    Events::WarEvent& War() { return *Game().GetEvent<Events::WarEvent>(); }
    void Declare(int reason)
    {
        Run("WarEvent");
        // A failed ASSERT leaves just this helper, and the test that called it goes on.
        ASSERT_EQ(ShownDialog(), LM("event_war_dialog_declaration_header"));
        // Set after the start, so that these values replace whatever the event chose for itself.
        War().Set("_warReason", reason);
        War().Set("_landsToAnnexate", 2);
        CloseDialog();
    }

private:
    std::string _enemyId;
};

/// The trial runs, and does nothing.
void PretendTrial(GameDriver& game, std::string_view id)
{
    // A bare event under the registered id is enough for rules that only ask whether the trial is
    // running.
    const auto trial = MakeRecord<GameEvent>();
    trial->ID = RegisteredEventId(id);
    game.Game().AddActiveEvent(trial);
    game.TakeErrors();
}

}

TEST(War, IsDeclaredByTheHostileAndStrong)
{
    AtWar game;
    const struct {
        float Goodwill;
        int Army, TurnsSinceWar;
        // The first row just meets all three conditions, and each other row misses one by a single
        // step: goodwill 33, army 80, or 19 turns since the last war.
        bool Starts;
    } cases[] = {{32, 81, 20, true}, {33, 81, 20, false}, {32, 80, 20, false}, {32, 81, 19, false}};
    for (const auto& [goodwill, army, turnsSinceWar, starts] : cases) {
        Neighbour(game, "EV04", goodwill, army);
        game.Game().SetLastWarEndedTurn(game.Game().Turn() - turnsSinceWar);
        EXPECT_EQ(game.CanStart("WarEvent"), starts) << goodwill << ' ' << army << ' ' << turnsSinceWar;
    }
}

TEST(War, RunsFromDeclarationToPeaceAcrossALoadAndRaidsGoOnAfterIt)
{
    AtWar game;
    game.Province("ED05");
    game.Declare(game.ForToll);
    // Four steps bring nothing and the fifth, the end of the turn, brings the attack.
    game.StepEvents(4);
    EXPECT_TRUE(game.CellsUnderAttack().empty());
    game.EndTurn();
    ASSERT_EQ(game.CellsUnderAttack().size(), 1);
    game.PutOff();

    game.SaveAndLoad();
    // After the load the dialog is opened through the icon of the saved event, which shows that
    // the icon still leads to the war.
    game.Game().EventIcons().Press(game.Game().EventIcons().Find(*game.Game().Model().EventRuns.at(0)));
    game.Settle();
    EXPECT_TRUE(Says(game.Dialog()->Message(), game.Enemy().CultOnlyName()));
    game.PutOff();
    // So strong an army makes the enemy ask for peace at the end of the turn.
    game.SetStock("army", 2000);
    game.EndTurn();
    ASSERT_EQ(game.ShownDialog(), LM("event_war_dialog_peace_header", game.Enemy().CultOnlyName()));
    const float maat = game.Stock("authority"), bonus = game.War().PeaceAuthorityBonus;
    game.Answer("OnAcceptPeaceClick");
    // Accepting twice must not pay twice: the authority below has grown by one bonus.
    game.War().OnAcceptPeaceClick();
    EXPECT_FLOAT_EQ(game.Stock("authority"), maat + bonus);
    game.PutOff();
    EXPECT_FALSE(game.Runs("WarEvent") || game.Runs("SocietyRaidPlayer"));
    EXPECT_TRUE(game.CellsUnderAttack().empty());
    EXPECT_EQ(game.Game().LastWarEndedTurn(), game.Game().Turn());

    game.SetStock("army", 100);
    // Up to 40 tries, because a raid may decide to stay at home.
    for (int tries = 0; tries < 40 && !game.Runs("SocietyRaidPlayer"); ++tries) // every other one stays at home
        game.Run("SocietyRaidPlayer");
    EXPECT_EQ(game.CellsUnderAttack().size(), 1);
}

TEST(War, AnOfferStopsTheAttacksAndIsWithdrawnByTheStronger)
{
    AtWar game;
    game.Declare(game.ForToll);
    game.Enemy().SetArmy(19);
    game.StepEvents(1);
    // Refusing for now leaves the enemy's offer standing. At 90 warriors the next four steps pass
    // without an attack, though the enemy has recovered.
    game.Answer("OnCancelPeace");
    game.Enemy().SetArmy(90);
    game.StepEvents(4);
    EXPECT_FALSE(game.Dialog());
    // At 200 the enemy feels strong enough to withdraw the offer, and the attacks begin again.
    game.Enemy().SetArmy(200);
    game.StepEvents(5);
    EXPECT_EQ(game.CellsUnderAttack().size(), 1);
}

TEST(War, AnOfferOfTheStrongerCanBeAcceptedForTheRestOfItsTurn)
{
    AtWar game;
    game.Declare(game.ForToll);
    game.War().Set("_stepCount", 15);
    // The offer is recognized by the method of its button, so this does not depend on the wording.
    // The dialog is closed again to leave the game as it was.
    const auto offersPeace = [&] {
        game.Open("WarEvent");
        const bool offers = std::ranges::count(game.Dialog()->Buttons, "OnAcceptPeaceClick", &DialogButton::Method) > 0;
        game.CloseDialog();
        return offers;
    };
    EXPECT_FALSE(offersPeace());
    // A chance of 1 forces the offer and the 0 further down prevents a new one, so that only the
    // old one's lifetime is tested.
    game.War().Set("_offerPeaceChance", 1.f);
    game.StepEvents(1);
    ASSERT_EQ(game.ShownDialog(), LM("event_war_dialog_peace_header", game.Enemy().CultOnlyName()));
    game.CloseDialog();
    game.SaveAndLoad();
    // The offer has survived both the closed dialog and the load; the next step ends it.
    EXPECT_TRUE(offersPeace());
    game.War().Set("_offerPeaceChance", 0.f);
    game.StepEvents(1);
    EXPECT_FALSE(offersPeace());
}

TEST(War, IsWonWhenTheEnemyIsSubduedOrGone)
{
    AtWar game;
    game.Declare(game.ForToll);
    // The people vanishes without a battle, and the war still counts as won.
    game.Service().RemoveSociety(game.Enemy().SocietyId());
    game.Settle();
    EXPECT_EQ(game.ShownDialog(), LM("event_war_dialog_warOver_header"));
    EXPECT_TRUE(IsOneOf("EVENT_WAR", game.Achievements));
    EXPECT_FALSE(game.Runs("WarEvent"));
}

TEST(War, GivenUpCostsTheNearestLandsButNeverTheCapitalNorTheSea)
{
    AtWar game;
    // Both are explored, so that it is not the player's ignorance of them that spares them.
    for (const char* notForThem : {"ED03", "EW02"})
        game.Cell(notForThem).SetIsExplored(true);
    game.Province("ED05");
    game.Declare(game.ForLands);
    game.Open("WarEvent");
    game.Answer("OnGiveUpClick");
    // The war demands two lands, but ED05 is the only one that may go, and so the message speaks
    // of one.
    EXPECT_EQ(game.Dialog()->Message(), LM("event_war_dialog_warOver_onEnemyTerms_description", 1));
    EXPECT_EQ(game.Cell("ED05").SocietyContext(), &game.Enemy());
    EXPECT_NE(game.Cell("ED03").SocietyId(), game.Enemy().SocietyId());
    EXPECT_FALSE(game.Cell("EW02").HasSociety());
}

TEST(War, IsForLootWhenOnlyTheCapitalIsLeft)
{
    AtWar game;
    CellContext& capital = game.Province("ED03");
    game.Run("WarEvent");
    for (int wars = 0; wars < 30; ++wars) {
        // Each call draws a new reason. Thirty draws without a war for land show that such wars
        // are left out while the capital is all there is.
        game.War().Begin();
        const int reason = game.War().Get<int>("_warReason");
        EXPECT_FALSE(reason == 2 || reason == 3) << "these are for land";
        EXPECT_FALSE(game.War().IsEnded());
    }
    game.Settle();
    game.PutOff();

    CellContext& province = game.Province("ED05");
    game.War().Set("_warReason", game.ForLands);
    // With ED05 noted as attacked already, the capital is the next target for the annexation.
    game.War().Set("_attackedCells", Json{province.ID()});
    game.StepEvents(5);
    ASSERT_EQ(game.CellsUnderAttack(), std::vector{&capital});
    ASSERT_TRUE(game.Runs("SocietyAnnexationPlayer"));
    // Once the province is independent, the capital is the last land, so the annexation under way
    // is called off and the next attack is a raid.
    province.SocietyContext()->SetControlType(SocietyControlType::Independent);
    game.Settle();
    EXPECT_TRUE(game.CellsUnderAttack().empty()) << "whoever lost that battle would lose the game";
    game.StepEvents(5);
    EXPECT_TRUE(game.Runs("SocietyRaidPlayer"));
}

TEST(War, NamesTheLandsThatWillReallyGo)
{
    AtWar game;
    game.Cell("ED03").SetIsExplored(true);
    game.Province("ED05");
    game.Province("ED06");
    game.Declare(game.ForLands);
    const auto promise = [&] {
        game.Open("WarEvent");
        const auto& buttons = game.Dialog()->Buttons;
        // The iterator is used without a check, so the button for giving up must be in the dialog.
        const std::string tooltip = std::ranges::find(buttons, "OnGiveUpClick", &DialogButton::Method)->Tooltip();
        game.CloseDialog();
        return tooltip;
    };
    EXPECT_EQ(promise(), LM("event_war_dialog_button_giveUp_lands_tooltip", 2));
    // Reports a lost battle directly, without playing it. The enemy now holds one of the two lands
    // it came for, and the promise drops to one.
    AiAbilities::OnAnnexationAiVsPlayerComplete(CombatResult::PlayerLose, game.Enemy(), game.Cell("ED05"));
    game.Settle();
    game.PutOff();
    EXPECT_EQ(promise(), LM("event_war_dialog_button_giveUp_lands_tooltip", 1));
    // No land that may be taken is left, so the button now promises a tribute, of 10 and 20 in the
    // terms of the toll.
    game.Cell("ED06").SocietyContext()->SetControlType(SocietyControlType::Independent);
    game.Settle();
    EXPECT_EQ(promise(),
              LM("event_war_dialog_button_giveUp_tribute_tooltip", LM("event_war_requirements_toll", 10, 20)))
        << "only the capital is left";
}

TEST(War, PromisesAChanceOfPeaceOnlyWhenItIsNear)
{
    AtWar game;
    game.Declare(game.ForToll);
    const auto hasChance = [&] {
        game.Open("WarEvent");
        const std::string text = game.Dialog()->Message();
        game.CloseDialog();
        // The line about friendship must close the message in both cases, whether or not the
        // chance of peace is told before it.
        EXPECT_TRUE(text.ends_with(LM("event_war_dialog_friendship_text", 65)));
        return Says(text, LM("event_war_dialog_peaceChance_text", "4"));
    };
    game.War().Set("_stepCount", 13);
    EXPECT_FALSE(hasChance());
    // One step makes the difference: at 13 the message is silent about peace, at 14 it speaks of
    // it.
    game.War().Set("_stepCount", 14);
    EXPECT_TRUE(hasChance());
}

TEST(War, EndsWhenTheEnemyHasTakenWhatItCameFor)
{
    AtWar game;
    CellContext* lands[] = {&game.Province("ED05"), &game.Province("ED06")};
    game.Declare(game.ForLands);
    game.StepEvents(5);
    EXPECT_TRUE(game.Runs("SocietyAnnexationPlayer"));
    for (CellContext* land : lands) {
        // Checked before each loss: the war must outlast the first land and end with the second,
        // since two were demanded.
        EXPECT_TRUE(game.Runs("WarEvent"));
        AiAbilities::OnAnnexationAiVsPlayerComplete(CombatResult::PlayerLose, game.Enemy(), *land);
        game.Settle();
        game.PutOff();
    }
    // An annexation that was already under way has to end together with the war.
    EXPECT_FALSE(game.Runs("WarEvent") || game.Runs("SocietyAnnexationPlayer"));
}

TEST(War, AnAttackThatWasHeldBackDoesNotComeInPeace)
{
    AtWar game;
    // Started without any war, the attack must be dropped, not kept in the queue for later.
    game.Game().RunClonedEvent("SocietyAnnexationPlayer", &game.Province("ED05"));
    game.Settle();
    EXPECT_TRUE(game.CellsUnderAttack().empty());
    EXPECT_FALSE(game.Events().IsEventInQueue("SocietyAnnexationPlayer"));
}

TEST(Tribute, TakesATenthOfTheStoresForTwentyTurnsAlsoWhenItsReceiverIsGone)
{
    AtWar game;
    game.Declare(game.ForToll);
    game.Open("WarEvent");
    game.Answer("OnGiveUpClick");
    // The source is looked up through the event each time, so the same call also works on the game
    // that was loaded.
    const auto toll = [&] {
        return game.Resource("food").GetSourceById(game.Game().GetEvent<Events::TributePayment>()->ModelID());
    };
    game.SetStock("food", 50);
    game.Settle();
    // A tenth of the 50 in store.
    EXPECT_FLOAT_EQ(toll()->Consumption(), 5);

    game.Service().RemoveSociety(game.Enemy().SocietyId());
    // After 19 steps, a load and the loss of its receiver the toll still runs; the twentieth step
    // ends it.
    game.StepEvents(19);
    game.SaveAndLoad();
    ASSERT_TRUE(toll());
    game.StepEvents(1);
    EXPECT_TRUE(Says(game.Dialog()->Message(), game.Enemy().CultOnlyName()));
    EXPECT_FALSE(toll());
}

TEST(Weakening, BurnsTheRichestCellThatItHasNotBurntBefore)
{
    Frontier game;
    game.Found("ED09", 0, "upper_varnu").SetArmy(100);
    // MH03 counts as 200 and so comes before the hill's 150. In the second round it has been burnt
    // already, and the hill is next although it is poorer.
    Dealings::SetYields(game.Cell("MH03"), {{"food", 100}}); // with a building it counts double
    Dealings::SetYields(game.Cell(game.FreeHill()), {{"food", 150}});
    EXPECT_FALSE(game.CanStart("Weakening"));
    PretendTrial(game, "VarnuUnionTrial");
    for (const std::string& target : {std::string("MH03"), game.FreeHill()}) {
        game.Run("Weakening");
        ASSERT_EQ(game.CellsUnderAttack(), std::vector{&game.Cell(target)});
        EXPECT_EQ(game.Cell(target).FindTask(TaskNames::UnderAttack)->TurnsLeft(), 2);
        // The attack is withdrawn so that the event ends and can be run again for the next target.
        SocietyContext::UpperVarnu()->CancelAllAttacks({}, true);
        game.PutOff();
        EXPECT_FALSE(game.Runs("Weakening"));
    }
}

TEST(RuinousRaid, TwoInOneTurnAreFoughtOneAfterTheOtherEachWithItsOwnFigures)
{
    Frontier game;
    const std::pair<const char*, const SocietyContext*> raids[] = {{"MH01", &Neighbour(game, "EV04", 5, 400)},
                                                                   {"MH03", &Neighbour(game, "ED05", 5, 800)}};
    PretendTrial(game, "FirstIntermediatePeriod");
    // Both raids start before the game settles, so they stand in line together, each with its own
    // people.
    for (const auto& [cellId, raider] : raids)
        std::static_pointer_cast<Events::RuinousRaid>(game.Game().RunClonedEvent("RuinousRaid", &game.Cell(cellId)))
            ->AttackingSocietyId = raider->SocietyId();
    game.Settle();
    // Three quarters of 400 and of 800, in the order in which the raids were started.
    for (const int force : {300, 600}) {
        EXPECT_TRUE(Says(game.Dialog()->Message(), LM("ability_attack_society_battle_sides_amount", 75, force)));
        game.CloseDialog();
    }

    for (int turn = 0; turn < 2; ++turn)
        for (CellContext* cell : game.CellsUnderAttack()) {
            // Only the attacked cells are moved on, for two turns, and not the whole game with
            // everything else that a turn brings.
            cell->Turn();
            cell->AfterTurn();
        }
    game.Settle();
    game.AnswerAll();
    EXPECT_FLOAT_EQ(game.Stock("luxury"), 250);
    EXPECT_FALSE(game.Runs("RuinousRaid"));
}

TEST(SeaRaiders, AreBoughtOffAtARisingPriceAndPlunderWhenTheyWin)
{
    Frontier game;
    game.SetTurn(320);
    Global::GlobalsEvent().SeaRaidsLost = 1;
    game.Game().RunEvent<Events::SeaRaiders>()->Duration = 1;
    game.Settle();
    SocietyContext& raiders = *game.Game().FakeSocieties.begin()->second;
    // The fleet may differ from 1600 by a fifth either way.
    EXPECT_NEAR(raiders.Army(), 1600, 320);
    const auto raid = game.Events().GetEvent("SeaRaiders");
    // For 1600 raiders the bribe would be 1600 / 25 + 10 = 74.
    EXPECT_EQ(raid->Get<int>("_bribeCost"), raiders.Army() / 25 + 10);

    // Round figures replace the random ones, so that the results below are exact.
    raiders.SetArmy(1000);
    raid->Set("_bribeCost", 50);
    game.SetStock("luxury", 155);
    game.Answer("Bribe");
    game.Answer("Bribe");
    // Each bribe sends a tenth home: 1000, 900, 810.
    EXPECT_EQ(raiders.Army(), 810);
    // At a flat price of 50 the 155 would have paid for a third bribe, so the lock also shows that
    // the price has risen.
    EXPECT_TRUE(game.Dialog()->Buttons[0].IsLocked());

    const int people = game.Game().Population();
    game.StepEvents(1);
    game.AnswerAll();
    EXPECT_FLOAT_EQ(game.Stock("luxury"), 35);
    EXPECT_EQ(game.Game().Population(), people - 5);
    EXPECT_EQ(Global::GlobalsEvent().SeaRaidsLost, 2);
}

TEST(SeaRaiders, ComeAgainAndAgainAndOnlyTheLastFleetIsSaved)
{
    Frontier game;
    game.SetTurn(302);
    game.Run("SeaRaidersPrepare");
    const auto sea = game.Game().GetEvent<Events::SeaRaidersPrepare>();
    for (const int raids : {1, 2}) {
        const int due = sea->Get<int>("_nextRaidTurn");
        // The next raid is due 8 to 14 turns ahead.
        EXPECT_NEAR(due - game.Game().Turn(), 11, 3);
        // A pause of 2 shifts the raid to two turns after it was due: one turn after, nothing may
        // come, and three turns after, the raiders must be there.
        sea->PauseRaid(2);
        game.SetTurn(due + 1);
        game.StepEvents(1);
        EXPECT_FALSE(game.Runs("SeaRaiders"));
        game.SetTurn(due + 3);
        game.StepEvents(1);
        EXPECT_EQ(Global::GlobalsEvent().SeaRaidsCount, raids);
        game.PutOff();
        // This fleet has to be gone before the next one can be awaited in the second pass.
        game.Events().EndEvent("SeaRaiders");
        game.Settle();
        game.AnswerAll();
    }
    // Two fleets have come, and the first must have left both the saved model and the running
    // game.
    EXPECT_EQ(game.Game().Model().FakeSocieties.size(), 1);
    EXPECT_EQ(game.Game().FakeSocieties.size(), 1);
}
