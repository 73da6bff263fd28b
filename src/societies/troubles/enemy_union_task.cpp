/*
 * Builds the mark on a cell whose people belong to the hostile union, with a button that sends
 * envoys to break it. The texts ask SocietyController anew each time, so they follow a change of
 * leader or army. The button hands over to BreakEnemyUnionTaskTemplate::Begin, and the mark goes
 * when the cell loses its society.
 */
#include "societies/troubles/enemy_union_task.h"

#include "societies/society_controller.h"
#include "societies/troubles/break_union.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<EnemyUnionTaskTemplate>();

std::shared_ptr<EnemyUnionTaskTemplate> EnemyUnionTaskTemplate::AtTodaysCost()
{
    const auto kind = std::make_shared<EnemyUnionTaskTemplate>();
    // This stored price reaches neither the text nor the charge below.
    kind->_breakUnionCost = BreakEnemyUnionTaskTemplate::GetBreakUnionCost();
    return kind;
}

TaskTemplate EnemyUnionTaskTemplate::CreateTemplate()
{
    const auto text = [](CellTaskContext&, CellContext&) {
        const SocietyController& societies = SocietyController::Instance();
        const SocietyContext* leader = societies.GetEnemyUnionLeader();
        return LM("task_enemy_union_text", leader ? leader->GetCultName(false, CultNameContext::Map) : "",
                  societies.GetTotalEnemyUnionArmyLocalizedString());
    };
    // The price is worked out when the text is made, by the same function that Begin uses when the
    // button is pressed.
    const auto offer = [](const IEffectSource&) {
        using Break = BreakEnemyUnionTaskTemplate;
        return LM("task_break_enemy_union_text", Break::GetDescription(Break::GetBreakUnionCost()));
    };
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText(text)
        .WithParameters({.Endless = true, .TaskIconId = "icon_weapons", .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = [](CellContext& cell) { return !cell.HasSociety(); },
                           .Effect = RemoveTaskEffect(TaskName)})
        .ActivatedAbility({.Name = "ability_break_enemy_union_name",
                           .DynamicText = offer,
                           .Effect = ActionOnResolveEffect(BreakEnemyUnionTaskTemplate::Begin)});
}
