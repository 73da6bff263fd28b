#include "core/class_info.h"

constexpr const ClassInfo& (*taskClasses[])() = {
    ClassOf<class CellTask>,   ClassOf<class ImprovementModifiers>, ClassOf<class ModifierModifiers>,
    ClassOf<class TaskAssets>, ClassOf<class AbilityAssets>,
};

ClassList TaskClasses()
{
    return taskClasses;
}
