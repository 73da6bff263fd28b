/*
 * Builds a grove that adds production to its cell when assigned, tells the player if it is
 * cancelled, and offers a button to fell it.
 */
#include "tasks/land/vegetation.h"

#include "tasks/land/clearing.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<AcaciaTaskTemplate>();

TaskTemplate AcaciaTaskTemplate::CreateTemplate()
{
    // Only the landscape counts; the task that is passed in is ignored.
    const auto isHighGround = [](CellTask&, CellContext& cell) {
        return cell.LandscapeId() == "h_highlands" || cell.LandscapeId() == "h_hills";
    };

    // The grove's own text is made anew by a lambda whenever it is asked for. The button's text
    // and the cancel notice are plain strings, put together once when the template is created, so
    // they keep the language of that moment.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, auto&) { return LM("task_acacia_text", MathUtility::ToShortText(ProductionBonus)); })
        .AssignRule({.WorkerRequired = false, .Condition = isHighGround})
        .CancelRule({.Effect = SendNotificationEffect(LM("task_simple_improvement_canceled_text", LM(TaskName)),
                                                      "icon_acacia", "menu_red")})
        .WithParameters({.Endless = true,
                         .CancelableByImprovement = true,
                         .TaskIconId = "icon_acacia",
                         .TaskBackgroundId = "work_green"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Effect = ChangeModifierModifiersEffect(
                               TaskName, {{"production", {.AddModifier = ProductionBonus}}}, {"cells"})})
        .ActivatedAbility({.Name = "ability_exterminate_acacia_name",
                           .Text = LM("task_exterminate_acacia_text", ProductBonus, TaskDuration)
                                   + LM("tooltip_stop_production_text"),
                           .Effect = ExterminateTaskEffect(TaskName)});
}
