/*
 * Covers armed conflict: raids and other attacks on the player, attacks called off, and wars
 * between two neighbours. The helpers build a hostile tribe that meets the conditions for a raid,
 * namely low goodwill, a long acquaintance and a large enough army. The tests then move one
 * condition at a time, or let a battle change the armies, and check the announcement, the cells
 * under attack and the notices. Wars are steered through the opponents and chances stored in the
 * running event.
 */
#include "events/societies/wars/attack_cancelled.h"
#include "events/societies/wars/exile.h"
#include "scenes.h"
#include "societies/frontier.h"

namespace {

// Turns the first tribe on the city map into an enemy that the player has already met. At least
// one tribe must exist there, as at(0) throws otherwise. The reference is returned so that scenes
// can pass the tribe's ID on to their event.
SocietyContext& HostileTribe(GameDriver& game)
{
    SocietyContext& tribe = *SocietyController::FindSocieties(&SocietyContext::IsOnCityMap).at(0);
    tribe.PlayerRelationship().SetLevelSilent(5);
    tribe.SetArmy(500);
    game.Game().SocietyFirstContacted().push_back(tribe.SocietyId());
    return tribe;
}

}

EVENT_SCENE("SocietyRaidPlayer", "SocietyAnnexationPlayer")
{
    HostileTribe(game);
    // An early turn of first contact lets the ten turns pass that a raid requires.
    game.Game().SetSocietyFirstContactedTurn(1);
}

EVENT_SCENE("SocietyExilePlayer")
{
    static_cast<Events::SocietyExilePlayer&>(event).TargetSocietyId = HostileTribe(game).SocietyId();
}

EVENT_SCENE("AttackCancelled")
{
    auto& notice = static_cast<Events::AttackCancelled&>(event);
    notice.SocietyId = HostileTribe(game).SocietyId();
    notice.CellId = "MH01";
    notice.IconId = "icon_fist";
}

EVENT_SCENE("SocietyNationWar")
{
    Neighbour(game, "EV04", 50);
    Neighbour(game, StrangeRegion(game), 50);
}

TEST(NeighboursRaid, NeedsTenTurnsOfAcquaintanceAndATenthOfThePlayersArmy)
{
    Frontier game;
    SocietyContext& tribe = game.Found(game.FreeHill(), 5);
    // The turn of contact lies exactly ten back. Going back one turn leaves nine, which is too
    // few, and the next SetTurn() restores ten. The player has 100 soldiers, so the tribe needs
    // about ten: 9 fail and 11 are enough.
    game.Game().SetSocietyFirstContactedTurn(game.Game().Turn() - 10);
    tribe.SetArmy(9);
    EXPECT_FALSE(game.CanStart("SocietyRaidPlayer"));
    tribe.SetArmy(11);
    game.SetTurn(game.Game().Turn() - 1);
    EXPECT_FALSE(game.CanStart("SocietyRaidPlayer"));
    game.SetTurn(game.Game().Turn() + 1);
    game.Run("SocietyRaidPlayer");
    ASSERT_EQ(game.CellsUnderAttack().size(), 1);
    game.CloseDialog();

    // Friendship reached after the announcement must still call the attack off and replace the
    // raid with a notice.
    tribe.PlayerRelationship().SetLevel(90);
    game.Settle();
    EXPECT_EQ(game.ShownDialog(), LM("event_attack_cancelled_header"));
    EXPECT_FALSE(game.Runs("SocietyRaidPlayer"));
}

namespace {

/// Hostile, known for long, and strong enough to come for the player's stores.
SocietyContext& Raiders(Frontier& game)
{
    SocietyContext& tribe = game.Found(game.FreeHill(), 5);
    tribe.SetArmy(90);
    game.Game().SetSocietyFirstContactedTurn(game.Game().Turn() - 10);
    return tribe;
}

/// Both sides of the raid that is shown, as they would meet now.
std::string SidesOfRaid(Frontier& game, const SocietyContext& tribe)
{
    const CellContext& cell = *game.CellsUnderAttack().at(0);
    // A quarter of the army arrives too late, so 100 soldiers count as 75. The stock is read at
    // the time of the call, so call this only after any battle that should be reflected, and only
    // while a cell is under attack.
    return LM("ability_attack_society_battle_sides_amount", static_cast<int>(0.75f * game.Stock("army")),
              tribe.GetAttackArmyCount(false, Consts::SocietyAttackType::Raid, cell));
}

}

TEST(NeighboursRaid, NamesBothSidesAndThoseWhoComeTooLate)
{
    Frontier game;
    const SocietyContext& tribe = Raiders(game);
    game.Run("SocietyRaidPlayer");
    const std::string late = LM("task_cell_under_society_attack_late", 25);
    EXPECT_TRUE(Says(game.Dialog()->Message(), SidesOfRaid(game, tribe) + late)) << game.Dialog()->Message();
    EXPECT_TRUE(Says(game.CellsUnderAttack().at(0)->FindTask(TaskNames::UnderAttack)->DynamicText(), late));
}

TEST(NeighboursRaid, IsAnnouncedWithWhatABattleBeforeItHasLeft)
{
    Frontier game;
    SocietyContext& tribe = Raiders(game);
    // This battle is set up before the raid is run, so the announcement has to wait behind it and
    // must then count those who are left.
    CombatController::Instance().Initialize(std::make_shared<IQueueLocker>(), tribe, game.Cell(Global::StartCell()),
                                            Consts::SocietyAttackType::Annexation);
    game.Run("SocietyRaidPlayer");
    game.Answer(LM("ui_combat_action_start_fight_text"));
    game.Fight();
    // Without losses the old and the new numbers would be equal, and the comparison at the end
    // would prove nothing.
    ASSERT_LT(game.Stock("army"), 100);
    game.Answer(game.Dialog()->Buttons.back().Text());
    // Dialogs that follow the battle are closed until the announcement appears. If it never does,
    // the loop stops when no dialog is left, and the check after it fails.
    while (game.Dialog() && game.ShownDialog() != LM("task_cell_under_society_attack_dialog_header"))
        game.CloseDialog();
    ASSERT_TRUE(game.Dialog());
    EXPECT_TRUE(Says(game.Dialog()->Message(), SidesOfRaid(game, tribe))) << game.Dialog()->Message();
}

TEST(Exile, StrikesNearAndRichAndEachAttackCalledOffHasItsNotice)
{
    Frontier game;
    SocietyContext& tribe = game.Found(game.FreeHill(), 5);
    tribe.SetArmy(40);
    const auto around = game.Game().GetNeighbours(game.Cell(game.FreeHill()));
    CellContext& rich =
        **std::ranges::find_if(around, [](auto* cell) { return SocietyContext::CellCanBeAttacked(*cell); });
    // A yield of 100 food makes this neighbour the richest target, so the choice of the exile can
    // be predicted.
    Dealings::SetYields(rich, {{"food", 100}});

    const auto exile = game.Game().RunEvent<Events::SocietyExilePlayer>();
    // The target must be known before the game settles, as the cell under attack is checked right
    // after that.
    exile->TargetSocietyId = tribe.SocietyId();
    game.Settle();
    EXPECT_EQ(game.CellsUnderAttack(), std::vector{&rich});
    game.Run("SocietyRaidPlayer");
    game.PutOff();

    exile->CancelAttack();
    game.Settle();
    // Exile and raid are two attacks, so two notices are shown one after the other, and no cell
    // may stay marked.
    for (int notice = 0; notice < 2; ++notice) {
        EXPECT_EQ(game.ShownDialog(), LM("event_attack_cancelled_header"));
        game.CloseDialog();
    }
    EXPECT_TRUE(game.CellsUnderAttack().empty());
    EXPECT_FALSE(game.Runs("SocietyExilePlayer"));
}

TEST(WarOfNeighbours, WearsBothDownAndTheWinnerThanksForHelp)
{
    Frontier game;
    Neighbour(game, "EV04", 20, 100);
    EXPECT_FALSE(game.CanStart("SocietyNationWar"));
    Neighbour(game, "ED05", 20, 100);
    const auto war = game.Run("SocietyNationWar");
    SocietyContext& friends = *game.Cell(war->Get<std::string>("_opponentAId")).SocietyContext();
    CellContext& foes = game.Cell(war->Get<std::string>("_opponentBId"));
    game.Answer("HelpA");
    // Helping uses up 2 army each turn through a source filed under the event's ID. It has to
    // disappear with the war, or the player would go on paying.
    EXPECT_FLOAT_EQ(game.Resource("army").GetSourceById(war->ModelID())->Consumption(), 2);
    game.Open("SocietyNationWar");
    EXPECT_TRUE(game.Dialog()->Buttons[3].IsLocked());

    game.StepEvents(1);
    // One step costs 19 of the 100 soldiers. A tenth of the fallen is 1.9, cut to 1, so the next
    // turn brings 82.
    EXPECT_EQ(friends.Army(), 81);
    // The lock on growth is lifted by hand, as otherwise Turn() could not show the recovery.
    friends.Record()->ArmyIncrementLocked = false;
    friends.Turn();
    EXPECT_EQ(friends.Army(), 82) << "a tenth of the fallen comes back each turn";
    // With its opponent gone, the helped side has to win, and the help raises its goodwill from 20
    // to 64.
    game.Service().RemoveSociety(foes);
    game.StepEvents(1);
    EXPECT_EQ(game.ShownDialog(), LM("event_society_nation_war_result_title", friends.CultOnlyName()));
    EXPECT_FLOAT_EQ(Goodwill(friends), 20 + 4 + 40);
    EXPECT_FALSE(game.Resource("army").GetSourceById(war->ModelID()));
}

TEST(WarOfNeighbours, IsDecidedByTheChancesThatItTells)
{
    Frontier game;
    Neighbour(game, "EV04", 50);
    Neighbour(game, "ED05", 50);
    // Eight rounds with changing winners rule out luck: an even draw would match the whole row
    // only once in 256 times.
    for (const bool isOfA : {true, false, true, true, false, false, true, false}) {
        const auto war = game.Run("SocietyNationWar");
        game.PutOff();
        SocietyContext& winner =
            *game.Cell(war->Get<std::string>(isOfA ? "_opponentAId" : "_opponentBId")).SocietyContext();
        // The round before may have cost this people goodwill, so it is set back to 50 for the
        // loss of 10 to be seen as 40.
        winner.PlayerRelationship().SetLevelSilent(50);
        // The stored figures are not the percentages shown: 90 against 10 already reads as 100%
        // for the stronger side, and the result has to keep to that.
        war->Set("_winChancesA", isOfA ? 90 : 10);
        war->Set("_winChancesB", isOfA ? 10 : 90);
        EXPECT_TRUE(Says(game.Open("SocietyNationWar"), winner.CultOnlyName() + " 100%")) << game.Dialog()->Message();
        game.CloseDialog();

        // The war is ended directly instead of waiting for its turns. The winner got no help here
        // and therefore resents the player.
        game.Events().EndEvent(*war);
        game.Settle();
        EXPECT_EQ(game.ShownDialog(), LM("event_society_nation_war_result_title", winner.CultOnlyName()));
        EXPECT_TRUE(Says(game.Dialog()->Message(), LM("random_event_cultrelation_failed", 10, "")));
        EXPECT_FLOAT_EQ(Goodwill(winner), 40);
        game.CloseDialog();
    }
}
