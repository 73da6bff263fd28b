/*
 * Gathers the getters of the world events' class descriptions into one constant table and hands it
 * out through a single function. Each entry names its event with an elaborated type specifier,
 * which declares the class in this namespace on the spot, so no event header is needed and the
 * table builds with incomplete types. The getters themselves are instantiated next to the event
 * classes; an entry without such an instantiation fails at link time.
 */
#include "core/base/class_info.h"

namespace Events {

// clang-format off
constexpr std::initializer_list<ClassGetter> worldEvents{
    ClassOf<class AbydosExplored>,
    ClassOf<class AllCityExplored>,
    ClassOf<class AllVarnuExplored>,
    ClassOf<class AllWorldExplored>,
    ClassOf<class AncestorsOblivion>,
    ClassOf<class AncestralDuty>,
    ClassOf<class AsiansExplored>,
    ClassOf<class CancelStrategicImprovement>,
    ClassOf<class CellOverpopulation>,
    ClassOf<class Cheats>,
    ClassOf<class CompleteStrategicImprovement>,
    ClassOf<class Consumption>,
    ClassOf<class CreateWorkersAtVarnuMap>,
    ClassOf<class Decentralization>,
    ClassOf<class ExpeditionManager>,
    ClassOf<class ExploreAllVarnuCheat>,
    ClassOf<class ExploreEvent>,
    ClassOf<class ExploreManager>,
    ClassOf<class ExploreVarnuCheat>,
    ClassOf<class FlatPlaceTracker>,
    ClassOf<class GeneralBlockade>,
    ClassOf<class GeneralOverpopulation>,
    ClassOf<class GeneralStarving>,
    ClassOf<class GeneralWrathOfGods>,
    ClassOf<class HierakonpolisExplored>,
    ClassOf<class Inefficiency>,
    ClassOf<class KillWorkerFromCursedLands>,
    ClassOf<class LackOfArmyWarning>,
    ClassOf<class LackOfLuxury>,
    ClassOf<class LackOfLuxuryWarning>,
    ClassOf<class LackOfMaat>,
    ClassOf<class LackOfProduction>,
    ClassOf<class LibyansExplored>,
    ClassOf<class LowerNubiaExplored>,
    ClassOf<class LowerVarnuExplored>,
    ClassOf<class MapGenerator>,
    ClassOf<class NubiansExplored>,
    ClassOf<class OverpopulationWarning>,
    ClassOf<class PalaceCultureBuff>,
    ClassOf<class PopCulture>,
    ClassOf<class PopulationLimitFromRegions>,
    ClassOf<class PopulationRecord>,
    ClassOf<class PrologConsumption>,
    ClassOf<class Rot>,
    ClassOf<class SaqqaraExplored>,
    ClassOf<class SeaExplored>,
    ClassOf<class SyriaExplored>,
    ClassOf<class UpperNubiaExplored>,
    ClassOf<class UpperVarnuExplored>,
};
// clang-format on

ClassList WorldEvents()
{
    // The table is a namespace constant, so its elements live as long as the program and a list
    // that merely refers to them stays valid.
    return worldEvents;
}

}
