/*
 * Lays a building in ruins and mends it again. The ruin is an endless task that, on assignment,
 * locks the cell's resources and blocks the building together with its upkeep and housing. Repair
 * starts from the ruin's button, or by itself if the cell has workers and no active task. Its end
 * lifts the block and removes the ruin, whose removal unlocks the resources.
 */
#include "tasks/improvements/buildings/ruins.h"

#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<ImprovementRuinedTaskTemplate>();
template const ClassInfo& ClassOf<FixRuinedImprovementTaskTemplate>();

using namespace Improvements;

namespace {

std::string RepairCostLine(std::string_view id)
{
    // Uses the same share as the prices of the repair task, so that the text and the charge agree.
    return CostLine(GetImprovement(id).Cost, FixRuinedImprovementTaskTemplate::CostShare);
}

}

// The task name comes from RuinName, by which GivesHousing and the repair find the ruin again.
ImprovementRuinedTaskTemplate::ImprovementRuinedTaskTemplate(const Improvement& improvement)
    : ImprovementKind(improvement), _improvementName(NameText(improvement.Id)), _taskName(RuinName(improvement.Id))
{
}

TaskTemplate ImprovementRuinedTaskTemplate::CreateTemplate()
{
    const FixRuinedImprovementEffect repair(Definition(), RepairDuration);
    // Holds the effect by value, since it runs after this function has returned.
    const auto repairIfIdle = [repair](CellContext& cell) {
        if (cell.WorkersCount() > 0 && !cell.ActiveTask())
            Events::CellSource::Resolve(cell, repair);
    };
    const int percentLost = 100;

    // The lock on the resources is undone by the removed rule, but the block on the building is
    // not: only the repair's own effect lifts it here.
    return TaskTemplate()
        .Name(_taskName)
        .Text(LM("task_improvement_ruined_text", NameText(_improvement), percentLost))
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true, .TaskIconId = "icon_house_destructed", .TaskBackgroundId = "work_red"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Effect = CompoundEffect(
                               {LockCellResourcesEffect(), ChangeImprovementCostEffect(Definition(), false, true),
                                SendNotificationEffect(LM("task_demolished_name"), "icon_hammer", "menu_red"),
                                ActionOnResolveEffect(repairIfIdle)})})
        .RemovedRule({.Effect = UnlockCellResourcesEffect()})
        .ActivatedAbility({.Name = "ability_fix_name",
                           .Text = LM("ability_fix_text", LM("ability_fix_name"), NameText(_improvement),
                                      RepairCostLine(_improvement), RepairDuration),
                           .Effect = repair});
}

void FixRuinedImprovementEffect::ResolveEffect()
{
    const auto running = Cell().FindTask(FixRuinedImprovementTaskTemplate::TaskName);
    const auto repair = running ? running->Task().Kind.As<FixRuinedImprovementTaskTemplate>() : nullptr;
    // All repairs share one task name, so the running one may be for another building. Only then
    // is it cancelled to make way.
    if (repair && !repair->Mends(Definition()))
        Cell().CancelTask(running, false, true);
    TaskTemplate::CreateTaskFrom(std::make_shared<FixRuinedImprovementTaskTemplate>(Definition(), _duration), Cell());
}

FixRuinedImprovementTaskTemplate::FixRuinedImprovementTaskTemplate(const Improvement& improvement, int duration)
    : ImprovementKind(improvement), _duration(duration)
{
    using Builds = Consts::Builds;
    // Other kinds keep the default values of both fields.
    if (IsOneOf(improvement.Id, {Builds::VegetableGarden, Builds::Pasture, Builds::FieldGrain, Builds::FieldFlax})) {
        _workerAnimation = "work_man_clearance";
        _workerBackground = "district_grassland";
    }
}

TaskTemplate FixRuinedImprovementTaskTemplate::CreateTemplate()
{
    OrderedMap<std::string, float> prices;
    // Negative, because the work consumes: with a share of 0.5 a cost of 20 would become -10.
    for (const auto& [resourceId, amount] : Definition().Cost)
        prices[resourceId] = -CostShare * amount;

    // The block is lifted while the ruin's task is still there. ChangeImprovementCostEffect gets
    // past its check for a ruin only because the second flag is true, and that flag also gives
    // back the housing the ruin took.
    return TaskTemplate()
        .Name(TaskName)
        .Complexity(_duration)
        .DynamicText([id = _improvement](CellTaskContext& task, CellContext&) {
            // Captures just the id, so name and costs are looked up each time the text is asked
            // for.
            return LM("task_fix_ruined_improvement_text", NameText(id), RepairCostLine(id), task.TurnsLeft());
        })
        .AssignRule()
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskIconId = "icon_hammer",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = _workerAnimation,
                         .WorkerBackgroundId = _workerBackground})
        .Set(&CellTask::SourceTypeId, "building")
        .Set(&CellTask::Prices, std::move(prices))
        .TriggeredAbility(
            {.Effect = CompoundEffect({ChangeImprovementCostEffect(Definition(), true, true),
                                       RemoveTaskEffect(RuinName(_improvement)),
                                       SendNotificationEffect(LM("fix_ruins_completed", NameText(_improvement)),
                                                              Picture(_improvement).IconId, "menu_green")})});
}
