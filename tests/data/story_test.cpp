/*
 * Checks the tables behind the game's stories, battles, quiz and credits, and the XML file of hero
 * cards. Row rules and table rules go through Check, as entries of a table name, a sentence and a
 * lambda. The cards are no such table, so their test parses the file with pugixml and compares the
 * lists of bonuses with the levels that each card declares.
 */
#include "data/tables.h"

#include <gtest/gtest.h>
#include <pugixml.hpp>

#include <algorithm>

using std::ranges::all_of;
using std::ranges::count_if;

namespace {

const RowRule StoryRules[]{
    {"architect_features", "lies in steps of 5 percent",
     [](const Row& row) {
         // A range from 10 to 25 passes, one from 12 to 25 does not; both ends may be equal.
         const int low = int(row.Number("Min"));
         const int high = int(row.Number("Max"));
         return low % 5 == 0 && high % 5 == 0 && 5 <= low && low <= high && high <= 50;
     }},
    {"cheat_buttons", "stands in one of four rows",
     [](const Row& row) { return row.Number("PanelGroup") >= 1 && row.Number("PanelGroup") <= 4; }},
    {"linkers/combat_events/CombatEvents", "changes a battle within reason",
     [](const Row& row) {
         // The smaller of the two bounds both from below, the larger both from above.
         return std::min(row.Number("PlayerAttackModificator"), row.Number("EnemyAttackModificator")) >= 0.5
                && std::max(row.Number("PlayerAttackModificator"), row.Number("EnemyAttackModificator")) <= 1.5;
     }},
    {"quiz", "has one right answer among four",
     [](const Row& row) {
         // The set drops equal options, so four with a repeated one count as three and fail. The
         // right answer is counted from 0, which makes 3 the last.
         const Names options = row.All("Options");
         const double right = row.Number("CorrectAnswer");
         return std::set(options.begin(), options.end()).size() == 4 && right >= 0 && right < 4;
     }},
    {"credits", "is of a known sort", [](const Row& row) { return AreOf(row.All("type"), "logo text header empty"); }},
};
const TableRule StoryTableRules[]{
    {"architect_features", "each group has a good and a bad side",
     [](const DataTable& table) {
         // Equal pairs of group and side fall together in the set. As its size must match the rows
         // and be 8, the table has exactly eight rows and no pair twice.
         std::set<std::pair<double, double>> sides;
         for (const Row& row : table.Rows)
             sides.emplace(row.Number("Group"), row.Number("IsPositive"));
         return sides.size() == table.Rows.size() && sides.size() == 8;
     }},
    {"cheat_buttons", "the endless game has its six upgrades",
     [](const DataTable& table) {
         // Compared as sets, so neither a missing upgrade nor an additional one in group 4 passes,
         // while order and repetition do not matter.
         std::set<std::string> upgrades;
         for (const Row& row : table.Rows)
             if (row.Number("PanelGroup") == 4)
                 upgrades.insert(row.Text("EventId"));
         const Names wanted = Split("UpgradeFieldsEndless UpgradeWorkshopsEndless UpgradeBarracksEndless "
                                    "UpgradeTaxesEndless UpgradeCultureEndless UpgradeCultsEndless");
         return upgrades == std::set(wanted.begin(), wanted.end());
     }},
    {"quiz", "has enough questions of each difficulty",
     [](const DataTable& table) {
         const auto count = [&](int difficulty) {
             return count_if(table.Rows, [&](const Row& row) { return row.Number("Difficulty") == difficulty; });
         };
         return count(0) >= 10 && count(1) >= 6 && count(2) >= 6;
     }},
    {"ability_assets", "the first stands in for missing ones",
     [](const DataTable& table) { return table.Rows[0].Id() == "ability_default"; }},
    {"ability_assets", "every building can be built and pulled down",
     [](const DataTable& table) {
         // Goes through the improvements, not the abilities: an id "x" needs both "ability_x_name"
         // and "ability_demolish_x_name".
         return all_of(DataTable::Of("improvements").Rows, [&](const Row& row) {
             return table.Find("ability_" + row.Id() + "_name") && table.Find("ability_demolish_" + row.Id() + "_name");
         });
     }},
};

}

TEST(GameData, StoriesHaveWhatTheyDrawFrom)
{
    Check(StoryRules);
    Check(StoryTableRules);
}

TEST(GameData, HeroCardsHaveABonusForEachLevel)
{
    pugi::xml_document cards;
    // Ends the test if the file cannot be parsed. The temporary string may go afterwards, since
    // load_string keeps a copy of its own.
    ASSERT_TRUE(cards.load_string(ReadDataFile("xml/cardinfo.xml").c_str()));
    std::set<std::string> ids;
    // The element lies in another of the same name. If either were missing, pugixml would give an
    // empty range and the loop would check nothing; the ids expected at the end reveal that.
    for (const pugi::xml_node card : cards.child("cardinfo").child("cardinfo").children("Data")) {
        const std::string id = card.child_value("cardID");
        ids.insert(id);
        // Turns "1|2|3" into three numbers; stod throws on a word that does not begin with one.
        const auto numbers = [&](const char* field) {
            std::string text = card.child_value(field);
            std::ranges::replace(text, '|', ' ');
            std::vector<double> numbers;
            for (const std::string& number : Split(text))
                numbers.push_back(std::stod(number));
            return numbers;
        };
        const auto levels = numbers("upAddition");
        const auto stars = numbers("upStarAddition");
        EXPECT_EQ(levels.size(), card.child("levelMax").text().as_uint()) << id;
        // Stars have one entry more because they start at 0: with a levelStarMax of 5 there must
        // be six.
        EXPECT_EQ(stars.size(), card.child("levelStarMax").text().as_uint() + 1) << id;
        // The first entries are weighed: 0.2 and 0.1 give 0.07 + 0.065 = 0.135 and pass, 0.2 and 0
        // give 0.07 and fail. The checks above do not stop the test, so an empty list can get
        // here, and at() then throws.
        EXPECT_GE(levels.at(0) * 0.35 + stars.at(0) * 0.65, 0.1) << id;
    }
    EXPECT_TRUE(ids.contains("10102") && ids.contains("10107")); // gifts of the shop
}
