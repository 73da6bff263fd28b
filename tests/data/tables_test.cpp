/*
 * Checks the game's data tables against each other and against what the code and the pictures
 * offer. The constant lists at the top say which rows must exist, which fields point to rows of
 * other tables, which fields name pictures and which class reads which table; the tests walk these
 * lists and take the rows from DataTable. A new table or field is covered by the listed checks
 * only once it has an entry, while the tests that start from DataTable::AllNames pick up new files
 * in data/config by themselves.
 */
#include "core/base/game_session.h"
#include "data/tables.h"
#include "data/texts.h"
#include "project_path.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <filesystem>

namespace {

// What an amount may be of. The table `resources` also holds decentralization, which is left out
// here, so an amount of it fails the test.
constexpr const char* Resources = "food production luxury army culture authority";

/// Which rows the rules ask for by name.
struct Expected {
    const char* DataTable;
    // Ids separated by spaces. Their order does not matter, since they are compared as a set.
    const char* Ids;
};
// These lists are complete: a row added to one of these tables fails the test until its id is
// added here, and so does a row that is removed or renamed.
constexpr Expected Exactly[]{
    {"resources", "food production luxury army culture authority decentralization"},
    {"source_types",
     "cells builds dues tribute trading techs pop events blessing start prolog diplomacy sacred_animals "
     "workers army building build_upkeep tombs_upkeep repair rot overpopulation ancestry oblivion"},
    {"bonuses", "start_resettlement_organized start_resettlement_involuntary start_resettlement_surviving "
                "start_land_paradise start_land_order start_land_hell start_random_freewill start_random_lastjudgment "
                "start_random_predetermination start_spirits_frendly start_spirits_neutral start_spirits_evil"},
    {"game_params", "mode_plain mode_mummy mode_ufo company_full company_no_trials company_sandbox management_plain "
                    "micromanagement_large_scale_works micromanagement_construction gods_plain almighty_gods no_gods"},
    {"improvements", "pasture garden houses cemetery field_grain field_flax workshop jewellery_workshop barraks "
                     "advanced_planning advanced_barraks temple palace"},
    {"cults", "horus hapi seth ptah bastet neith sokar hathor seshat ra thoth osiris"},
    {"cell_lands", "e_purewater e_savanna e_thicket e_wildgrove e_grassland e_swamp_gathering e_swamp_hunting "
                   "e_halfdesert e_wadi land_floodplain_lower land_floodplain land_savannah land_desert land_mountains "
                   "land_oasis land_forest land_sea"},
    {"directions", "north south east west"},
    {"societies", "player"},
    {"societiesInfos", "varnuians libyan asian nubian seapeople aliens"},
    {"races", "varnuians libyan asian nubian seapeople aliens"},
    {"society_activities", "farming fishing gathering hunting cattle_breeding"},
    {"society_relationships", "hostile neutral friendly"},
    {"wonder_forms", "mastaba step_pyramid right_pyramid"},
    {"wonder_sizes", "small high colossal"},
    {"wonder_galleries", "single dwelling palace"},
    {"wonder_finishes", "none white_stone red_granite"},
    {"gallery_concepts", "Tomb_Aha Tomb_Hotepsekhemwy joser Tomb_Sneferu_1 Tomb_Cheops Tomb_Menkaure Temple_Nyuserre "
                         "Tomb_Unas Tomb_Ibi"},
    {"architect_features", "economical expensive qualitative cobbler careful risky quick slowly"},
    {"strategic_resources",
     "master_limestone travertine copper cedar red_granite gneiss gold graywacke ebony incense dye "
     "gips basalt natron olive_oil ivory ostrich_feathers quartzite canaan_ceramic galena"},
    {"strategic_improvements",
     "pastures cultivated_land settlements barracks temples administration necropolis fortress "
     "resource_development"},
    {"strategic_improvement_upgrades", "blessed_land fertile_land vantage_land holy_land brave_warriors magic_stones "
                                       "capital"},
    {"linkers/combat_events/CombatEvents",
     "face_to_face taunt player_ambush player_wing player_pushing enemy_general_dead player_return enemy_flee "
     "enemy_waving enemy_ambush player_ambush_fail enemy_wing player_wing_fail enemy_pushing player_general_dead "
     "player_flee enemy_return player_waving"},
};

/// Fields that name rows of other tables.
struct Link {
    const char* DataTable;
    const char* Field;
    // The table in which each name found in Field must be the id of a row.
    const char* Target;
};
// Each link is checked by itself, so a field that stands here twice must satisfy both: an
// improvement in ImprovementPriority has to exist in `improvements` and in
// `improvements_micromanagement_construction`. A link runs one way only. The cells of the city map
// need a row in `cell_connections`, but a connection without a cell on the map goes unnoticed
// here. The id itself can be the link, as for `gallery_concepts`, whose rows share their ids with
// wonders.
constexpr Link Links[]{
    {"improvements", "OpenImprovements", "improvements"},
    {"improvements", "Landscapes", "cell_landscapes"},
    {"improvements", "RequiredTechId", "technologies"},
    {"improvements_micromanagement_construction", "OpenImprovements", "improvements"},
    {"improvements_micromanagement_construction", "Landscapes", "cell_landscapes"},
    {"improvements_micromanagement_construction", "RequiredTechId", "technologies"},
    {"technologies", "Requirements", "technologies"},
    {"technologies_alternative", "Requirements", "technologies_alternative"},
    {"cults", "Requirement", "technologies"},
    {"cult_actions", "RelatedCultId", "cults"},
    {"cell_lands", "Activity", "society_activities"},
    {"cell_connections", "ConnectedCellIds", "cell_connections"},
    {"regions", "BlockedBy", "regions"},
    {"societies", "SocietyTemplateId", "societiesInfos"},
    {"societies", "CultId", "society_cults"},
    {"societies", "ActivityId", "society_activities"},
    {"societiesInfos", "RaceId", "races"},
    {"society_activities", "ImprovementPriority", "improvements"},
    {"society_activities", "ImprovementPriority", "improvements_micromanagement_construction"},
    {"wonder_forms", "RequiredTechnologyId", "technologies"},
    {"wonder_sizes", "RequiredTechnologyId", "technologies"},
    {"wonder_galleries", "RequiredTechnologyId", "technologies"},
    {"wonder_finishes", "RequiredTechnologyId", "technologies"},
    {"wonders", "FormId", "wonder_forms"},
    {"wonders", "SizeId", "wonder_sizes"},
    {"wonders", "GalleryId", "wonder_galleries"},
    {"wonders", "FinishId", "wonder_finishes"},
    {"wonders", "AbilityId", "ability_assets"},
    {"gallery_concepts", "Id", "wonders"},
    {"strategic_improvements", "RequiredTechId", "technologies"},
    {"strategic_improvement_upgrades", "StrategicImprovementId", "strategic_improvements"},
    {"travels", "OriginCell", "regions"},
    {"travels", "Requirement", "travels"},
    {"maps/city/Cells", "ID", "cell_connections"},
    {"maps/city/Cells", "LandTypeId", "cell_lands"},
    {"maps/city/Cells", "LandscapeId", "cell_landscapes"},
    {"maps/city/Cells", "Direction", "directions"},
    {"maps/varnu/Cells", "ID", "regions"},
    {"maps/varnu/Cells", "LandTypeId", "cell_lands"},
    {"maps/varnu/Cells", "LandscapeId", "cell_landscapes"},
    {"maps/varnu/Cells", "Direction", "directions"},
};

/// Fields that name pictures, and what stands before and behind the name of the file.
struct Picture {
    const char* Tables;
    // Both Tables and Fields are lists of words, and each of the fields is looked up in each of
    // the tables. A table that lacks a field simply names no picture by it.
    const char* Fields;
    const char* Path;
    const char* Ending = "";
};
// A field that needs several files has an entry for each: IconBackgroundId of `resources` asks for
// the plain picture and for the one ending in _disabled.
constexpr Picture Pictures[]{
    {"resources", "IconId", "text_icons/text_"},
    {"resources", "IconBackgroundId", "IconBackgrounds/"},
    {"resources", "IconBackgroundId", "IconBackgrounds/", "_disabled"},
    {"bonuses game_params", "ImageID", "bonuses/"},
    {"bonuses game_params", "IconID", "icons/"},
    {"bonuses game_params", "TextIconID", "text_icons/"},
    {"improvements", "ProgressAnimationId CompletedAnimationId", "workers/"},
    {"improvements", "CompleteBackgroundId", "worker_backgrounds/"},
    {"technologies", "ImageId", "techs/", "_learnt"},
    {"cults", "ImageId", "cults/"},
    {"cults cult_actions cell_lands society_cults strategic_resources strategic_improvements", "IconId", "icons/"},
    {"strategic_improvement_upgrades ability_assets cheat_buttons", "IconId", "icons/"},
    {"ability_assets", "BackgroundId", "IconBackgrounds/"},
    {"cell_lands", "WorkerAnimation", "workers/"},
    {"cell_lands", "WorkerBackground", "worker_backgrounds/"},
    {"races", "Heads WarriorHeads", "worker_heads/"},
    {"society_activities strategic_resources strategic_improvements", "WorkerAnimationId", "workers/"},
    {"strategic_resources", "WorkerBackgroundId", "worker_backgrounds/"},
    {"society_relationships", "IndependentBackgroundId DependentBackgroundId", "IconBackgrounds/"},
    {"society_relationships", "IndependentEffectBackgroundId DependentEffectBackgroundId", "buttons/", "_regular"},
    {"gallery_concepts", "ImageId", "concepts/"},
    {"wonders", "ConceptImageId", "full_screen/"},
    {"quiz", "Fresc", "frescs/"},
    {"quiz", "Icon", "icons/"},
};

/// The class of a table's records.
struct Record {
    const char* DataTable;
    // The name by which FindClass looks the class up, so renaming a class means changing it here
    // too.
    const char* Class;
};
// Several tables can share a class, as `bonuses` and `game_params` do. A table without an entry is
// not read into records by the test below.
constexpr Record Records[]{
    {"ability_assets", "AbilityAssets"},
    {"architect_features", "ArchitectFeature"},
    {"bonuses", "StartBonus"},
    {"cell_connections", "CellConnection"},
    {"cell_lands", "CellLandType"},
    {"cell_landscapes", "CellLandscape"},
    {"cheat_buttons", "CheatButton"},
    {"cult_actions", "CultAction"},
    {"cults", "Cult"},
    {"directions", "Direction"},
    {"gallery_concepts", "GalleryConcept"},
    {"game_params", "StartBonus"},
    {"improvements", "Improvement"},
    {"improvements_micromanagement_construction", "Improvement"},
    {"races", "Race"},
    {"regions", "Region"},
    {"resources", "Resource"},
    {"societies", "Society"},
    {"societiesInfos", "SocietyInfo"},
    {"society_activities", "SocietyActivity"},
    {"society_cults", "SocietyCult"},
    {"society_relationships", "SocietyRelationshipInfo"},
    {"strategic_improvement_upgrades", "StrategicImprovementUpgrade"},
    {"strategic_improvements", "StrategicImprovement"},
    {"strategic_resources", "StrategicResource"},
    {"task_assets", "TaskAssets"},
    {"technologies", "Tech"},
    {"technologies_alternative", "Tech"},
    {"travels", "Travel"},
    {"wonder_finishes", "WonderFinish"},
    {"wonder_forms", "WonderForm"},
    {"wonder_galleries", "WonderGallery"},
    {"wonder_sizes", "WonderSize"},
    {"wonders", "Wonder"},
    {"maps/city/MapObjects", "MapObject"},
    {"maps/varnu/MapObjects", "MapObject"},
};

}

TEST(Tables, HoldEveryRowThatTheRulesName)
{
    for (const auto& [table, ids] : Exactly) {
        const Names names = Split(ids);
        // Comparing whole sets catches both a missing row and one too many, and a failure prints
        // the two sets. A repeated id does not show here, as the set merges it; HaveEachIdOnce
        // finds it.
        EXPECT_EQ(DataTable::Of(table).Ids(), std::set<std::string>(names.begin(), names.end())) << table;
    }
}

TEST(Tables, NameOnlyRowsThatExist)
{
    for (const auto& [table, field, target] : Links)
        for (const Row& row : DataTable::Of(table).Rows)
            for (const std::string& id : row.All(field))
                EXPECT_TRUE(DataTable::Of(target).Find(id)) << table << " " << row.Id() << ": " << field << " " << id;
}

TEST(Tables, HaveEachIdOnce)
{
    for (const std::string& name : DataTable::AllNames())
        EXPECT_TRUE(name == "credits" || DataTable::Of(name).Ids().size() == DataTable::Of(name).Rows.size()) << name;

    // All of these are names of tasks on one cell.
    std::set<std::string> tasks;
    for (const char* table : {"improvements", "strategic_resources", "wonders", "task_assets"})
        for (const std::string& id : DataTable::Of(table).Ids())
            EXPECT_TRUE(tasks.insert(id).second) << table << " " << id;
}

TEST(Tables, NameEachResourceOnceWithAmountsInTenths)
{
    for (const std::string& name : DataTable::AllNames())
        for (const Row& row : DataTable::Of(name).Rows)
            for (const auto& [field, value] : row.Fields) {
                // The first entry decides for the whole list. Lists of plain texts and empty lists
                // are no amounts and are skipped.
                const bool isList = value.is_array() && !value.get_array().empty() && value.get_array()[0].is_object();
                // Any field that holds an object is taken for a map of amounts. A field with an
                // object of another kind would fail below, because its keys are not resources.
                if (!isList && !value.is_object())
                    continue;
                const Names resources = row.All(field);
                EXPECT_TRUE(AreOf(resources, Resources)) << name << " " << row.Id() << ": " << field;
                // Row::All keeps repeats, so a resource listed twice gives more names than the set
                // holds. Row::Amount would add the two up without a word.
                EXPECT_EQ(std::set(resources.begin(), resources.end()).size(), resources.size())
                    << name << " " << row.Id() << ": " << field;
                for (const std::string& resource : resources) {
                    // An amount of 1.5 gives 15 and passes; 0.25 gives 2.5, which rounds to 3 and
                    // is 0.5 away. The small tolerance is for decimal fractions that a double
                    // cannot hold exactly.
                    const double tenths = row.Amount(field, resource) * 10;
                    EXPECT_NEAR(tenths, std::round(tenths), 1e-9) << name << " " << row.Id() << ": " << field;
                }
            }
}

TEST(Tables, NameOnlyTextsThatExist)
{
    // Fields whose values are keys of texts, whichever table they stand in. A field with a new
    // name has to be added here before its keys are checked.
    constexpr const char* Keys =
        "Name Description ShortDescription LongDescription ExploreMessage ControlMessage Title "
        "NameId Question Options ConceptTextId EventText BonusTextId ImprovementCancelableWarning "
        "ImprovementCancelableWarningParams";
    Names tables = DataTable::AllNames();
    // AllNames lists only data/config, so this table from another folder is added by hand.
    tables.push_back("linkers/combat_events/CombatEvents");
    for (const std::string& name : tables)
        for (const Row& row : DataTable::Of(name).Rows)
            for (const std::string& field : Split(name == "credits" ? "value" : Keys))
                for (const std::string& key : row.All(field))
                    EXPECT_TRUE(TextsIn("en_us").contains(key) || key == "ability_default" || key == "logo_tolvane")
                        << name << " " << key;
}

TEST(Tables, NameOnlyPicturesThatExist)
{
    for (const auto& [tables, fields, path, ending] : Pictures)
        for (const std::string& table : Split(tables))
            for (const Row& row : DataTable::Of(table).Rows)
                for (const std::string& field : Split(fields))
                    for (const std::string& id : row.All(field)) {
                        // An ImageId of x in `technologies` becomes techs/x_learnt.webp, looked
                        // for under data/pictures.
                        const std::string file = path + id + ending + ".webp";
                        EXPECT_TRUE(std::filesystem::exists(ProjectPath("data/pictures/" + file)))
                            << table << ": " << file;
                    }
}

TEST(Tables, ReadIntoTheirRecordsWithEveryField)
{
    // The session stays open while all the records are read and is ended after the last table.
    GameSession::Start(std::make_unique<GameSession>());
    for (const auto& [table, name] : Records) {
        const ClassInfo* type = FindClass(name);
        // Reported and skipped rather than asserted: a return from here would leave the session
        // started and the remaining tables unread.
        if (!type) {
            ADD_FAILURE() << table << " has no record " << name;
            continue;
        }
        for (const Row& row : DataTable::Of(table).Rows) {
            // The record that is read is thrown away; what counts is that reading it does not
            // throw. A failure ends neither the row nor the loop.
            EXPECT_NO_THROW(ReadObject(*type, row.Fields)) << table << " " << row.Id();
            // Goes from the data to the class: each name in the row must be a field of it. A field
            // of the class that the row leaves out is not reported here.
            for (const auto& [field, value] : row.Fields)
                EXPECT_TRUE(type->FindField(field)) << table << " " << row.Id() << ": " << field;
        }
    }
    GameSession::End();
}

TEST(Tables, NameOnlyEventsOfTheGame)
{
    // Collected as a set, so an event that many rows name is looked up once. The failure then
    // tells the event but not the rows that name it.
    std::set<std::string> named{Settings().Text("TutorialDoneEvent")};
    for (const std::string& table : DataTable::AllNames())
        for (const Row& row : DataTable::Of(table).Rows)
            for (const char* field : {"EventId", "EventID", "FinalEventId"})
                named.insert(row.Text(field));
    // Text gives an empty string for each row without such a field, which would otherwise be
    // looked up as an event.
    named.erase("");
    named.erase("AnimalGroupRandom"); // a button that draws one of several events

    for (const std::string& event : named)
        EXPECT_TRUE(FindClass("Events::" + event)) << event;
}
