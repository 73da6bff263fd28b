/*
 * Holds the game's tables about land and peoples to rules that their data must keep. The rules lie
 * in arrays, each entry naming a table, a sentence and a lambda; a row rule sees one row, a table
 * rule the whole table, and the tests at the end hand the arrays to Check. Some rules reach into a
 * second table: the lambdas about neighbours, regions and maps lean on Cells, ReachableFrom and
 * HangsOnCapital, which read cell_connections and regions. Cells and regions share their ids, so
 * ED03 can be looked up in both.
 */
#include "data/tables.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

using std::ranges::all_of;
using std::ranges::any_of;
using std::ranges::count_if;

namespace {

const DataTable& Cells()
{
    return DataTable::Of("cell_connections");
}

std::set<std::string> ReachableFrom(const std::string& start)
{
    // The start counts as reached even without neighbours.
    std::set<std::string> reached{start};
    for (Names next{start}; !next.empty();) {
        const Names neighbours = Cells().At(next.back()).All("ConnectedCellIds");
        next.pop_back();
        // Only an id that is new to the set is put on the stack, so each cell is visited once and
        // the loop ends although neighbours name each other.
        for (const std::string& id : neighbours)
            if (reached.insert(id).second)
                next.push_back(id);
    }
    return reached;
}

/// Whether every way along the regions that cut this one off ends at the capital.
bool HangsOnCapital(const std::string& id, std::size_t steps = 0)
{
    // The capital ED03 must have no blockers itself. Any other region needs at least one, since
    // all_of is true for an empty list and would let a region without blockers pass. Regions that
    // block each other in a ring never reach ED03; the limit of 60 steps ends that recursion with
    // false.
    const Names blockers = DataTable::Of("regions").At(id).All("BlockedBy");
    return id == "ED03" ? blockers.empty()
                        : steps < 60 && !blockers.empty()
                              && all_of(blockers, [&](const auto& other) { return HangsOnCapital(other, steps + 1); });
}

const RowRule LandRules[]{
    {"cell_lands", "gives something and shows its workers",
     [](const Row& row) { return row.Sum("Bonus") > 0 && !row.Text("WorkerBackground").empty(); }},
    {"cell_lands", "peoples live on what buildings raise by percent",
     [](const Row& row) {
         return !row.Id().starts_with("land_") || row.Id() == "land_sea"
                || all_of(Split("food production luxury"), [&](const auto& id) { return row.Amount("Bonus", id) > 0; });
     }},
    {"cell_connections", "its neighbours lie on the same map and name it, too",
     [](const Row& row) {
         // The first letter of an id tells the maps apart, as in MH02 and ED03. Because links go
         // both ways, a walk from any one cell finds all cells connected with it, which MapRules
         // build on.
         return all_of(row.All("ConnectedCellIds"), [&](const std::string& id) {
             return id[0] == row.Id()[0] && Cells().At(id).Has("ConnectedCellIds", row.Id());
         });
     }},
    {"regions", "hangs on the capital", [](const Row& row) { return HangsOnCapital(row.Id()); }},
    {"regions", "beside the capital only that cuts it off",
     [](const Row& row) {
         // The whole list is compared, so a neighbour of ED03 fails with a second blocker as well
         // as with none.
         return !Cells().At("ED03").Has("ConnectedCellIds", row.Id()) || row.All("BlockedBy") == Names{"ED03"};
     }},
};
// Equality works in both directions: a cell of the map that cannot be reached fails, and so does a
// reached id that the map lacks.
const TableRule MapRules[]{
    {"maps/city/Cells", "is one connected map",
     [](const DataTable& table) { return table.Ids() == ReachableFrom("MH02"); }},
    {"maps/varnu/Cells", "is one connected map",
     [](const DataTable& table) { return table.Ids() == ReachableFrom("ED03"); }},
};

// The lower bound is excluded and the upper one included, so rows that meet at 33 put 33 in the
// lower and 34 in the upper. Level 0 therefore needs a row whose MinValue is below 0.
std::string Relation(int level)
{
    for (const Row& row : DataTable::Of("society_relationships").Rows)
        if (row.Number("MinValue") < level && level <= row.Number("MaxValue"))
            return row.Id();
    // A level in a gap between the rows ends here and matches none of the names that the test
    // expects.
    return "";
}

const RowRule PeopleRules[]{
    {"societies", "the player's people is not one among others",
     [](const Row& row) { return row.Is("PlayerSociety") && row.Number("ControlType") != 1; }},
    {"societiesInfos", "the four home peoples have a race of their own",
     [](const Row& row) {
         // Rows other than these four pass unchecked.
         return !Contains({"varnuians", "libyan", "asian", "nubian"}, row.Id()) || row.Text("RaceId") == row.Id();
     }},
    {"races", "has faces", [](const Row& row) { return !row.All("Heads").empty(); }},
    {"society_activities", "builds, but nothing before the lesson about building",
     [](const Row& row) {
         const double pace = row.Number("ImprovementMultiplicator");
         return pace > 0 && pace < 0.92 && !row.All("ImprovementPriority").empty();
     }},
    {"society_cults", "is drawn for peoples of known sorts",
     [](const Row& row) {
         return AreOf(row.All("Speciality"), "water_reservoirs farming cattle_breeding highland lowervarnu nubia");
     }},
};
// The last of these rules limits the size of the table: 57 rows give 11.4, rounded to 11, and
// leave 41, while 58 give 11.6, rounded to 12, and leave only 40.
const TableRule SocietyCultRules[]{
    {"society_cults", "has the totems that the story gives away",
     [](const DataTable& table) {
         return all_of(Split("upper_varnu ed01_chiefdom ed02_chiefdom ed03_chiefdom horus falcon upper_varnu_1 "
                             "upper_varnu_2 middle_varnu_1 middle_varnu_2 middle_varnu_3 lower_varnu_1 lower_varnu_2 "
                             "sea_people aliens cattle flowers palm wheat fig papyrus"),
                       [&](const std::string& id) { return table.Find(id); });
     }},
    {"society_cults", "has enough totems for all peoples, also for those of no special sort",
     [](const DataTable& table) {
         // A missing Speciality and an empty one differ: a row without the field is counted here
         // and in fitsAll, a row with an empty list in neither.
         const auto isFree = [](const Row& row) {
             return !row.Fields.contains("Speciality") || !row.All("Speciality").empty();
         };
         const auto fitsAll = [](const Row& row) { return !row.Fields.contains("Speciality"); };
         return count_if(table.Rows, isFree) >= 20 && count_if(table.Rows, fitsAll) >= 6;
     }},
    {"society_cults", "leaves enough peoples that can be won in the last quest",
     [](const DataTable& table) { return 52 - std::round(0.2 * table.Rows.size()) >= 41; }},
};

const RowRule StrategyRules[]{
    {"strategic_resources", "a deposit is worth an expedition",
     [](const Row& row) {
         // The bounds lie slightly outside 1 and 2.2, so that sums of decimal fractions still pass
         // when rounding leaves them a hair off.
         return row.Sum("Bonus") > 0.999 && row.Sum("Bonus") < 2.201
                && AreOf(row.All("Bonus"), "food production luxury army culture authority");
     }},
    {"strategic_improvements", "gives something and can be paid on dear land, too",
     [](const Row& row) { return row.Sum("Bonus") > 0 && row.Sum("Cost") <= 3; }},
    {"strategic_improvements", "percents are of what the land yields",
     [](const Row& row) {
         return !Contains({"pastures", "cultivated_land", "settlements"}, row.Id())
                || AreOf(row.All("Bonus"), "food production luxury");
     }},
    {"strategic_improvements", "people can settle from the start",
     [](const Row& row) { return row.Id() != "settlements" || row.Text("RequiredTechId").empty(); }},
    {"strategic_improvement_upgrades", "raises what peoples pay",
     [](const Row& row) { return AreOf(row.All("Bonuses"), "food production luxury army"); }},
    {"strategic_improvement_upgrades", "the capital grows within reason",
     [](const Row& row) {
         return row.Id() != "capital" || (row.Number("Percent") >= 10 && row.Number("Percent") <= 50);
     }},
    {"travels", "brings one thing home",
     [](const Row& row) { return row.All("Reward").size() == 1 && !row.Has("Reward", "decentralization"); }},
};
const TableRule TravelRules[]{
    {"travels", "each journey opens the next one from the same shore",
     [](const DataTable& table) {
         // Both strings carry over from row to row, so the rule depends on the order of the rows.
         // For A and B from one shore and then C from another, the requirements must be empty, A
         // and empty.
         std::string cell;
         std::string before;
         return table.Find("gaul") && all_of(table.Rows, [&](const Row& row) {
                    // Must be compared before the next line overwrites the cell.
                    const bool isFirst = row.Text("OriginCell") != cell;
                    cell = row.Text("OriginCell");
                    // Remembers this row for the next one and yields the row before it, also when
                    // a new shore begins and the result is not needed.
                    const std::string needed = std::exchange(before, row.Id());
                    return row.Text("Requirement") == (isFirst ? "" : needed);
                });
     }},
};

}

TEST(GameData, MapsHangTogether)
{
    Check(LandRules);
    Check(MapRules);
}

TEST(GameData, PeoplesCanLiveOnTheLand)
{
    Check(PeopleRules);
    Check(SocietyCultRules);
    // Both sides of each border, 33 and 34, 65 and 66, along with the ends of the scale.
    const std::pair<int, const char*> relations[]{{0, "hostile"},  {33, "hostile"},  {34, "neutral"},  {50, "neutral"},
                                                  {65, "neutral"}, {66, "friendly"}, {100, "friendly"}};
    for (const auto& [level, relation] : relations)
        EXPECT_EQ(Relation(level), relation) << level;
}

TEST(GameData, TheLandCanBeDeveloped)
{
    Check(StrategyRules);
    Check(TravelRules);
}
