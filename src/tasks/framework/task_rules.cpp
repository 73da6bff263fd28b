/*
 * Runs the rules of a task on its cell. Initialize has to come first, since a rule keeps only a
 * weak pointer to the task and the id of the cell, and Cell looks that id up anew at each call.
 */
#include "tasks/framework/task_rules.h"

#include "core/game_context.h"

void TaskRule::Initialize(const std::shared_ptr<CellTask>& task, const CellContext& cell)
{
    _task = task;
    _cellId = cell.ID();
}

CellContext* TaskRule::Cell() const
{
    return GameContext::Current().FindCell(_cellId);
}

void CreateTaskEffect::ResolveEffect()
{
    Cell().AddTask(Source()->Task());
}

bool TaskAssignRule::CanAssign()
{
    return _p.Condition(*Task(), *Cell());
}

void TaskAssignRule::Assign()
{
    Task()->WorkerRequired = _p.WorkerRequired;
    Resolve(_p.Effect);
}

void TaskAssignRule::AfterAssign(CellTaskContext& task)
{
    task.Fire(TaskTimingPhase::OnAssign);
    Cell()->UpdateProductivity();
    Cell()->NotifySubscribers();
}

void TaskAssignRule::Restore(CellTaskContext& task)
{
    // The loop runs over a copy, so a Restore that changes the task's own list cannot upset it.
    for (const auto& ability : std::vector(task.Task().TriggeredAbilities))
        if (ability->CanActivate(TaskTimingPhase::OnAssign))
            ability->Restore();
}

void TaskRemovedRule::Removed()
{
    if (_removed || !_p.Condition(*Cell()))
        return;
    // Set before the effect is resolved, so a removal that the effect itself sets off finds the
    // rule spent. A failed condition leaves the flag down, and a later call may still act.
    _removed = true;
    Resolve(_p.Effect);
}
