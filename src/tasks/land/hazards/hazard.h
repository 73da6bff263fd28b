#pragma once

#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/task_kind.h"

/// What the sources of the hazards share.
namespace Hazards {

/// Neither the cell nor its buildings yield anything; their upkeep goes on. Some work asks for that too.
inline CompoundEffect StopWork()
{
    return CompoundEffect({LockCellResourcesEffect(), ChangeAllImprovementsCostEffect(0, 1)});
}

inline CompoundEffect ResumeWork()
{
    return CompoundEffect({UnlockCellResourcesEffect(), ChangeAllImprovementsCostEffect(1, 1)});
}

/// Puts a task of that kind on the cell.
template <class Kind>
ActionOnResolveEffect Start()
{
    return ActionOnResolveEffect([](CellContext& cell) { TaskTemplate::CreateTaskFrom<Kind>(cell); });
}

}
