/*
 * Builds three features of the land: savages who can be invited, fishing grounds that pay food,
 * and a bloom that raises the population. The texts quote the same constants that the rules use,
 * so a changed constant changes both.
 */
#include "tasks/land/nature/bounties.h"

#include "tasks/land/nature/feature.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<SavagesTaskTemplate>();
template const ClassInfo& ClassOf<SeaFishTaskTemplate>();
template const ClassInfo& ClassOf<BloomingRegionTaskTemplate>();

TaskTemplate SavagesTaskTemplate::CreateTemplate()
{
    // The table in clearing.cpp finds the invitation under this same TaskName.
    return LivingFeatureTask({.TaskName = TaskName,
                              .IconId = "icon_savages",
                              .Text = [] { return LM("task_savages_text", Chance); },
                              .StandsOn = IsHighGround,
                              .CancelableByImprovement = true})
        .ActivatedAbility(ClearingButton(TaskName, "ability_invite_savages_name",
                                         [] { return LM("task_invite_savages_text", Chance, People); }));
}

TaskTemplate SeaFishTaskTemplate::CreateTemplate()
{
    return FeatureTask({TaskName, "icon_fish", [] { return LM("task_varnu_sea_fish_text", BasicAmount); }})
        .Set(&CellTask::SourceTypeId, "dues")
        .Set(&CellTask::Prices, {{"food", BasicAmount}});
}

TaskTemplate BloomingRegionTaskTemplate::CreateTemplate()
{
    // Runs when the task is assigned, and no removal rule here takes the modifier back.
    const auto bloom = [](CellContext& cell) { cell.AddPopulationModifier(PopulationBuff); };

    return FeatureTask({TaskName, "icon_fig", [] { return LM("task_blooming_region_text", PopulationBuff); }})
        .Set(&CellTask::PassiveEffect, true)
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = ActionOnResolveEffect(bloom)});
}
