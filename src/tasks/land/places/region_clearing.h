#pragma once

#include "tasks/framework/task_template.h"

/// The work that rids a region of sand or of swamp. The region yields nothing meanwhile.
struct RegionClearing {
    const char *TaskName, *TextKey;
    bool WorkerRequired;
    ::Effect::Create OnCleared;
};

TaskTemplate RegionClearingTask(const RegionClearing& clearing);

/// The button that starts such work. It takes longer where the land is dangerous.
ActivatedAbilityParameters RegionClearingButton(const std::string& abilityName, int basicDuration,
                                                std::function<std::shared_ptr<TaskTemplateSource>()> newKind);

template <class Kind>
ActivatedAbilityParameters RegionClearingButton(const std::string& abilityName)
{
    return RegionClearingButton(abilityName, Kind::BasicDuration, [] { return std::make_shared<Kind>(); });
}
