#include "core/class_info.h"

constexpr const ClassInfo& (*improvementTaskKinds[])() = {
    ClassOf<class StrategicImprovementUpgradeTaskTemplate>,
    ClassOf<class VarnuImprovementGroup>,
};

ClassList ImprovementTaskKinds()
{
    return improvementTaskKinds;
}
