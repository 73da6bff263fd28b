/*
 * Gathers the task classes that deal with improvements in one constant list of class getters and
 * hands it out as a ClassList. The classes are merely declared inside the template arguments, so
 * their headers are not needed here; the explicit ClassOf instantiations beside the classes' own
 * code supply the functions. A new kind needs both, an entry here and such an instantiation.
 */
#include "core/base/class_info.h"

// clang-format off
constexpr std::initializer_list<ClassGetter> improvementTaskKinds{
    ClassOf<class BarracksUpgradesTaskTemplate>,
    ClassOf<class CreateWonderTaskTemplate>,
    ClassOf<class DemolishImprovementTaskTemplate>,
    ClassOf<class DevelopmentResourceTaskTemplate>,
    ClassOf<class FieldFlaxUpgradesTaskTemplate>,
    ClassOf<class FieldGrainUpgradesTaskTemplate>,
    ClassOf<class FixRuinedImprovementTaskTemplate>,
    ClassOf<class FixTaskTemplate>,
    ClassOf<class ImprovementCompletedTaskTemplate>,
    ClassOf<class ImprovementProgressTaskTemplate>,
    ClassOf<class ImprovementRuinedTaskTemplate>,
    ClassOf<class ImprovementsTaskTemplate>,
    ClassOf<class JewelleryWorkshopUpgradesTaskTemplate>,
    ClassOf<class LandTypeTaskTemplate>,
    ClassOf<class PastureUpgradesTaskTemplate>,
    ClassOf<class RepairRobberedHouseTaskTemplate>,
    ClassOf<class SelectImprovementUpgradeTaskTemplate>,
    ClassOf<class SelectTempleLandsTemplate>,
    ClassOf<class StrategicImprovementUpgradeTaskTemplate>,
    ClassOf<class StrategicResourceTaskTemplate>,
    ClassOf<class TempleLandsTaskTemplate>,
    ClassOf<class UltimateOrderTaskTemplate>,
    ClassOf<class VarnuImprovementGroup>,
    ClassOf<class WonderCompletedTaskTemplate>,
    ClassOf<class WonderGroupTaskTemplate>,
    ClassOf<class WonderInProgressTaskTemplate>,
    ClassOf<class WorkshopUpgradesTaskTemplate>,
};
// clang-format on

ClassList ImprovementTaskKinds()
{
    // The array behind the list lives as long as the program, so a ClassList that merely refers to
    // it stays valid.
    return improvementTaskKinds;
}
