/*
 * Names the classes of the progress events in one constant list, which ProgressEvents() hands out.
 * History events, the endless upgrades and TechesInit are entered by hand, while the technologies
 * come from FOR_EACH_TECH_EVENT, so one added there is listed here without an edit. Shared bases
 * such as HistoryNote and EndlessUpgrade are not in it.
 */
#include "core/base/class_info.h"
#include "events/progress/technologies/tech_classes.h"

namespace Events {

// Writing "class" before the name declares it in Events on the spot, so the list needs no header
// of the event and the type may stay incomplete here. LISTED(TechTombs) becomes the ClassOf entry
// of TechTombs with its comma; the comma left after the last entry is allowed in a braced list.
#define LISTED(Name) ClassOf<class Name>,

// clang-format off
constexpr std::initializer_list<ClassGetter> progressEvents{
    ClassOf<class HistoryAbydos>,
    ClassOf<class HistoryAegeanSeaSettlements>,
    ClassOf<class HistoryAfricaCanal>,
    ClassOf<class HistoryAkkadEmpire>,
    ClassOf<class HistoryAncientPapyrus>,
    ClassOf<class HistoryCannanTribes>,
    ClassOf<class HistoryCarelessRaur>,
    ClassOf<class HistoryChinaMisery>,
    ClassOf<class HistoryCoptColossus>,
    ClassOf<class HistoryCuneiformInvention>,
    ClassOf<class HistoryFirstCannanContact>,
    ClassOf<class HistoryFirstNationDivision>,
    ClassOf<class HistoryFirstSunCalendar>,
    ClassOf<class HistoryFirstVarnuChiefdom>,
    ClassOf<class HistoryGreatIndusCity>,
    ClassOf<class HistoryHeliopolisTemple>,
    ClassOf<class HistoryHierakonpolisGoldenAge>,
    ClassOf<class HistoryHorusAndSethMyth>,
    ClassOf<class HistoryHorusPath>,
    ClassOf<class HistoryHumanSacrifice>,
    ClassOf<class HistoryImhotep>,
    ClassOf<class HistoryIndusExodus>,
    ClassOf<class HistoryLargeAnimalsExtintion>,
    ClassOf<class HistoryLevantCities>,
    ClassOf<class HistoryLowerNubiaGoldenAge>,
    ClassOf<class HistoryLowerNubiaNewCulture>,
    ClassOf<class HistoryLowerNubiaRaids>,
    ClassOf<class HistoryMankaureAndHisWife>,
    ClassOf<class HistoryMerimdeCulture>,
    ClassOf<class HistoryMesopotamiaLaws>,
    ClassOf<class HistoryMinoanPeriod>,
    ClassOf<class HistoryNubiaDegradation>,
    ClassOf<class HistoryNyuserrePharaoh>,
    ClassOf<class HistoryOsirisCultGrowth>,
    ClassOf<class HistoryPepiPygmy>,
    ClassOf<class HistoryPeribsenApostasy>,
    ClassOf<class HistoryPharaohTitle>,
    ClassOf<class HistoryPrassetChronicle>,
    ClassOf<class HistoryPuntExpedition>,
    ClassOf<class HistoryReligiousHolydays>,
    ClassOf<class HistorySargon>,
    ClassOf<class HistorySeneb>,
    ClassOf<class HistoryStonehenge>,
    ClassOf<class HistoryTombTri>,
    ClassOf<class HistoryUpperVarnuWars>,
    ClassOf<class HistoryUrusCityBanner>,
    ClassOf<class HistoryYellowImperior>,
    ClassOf<class TechesInit>,
    ClassOf<class UpgradeBarracksEndless>,
    ClassOf<class UpgradeCultsEndless>,
    ClassOf<class UpgradeCultureEndless>,
    ClassOf<class UpgradeFieldsEndless>,
    ClassOf<class UpgradeTaxesEndless>,
    ClassOf<class UpgradeWorkshopsEndless>,
    FOR_EACH_TECH_EVENT(LISTED)
};
// clang-format on

ClassList ProgressEvents()
{
    // The list has static storage, so the array behind it lasts until the program ends.
    return progressEvents;
}

}
