/*
 * Carries a building from the player's order to its place on the cell. CreateImprovementEffect
 * puts up a site, the site's task takes its costs while it is worked on, and
 * CompleteImprovementEffect then replaces the work with a standing building, its yields and its
 * housing. With instant building the middle step is skipped and the order leads straight to
 * completion. The stages share no object: each is made from the improvement's definition, and the
 * two task kinds save what they need to make their tasks again after a load.
 */
#include "tasks/improvements/buildings/construction.h"

#include "core/map_view.h"
#include "events/engine/globals.h"
#include "tasks/framework/task_yield.h"
#include "tasks/improvements/buildings/build_menu.h"
#include "tasks/improvements/buildings/demolition.h"
#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<ImprovementProgressTaskTemplate>();
template const ClassInfo& ClassOf<ImprovementCompletedTaskTemplate>();

using namespace Improvements;

namespace {

OrderedMap<std::string, float> SitePrices(const Improvement& improvement)
{
    const ImprovementModifiers& modifiers = ImprovementModifiers::Of(improvement.Id);
    OrderedMap<std::string, float> prices;
    // Costs are stored as negative prices, which is how TaskYield::CostsOf tells them from yields:
    // a cost of 5 that the modifiers leave alone becomes -5.
    for (const auto& [resourceId, amount] : improvement.Cost)
        prices[resourceId] =
            -modifiers.GetResourceModifierFor(resourceId, ImprovementModifiersType::Cost).Apply(amount);
    return prices;
}

}

void CreateImprovementEffect::ResolveEffect()
{
    // The source is passed on, so the completion works on the cell of the order.
    if (Global::Switches().InstantBuildingModeEnabled)
        return Create(CompleteImprovementEffect(Definition())).Resolve({Source()});

    CellContext& cell = Cell();
    // The active task is cancelled only if it is a building site too. This comes before the new
    // site is made, since both bear the same TaskName.
    if (const auto former = cell.ActiveTask(); former && former->Name() == ImprovementProgressTaskTemplate::TaskName)
        cell.CancelTask(former, false, true);
    TaskTemplate::CreateTaskFrom(std::make_shared<ImprovementProgressTaskTemplate>(Definition()), cell);
}

ImprovementProgressTaskTemplate::ImprovementProgressTaskTemplate(const Improvement& improvement)
    : ImprovementKind(improvement)
{
    // The ids are saved with the kind, so a loaded site holds back the same resources as when it
    // was ordered.
    for (const ResourceAmount& cost : improvement.Cost)
        _resources.push_back(cost.ResourceId);
}

ResourceModifiers ImprovementProgressTaskTemplate::GetResourceModifiers() const
{
    ResourceModifiers modifiers;
    // A multiplier of 0 brings a yield of 6 as well as one of 60 down to nothing.
    for (const std::string& id : _resources)
        modifiers[id] = {.MultiplyModifier = 0};
    return modifiers;
}

TaskTemplate ImprovementProgressTaskTemplate::CreateTemplate()
{
    const Improvement& improvement = Definition();
    const bool isMasonry = improvement.ProgressAnimationId == "work_man_building";

    // The first ability applies the zero multipliers for the resources that the site costs; the
    // second puts up the building. The prices set here are before the realm's discounts, which
    // Discounted applies to tasks with exactly this source type and name, so changing either would
    // lose them.
    return TaskTemplate()
        .Name(TaskName)
        .Complexity(improvement.Duration)
        .DynamicText([id = _improvement](CellTaskContext& site, CellContext&) {
            // Costs and turns are worked out each time the text is asked for, so a new discount
            // shows at once.
            return LM("task_improvement_progress_text", NameText(id), CostLine(TaskYield::CostsOf(site.Task())),
                      site.TurnsLeft());
        })
        .AssignRule()
        .WithParameters({.TaskEffect = true,
                         .TaskIconId = Picture(_improvement).IconId,
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = improvement.ProgressAnimationId,
                         .WorkerBackgroundId = isMasonry ? "district_builder" : ""})
        .Set(&CellTask::TargetImprovementId, _improvement)
        .Set(&CellTask::SourceTypeId, "building")
        .Set(&CellTask::Prices, SitePrices(improvement))
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Effect = ChangeModifierModifiersEffect(TaskName, GetResourceModifiers(), {"cells"})})
        .TriggeredAbility({.Effect = CompleteImprovementEffect(improvement)});
}

void CompleteImprovementEffect::ResolveEffect()
{
    const Improvement& improvement = Definition();
    CellContext& cell = Cell();
    // Silent mode drops the camera move and the notification; the building and its housing are
    // added just the same.
    const bool isShown = !Global::Switches().SilentBuildingMode;
    if (isShown)
        MapDragController::Instance().LookToAsync(cell);
    if (improvement.Id == Consts::Builds::Cemetery && Global::GameParamSelected("mode_mummy"))
        ++Global::GlobalsEvent().TombsAndCemeteriesCounter;

    // The template of a standing building sets no prices, so the yields are handed in here for the
    // new task.
    const auto giveYields = [&](CellTask& task) { GiveYields(improvement, task); };
    if (!TaskTemplate::CreateTaskFrom(std::make_shared<ImprovementCompletedTaskTemplate>(improvement), cell,
                                      giveYields))
        return;

    // Reached only when the task was made. If the cell did not take the building, it gets no
    // housing and the player no message.
    AddHousing(improvement, cell);
    if (isShown)
        UserInterfaceProvider::AddNotification(cell, Picture(improvement.Id).IconId, "menu_gray",
                                               LM("imrpovement_completed_notification", NameText(improvement.Id)));
}

TaskTemplate ImprovementCompletedTaskTemplate::CreateTemplate()
{
    const Improvement& improvement = Definition();
    const AbilityAssets& picture = Picture(_improvement);

    // The task is named after the improvement's id, by which RemoveImprovementEffect finds it and
    // MayComeNext sees that it is there. The rent is added as a source on the cell and has to be
    // taken back on demolition. The building acts as a menu of its own only in micromanagement,
    // but its demolition button is there in both modes.
    return TaskTemplate()
        .Name(_taskName)
        .IsImprovement()
        .DynamicText([id = _improvement](CellTaskContext&, CellContext&) {
            return StandingText(GetImprovement(id), MummyText(GetImprovement(id)));
        })
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true,
                         .TaskIconId = picture.IconId,
                         .TaskBackgroundId = picture.BackgroundId,
                         .WorkerAnimationId = improvement.CompletedAnimationId,
                         .WorkerBackgroundId = improvement.CompleteBackgroundId,
                         .MapObjectId = improvement.MapObjectId,
                         .TerrainId = improvement.TerrainId})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredOnAssign(), .Effect = AddSourceToResourceEffect(improvement.Rent)})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = [](CellContext&) { return UpdateImprovementAbilities::IsMicromanaged(); },
                           .Effect = UpdateImprovementAbilities()})
        .ActivatedAbility(DemolishImprovementEffect::Button(improvement));
}
