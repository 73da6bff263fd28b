#include "core/base/consts.h"
#include "core/game_context.h"
#include "societies/society_controller.h"
#include "world/cell_context.h"
#include "world/task_names.h"

void CellContext::Turn()
{
    ProcessAssignedTasks();
    if (GetWorkerCountForSociety() != 0 && IsExplored())
        UpdateProductivity();
}

void CellContext::ProcessAssignedTasks()
{
    for (const TaskPtr& task : AssignedTasks()) {
        if (!IsAssigned(*task))
            continue;
        if (!task->Task().Active) {
            task->SetSilently(&CellTask::Active, true);
            continue;
        }
        const float taxFactor = SocietyController::Instance().GetSocietyTaxesModifier(*this);
        const int work = UpdateTaskProductivity(*task, taxFactor, ModifierModifiersTasks());
        if (task->IsAnySourceLocked())
            QueueEvent(task->Task().NotEnoughResourcesEventId);
        task->Fire(TaskTimingPhase::OnTurn);
        if (IsAssigned(*task))
            task->SetProgress(task->Task().Progress + work * static_cast<int>(task->Task().DurationModifier));
    }
    NotifySubscribers();
}

int CellContext::UpdateTaskProductivity(CellTaskContext& task, float taxFactor,
                                        const std::vector<TaskPtr>& modifierTasks)
{
    task.UpdateProductivity(GetWorkerCountForSociety(), taxFactor, modifierTasks);
    if (task.IsAnySourceLocked()) {
        task.LockSources();
        return 0;
    }
    return task.Task().WorkerRequired ? WorkersCount() : 1;
}

void CellContext::TryToFinishTask(CellTaskContext& task)
{
    const CellTask& record = task.Task();
    if (record.Endless || !IsAssigned(task))
        return;
    NotifySubscribers();
    if (record.Progress >= record.Complexity) {
        // It stays here until the end of the turn, but it finishes once.
        if (std::ranges::find(_finishedTasks, &task, &TaskPtr::get) == _finishedTasks.end())
            FinishTask(task);
    } else if (record.DeadlineTurn >= 1 && GameContext::Current().Turn() >= record.DeadlineTurn) {
        FailTask(task);
    }
}

void CellContext::AfterTurn()
{
    if (ImprovementInProgress())
        CancelForImprovement();
    // What cancels a task may ask for the end of another.
    while (!_removingTasks.empty())
        for (const TaskPtr& task : std::exchange(_removingTasks, {}))
            CancelTask(task, false, true);
    _finishedTasks.clear();
    for (const TaskPtr& task : _assignedTasks)
        task->SetSilently(&CellTask::Active, true);
}

void CellContext::CancelForImprovement()
{
    for (const TaskPtr& task : AssignedTasks()) {
        const bool leaves = std::ranges::find(_removingTasks, task) != _removingTasks.end();
        if (leaves || !task->Task().CancelableByImprovement)
            continue;
        task->SetProgress(-1); // so that it counts as unfinished
        CancelTask(task, false, false);
    }
}

void CellContext::UpdateProductivity()
{
    const float taxFactor = SocietyController::Instance().GetSocietyTaxesModifier(*this);
    const std::vector<TaskPtr> modifierTasks = ModifierModifiersTasks();
    for (const TaskPtr& task : AssignedTasks())
        UpdateTaskProductivity(*task, taxFactor, modifierTasks);

    const ::SocietyContext* society = FindSociety();
    const bool isIndependent = society && society->ControlType() == SocietyControlType::Independent;
    const int workers = GetWorkerCountForSociety();
    bool isProductive = false;
    _cellResources.ForEach([&](const CellResourceContext& resource) {
        const float yield = resource.Productivity();
        const bool isUnlocked = resource.Resource().IsUnlocked();
        isProductive |= isUnlocked && yield > 0;

        const bool counts = isUnlocked && resource.Active() && IsExplored();
        float production = counts ? yield * workers : 0;
        if (counts && yield >= 0) {
            const TaskPriceModifiers modifiers =
                CellTaskContext::GetModifierModifiers(resource.ResourceId(), "cells", modifierTasks);
            // Meant so: the workers count twice, and two on one cell bring four times the yield.
            production = taxFactor * (modifiers.MultiplyModifier * (modifiers.AddModifier + production) * workers);
        } else if (isIndependent && !(resource.ResourceId() == Consts::Resource::Luxury && IsCourted())) {
            production = taxFactor * production;
        }
        resource.Source().SetProduction(production);
        resource.Resource().NotifySubscribers();
    });

    // Nobody stays where there is nothing to do, except in the capital's region.
    if (!isProductive && TasksCount() == 0 && !society && ID() != Consts::Cells::Capital)
        RemoveWorkers();
    NotifySubscribers();
}

bool CellContext::IsCourted() const
{
    return HasTask(TaskNames::ImproveRelation) || HasTask(TaskNames::JoinSociety);
}

int CellContext::GetWorkerCountForSociety() const
{
    const ::SocietyContext* society = CityCell() ? FindSociety() : nullptr;
    return society && society->ControlType() != SocietyControlType::Independent ? 1 : WorkersCount();
}

std::vector<CellContext::TaskPtr> CellContext::ModifierModifiersTasks() const
{
    std::vector<TaskPtr> tasks;
    std::ranges::copy_if(_assignedTasks, std::back_inserter(tasks),
                         [](const TaskPtr& task) { return task->Task().ModifierModifiers != nullptr; });
    return tasks;
}

void CellContext::AddProductivityModifier(float percent)
{
    _cell->ProductivityModifier += percent / 100;
    UpdateProductivity();
    NotifySubscribers();
}

void CellContext::AddPopulationModifier(float percent)
{
    Store(&Cell::PopulationModifier, _cell->PopulationModifier * (1 + percent / 100));
}

void CellContext::RemovePopulationModifier(float percent)
{
    Store(&Cell::PopulationModifier, _cell->PopulationModifier * (1 / (1 + percent / 100)));
}
