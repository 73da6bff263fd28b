/*
 * Sends an attack of exile against a cell that has no society, chosen by distance and weight.
 * CanWeStart needs TargetSocietyId to be set and stores the chosen cell; Begin then checks the
 * attacker again and either calls the attack off or hands SetOut two turns and the outcome.
 * CancelAttack reaches further than the target: it goes through all the cells the society is
 * attacking.
 */
#include "events/societies/wars/exile.h"

#include "combat/combat_controller.h"
#include "core/base/log.h"
#include "events/engine/event.h"
#include "societies/society_context.h"

template const ClassInfo& ClassOf<Events::SocietyExilePlayer>();

namespace Events {

namespace {

constexpr auto ExileIcon = "icon_weapons";

}

SocietyContext* SocietyExilePlayer::Attacker() const
{
    return TargetSocietyId.empty() ? nullptr : GC().FindSociety(TargetSocietyId);
}

std::string_view SocietyExilePlayer::AttackReason() const
{
    return Consts::SocietyAttackType::Exile;
}

std::string SocietyExilePlayer::Threat(const SocietyContext& attacker) const
{
    return LM("task_cell_under_society_attack_dialog_exile_description", attacker.CultOnlyName(),
              CombatController::ExileWorkerLosts);
}

bool SocietyExilePlayer::CanWeStart()
{
    const SocietyContext* society = Attacker();
    if (!society)
        return Refuse(LogError, "society null");

    const DistanceFromSociety depth(*society);
    const CellContext* best = nullptr;
    // A cell replaces the best one only if it is no worse on both counts. Against depth 2 and
    // weight 5, a cell with 1 and 5 wins, but one with 1 and 4 does not; on a full tie the later
    // cell wins.
    for (const CellContext* cell : GC().City->CellsWhere(SocietyContext::CellCanBeAttacked))
        if (!cell->HasSociety()
            && (!best || (depth(cell) <= depth(best) && society->WeightCell(*cell) >= society->WeightCell(*best))))
            best = cell;
    if (!best)
        return Refuse(LogWarning, "Failed to find optimal cell for exile");
    TargetCellId = best->ID();
    return true;
}

void SocietyExilePlayer::Begin()
{
    Duration = 0;
    // Relies on CanWeStart having refused a society that cannot be found.
    SocietyContext& society = *Attacker();
    if (!society.IsAlive())
        return;
    // Independence and friendship are not tested when the cell is chosen, so an attacker that is a
    // friend or a subject backs out here, before anything is set.
    if (!society.IsIndependent() || society.PlayerRelationship().IsFriendly())
        return society.CancelAttack(*TargetCell(), ExileIcon, true);

    UI().HideTooltipForEffect();
    SetOut({.Turns = 2,
            .Outcome = AiAbilities::ExileAiVsPlayer,
            .IfLost = LM("task_cell_under_society_attack_exile_losts", CombatController::ExileWorkerLosts),
            .Description = LM(society.EnemyUnion() ? "task_cell_under_society_attack_exile_text"
                                                   : "task_cell_under_society_union_attack_exile_text",
                              society.CultOnlyName()),
            .Icon = ExileIcon,
            .IsIconOfTheCell = false});
}

void SocietyExilePlayer::CancelAttack()
{
    SocietyContext* society = Attacker();
    if (!society)
        return;
    // A copy in reverse order, so the loop does not depend on the society's list staying unchanged
    // while attacks are cancelled.
    const std::vector<std::string> newestFirst(society->AttackedCells().rbegin(), society->AttackedCells().rend());
    for (const std::string& id : newestFirst)
        if (CellContext* cell = GC().FindCell(id))
            society->CancelAttack(*cell, ExileIcon, false);
}

}
