/*
 * Defines the history events that tell something and change nothing. The rows are HistoryNote
 * classes that differ in their page alone: End() posts a notification, and a press on it opens the
 * dialog. Each row has an icon, so none opens by itself and the page's sound stays at its default,
 * unused. HistoryMerimdeCulture does the same by hand, but from Begin().
 */
#include "events/engine/event.h"
#include "events/progress/history/history_note.h"

// Notes that are only told.
ROW_EVENT(HistoryAbydos, HistoryNote, {"history_event_abydos", "icon_mastaba", "priests_offering_dead"});
// With no override of Happen() or Value(), the game stays as it is and the text gets an empty
// argument. A page that stops after the fresco takes the "top" layout.
ROW_EVENT(HistoryAegeanSeaSettlements, HistoryNote,
          {"history_event_aegean_sea_settlements", "icon_world", "courier_europe"});
ROW_EVENT(HistoryAkkadEmpire, HistoryNote, {"history_event_akkad_empire", "icon_world", "courier_mesopotamia"});
ROW_EVENT(HistoryAncientPapyrus, HistoryNote, {"history_event_ancient_papyrus", "icon_pyramids", "pyramids_building"});
ROW_EVENT(HistoryCarelessRaur, HistoryNote, {"history_event_careless_raur", "icon_mastaba", "priests_offering_dead"});
ROW_EVENT(HistoryChinaMisery, HistoryNote, {"history_event_china_misery", "icon_world", "courier_mesopotamia"});
ROW_EVENT(HistoryCoptColossus, HistoryNote, {"history_event_copt_colossus", "icon_walls", "courier_primitive_varnu"});
// This key has no "event_" part, unlike its neighbours. "_title" and "_text" are added to the key
// as written, so it must match the names of the texts exactly.
ROW_EVENT(HistoryCuneiformInvention, HistoryNote,
          {"history_cuneiform_invention", "icon_world", "courier_primitive_mesopotamia"});
ROW_EVENT(HistoryFirstCannanContact, HistoryNote,
          {"history_event_first_cannan_contact", "icon_world", "courier_primitive_mesopotamia"});
ROW_EVENT(HistoryFirstNationDivision, HistoryNote,
          {"history_event_first_nation_division", "icon_world", "courier_primitive_europe"});
ROW_EVENT(HistoryFirstSunCalendar, HistoryNote,
          {"history_event_first_sun_calendar", "icon_pyramids", "priests_offering_sun"});
ROW_EVENT(HistoryFirstVarnuChiefdom, HistoryNote,
          {"history_event_first_varnu_chiefdom", "icon_regalia", "courier_primitive_varnu"});
ROW_EVENT(HistoryGreatIndusCity, HistoryNote, {"history_event_great_indus_city", "icon_world", "courier_mesopotamia"});
ROW_EVENT(HistoryHierakonpolisGoldenAge, HistoryNote,
          {"history_event_hierakonpolis_golden_age", "icon_walls", "courier_primitive_varnu"});
// The doubled "history" belongs to the key. The fourth value replaces the default layout, here and
// in HistoryHumanSacrifice.
ROW_EVENT(HistoryHorusAndSethMyth, HistoryNote,
          {"history_event_history_horus_and_seth_myth", "icon_falcon", "cult_horus", "left"});
ROW_EVENT(HistoryHumanSacrifice, HistoryNote, {"history_event_human_sacrifice", "icon_walls", "cult_horus", "left"});
ROW_EVENT(HistoryIndusExodus, HistoryNote, {"history_event_indus_exodus", "icon_world", "courier_mesopotamia"});
ROW_EVENT(HistoryMankaureAndHisWife, HistoryNote,
          {"history_event_mankaure_and_his_wife", "icon_pyramids", "priests_funeral"});
ROW_EVENT(HistoryMesopotamiaLaws, HistoryNote, {"history_event_mesopotamia_laws", "icon_world", "courier_mesopotamia"});
ROW_EVENT(HistoryMinoanPeriod, HistoryNote, {"history_event_minoan_period", "icon_world", "courier_europe"});
ROW_EVENT(HistoryPeribsenApostasy, HistoryNote, {"history_event_peribsen_apostasy", "icon_walls", "civil_war"});
ROW_EVENT(HistoryPharaohTitle, HistoryNote, {"history_event_pharaoh_title", "icon_pyramids", "pharaoh_speak"});
ROW_EVENT(HistoryPrassetChronicle, HistoryNote, {"history_event_prasset_chronicle", "icon_pyramids", "pharaoh_speak"});
ROW_EVENT(HistoryPuntExpedition, HistoryNote, {"history_event_punt_expedition", "icon_world", "caravan-varnuian-1"});
ROW_EVENT(HistoryReligiousHolydays, HistoryNote,
          {"history_event_religious_holydays", "icon_walls", "priests_procession"});
ROW_EVENT(HistoryStonehenge, HistoryNote, {"history_event_stonehenge", "icon_world", "courier_europe"});
ROW_EVENT(HistoryTombTri, HistoryNote, {"history_event_tomb_tri", "icon_mastaba", "priests_offering_dead"});
ROW_EVENT(HistoryUrusCityBanner, HistoryNote, {"history_event_urus_city_banner", "icon_world", "courier_mesopotamia"});

namespace Events {

// Derives from GameEvent directly, because its notification comes when the event begins and its
// message key ends in "_descr", where HistoryNote would look for "_text".
class HistoryMerimdeCulture : public GameEvent {
public:
    void Begin() override
    {
        // Method holds the name of a member as a string, so the compiler does not check it.
        // Renaming ShowEnd() means changing this string and the description below as well.
        UI().AddNotification({.Icon = "icon_world",
                              .Background = "menu_gray",
                              .Method = "ShowEnd",
                              .Tooltip = "history_merimde_culture_title"});
    }

    void ShowEnd()
    {
        UI().ShowDialog({.Header = "history_merimde_culture_title",
                         .Message = "history_merimde_culture_descr",
                         .Fresco = "courier_primitive_varnu"});
    }

    // ShowEnd is described so that it can be found by name when the notification is pressed.
    BOOST_DESCRIBE_CLASS(HistoryMerimdeCulture, (GameEvent), (ShowEnd), (), ())
};

}

// Written out for the one class here that is not made by ROW_EVENT.
template const ClassInfo& ClassOf<Events::HistoryMerimdeCulture>();
