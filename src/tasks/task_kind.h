#pragma once

// What the source of a task kind needs.
#include "core/base/describe.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/math_utility.h"
#include "tasks/framework/generic_effects.h"
#include "tasks/framework/task_template.h"
