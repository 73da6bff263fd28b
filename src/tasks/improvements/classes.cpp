#include "core/class_info.h"

constexpr const ClassInfo& (*improvementTaskKinds[])() = {
    ClassOf<class VarnuImprovementGroup>,
};

ClassList ImprovementTaskKinds()
{
    return improvementTaskKinds;
}
