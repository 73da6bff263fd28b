/*
 * Draws a note of history by chance and prepares it for the loader. CreateLoaderHint picks a row,
 * fetches its words by localization key and adds a year to the title if the calendar has one for
 * the turn of that row. The result stays in currentHint until the next draw, and CurrentLoaderHint
 * only hands it out.
 */
#include "core/rules/global.h"
#include "core/settings/global_config.h"
#include "core/settings/localization_manager.h"
#include "core/base/platform.h"
#include "core/base/random_state.h"

namespace {

/// A note of history with the turn whose year it tells. Its title and text have the keys
/// "<note>_title" and "<note>_text".
struct Hint {
    std::string_view Note, FrescoId;
    int Turn;
};

// The draw goes by position and takes the length from the array, so rows can be added in any
// place. Each needs both of its texts.
constexpr Hint Hints[] = {
    {"history_event_copt_colossus", "courier_primitive_varnu", 110},
    {"history_event_first_cannan_contact", "courier_primitive_mesopotamia", 9},
    {"history_event_first_nation_division", "courier_primitive_europe", 12},
    {"history_event_hierakonpolis_golden_age", "courier_primitive_varnu", 20},
    {"history_event_abydos", "priests_offering_dead", 32},
    {"history_cuneiform_invention", "courier_primitive_mesopotamia", 74},
    {"history_event_first_varnu_chiefdom", "courier_primitive_varnu", 5},
    {"history_event_aegean_sea_settlements", "courier_europe", 133},
    {"history_event_religious_holydays", "priests_procession", 161},
    {"history_event_minoan_period", "courier_europe", 202},
    {"history_event_punt_expedition", "caravan-varnuian-1", 224},
    {"history_event_urus_city_banner", "courier_mesopotamia", 225},
    {"history_event_ancient_papyrus", "pyramids_building", 235},
    {"history_event_great_indus_city", "courier_mesopotamia", 240},
    {"history_event_first_sun_calendar", "priests_offering_sun", 242},
    {"history_event_mankaure_and_his_wife", "priests_funeral", 246},
    {"history_event_stonehenge", "courier_europe", 250},
    {"history_event_prasset_chronicle", "pharaoh_speak", 256},
    {"history_event_pharaoh_title", "pharaoh_speak", 261},
    {"history_event_tomb_tri", "priests_offering_dead", 263},
    {"history_event_careless_raur", "priests_offering_dead", 266},
    {"history_event_mesopotamia_laws", "courier_mesopotamia", 268},
    {"history_event_china_misery", "courier_mesopotamia", 290},
    {"history_event_indus_exodus", "courier_mesopotamia", 292},
    {"history_event_akkad_empire", "courier_mesopotamia", 295},
};

/// Shown between games too, so it belongs to none.
Global::LoaderHint currentHint;

}

const Global::LoaderHint& Global::CurrentLoaderHint()
{
    // Empty until the first draw. The reference leads to the one shared hint, so a later draw
    // changes what its holder sees.
    return currentHint;
}

void Global::CreateLoaderHint()
{
    // Static, so the clock seeds it at the first call only and later calls carry on the same
    // sequence. The cast keeps the low 32 bits of the count.
    static RandomState chance(static_cast<std::uint32_t>(Platform::Current().Clock.Now().time_since_epoch().count()));
    // Relies on Range leaving out its upper bound: with 25 rows, the last valid index is 24.
    const Hint& hint = Hints[chance.Range(0, static_cast<int>(std::size(Hints)))];
    const std::string note(hint.Note);
    // Replaces the whole hint before a year is added, so nothing of the previous title remains.
    currentHint = {LocalizationManager::Get(note + "_title"), LocalizationManager::Get(note + "_text"),
                   std::string(hint.FrescoId)};
    const auto& calendar = Calendar::Current();
    // A turn that the calendar does not hold leaves the title without a year; this is no error.
    if (const auto year = calendar.find(hint.Turn); year != calendar.end())
        currentHint.Title += LocalizationManager::Mark('.') + LocalizationManager::Get("wonder_year", year->second);
}
