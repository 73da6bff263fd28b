/*
 * Makes a bare marker task for a cell: endless, without a worker, text or effect.
 */
#include "tasks/improvements/strategic/varnu_improvement_group.h"

#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<VarnuImprovementGroup>();

TaskTemplate VarnuImprovementGroup::CreateTemplate()
{
    return TaskTemplate().Name(TaskName).WithParameters({.Endless = true}).AssignRule({.WorkerRequired = false});
}
