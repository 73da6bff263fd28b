/*
 * Builds the sand of a city cell, the sand of a region with the work that digs it away, and two
 * kinds of weather. City sand carries its own loss of yields and a button that ends it directly.
 * Regional sand only has a text and a button; the button starts the clearing task, which removes
 * the sand task by name once it is done. The weather tasks share one base and differ in their
 * modifiers and texts.
 */
#include "tasks/land/places/sand.h"

#include "tasks/land/nature/clearing.h"
#include "tasks/land/nature/feature.h"
#include "tasks/land/places/region_clearing.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<SandLandTaskTemplate>();
template const ClassInfo& ClassOf<SandRegionTaskTemplate>();
template const ClassInfo& ClassOf<SandRegionClearingTaskTemplate>();
template const ClassInfo& ClassOf<SandstormTaskTemplate>();
template const ClassInfo& ClassOf<SaharaRainsTaskTemplate>();

namespace {

constexpr auto RemoveSand = "ability_sand_region_remove";

// Sets everything but the text, which the caller adds because it needs its own numbers and the
// turns left.
TaskTemplate PassingWeather(const char* taskName, const char* iconId, const char* backgroundId,
                            ResourceModifiers modifiers)
{
    return TaskTemplate()
        .Name(taskName)
        .WithParameters({.PassiveEffect = true, .TaskIconId = iconId, .TaskBackgroundId = backgroundId})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility(ChangeYields(taskName, std::move(modifiers)));
}

}

TaskTemplate SandLandTaskTemplate::CreateTemplate()
{
    const auto text = [] { return LM("task_varnu_sand_city_text", ResourceDebuff); };
    // The duration is read from the regional clearing, so a change of that constant changes this
    // text too.
    const auto removeText = [](auto&) {
        return LM("ability_sand_region_remove_text", SandRegionClearingTaskTemplate::BasicDuration);
    };

    // A debuff of 20 gives a factor of 1 - 20 / 100 = 0.8 on all resources.
    return FeatureTask({.TaskName = TaskName, .IconId = "icon_sand", .Text = text, .BackgroundId = "work_red"})
        .TriggeredAbility(ChangeYields(
            TaskName, ChangeModifierModifiersEffect::AllResources(1 - ResourceDebuff / 100.0f), {"cells", "builds"}))
        .ActivatedAbility({.Name = RemoveSand, .DynamicText = removeText, .Effect = ExterminateTaskEffect(TaskName)});
}

TaskTemplate SandRegionTaskTemplate::CreateTemplate()
{
    // The debuff is only told here; this template attaches no modifier to the yields.
    const auto text = [] { return LM("task_varnu_sand_text", ResourceDebuff); };

    return FeatureTask({.TaskName = TaskName, .IconId = "icon_sand", .Text = text, .BackgroundId = "work_red"})
        .ActivatedAbility(RegionClearingButton<SandRegionClearingTaskTemplate>(RemoveSand));
}

TaskTemplate SandRegionClearingTaskTemplate::CreateTemplate()
{
    const auto tell = [] { return SendNotificationEffect(LM("task_sand_cleared"), "icon_sand", "menu_green"); };

    return RegionClearingTask(
        {.TaskName = TaskName,
         .TextKey = "task_varnu_sand_clearing_text",
         .WorkerRequired = false,
         .OnCleared = CompoundEffect({tell, RemoveTaskEffect(SandRegionTaskTemplate::TaskName)})});
}

TaskTemplate SandstormTaskTemplate::CreateTemplate()
{
    // The sign of the stored value does not matter for the loss: 2 and -2 both take 2.
    const TaskPriceModifiers loss{.AddModifier = -std::abs(_debuff)};

    // The lambda copies the number instead of holding this, so the text does not depend on how
    // long the source object lives.
    return PassingWeather(TaskName, "icon_set_animal", "work_red", {{"food", loss}, {"production", loss}})
        .DynamicText([debuff = _debuff](CellTaskContext& task, auto&) {
            return LM("task_sandstorm_text", MathUtility::ToShortText(debuff), task.TurnsLeft());
        });
}

TaskTemplate SaharaRainsTaskTemplate::CreateTemplate()
{
    // The buff is a share, not a percent: 0.25 multiplies food by 1.25, and the text shows 25.
    return PassingWeather(TaskName, "icon_spike", "work_green", {{"food", {.MultiplyModifier = 1 + std::abs(_buff)}}})
        .DynamicText([buff = _buff](CellTaskContext& task, auto&) {
            return LM("task_sahara_rains_tooltip", buff * 100, task.TurnsLeft());
        });
}
