/*
 * Builds the endless mark on the home of a people and ties their fate to it: when the task is
 * removed, the society of the cell is removed as well.
 */
#include "societies/troubles/land_of_ancestors.h"

#include "societies/society_controller.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<LandOfAncestorsTaskTemplate>();

TaskTemplate LandOfAncestorsTaskTemplate::CreateTemplate()
{
    // The defence modifier is a factor and the text wants the gain in percent: 1.5 would show as
    // 50.
    const auto text = [](CellTaskContext&, CellContext& cell) {
        return LM("task_land_of_ancestors_ai_text",
                  cell.HasSociety() ? cell.SocietyContext()->GetCultName(false, CultNameContext::Map) : "",
                  (SocietyContext::OriginDefenseModifier - 1) * 100);
    };
    // Hangs on the removal rule, so taking the task off for another reason drives the people out
    // too.
    const auto driveOut = [](CellContext& cell) { SocietyController::Instance().RemoveSociety(cell); };
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText(text)
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true,
                         .PassiveEffect = true,
                         .TaskIconId = "icon_forefather",
                         .TaskBackgroundId = "work_purple"})
        .RemovedRule({.Effect = ActionOnResolveEffect(driveOut)});
}
