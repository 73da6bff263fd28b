/*
 * Hands out a constant list of ClassOf getters; the classes are only declared in place, without
 * their headers.
 */
#include "core/base/class_info.h"

// clang-format off
constexpr std::initializer_list<ClassGetter> coreClasses{
    ClassOf<class CameraState>,
    ClassOf<class CheatButton>,
    ClassOf<class GameModel>,
    ClassOf<class StartBonus>,
    ClassOf<class UIModel>,
};
// clang-format on

ClassList CoreClasses()
{
    return coreClasses;
}
