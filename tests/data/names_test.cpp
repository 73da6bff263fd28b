#include "data/code.h"
#include "data/tables.h"
#include "data/texts.h"
#include "project_path.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

namespace {

/// Places in the code whose strings name a text, or a file in one of these folders of data/.
struct Place {
    const char* Before;
    const char* Folders = ""; // none: a text
    const char* Ending = "";
};
constexpr Place Places[]{
    {"LM("},
    {"LocalizationManager::Get("},
    {"GetWithoutRounding("},
    {"Theme.text("},
    {"key:"},
    {".Header ="},
    {".Message ="},
    {".Text ="},
    {".Tooltip ="},
    {".Fresco =", "pictures/frescs pictures/techs"},
    {".Icon =", "pictures/icons"},
    {".TaskIconId =", "pictures/icons"},
    {".TaskBackgroundId =", "pictures/IconBackgrounds"},
    {".Background =", "pictures/buttons", "_regular"},
    {"Pictures.get(\"backgrounds\",", "pictures/backgrounds"},
    {"Pictures.get(\"logos\",", "pictures/logos"},
    {"Pictures.part(", "pictures/interface"},
    {"Pictures.file(", "pictures"},
    {"SoundController::Play(", "sounds"},
    {"PlayImmediately(", "sounds"},
    {"PlayButton(", "sounds"},
    {"SwitchMusic(", "music"},
};

/// Names that only the code itself knows.
constexpr const char* OnlyInCode =
    "add_worker del_worker worker_slot no_fresc use_asset_from_source_task " // parts of the interface
    "varnu_delta varnu_valley varnu_savannah varnu_desert varnu_oasis nubia_green nubia_savannah nubia_desert "
    "nubia_oasis asia_green asia_savannah only_varnu "                                   // parts of the land
    "en_us de_de es_es fr_fr ru_ru zh_CN it_it pt_BR tr_tr id_id ms_MY buildings_great " // files of texts
    "race_abruption bad_king false_prophet maat_consumption_from_unrest " // causes of unrest, and a price of one
    "social_farming_society "                                             // a stage that never comes
    "type_info "                                                          // a field that is never compared
    "event_complete "                                                     // an older name of a sound
    "tech_religious_unification obj_memphis_el1 "                         // goals beyond this land
    "probability__ "                                                      // a line of the log
    "last_event last_turn session_number level_time gallery_concept_ gallery_year_concept_"; // options and reports

using NameSet = std::set<std::string, std::less<>>;

/// The paths of pictures, sounds and music in data/, without their endings.
const NameSet& MediaFiles()
{
    static const NameSet files = [] {
        NameSet files;
        for (const std::string folder : {"pictures", "sounds", "music"})
            for (const auto& file : std::filesystem::recursive_directory_iterator(ProjectPath("data/" + folder)))
                if (file.is_regular_file()) {
                    const auto path =
                        std::filesystem::relative(file.path(), ProjectPath("data")).replace_extension().string();
                    EXPECT_TRUE(files.insert(path).second) << "two files are called " << path;
                }
        return files;
    }();
    return files;
}

void AddNames(const Json& json, NameSet& names)
{
    if (const auto* text = json.if_string())
        names.emplace(*text);
    if (const auto* list = json.if_array())
        for (const Json& entry : *list)
            AddNames(entry, names);
    if (const auto* fields = json.if_object())
        for (const auto& [field, value] : *fields)
            AddNames(value, names);
}

const NameSet& TextKeys()
{
    static const NameSet keys = [] {
        NameSet keys;
        for (const auto& [key, text] : TextsIn("en_us"))
            keys.insert(key);
        return keys;
    }();
    return keys;
}

/// Whatever a name in the rules may stand for: a text, picture, sound or table, and all that tables name.
NameSet AllNames()
{
    NameSet names = TextKeys();
    for (const std::string& path : MediaFiles())
        names.insert(path.substr(path.rfind('/') + 1));
    // What the code puts in front of a name by itself.
    for (const std::string prefix : {"text_", "characteristic_", "combat_event_"})
        for (const std::string& name : NameSet(names.lower_bound(prefix), names.end()))
            if (name.starts_with(prefix))
                names.insert(name.substr(prefix.size()));
    const auto addTable = [&](const std::string& table) {
        names.insert(table);
        for (const Row& row : DataTable::Of(table).Rows)
            AddNames(row.Fields, names);
    };
    std::ranges::for_each(DataTable::AllNames(), addTable);
    for (const char* table : {"maps/city/Cells", "maps/city/MapObjects", "maps/varnu/Cells", "maps/varnu/MapObjects"})
        addTable(table);
    names.insert("combat_events"); // the table of their rows
    std::ranges::copy(Split(OnlyInCode), std::inserter(names, names.end()));
    return names;
}

bool Has(const NameSet& names, const std::string& name, bool isStart)
{
    const auto found = names.lower_bound(name);
    return found != names.end() && (isStart ? found->starts_with(name) : *found == name);
}

/// Ids of the game are words in lower case, joined by "_".
bool IsId(std::string_view text)
{
    return !text.empty() && std::islower(static_cast<unsigned char>(text[0])) && text.find('_') != text.npos
           && std::ranges::all_of(text, [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; });
}

void CheckText(const Literal& literal)
{
    EXPECT_TRUE(Has(TextKeys(), literal.Text, literal.IsStart())) << "there is no text " << literal.Text;
    const auto text = TextsIn("en_us").find(literal.Text);
    const bool isCall = literal.Before.ends_with('(') && !literal.IsStart();
    if (!isCall || text == TextsIn("en_us").end())
        return;
    EXPECT_GT(int(literal.CountValues()), HighestValue(text->second)) << literal.Text << " wants more values";
}

void CheckFile(const Literal& literal, const Place& place)
{
    const auto folders = Split(place.Folders);
    EXPECT_TRUE(std::ranges::any_of(folders,
                                    [&](const std::string& folder) {
                                        const std::string path = folder + "/" + literal.Text;
                                        return Has(MediaFiles(), literal.IsStart() ? path : path + place.Ending,
                                                   literal.IsStart());
                                    }))
        << "there is no " << literal.Text << " in " << place.Folders;
}

}

TEST(NamesInCode, AreNamesOfTheGame)
{
    const NameSet names = AllNames();
    ForEachLiteral({"src/core", "src/events", "src/tasks", "src/world", "src/societies", "src/combat", "src/publisher"},
                   [&](const Literal& literal) {
                       // Many go on with a number or "_title".
                       EXPECT_TRUE(!IsId(literal.Text) || Has(names, literal.Text, true)) << literal.Text;
                   });
}

TEST(NamesInCode, FitTheirPlace)
{
    ForEachLiteral({"src", "qml"}, [](const Literal& literal) {
        if (literal.Text.empty())
            return;
        for (const Place& place : Places)
            if (literal.Before.ends_with(place.Before))
                *place.Folders ? CheckFile(literal, place) : CheckText(literal);
    });
}
