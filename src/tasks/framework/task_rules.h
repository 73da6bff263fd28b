#pragma once

#include "tasks/framework/abilities.h"

class CellTaskContext;

/// Base of the rules that a cell runs at one point of a task's life.
class TaskRule : public IEffectSource, public std::enable_shared_from_this<TaskRule> {
public:
    void Initialize(const std::shared_ptr<CellTask>& task, const CellContext& cell);

    CellContext* Cell() const override;
    std::shared_ptr<CellTask> Task() const override { return _task.lock(); }

protected:
    void Resolve(const Effect::Create& effect) { effect.Resolve({shared_from_this()}); }

private:
    std::weak_ptr<CellTask> _task;
    std::string _cellId;
};

/// Puts the task of its source on the cell.
class CreateTaskEffect : public Effect {
protected:
    void ResolveEffect() override;
};

/// Decides whether the task may go on a cell. Its effect is resolved again after a load, so it holds
/// only what may be repeated; by default it puts the task on the cell.
class TaskAssignRule : public TaskRule {
public:
    struct Parameters {
        bool WorkerRequired = true;
        std::function<bool(CellTask& task, CellContext& cell)> Condition = [](CellTask&, CellContext&) { return true; };
        ::Effect::Create Effect = CreateTaskEffect();
    };

    explicit TaskAssignRule(Parameters parameters) : _p(std::move(parameters)) {}

    std::string Name() const override { return "TaskAssignRule"; }
    bool CanAssign();
    void Assign();
    void AfterAssign(CellTaskContext& task);
    void Restore(CellTaskContext& task);

private:
    Parameters _p;
};

/// Acts when the task is cancelled before it is finished.
class TaskCancelRule : public TaskRule {
public:
    struct Parameters {
        ::Effect::Create Effect;
    };

    explicit TaskCancelRule(Parameters parameters) : _p(std::move(parameters)) {}

    std::string Name() const override { return "TaskCancelRule"; }
    void Cancel() { Resolve(_p.Effect); }

private:
    Parameters _p;
};

/// Acts once when the task leaves its cell for any reason.
class TaskRemovedRule : public TaskRule {
public:
    struct Parameters {
        CellCondition Condition = Always;
        ::Effect::Create Effect{};
    };

    explicit TaskRemovedRule(Parameters parameters) : _p(std::move(parameters)) {}

    std::string Name() const override { return "TaskRemovedRule"; }
    void Removed();

private:
    Parameters _p;
    bool _removed = false;
};
