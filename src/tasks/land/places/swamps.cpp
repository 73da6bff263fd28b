/*
 * Builds the swamp of the city map, the quagmire, the swamp of a region and the work that drains
 * the latter. The two city kinds are cleared through buttons of their own. The regional swamp's
 * button starts a separate task, which on completion tells the player, gives the population back
 * and removes the swamp task by name.
 */
#include "tasks/land/places/swamps.h"

#include "tasks/land/nature/feature.h"
#include "tasks/land/nature/land_change.h"
#include "tasks/land/places/region_clearing.h"
#include "tasks/task_kind.h"
#include "world/resource_texts.h"

template const ClassInfo& ClassOf<SwampTaskTemplate>();
template const ClassInfo& ClassOf<DeepQuagmireTaskTemplate>();
template const ClassInfo& ClassOf<SwampRegionTaskTemplate>();
template const ClassInfo& ClassOf<SwampRegionClearingTaskTemplate>();

TaskTemplate SwampTaskTemplate::CreateTemplate()
{
    // The warnings come from the caller; the same key serves as the id of the ability and,
    // localized, as its name.
    const auto clearingText = [](const std::string& warnings) {
        return LM("improvement_swamp_clear_description", LM(ClearLandEffect::Swamp), TaskDuration, warnings);
    };

    return WildLand({.TaskName = TaskName,
                     .LandTypeIds = {Consts::LandType::SwampGathering, Consts::LandType::SwampHunting},
                     .AbilityId = ClearLandEffect::Swamp,
                     .TechId = "tech_public_works",
                     .Duration = TaskDuration,
                     .AbilityText = clearingText})
        .DynamicText([](auto&, CellContext& cell) {
            return LM("task_swamp_text", ResourceTexts::List("+", cell.CellLandType().Bonus));
        })
        .WithParameters({.Endless = true, .TaskIconId = "icon_swamp_2", .TaskBackgroundId = "work_red"});
}

TaskTemplate DeepQuagmireTaskTemplate::CreateTemplate()
{
    // The debuff is a share here, unlike the percents of the regional swamp: 0.2 is shown as 20,
    // and below it leaves a factor of 0.8.
    const auto text = [] { return LM("task_deepquagmire_text", Global::GetExpensesAllResources(DebuffValue * 100)); };

    return FeatureTask({.TaskName = TaskName, .IconId = "icon_swamp", .Text = text, .BackgroundId = "work_red"})
        .TriggeredAbility(
            ChangeYields(TaskName, ChangeModifierModifiersEffect::AllResources(1 - DebuffValue), {"cells", "builds"}))
        .ActivatedAbility(ClearingButton(TaskName, "ability_clear_deepquagmire_name",
                                         [] { return LM("task_clear_deepquagmire_text", TaskComplexity); }));
}

TaskTemplate SwampRegionTaskTemplate::CreateTemplate()
{
    // Both numbers are only told here. Neither the yields nor the population are touched by this
    // template.
    const auto text = [] { return LM("task_varnu_swamp_text", ResourceDebuff, PopulationDebuff); };

    return FeatureTask({.TaskName = TaskName, .IconId = "icon_swamp_2", .Text = text, .BackgroundId = "work_red"})
        .ActivatedAbility(RegionClearingButton<SwampRegionClearingTaskTemplate>("ability_swamp_region_remove"));
}

TaskTemplate SwampRegionClearingTaskTemplate::CreateTemplate()
{
    const auto tell = [] {
        return SendNotificationEffect(LM("improvement_swamp_clear_notification"), "icon_swamp_2", "menu_green");
    };
    // The argument is -20, the lowering itself, not the 20 that is to come back. The check keeps a
    // cell without the swamp task from losing a modifier that the swamp did not put there.
    const auto peopleReturn = [](CellContext& cell) {
        if (cell.HasTask(SwampRegionTaskTemplate::TaskName))
            cell.RemovePopulationModifier(-SwampRegionTaskTemplate::PopulationDebuff);
    };

    // The people's return stands before the removal of the swamp task, and must: once that task is
    // gone, the check in peopleReturn fails and the population would stay lowered.
    return RegionClearingTask({.TaskName = TaskName,
                               .TextKey = "task_varnu_swamp_clearing_text",
                               .WorkerRequired = true,
                               .OnCleared = CompoundEffect({tell, ActionOnResolveEffect(peopleReturn),
                                                            RemoveTaskEffect(SwampRegionTaskTemplate::TaskName)})});
}
