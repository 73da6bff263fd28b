/*
 * Lets the worker of a region raise the bonuses of its deposits and improvements. CanAssign
 * decides whether there is something to raise and whether the worker is free, and GetDescription
 * tells the gain. The template then calls UpdateStrategicImprovements turn by turn until the
 * region loses its society or workers, or becomes independent.
 */
#include "societies/troubles/region_population.h"

#include "societies/society_context.h"
#include "tasks/task_kind.h"
#include "world/resource_texts.h"
#include "world/task_names.h"

template const ClassInfo& ClassOf<ImproveRegionPopulation>();

namespace {

/// The worker of the cell has this to do.
bool KeepsBusy(const CellContext::TaskPtr& context)
{
    // A task effect or one of the two named tasks always counts. Otherwise a passive task does
    // not, and an active one counts if it is cancelable when empty, or if it has an end and no
    // abilities to activate. This task is itself a task effect, so it cannot be assigned twice.
    const CellTask& task = context->Task();
    if (task.TaskEffect || IsOneOf(task.Name, {"UpgradeStrategicImprovement", TaskNames::ImproveRelation}))
        return true;
    return !task.PassiveEffect && (task.CancelableWhenEmpty || (task.ActivatedAbilities.empty() && !task.Endless));
}

}

ImproveRegionPopulation::ImproveRegionPopulation(const CellContext& cell)
    : _workerAnimation(Global::GetWorkerAnimationAtVarnuMap(cell))
{
}

bool ImproveRegionPopulation::CanAssign(const CellContext& cell)
{
    // The capital alone does not do: it takes an explored deposit or some other upgrade.
    const bool canThrive = !cell.ExploredStrategicResources().empty()
                           || std::ranges::any_of(cell.StrategicImprovementUpgrades(),
                                                  [](const auto& upgrade) { return upgrade->Id() != "capital"; });
    return canThrive && cell.HasSociety() && cell.WorkersCount() != 0
           && std::ranges::none_of(cell.AssignedTasks(), KeepsBusy);
}

std::string ImproveRegionPopulation::GetDescription(const CellContext& cell)
{
    // Bonuses for the same resource are added up first and scaled once: 3 from a deposit and 1
    // from an upgrade give 4 * 0.05 = 0.2. A deposit without an entry in StrategicResources is
    // passed over.
    OrderedMap<std::string, float> gains;
    for (const auto& task : cell.ExploredStrategicResources())
        if (const StrategicResource* deposit = FindIn(GameContext::Current().StrategicResources, task->Name()))
            for (const auto& [resourceId, amount] : deposit->Bonus)
                gains[resourceId] += amount;
    for (const auto& upgrade : cell.StrategicImprovementUpgrades())
        for (const auto& [resourceId, amount] : upgrade->Bonuses())
            gains[resourceId] += amount;
    for (auto& [resourceId, amount] : gains)
        amount *= BonusIncrement;
    return LM("ability_improve_society_population_active_name",
              ResourceTexts::List("+", ResourceTexts::ToAmounts(gains), 2));
}

TaskTemplate ImproveRegionPopulation::CreateTemplate()
{
    const auto isOver = [](CellContext& cell) {
        return !cell.HasSociety() || cell.WorkersCount() == 0 || cell.SocietyContext()->IsIndependent();
    };
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](CellTaskContext&, CellContext& cell) { return GetDescription(cell); })
        .WithParameters({.Endless = true,
                         .CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_noble",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = _workerAnimation})
        .AssignRule()
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = isOver,
                           .Effect = RemoveTaskEffect(std::string(TaskName), {}, true)})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Effect = ActionOnResolveEffect(&CellContext::UpdateStrategicImprovements)});
}
