#include "core/base/class_info.h"

namespace Events {
class DelayedBattle;
class ResultDialog;
}

// clang-format off
constexpr std::initializer_list<ClassGetter> combatClasses{
    ClassOf<Events::DelayedBattle>,
    ClassOf<Events::ResultDialog>,
};
// clang-format on

ClassList CombatClasses()
{
    return combatClasses;
}
