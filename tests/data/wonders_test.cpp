/*
 * Holds the wonder tables of the game data to rules that tie them to each other, to the maps and
 * to the quests. The rule arrays go to Check, while the quest and start tables are walked by the
 * tests themselves. Parts gathers a wonder's row with its chosen option rows, and the resource
 * rules and building times are worked out over that list. The arrays repeat facts by hand, so a
 * change in the data may need one here too.
 */
#include "data/tables.h"

#include <gtest/gtest.h>

#include <algorithm>

using std::ranges::all_of;
using std::ranges::any_of;
using std::ranges::count_if;

namespace {

// Look joins the options in this order, and the looks spelled out in WonderRules depend on it.
constexpr std::pair<const char*, const char*> Options[]{
    {"FormId", "wonder_forms"},
    {"SizeId", "wonder_sizes"},
    {"GalleryId", "wonder_galleries"},
    {"FinishId", "wonder_finishes"},
};

/// A wonder's own lists count, and those of its four options where the player chooses.
std::vector<const Row*> Parts(const Row& wonder)
{
    std::vector<const Row*> parts{&wonder};
    if (wonder.Is("CanCustomize"))
        for (const auto& [field, table] : Options)
            parts.push_back(&DataTable::Of(table).At(wonder.Text(field)));
    return parts;
}

// A set counts a resource once however many parts name it, and an amount of zero or less leaves it
// out.
std::set<std::string> ResourcesIn(const std::vector<const Row*>& parts, const char* field)
{
    std::set<std::string> resources;
    for (const Row* part : parts)
        for (const std::string& id : part->All(field))
            if (part->Amount(field, id) > 0)
                resources.insert(id);
    return resources;
}

/// Turns that one worker takes.
int TimeOf(const std::string& id)
{
    const Row& wonder = DataTable::Of("wonders").At(id);
    // Summed as a double, so that fractions of several parts add up before the cut: 2.6 and 0.6
    // make 3 turns, not 2.
    double time = 0;
    for (const Row* part : Parts(wonder))
        time += part->Number("Duration") + part->Number("DurationModifier");
    // The cast drops the fraction, and modifiers that sink the sum below one still leave one turn.
    return std::max(1, int(time));
}

// Each option is followed by a space, the last one too, so a look to compare with must end in one.
std::string Look(const Row& wonder)
{
    std::string look;
    for (const auto& [field, table] : Options)
        look += wonder.Text(field) + " ";
    return look;
}

const RowRule OptionRules[]{
    {"wonder_forms wonder_sizes wonder_galleries wonder_finishes", "has something in each list",
     [](const Row& row) {
         return !row.All("Cost").empty() && !row.All("Bonus").empty() && !row.All("Rent").empty()
                && row.All("Rent").size() <= 2;
     }},
    {"wonder_sizes", "costs work and favour",
     [](const Row& row) { return row.Amount("Cost", "production") > 0 && row.Amount("Cost", "luxury") > 0; }},
};
// Rows[0] needs a table that is not empty, and the order of the rows matters: a locked option
// moved to the top breaks the first rule.
const TableRule FirstOptionRules[]{
    {"wonder_forms wonder_sizes wonder_galleries wonder_finishes", "the first needs no technology",
     [](const DataTable& table) { return table.Rows[0].Text("RequiredTechnologyId").empty(); }},
    {"wonder_sizes", "there is a choice when small is locked",
     [](const DataTable& table) { return table.At("high").Text("RequiredTechnologyId").empty(); }},
};

const RowRule WonderRules[]{
    {"wonders", "costs work and favour, and gives one or two resources",
     [](const Row& row) {
         // The parts are taken together, so the form may bring the work and the size the favour.
         const auto cost = ResourcesIn(Parts(row), "Cost");
         const auto bonus = ResourcesIn(Parts(row), "Bonus");
         return cost.contains("production") && cost.contains("luxury") && !bonus.empty() && bonus.size() <= 2;
     }},
    {"wonders", "tells the quest that waits for it",
     [](const Row& row) {
         // Reads as an if: a wonder outside the list passes, one inside needs a final event.
         return !Contains({"white_wall", "main_temple", "great_enclosure"}, row.Id())
                || !row.Text("FinalEventId").empty();
     }},
    {"wonders", "only early tombs are finished without a story of their own",
     [](const Row& row) {
         return row.Text("FinalEventId") != "AnyPyramidCompleted" || row.Text("FormId") == "mastaba";
     }},
    {"wonders", "has a picture and a site on the maps",
     [](const Row& row) {
         const DataTable& city = DataTable::Of("maps/city/MapObjects");
         const DataTable& land = DataTable::Of("maps/varnu/MapObjects");
         const std::string object = row.Text("MapObjectId");
         const std::string site = row.Text("InfrastructureId");
         // The object may stand on the land map under its own id or with the ED03_ prefix, and the
         // site on either map.
         return (land.Find(object) || land.Find("ED03_" + object)) && (city.Find(site) || land.Find(site));
     }},
    {"wonders", "the name of a house fits its label",
     [](const Row& row) { return !row.Id().starts_with("Sneferu_House") || row.Id().size() < 20; }},
    {"wonders", "no achievement comes for nothing",
     [](const Row& row) {
         // Both looks follow the order of Options and end in a space, or they would match no
         // wonder and the rule would pass unseen.
         return !Contains({"mastaba small dwelling none ", "right_pyramid colossal palace red_granite "}, Look(row));
     }},
    {"gallery_concepts", "its wonder shows the same picture",
     [](const Row& row) { return DataTable::Of("wonders").At(row.Id()).Text("ConceptImageId") == row.Text("ImageId"); }},
};

/// What the quests say about their wonders before the player changes them.
struct Start {
    const char* Wonder;
    const char* Field;
    const char* Option;
};
constexpr Start Starts[]{
    {"Tomb_Aha", "FormId", "mastaba"},
    {"Tomb_Hotepsekhemwy", "FormId", "mastaba"},
    {"Tomb_Raneb", "FormId", "mastaba"},
    {"Tomb_Nynetjer", "FormId", "mastaba"},
    {"Tomb_Senedj", "FormId", "mastaba"},
    {"Tomb_Weneg", "FormId", "mastaba"},
    {"Tomb_Hotepsekhemwy", "GalleryId", "single"},
    {"joser", "FormId", "step_pyramid"},
    {"joser", "SizeId", "high"},
    {"Tomb_Sneferu_1", "FormId", "right_pyramid"},
    {"Tomb_Sneferu_1", "SizeId", "high"},
    {"Tomb_Cheops", "FormId", "right_pyramid"},
    {"Tomb_Cheops", "SizeId", "colossal"},
    {"Tomb_Menkaure", "FormId", "right_pyramid"},
    {"Tomb_Unas", "FormId", "right_pyramid"},
};

struct Quest {
    int Turns; // that leave one worker some room
    const char* Wonders;
};
// The first piece ends in a space because the two literals are joined: without it Tomb_Baka and
// Tomb_Khafra would be one id.
constexpr const char* FourthDynasty =
    "Tomb_Sneferu_1 Tomb_Sneferu_2 Tomb_Sneferu_3 Tomb_Cheops Tomb_Djedefre Tomb_Baka "
    "Tomb_Khafra Sphinx Tomb_Menkaure Tomb_Shepseskaf";
// Lists 52 ids, which with the one gift makes 53 rows; a new wonder needs a place here, or the
// count in the test no longer meets the table.
constexpr Quest Quests[]{
    {36, "Tomb_Aha Tomb_Djer Tomb_Djet Tomb_Merneith Tomb_Den Tomb_Anedjib Tomb_Semerkhet Tomb_Qaa"},
    {30, "Tomb_Hotepsekhemwy Tomb_Raneb Tomb_Nynetjer Tomb_Senedj Tomb_Weneg"},
    {16, "joser Tomb_Sekhemkhet Tomb_Khaba Tomb_Huni"},
    {28, FourthDynasty},
    {17, "Temple_Userkaf Tomb_Userkaf Tomb_Sahure Tomb_Neferirkare Tomb_Neferefre Temple_Nyuserre Tomb_Nyuserre "
         "Tomb_Djedkare Tomb_Unas"},
    {19, "Tomb_Teti Tomb_Pepi_1 Tomb_Merenre Tomb_Pepi_2"},
    {8, "Tomb_Ibi"},
    {6, "great_enclosure"},
    {26, "Sneferu_House_1 Sneferu_House_2 Sneferu_House_3 Sneferu_House_4 Sneferu_House_5 Sneferu_House_6 "
         "Sneferu_House_7 Sneferu_House_8"},
    {20, "white_wall"},
    {20, "main_temple"},
};

}

TEST(GameData, WondersCanBeBuiltAsTheyAreChosen)
{
    Check(OptionRules);
    Check(FirstOptionRules);
    Check(WonderRules);
    // The rules see wonders as the data sets them, but a player may combine the options, so every
    // combination is tried for more than two bonus resources.
    for (const Row& form : DataTable::Of("wonder_forms").Rows)
        for (const Row& size : DataTable::Of("wonder_sizes").Rows)
            for (const Row& gallery : DataTable::Of("wonder_galleries").Rows)
                for (const Row& finish : DataTable::Of("wonder_finishes").Rows)
                    EXPECT_LE(ResourcesIn({&form, &size, &gallery, &finish}, "Bonus").size(), 2u)
                        << form.Id() << " " << size.Id() << " " << gallery.Id() << " " << finish.Id();
}

TEST(GameData, WonderQuestsCanBeWonInTime)
{
    std::size_t count = 0;
    for (const auto& [turns, wonders] : Quests) {
        int sum = 0;
        for (const std::string& id : Split(wonders)) {
            sum += TimeOf(id);
            ++count;
        }
        EXPECT_LE(sum, turns) << wonders;
    }
    // The temple of Heliopolis is a gift.
    EXPECT_EQ(count + 1, DataTable::Of("wonders").Rows.size());
}

TEST(GameData, WonderQuestsStartWithTheLookTheyTellOf)
{
    const DataTable& wonders = DataTable::Of("wonders");
    for (const auto& [id, field, option] : Starts)
        EXPECT_EQ(wonders.At(id).Text(field), option) << id;
    EXPECT_NE(wonders.At("Tomb_Pepi_1").Text("FormId"), "mastaba");

    // Three achievements of the fourth dynasty ask for a choice.
    std::vector<const Row*> fourth;
    // Wonders with a fixed look offer no choice and are left out.
    for (const std::string& id : Split(FourthDynasty))
        if (wonders.At(id).Is("CanCustomize"))
            fourth.push_back(&wonders.At(id));
    EXPECT_TRUE(all_of(fourth, [](const Row* row) { return row->Text("SizeId") != "small"; }));
    // One and the same wonder has to meet all three conditions, and an empty list fails here
    // although all_of lets it pass.
    EXPECT_TRUE(any_of(fourth, [](const Row* row) {
        return row->Text("FormId") != "mastaba" && row->Text("SizeId") != "colossal"
               && row->Text("FinishId") != "red_granite";
    }));
}
