#pragma once

#include "tasks/framework/task_template.h"

// What the tasks that are a part of the land have in common. They need nobody, and stay until they are cleared away.

using MakeText = std::function<std::string()>;

struct Feature {
    const char *TaskName, *IconId;
    MakeText Text;
    CellCondition StandsOn = Always;
    const char* BackgroundId = "work_green";
    bool CancelableByImprovement = false;
};

bool IsHighGround(CellContext& cell);

TaskTemplate FeatureTask(const Feature& feature);
/// The same for what lives; the player is told when it is lost.
TaskTemplate LivingFeatureTask(const Feature& feature);

/// The task changes the yields of its cell for as long as it stands there.
TriggeredAbilityParameters ChangeYields(const char* taskName, ResourceModifiers modifiers,
                                        std::vector<std::string> sourceTypeIds = {"cells"});
/// The button that starts the clearing of the task. Its text goes on to tell that the cell rests meanwhile.
ActivatedAbilityParameters ClearingButton(const char* taskName, const char* abilityName, MakeText text);
