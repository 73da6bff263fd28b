/*
 * Puts resource deposits on cells as endless tasks and lets a cell develop them level by level.
 * Starting the development takes the cell's base production away and stores it in the new work
 * task, which gives it back whether the work is finished or cancelled; only finishing also raises
 * the deposit's level. The deposit's task is named after its resource id, and that is how the last
 * step finds it again.
 */
#include "tasks/improvements/strategic/strategic_resources.h"

#include "core/base/log.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<StrategicResourceTaskTemplate>();
template const ClassInfo& ClassOf<DevelopmentResourceTaskTemplate>();

namespace {

const StrategicResource* FindDeposit(std::string_view resourceId)
{
    return FindIn(GameContext::Current().StrategicResources, resourceId);
}

}

StrategicResourceTaskTemplate::StrategicResourceTaskTemplate(const StrategicResource& resource, const CellContext& cell)
    : _resourceId(resource.Id), _taskName(resource.Id), _resourceName(resource.ToLocalizedName()), _sourceId(cell.ID())
{
}

CellContext::TaskPtr StrategicResourceTaskTemplate::PutOn(CellContext& cell, const StrategicResource& resource)
{
    const auto setUp = [&](CellTask& task) {
        task.StrategicResourceId = resource.Id;
        task.SourceTypeId = "dues";
        // Yields go in with their own sign, while a development cost is stored negative.
        for (const auto& [resourceId, amount] : resource.Bonus)
            task.Prices[resourceId] = amount;
        task.StrategicResourceExplored = true;
    };
    return TaskTemplate::CreateTaskFrom(std::make_shared<StrategicResourceTaskTemplate>(resource, cell), cell, setUp);
}

bool StrategicResourceTaskTemplate::CanRestore() const
{
    // CreateTemplate and its text use the lookup's result directly, so an id that the game does
    // not know has to be turned down here.
    return FindDeposit(_resourceId);
}

TaskTemplate StrategicResourceTaskTemplate::CreateTemplate()
{
    const auto text = [kind = Shared(this)](CellTaskContext& deposit, CellContext& cell) {
        const CellTask& task = deposit.Task();
        const StrategicResource& resource = *FindDeposit(kind->_resourceId);
        // The bonus grows with the level, which is read at each call: a modifier of 0.5 at level 3
        // gives a factor of 1.5.
        const std::string yield = resource.ToBonusText("+", task.PassiveBonusModifier * task.DevelopmentLevel,
                                                       cell.GetStrategicResourceBonusFromRegion());
        return LM("strategic_resource_task_description", resource.ToLocalizedName(),
                  LM("strategic_resource_development_level", task.DevelopmentLevel),
                  LM("strategic_resource_passive_bonus", yield));
    };
    return TaskTemplate()
        .Name(_taskName)
        .IsStrategicResource()
        .DynamicText(text)
        .AssignRule({.WorkerRequired = false})
        .WithParameters(
            {.Endless = true, .TaskIconId = FindDeposit(_resourceId)->IconId, .TaskBackgroundId = "work_green"});
}

void DevelopResourceEffect::ResolveEffect()
{
    CellContext& cell = Cell();
    // The task name is the same for every resource, so this starts no second development on a
    // cell, whose production would already be zero.
    if (cell.HasTask(DevelopmentResourceTaskTemplate::TaskName))
        return;
    CellResourceContext& production = cell.Resource(Consts::Resource::Production);
    // Has to be read before production is zeroed below; a base of 3 is stored as 3 and added back
    // at the end.
    const OrderedMap<std::string, float> setAside{{production.ResourceId(), production.BaseProductivity()}};
    production.SetProductivity(0);
    const float cost = Global::GetResourceDevelopmentCost(*Source()->Task());
    // A cost of 6 becomes a price of -6, and the text of the work negates it again to show 6.
    TaskTemplate::CreateTaskFrom(std::make_shared<DevelopmentResourceTaskTemplate>(_resourceId, setAside), cell,
                                 [&](CellTask& task) { task.Prices[production.ResourceId()] = -cost; });
}

bool DevelopmentResourceTaskTemplate::CanRestore() const
{
    return FindDeposit(_resourceId);
}

TaskTemplate DevelopmentResourceTaskTemplate::CreateTemplate()
{
    const StrategicResource& resource = *FindDeposit(_resourceId);
    const auto text = [id = _resourceId](CellTaskContext& work, CellContext&) {
        return LM("strategic_resource_develop_progress", FindDeposit(id)->ToLocalizedNameContext(),
                  -work.Record()->Prices[Consts::Resource::Production], work.TurnsLeft());
    };
    // Both the cancel rule and the completion must hand back _resources, or the cell would stay
    // without its base production.
    return TaskTemplate()
        .Name(TaskName)
        .Complexity(Global::ResourceDevelopmentDuration)
        .DynamicText(text)
        .AssignRule()
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_hammer",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = resource.WorkerAnimationId,
                         .WorkerBackgroundId = resource.WorkerBackgroundId})
        .Set(&CellTask::SourceTypeId, "building")
        .CancelRule({.Effect = AddProductivityToCell(_resources)})
        .TriggeredAbility(
            {.Effect = CompoundEffect({AddProductivityToCell(_resources), ChangeDevelopmentLevel(_resourceId, 1)})});
}

void ChangeDevelopmentLevel::ResolveEffect()
{
    const auto deposit = Cell().FindTask(_resourceId);
    // A missing deposit is logged and no level changes; returning the production is a separate
    // effect.
    if (!deposit)
        return LogError("Resource not found: " + _resourceId);
    deposit->SetDevelopmentLevel(deposit->Task().DevelopmentLevel + _step);
}
