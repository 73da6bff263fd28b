#include "core/base/class_info.h"

// clang-format off
constexpr std::initializer_list<ClassGetter> improvementTaskKinds{
    ClassOf<class DemolishImprovementTaskTemplate>,
    ClassOf<class DevelopmentResourceTaskTemplate>,
    ClassOf<class FixRuinedImprovementTaskTemplate>,
    ClassOf<class FixTaskTemplate>,
    ClassOf<class ImprovementCompletedTaskTemplate>,
    ClassOf<class ImprovementProgressTaskTemplate>,
    ClassOf<class ImprovementRuinedTaskTemplate>,
    ClassOf<class ImprovementsTaskTemplate>,
    ClassOf<class LandTypeTaskTemplate>,
    ClassOf<class RepairRobberedHouseTaskTemplate>,
    ClassOf<class StrategicImprovementUpgradeTaskTemplate>,
    ClassOf<class StrategicResourceTaskTemplate>,
    ClassOf<class UltimateOrderTaskTemplate>,
    ClassOf<class VarnuImprovementGroup>,
};
// clang-format on

ClassList ImprovementTaskKinds()
{
    return improvementTaskKinds;
}
