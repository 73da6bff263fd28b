#pragma once

// What the source of a task kind needs.
#include "core/describe.h"
#include "core/global.h"
#include "core/localization_manager.h"
#include "core/math_utility.h"
#include "tasks/framework/generic_effects.h"
#include "tasks/framework/task_template.h"
