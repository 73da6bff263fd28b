#include "core/class_info.h"

constexpr const ClassInfo& (*coreClasses[])() = {
    ClassOf<class CameraState>, ClassOf<class CheatButton>, ClassOf<class GameModel>,
    ClassOf<class StartBonus>,  ClassOf<class UIModel>,
};

ClassList CoreClasses()
{
    return coreClasses;
}
