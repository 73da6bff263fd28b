/*
 * Provides the frame that the player's wars share. CreateTemplate builds the task from what the
 * derived kind supplies: its Order, its Description and its Outcome. Assigning the worker marks
 * the march as under way and removing the task clears the mark. When the battle is due,
 * AttackSocietyEffect passes the kind's callback to SocietyController, and the result comes back
 * through it.
 */
#include "societies/conquest/march.h"

#include "combat/combat_controller.h"
#include "events/engine/globals.h"
#include "societies/society_controller.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<MarchKind>();

void AttackSocietyEffect::ResolveEffect()
{
    using Attack = Consts::SocietyAttackType;
    // A reason outside these three starts no battle, and the callback is then not handed on.
    if (IsOneOf(_attackReasonType, {Attack::Raid, Attack::Subjugation, Attack::Annexation}))
        SocietyController::Instance().PlayerAttackSociety(Cell(), _attackReasonType, _onCombatComplete);
}

std::string AttackSocietyEffect::GetBattleSidesAmountText(const SocietyContext& society,
                                                          std::string_view attackReasonType, const CellContext& cell)
{
    bool isSupplyHard = false;
    // Fills in isSupplyHard, so it needs a statement of its own: operands of one expression may be
    // evaluated in either order, and the flag could be read too early.
    const int ours = CombatController::GetPlayerArmy(true, attackReasonType, &cell, isSupplyHard);
    return LM("ability_attack_society_battle_sides_amount", ours,
              society.GetAttackArmyCount(true, attackReasonType, cell))
           + (isSupplyHard ? GetSupplyComplexityText(cell) : "");
}

std::string AttackSocietyEffect::GetSupplyComplexityText(const CellContext& cell)
{
    return LM("ability_attack_society_battle_sides_amount_supply_complexity",
              MathUtility::RoundHalfToEven(SocietyContext::GetSupplyComplexityArmyModifier(cell) * 100));
}

int MarchKind::MarchDuration()
{
    const std::string& mainCult = Global::GlobalsEvent().SelectedStartBonusCult;
    // Ptah is tested first, so the neutral spirits bonus does not shorten his 5 turns. For others
    // it has the same effect as Horus, 4 turns in place of 3.
    if (mainCult == "Ptah")
        return 5;
    return mainCult == "Horus" || Global::BonusSelected("start_spirits_neutral") ? 4 : 3;
}

int MarchKind::CountMarches()
{
    int count = 0;
    // Counts tasks, not cells, and finds each derived kind through the base class.
    for (const CellContext* cell : GameContext::Current().AllCells())
        for (const auto& task : cell->AssignedTasks())
            count += task->Task().Kind.As<MarchKind>() != nullptr;
    return count;
}

TaskTemplate MarchKind::CreateTemplate()
{
    const auto kind = Shared(this);
    // The order is kept in a lambda that runs later, and it holds only string views. Derived kinds
    // must therefore return literals or constants, never temporary strings.
    const Order order = Orders();
    const auto setUnderWay = [](bool isUnderWay) {
        return ActionOnResolveEffect([isUnderWay](CellContext& cell) {
            if (!cell.CityCell()) // a region shows a figure only while it is defended
                cell.SetNpcAmount(isUnderWay ? 1 : 0);
            GameContext::Current().SetIsPlayerAttackedSociety(isUnderWay);
        });
    };
    // Ends a march that has lost its purpose on the way, for instance when another victory has
    // already brought the society under control.
    const auto isNeedless = [](CellContext& cell) {
        return !cell.HasSociety() || cell.SocietyContext()->IsControlled();
    };

    // The duration is worked out here, when the template is built. Outcome is called inside a
    // lambda, so it sees the society as it is when the battle starts.
    return TaskTemplate()
        .Name(order.TaskName)
        .DynamicText([kind](CellTaskContext& task, CellContext&) { return kind->Description(task.TurnsLeft()); })
        .Complexity(MarchDuration())
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = std::string(order.IconId),
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_attack"})
        .AssignRule()
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = setUnderWay(true)})
        .RemovedRule({.Effect = setUnderWay(false)})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = isNeedless,
                           .Effect = RemoveTaskEffect(std::string(order.TaskName))})
        .TriggeredAbility({.Condition = &CellContext::HasSociety,
                           .Effect = [kind, order] { return AttackSocietyEffect(order.AttackType, kind->Outcome()); }});
}

std::string MarchKind::TurnsText(bool active, int turns)
{
    return active ? Global::GetTurnsLeftString(turns) : Global::GetTurnsOverString(turns, "yellow");
}

void MarchKind::OffendOwner(float relationLost) const
{
    // Callers pass a positive loss: 40 lowers the level by 40. A cell without a society offends
    // nobody.
    if (Cell().HasSociety())
        Cell().SocietyContext()->PlayerRelationship().AddLevel(-relationLost);
}
