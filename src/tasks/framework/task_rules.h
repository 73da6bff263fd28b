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
    void Resolve(const Effect::Create& create);

private:
    std::weak_ptr<CellTask> _task;
    std::string _cellId;
};

/// Decides whether the task may go on a cell. Its effect is resolved again after a load, so it holds
/// only what may be repeated; by default it puts the task on the cell.
class TaskAssignRule : public TaskRule {
public:
    struct Parameters {
        bool WorkerRequired = true;
        ::Effect::Create Effect = PutTaskOnCell();
        std::function<bool(CellTask&, CellContext&)> Condition = [](CellTask&, CellContext&) { return true; };
    };

    explicit TaskAssignRule(Parameters parameters) : _p(std::move(parameters)) {}
    static Effect::Create PutTaskOnCell();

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
        ::Effect::Create Effect;
        CellCondition Condition = Always;
    };

    explicit TaskRemovedRule(Parameters parameters) : _p(std::move(parameters)) {}

    std::string Name() const override { return "TaskRemovedRule"; }
    void Removed();

private:
    Parameters _p;
    bool _removed = false;
};
