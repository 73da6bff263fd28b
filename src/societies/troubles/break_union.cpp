/*
 * Runs the task by which envoys try to split the hostile union. Begin fixes the price and puts the
 * task on a cell; from then on the template charges that luxury and draws the chance turn by turn.
 * It ends when a draw succeeds, when the union is gone or when the cell loses its society.
 */
#include "societies/troubles/break_union.h"

#include "core/base/random.h"
#include "societies/diplomacy/envoys.h"
#include "societies/diplomacy/society_kind.h"
#include "societies/society_controller.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<BreakEnemyUnionTaskTemplate>();

float BreakEnemyUnionTaskTemplate::GetBreakUnionCost()
{
    SocietyContext* leader = SocietyController::Instance().GetEnemyUnionLeader();
    const CellContext* seat = leader ? leader->GetSocietyOriginCell() : nullptr;
    const int distance = seat ? seat->ThreatLevel() : 0;
    return (distance + 5) * MathUtility::Ceiling(GameContext::Current().WorkerFoodCost() * 0.1f);
}

std::string BreakEnemyUnionTaskTemplate::GetDescription(float cost)
{
    return LM("task_break_enemy_union_description", MathUtility::ToShortText(BreakPossibility), cost);
}

void BreakEnemyUnionTaskTemplate::Begin(CellContext& cell)
{
    // The price is stored in the new kind, so a later change in food cost or threat does not touch
    // a task under way.
    TaskTemplate::CreateTaskFrom(std::make_shared<BreakEnemyUnionTaskTemplate>(GetBreakUnionCost()), cell);
}

TaskTemplate BreakEnemyUnionTaskTemplate::CreateTemplate()
{
    const RemoveTaskEffect end{std::string(TaskName)};
    const auto isUnionGone = [](CellContext&) { return !SocietyController::Instance().IsEnemyUnionExist(); };
    // A draw of at most 5 * 0.01 = 0.05 succeeds.
    const auto succeeds = [](CellContext&) { return Random::Instance().Rules.Value() <= BreakPossibility * 0.01f; };
    const auto breakUnion = [](CellContext&) {
        SocietyController::Instance().BreakEnemyUnion(SocietyController::BreakUnionReason::BreakUnionTask);
    };

    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([cost = _breakUnionCost](CellTaskContext&, CellContext&) {
            return LM("task_break_enemy_union_active_text", GetDescription(cost));
        })
        .WithParameters(Envoys::Parameters("icon_offering", "work_blue"))
        .AssignRule()
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(), .Condition = HasNoSociety, .Effect = end})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(), .Condition = isUnionGone, .Effect = end})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredEveryTurn(), .Effect = AddResourceEffect("luxury", -_breakUnionCost, true)})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = succeeds,
                           .Effect = CompoundEffect({ActionOnResolveEffect(breakUnion), end})});
}
