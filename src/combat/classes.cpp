#include "core/base/class_info.h"

// clang-format off
constexpr std::initializer_list<ClassGetter> combatClasses{
};
// clang-format on

ClassList CombatClasses()
{
    return combatClasses;
}
