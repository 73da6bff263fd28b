/*
 * Carries an announced attack from setting out to its end. SetOut puts a task on the target cell,
 * shows the icon and queues the dialog; from then on IsEnded watches that task as well as the
 * turns. Attacker and cell are kept by id or by the derived class and looked up at each use, so
 * the dialog and the camera methods cope with either being gone, while SetOut needs both. A
 * separate helper measures how far cells lie from a society.
 */
#include "events/societies/wars/society_attack.h"

#include "combat/combat_controller.h"
#include "core/base/log.h"
#include "events/engine/event.h"
#include "societies/attacks/cell_under_society_attack.h"
#include "societies/society_controller.h"

template const ClassInfo& ClassOf<Events::SocietyAttack>();
template const ClassInfo& ClassOf<Events::SocietyIncursion>();

namespace Events {

namespace {

constexpr auto AttackHeader = "task_cell_under_society_attack_dialog_header";

}

CellContext* SocietyAttack::TargetCell() const
{
    return GC().FindCell(TargetCellId);
}

bool SocietyAttack::Refuse(void (*log)(std::string_view), std::string_view why)
{
    // The exchange sets the flag and yields its old value, so only the first refusal is logged.
    // SetOut clears the flag, and the next series of checks may give its reason again.
    if (!std::exchange(_hasRefused, true))
        log(why);
    // The result is fixed so that a start check can return this call directly.
    return false;
}

void SocietyAttack::SetOut(const March& march)
{
    // The event and the task get the same number of turns, so that the dialog's countdown fits the
    // battle.
    Duration = march.Turns;
    _hasRefused = false;
    CellContext& cell = *TargetCell();
    const auto attack = std::make_shared<CellUnderSocietyAttack>(*Attacker(), cell, march.Outcome, march.IfLost,
                                                                 AttackReason(), march.Icon, march.Description);
    // The task must be on the cell before anything asks IsEnded, which takes a cell without it for
    // a finished attack.
    TaskTemplate::CreateTaskFrom(attack, cell, [&](CellTask& task) { task.Complexity = march.Turns; });
    // An unannounced attack still has its task and runs its course; only icon, sound and dialog
    // are left out.
    if (!march.IsAnnounced)
        return;
    UI().AddEffect({.Icon = march.Icon,
                    .Background = "menu_red",
                    .Method = "ShowDialog",
                    .Tooltip = AttackHeader,
                    .CellId = march.IsIconOfTheCell ? TargetCellId : ""});
    PlaySoundInQueue(EventSoundType::Negative, true);
    // A battle that is still to be fought before it may thin both armies, or make an end of the attack.
    UI().ExecuteInQueue([this] {
        // The queued function holds a bare pointer to the event, which must therefore still exist
        // when its turn comes.
        if (!IsEnded())
            ShowDialog();
    });
}

bool SocietyAttack::IsEnded()
{
    const CellContext* cell = TargetCell();
    // The task may go before the turns are used up, and the event goes with it. If the cell itself
    // cannot be found, only the turns end the event.
    return Duration < 1 || (cell && !cell->HasTask(CellUnderSocietyAttack::TaskName));
}

std::string SocietyAttack::AttackerFresco(const SocietyContext& attacker) const
{
    return "enemy_" + attacker.RaceId();
}

void SocietyAttack::ShowDialog()
{
    const SocietyContext* attacker = Attacker();
    const CellContext* cell = TargetCell();
    if (!attacker || !cell)
        return OnNothingToShow();

    // May be null, in which case the button that leads there is hidden.
    const CellContext* origin = attacker->GetSocietyOriginCell();
    // Counted each time the dialog opens, so the figures follow both armies during the march.
    const std::string sides =
        LM("ability_attack_society_battle_sides_amount", CombatController::GetPlayerArmy(false, AttackReason(), cell),
           attacker->GetAttackArmyCount(false, AttackReason(), *cell));
    UI().ShowDialog(
        {.Header = AttackHeader,
         .Message = LM("task_cell_under_society_attack_dialog_template", Threat(*attacker),
                       sides + CombatController::LatecomersText(AttackReason()),
                       Global::GetTurnsLeftString(std::max(Duration, 0))),
         .Fresco = "player_warriors",
         .Layout = "raid",
         .Foreground = Global::GetFrescoByLand(cell),
         .RightFresco = AttackerFresco(*attacker),
         .Buttons = {{.Text = "random_event_enemy_union_appear_button_text",
                      .Tooltip = LM("dialogue_ai_union_raid_player_find_enemy_tooltip", attacker->CultOnlyName()),
                      .Method = "MoveCameraToOrigin",
                      .Visible = origin && origin->IsExplored()},
                     {.Text = "ability_raid_society_success_button_watch",
                      .Tooltip = "ability_raid_society_success_button_watch_tooltip",
                      .Method = "MoveCameraToTarget",
                      .Visible = cell->IsExplored()}}});
}

void SocietyAttack::MoveCameraToOrigin()
{
    if (const SocietyContext* attacker = Attacker())
        AiAbilities::MoveCameraToSocietyOriginCell(*attacker);
}

void SocietyAttack::MoveCameraToTarget()
{
    if (const CellContext* cell = TargetCell(); cell && cell->IsExplored())
        UI().MoveCameraTo(*cell);
}

SocietyContext* SocietyIncursion::Attacker() const
{
    return GC().Societies().Find(AttackingSocietyId);
}

bool SocietyIncursion::IsCalledOff(std::string_view attackReason) const
{
    // Both lookups must succeed before they are dereferenced in the call. A missing attacker or
    // cell counts as called off and leaves the same warning as a change of heart.
    if (Attacker() && TargetCell()
        && !SocietyController::ShouldSocietyCancelAttack(*Attacker(), attackReason, *TargetCell()))
        return false;
    LogWarning("Society became not independent and tried to attack");
    return true;
}

void SocietyIncursion::End()
{
    // NeighbourAttack::CanWeStart takes ids that still lead to a society and a cell for a ready
    // choice; left standing, they would repeat this attack.
    TargetCellId.clear();
    AttackingSocietyId.clear();
    UI().DeleteEffect();
}

std::string SocietyIncursion::RaidDescription(const SocietyContext& raider)
{
    const bool isUnion = raider.EnemyUnion();
    return LM(isUnion ? "task_cell_under_society_union_raid_description" : "task_cell_under_society_raid_description",
              raider.GetCultName(!isUnion, CultNameContext::Map));
}

std::string SocietyIncursion::RaidThreat(const SocietyContext& raider, const std::string& losses)
{
    return LM("task_cell_under_society_attack_dialog_raid_description", raider.CultOnlyName(), losses);
}

DistanceFromSociety::DistanceFromSociety(const SocietyContext& society)
{
    // A cell reached from several of the society's cells keeps the smallest ring: 2 from one and 5
    // from another gives 2. The test for presence comes first because indexing would create an
    // entry of zero, which no ring could beat. Each own cell costs a search up to 99 rings wide,
    // so build the object once and reuse it for many cells.
    for (const CellContext* own : society.GetSocietyCells())
        for (const auto& [id, ring] : GameContext::Current().GetConnectedCells(own->ID(), Farthest))
            if (!_steps.contains(id) || ring < _steps[id])
                _steps[id] = ring;
}

int DistanceFromSociety::operator()(const CellContext* cell) const
{
    const auto found = _steps.find(cell->ID());
    // One more than the widest search, hence 100, so unreachable cells sort behind the farthest
    // reachable one.
    return found == _steps.end() ? Farthest + 1 : found->second;
}

}
