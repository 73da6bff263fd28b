#pragma once

// What the source file of a scripted event needs.
#include "core/describe.h"
#include "core/game_context.h"
#include "core/consts.h"
#include "core/global.h"
#include "core/math_utility.h"
#include "core/random.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "tasks/framework/task_template.h"
