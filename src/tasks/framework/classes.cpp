/*
 * Hands out the class getters of five task types, which the elaborated names declare without their
 * headers.
 */
#include "core/base/class_info.h"

// clang-format off
constexpr std::initializer_list<ClassGetter> taskClasses{
    ClassOf<class AbilityAssets>,
    ClassOf<class CellTask>,
    ClassOf<class ImprovementModifiers>,
    ClassOf<class ModifierModifiers>,
    ClassOf<class TaskAssets>,
};
// clang-format on

ClassList TaskClasses()
{
    return taskClasses;
}
