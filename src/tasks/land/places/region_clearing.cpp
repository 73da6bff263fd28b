/*
 * Supplies the two halves of clearing a region: the task that does the work and the button that
 * starts it. The button creates a task from the source that newKind returns and sets its length,
 * which the template leaves open.
 */
#include "tasks/land/places/region_clearing.h"

#include "tasks/task_kind.h"

TaskTemplate RegionClearingTask(const RegionClearing& clearing)
{
    // What is locked on assignment is unlocked on removal; keep both, or the cell stays without
    // yields. OnCleared is the caller's own outcome.
    return TaskTemplate()
        .Name(clearing.TaskName)
        .DynamicText([key = clearing.TextKey](CellTaskContext& task, auto&) { return LM(key, task.TurnsLeft()); })
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskIconId = "icon_axe",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_clearance",
                         .WorkerBackgroundId = "district_pasture"})
        .AssignRule({.WorkerRequired = clearing.WorkerRequired})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = LockCellResourcesEffect()})
        .RemovedRule({.Effect = UnlockCellResourcesEffect()})
        .TriggeredAbility({.Effect = clearing.OnCleared});
}

ActivatedAbilityParameters RegionClearingButton(const std::string& abilityName, int basicDuration,
                                                std::function<std::shared_ptr<TaskTemplateSource>()> newKind)
{
    // Each level of threat costs one more turn: a basic 4 at level 2 makes 6. Text and task share
    // this formula, so they agree while the threat stays the same.
    const auto turns = [basicDuration](const CellContext& cell) { return basicDuration + cell.ThreatLevel(); };
    const auto text = [=](const IEffectSource& ability) { return LM(abilityName + "_text", turns(*ability.Cell())); };
    const auto begin = [=](CellContext& cell) {
        // newKind is called at each start, not once when the button is made.
        TaskTemplate::CreateTaskFrom(newKind(), cell, [&](CellTask& task) { task.Complexity = turns(cell); });
    };

    return {.Name = abilityName, .DynamicText = text, .Effect = ActionOnResolveEffect(begin)};
}
