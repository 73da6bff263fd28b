#include "core/class_info.h"

constexpr const ClassInfo& (*improvementTaskKinds[])() = {
    ClassOf<class DemolishImprovementTaskTemplate>,
    ClassOf<class FixRuinedImprovementTaskTemplate>,
    ClassOf<class FixTaskTemplate>,
    ClassOf<class ImprovementCompletedTaskTemplate>,
    ClassOf<class ImprovementProgressTaskTemplate>,
    ClassOf<class ImprovementRuinedTaskTemplate>,
    ClassOf<class ImprovementsTaskTemplate>,
    ClassOf<class LandTypeTaskTemplate>,
    ClassOf<class RepairRobberedHouseTaskTemplate>,
    ClassOf<class StrategicImprovementUpgradeTaskTemplate>,
    ClassOf<class UltimateOrderTaskTemplate>,
    ClassOf<class VarnuImprovementGroup>,
};

ClassList ImprovementTaskKinds()
{
    return improvementTaskKinds;
}
