#pragma once

// What the source file of a scripted event needs.
#include "core/base/describe.h"
#include "core/game_context.h"
#include "core/base/consts.h"
#include "core/rules/global.h"
#include "core/base/math_utility.h"
#include "core/base/platform.h"
#include "core/base/random.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "tasks/framework/task_template.h"

/// The row of a table of the code by a saved number, which a damaged save may have put beyond its end.
template <class Row, std::size_t Size>
const Row& RowOf(const Row (&table)[Size], int index)
{
    return table[std::clamp(index, 0, static_cast<int>(Size) - 1)];
}

/// A whole event that is only a row: what follows the base goes to the base's constructor. Stands outside any
/// namespace, and needs no line of `ClassOf` besides.
#define ROW_EVENT(Name, Base, ...)                                                                                     \
    namespace Events {                                                                                                 \
    class Name : public Base {                                                                                         \
    public:                                                                                                            \
        Name() : Base(__VA_ARGS__) {}                                                                                  \
        BOOST_DESCRIBE_CLASS(Name, (Base), (), (), ())                                                                 \
    };                                                                                                                 \
    }                                                                                                                  \
    template const ClassInfo& ClassOf<Events::Name>()
