/*
 * Handles attacks in both directions. It opens the player's battles against societies through the
 * effect queue, decides whether a society attacks, gives up or is held back by the story, and
 * cancels the player's own attacks or finds who is attacking a cell. The decisions are worked out
 * from the current game and its events at each call, so an answer holds only for that moment.
 */
#include "combat/combat_controller.h"
#include "core/base/random.h"
#include "core/rules/global.h"
#include "events/campaign/calendar/calendar.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "societies/society_controller.h"
#include "world/task_names.h"

void SocietyController::PlayerAttackSociety(CellContext& cell, Text attackReasonType, OnCombatComplete onCombatComplete)
{
    // On a cell without a society nothing is queued, and onCombatComplete is not called.
    if (SocietyContext* society = cell.SocietyContext())
        ShowCombatDialogue(*society, cell, attackReasonType, std::move(onCombatComplete));
}

void SocietyController::ShowCombatDialogue(SocietyContext& society, CellContext& cell, Text attackReasonType,
                                           OnCombatComplete onCombatComplete)
{
    const auto locker = std::make_shared<IQueueLocker>();
    // The reason is copied into a string of its own, because the action may run after the caller's
    // text is gone.
    EffectQueue::Instance().AddAction(locker, [=, &society, &cell, reason = std::string(attackReasonType)] {
        if (cell.SocietyId() != society.SocietyId() || society.IsControlled())
            return; // another battle of this turn has won them
        MapDragController::Instance().LookTo(locker, cell);
        CombatController::Instance().Initialize(locker, society, cell, reason, onCombatComplete);
    });
}

bool SocietyController::ShouldSocietyCancelAttack(const SocietyContext& society, Text attackReason,
                                                  const CellContext& attackedCell)
{
    // The capital is left out: a society recorded there does not by itself call the attack off.
    const bool isNoLongerPlayers = attackedCell.HasSociety() && attackedCell.ID() != Consts::Cells::Capital
                                   && (attackedCell.CityCell() || attackedCell.SocietyContext()->IsIndependent());
    return !society.IsAlive() || society.IsDependent() || society.IsControlled() || isNoLongerPlayers
           || society.PlayerRelationship().IsFriendly()
           || society.GetAttackArmyCount(false, attackReason, attackedCell) == 0;
}

bool SocietyController::ShouldAttackPlayer(const SocietyContext& society) const
{
    using Way = Consts::SocietyActivities;
    // The player's army deters only above twice the society's: against 20 soldiers, 40 still
    // invite an attack and 41 do not.
    if (!society.PlayerRelationship().IsHostile() || GameContext::Current().Army() > 2 * society.Army())
        return false;
    const auto livesBy = [&](Text activity) { return IsOneOf(activity, society.Activities()); };
    // The first match counts, so hunters who also fish get 0.4. With values spread evenly from 0
    // to 1, hunters attack in about 60% of cases, fishers in 85% and the rest in 95%.
    const float peacefulness = livesBy(Way::Gathering) || livesBy(Way::Hunting)        ? 0.4f
                               : livesBy(Way::Fishing) || livesBy(Way::CattleBreeding) ? 0.15f
                                                                                       : 0.05f;
    return Random::Instance().Rules.Value() > peacefulness;
}

bool SocietyController::SocietiesDeniedSimpleAttacks() const
{
    const int turn = GameContext::Current().Turn();
    // Both the calm turn and the turn of the trial itself belong to the span.
    const bool isCivilWarNear =
        turn >= Events::CampaignTurns::CivilWarCalm && turn <= Events::CampaignTurns::CivilWarTrial;
    return !Global::GameParamSelected("company_no_trials")
           && (IsVarnuUnionRun() || GameEventController::Instance().IsEventActive("CivilWarTrial") || isCivilWarNear);
}

bool SocietyController::IsVarnuUnionRun() const
{
    const GameContext& game = GameContext::Current();
    const GameEventController& events = GameEventController::Instance();
    if (events.IsEventActive("VarnuUnionTrial"))
        return true;
    // The threat lasts from the ultimatum, running or past, until the trial has ended. Accepting
    // the ultimatum lifts it.
    const bool wasThreatened = events.IsEventActive("UltimatumOfNarmer") || game.WasEventRun("UltimatumOfNarmer");
    return wasThreatened && !game.WasEventEnded("VarnuUnionTrial") && !Global::GlobalsEvent().UltimatumAccepted;
}

bool SocietyController::MemphisNomControlledByPlayer() const
{
    return Global::GlobalsEvent().is_hierakonpolis_united;
}

bool SocietyController::CancelAllPlayerAttacks(const SocietyContext::CellMatch& skipVarnuCell)
{
    bool wasAny = false;
    // City cells are not spared: skipVarnuCell is asked only about the others, and an empty one
    // spares nothing. The |= still calls the function once wasAny is true, so the loop does not
    // stop at the first success.
    for (CellContext* cell : GameContext::Current().AllCells())
        if (cell->CityCell() || !skipVarnuCell || !skipVarnuCell(cell->ID()))
            wasAny |= CancellPlayerAttacks(*cell);
    return wasAny;
}

bool SocietyController::CancellPlayerAttacks(CellContext& cell)
{
    bool wasAny = false;
    // Runs over the names and not over the cell's tasks, so cancelling does not disturb the loop.
    // UnderAttack is left standing.
    for (const Text name : TaskNames::Attacks)
        if (const auto task = cell.FindTask(name); task && name != TaskNames::UnderAttack) {
            cell.CancelTask(task, true, true);
            wasAny = true;
        }
    return wasAny;
}

SocietyContext* SocietyController::FindSocietyAttackedCell(const CellContext& cell) const
{
    const Societies attackers = FindSocieties([&](const SocietyContext& society) {
        return IsOneOf(cell.ID(), society.AttackedCells()) && society.CultId() != Consts::Cults::Horus;
    });
    if (!attackers.empty())
        return attackers.front();
    // A removed society may still list the cell among its targets, so these are searched when no
    // other attacker is found. The pointer returned stays owned by RemovedSocieties.
    for (const auto& [id, removed] : GameContext::Current().RemovedSocieties)
        if (IsOneOf(cell.ID(), removed->AttackedCells()))
            return removed.get();
    return nullptr;
}

bool SocietyController::IsSocietyOnCityMap(Text societyId) const
{
    // Also false for a society that holds no cells.
    return std::ranges::any_of(GameContext::Current().FindCellsWithSociety(societyId), &CellContext::CityCell);
}
