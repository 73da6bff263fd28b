/*
 * Describes level ground as an endless task, and its widening as a second task that is started
 * from the first one's button. They share no data but the cell's FlatPlaceModifier: the first sets
 * it, the second raises it, and its value decides whether the button is seen.
 */
#include "tasks/land/nature/flat_place.h"

#include "events/engine/interface/user_interface_provider.h"
#include "tasks/land/hazards/hazard.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<FlatPlaceTaskTemplate>();
template const ClassInfo& ClassOf<FlatPlaceExtendingTaskTemplate>();

TaskTemplate FlatPlaceTaskTemplate::CreateTemplate()
{
    // Sets the value instead of adding to it, so resolving this twice still gives 25, not 50.
    const auto level = [](CellContext& cell) { cell.SetFlatPlaceModifier(PopulationModifier); };
    const auto extend = [](CellContext& cell) { TaskTemplate::CreateTaskFrom<FlatPlaceExtendingTaskTemplate>(cell); };
    const auto extendText = [](auto&) {
        return LM("ability_flat_place_extend_text", LM("task_flat_place_effect", PopulationModifier),
                  FlatPlaceExtendingTaskTemplate::Duration);
    };

    // The button shows while the modifier is at most 25. A finished widening makes it 50, and the
    // button goes.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, CellContext& cell) {
            // Read from the cell each time, so the text tells of 25 at first and of 50 once the
            // ground is widened.
            return LM("task_flat_place_text", LM("task_flat_place_effect", cell.FlatPlaceModifier()));
        })
        .WithParameters({.Endless = true, .TaskIconId = "icon_ka", .TaskBackgroundId = "work_green"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = ActionOnResolveEffect(level)})
        .ActivatedAbility(
            {.Name = "ability_flat_place_extend",
             .DynamicText = extendText,
             .VisibleCondition = [](CellContext& cell) { return cell.FlatPlaceModifier() <= PopulationModifier; },
             .Effect = ActionOnResolveEffect(extend)});
}

TaskTemplate FlatPlaceExtendingTaskTemplate::CreateTemplate()
{
    const auto widen = [](CellContext& cell) {
        // Builds on what the cell has now: 25 + 25 = 50.
        cell.SetFlatPlaceModifier(cell.FlatPlaceModifier() + FlatPlaceTaskTemplate::PopulationModifier);
        UserInterfaceProvider::AddNotification(cell, "icon_ka", "menu_green", LM("task_flat_place_extend_completed"));
    };

    // StopWork on assignment and ResumeWork on removal are a pair. Without the second, the cell
    // would stay at rest after the task is gone.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](CellTaskContext& task, auto&) { return LM("task_flat_place_extend_text", task.TurnsLeft()); })
        .Complexity(Duration)
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskIconId = "icon_axe",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_clearance"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.Effect = ActionOnResolveEffect(widen)})
        .RemovedRule({.Effect = Hazards::ResumeWork()})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = Hazards::StopWork()});
}
