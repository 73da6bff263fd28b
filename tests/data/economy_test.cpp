/*
 * Checks that the numbers in the game's tables make a game that can be played: buildings,
 * technologies and gods must be affordable, reachable and worth their price. The rules are data
 * themselves. Each names one or more tables, says in words what must hold and brings a function
 * that decides it, either for one row or for a whole table. The tests at the end hand these lists
 * to Check. Many row rules have the form "not this id, or the condition", so rows they are not
 * meant for pass.
 */
#include "data/tables.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cstdio>

using std::ranges::all_of;
using std::ranges::any_of;
using std::ranges::count_if;

namespace {

// Names in one string are parted by spaces, here as well as for the tables of a rule.
constexpr const char* SixResources = "food production luxury army culture authority";

const RowRule StartRules[]{
    {"resources", "starts at 0", [](const Row& row) { return row.Number("Count") == 0; }},
    {"bonuses game_params", "stands in one of four columns",
     [](const Row& row) { return row.Number("Column") >= 1 && row.Number("Column") <= 4; }},
    {"bonuses", "the spirits are the fourth choice",
     [](const Row& row) { return row.Id().starts_with("start_spirits") == (row.Number("Column") == 4); }},
};
const TableRule ChoiceRules[]{
    {"bonuses game_params", "one row of each column is chosen at first",
     [](const DataTable& table) {
         return all_of(std::array{1, 2, 3, 4}, [&](int column) {
             // Exactly one, so a column without a choice fails just like a column with two.
             return count_if(table.Rows,
                             [&](const Row& row) { return row.Number("Column") == column && row.Is("Selected"); })
                    == 1;
         });
     }},
    {"bonuses game_params", "each has an icon of its own",
     [](const DataTable& table) {
         std::set<std::string> icons;
         // The insertion reports false for an icon that is already in the set, so the first
         // repetition ends the check.
         return all_of(table.Rows, [&](const Row& row) { return icons.insert(row.Text("IconID")).second; });
     }},
};

/// Buildings by the table that the game reads them from.
constexpr const char* BothImprovements = "improvements improvements_micromanagement_construction";

/// What a building's upgrades and hazards change must be there.
bool YieldsWhatItsRulesChange(const Row& row, bool isPlain)
{
    // Each building is listed with the resources it must give. A building that is not listed
    // passes. Flax that gives production but no luxury fails, since each resource of the list must
    // be above 0. The workshop owes luxury in just one of the two tables.
    const std::pair<const char*, const char*> yields[]{
        {"pasture", "food production"},
        {"garden", "food"},
        {"field_grain", "food"},
        {"field_flax", "production luxury"},
        {"jewellery_workshop", "luxury"},
        {"barraks", "army"},
        {"cemetery", "authority"},
        {"temple", "authority"},
        {"palace", "culture"},
        {"workshop", isPlain ? "production luxury" : "production"},
    };
    return all_of(yields, [&](const auto& yield) {
        return row.Id() != yield.first
               || all_of(Split(yield.second), [&](const std::string& id) { return row.Amount("Bonus", id) > 0; });
    });
}

/// A building of a higher level must be opened by one of the level below.
bool HasWayTo(const DataTable& table, const Row& row)
{
    // One step down is enough, because the rules ask this of the rows one by one: a building of
    // level 3 needs an opener on level 2, and that one needs its own on level 1. A row of level 1
    // needs none.
    return row.Number("Level") == 1 || any_of(table.Rows, [&](const Row& other) {
               return other.Number("Level") == row.Number("Level") - 1 && other.Has("OpenImprovements", row.Id());
           });
}

const RowRule ImprovementRules[]{
    {BothImprovements, "costs one or two resources",
     [](const Row& row) {
         const auto count = row.All("Cost").size();
         // The product also rules out a duration of 0, with which the building would be free.
         return count >= 1 && count <= 2 && row.Sum("Cost") * row.Number("Duration") > 0;
     }},
    {BothImprovements, "costs and gives only what people make",
     [](const Row& row) {
         return AreOf(row.All("Cost"), SixResources) && AreOf(row.All("Rent"), SixResources)
                && AreOf(row.All("Bonus"), SixResources);
     }},
    {"improvements", "gives what its rules change", [](const Row& row) { return YieldsWhatItsRulesChange(row, true); }},
    {"improvements_micromanagement_construction", "gives what its rules change",
     [](const Row& row) { return YieldsWhatItsRulesChange(row, false); }},
    {BothImprovements, "has a level and lands",
     [](const Row& row) { return row.Number("Level") >= 1 && !row.All("Landscapes").empty(); }},
    {BothImprovements, "what it opens can stand on the same land",
     [](const Row& row) {
         return all_of(row.All("OpenImprovements"), [&](const std::string& id) {
             // Looked up in this table for both, which works because the two must have the same
             // ids, as the first of the menu rules demands.
             const Row& opened = DataTable::Of("improvements").At(id);
             // Each land of the opener must suit the opened building, which may have more lands
             // besides.
             return all_of(row.All("Landscapes"), [&](const auto& land) { return opened.Has("Landscapes", land); });
         });
     }},
    {BothImprovements, "the way to the temple can be built on hills",
     [](const Row& row) {
         // Applies to these four ids. If one of them could not stand on hills, the chain to the
         // temple would break there.
         return !Contains({"temple", "workshop", "houses", "cemetery"}, row.Id()) || row.Has("Landscapes", "h_hills");
     }},
    {BothImprovements, "dead are buried not only on hills",
     [](const Row& row) { return row.Id() != "cemetery" || row.All("Landscapes").size() > 1; }},
    {"improvements", "only houses give room",
     [](const Row& row) {
         const double room = row.Number("PopulationLimitModifier");
         // Houses must give room for at least 4. Others must give exactly 0, except
         // "advanced_planning", which may have any number.
         return row.Id() == "houses" ? room >= 4 : room == 0 || row.Id() == "advanced_planning";
     }},
};
const TableRule BuildMenuRules[]{
    {"improvements_micromanagement_construction", "has the same buildings",
     [](const DataTable& table) { return table.Ids() == DataTable::Of("improvements").Ids(); }},
    {"improvements", "every building but those of the other table can be reached",
     [](const DataTable& table) {
         return all_of(table.Rows, [&](const Row& row) {
             // "advanced_barraks" is excused in both tables, the other three just here.
             return HasWayTo(table, row)
                    || Contains({"garden", "jewellery_workshop", "advanced_planning", "advanced_barraks"}, row.Id());
         });
     }},
    {"improvements_micromanagement_construction", "every building can be reached",
     [](const DataTable& table) {
         return all_of(table.Rows,
                       [&](const Row& row) { return HasWayTo(table, row) || row.Id() == "advanced_barraks"; });
     }},
    {BothImprovements, "the button of the pasture shows what the garden opens, too",
     [](const DataTable& table) {
         // Works in one direction: the pasture may open more than the garden does, but not less.
         return all_of(table.At("garden").All("OpenImprovements"),
                       [&](const std::string& id) { return table.At("pasture").Has("OpenImprovements", id); });
     }},
    {BothImprovements, "the first building of the lesson can be paid",
     [](const DataTable& table) {
         // The first row that fits is taken, so the order of the table matters. There has to be
         // one, as the result is read straight away.
         const auto first = std::ranges::find_if(table.Rows, [](const Row& row) {
             return row.Number("Level") == 1 && row.Has("Landscapes", "h_floodplain")
                    && row.Has("Landscapes", "h_shore");
         });
         return first->Text("RequiredTechId").empty()
                && first->Amount("Cost", "production") * first->Number("Duration") <= 10;
     }},
};

const DataTable& Techs()
{
    return DataTable::Of("technologies");
}

bool IsOpenAtStart(const Row& tech)
{
    // A technology without requirements counts as open too, since a condition on an empty list
    // holds.
    return !tech.Is("Explored")
           && all_of(tech.All("Requirements"), [](const std::string& id) { return Techs().At(id).Is("Explored"); });
}

/// The culture that a technology takes with everything it needs.
double PriceFromStart(const std::string& id)
{
    // Grows during the walk. As a set it holds each id once, so a technology that two others need
    // is paid once. If C for 50 needs A and B, and B for 30 needs A for 20, the sum is 100.
    std::set<std::string> needed{id};
    double price = 0;
    // Requirements stand before what needs them, so one walk from the end finds them all.
    for (auto tech = Techs().Rows.rbegin(); tech != Techs().Rows.rend(); ++tech)
        if (needed.contains(tech->Id()) && !tech->Is("Explored")) {
            price += tech->Amount("Prices", "culture");
            for (const std::string& other : tech->All("Requirements"))
                needed.insert(other);
        }
    return price;
}

/// Events are called like what they belong to, but "CultActionDemandGold" for "cult_action_demand_gold".
bool IsEventOf(std::string event, std::string id)
{
    // The underscores go from the id and the capitals from the event, so both become
    // "cultactiondemandgold". The id must be in small letters already, as it is not converted.
    std::erase(id, '_');
    std::ranges::transform(event, event.begin(), ToLowerCase);
    return event == id;
}

bool HasEventOfItsName(const Row& row)
{
    return IsEventOf(row.Text("EventId"), row.Id());
}

const RowRule TechRules[]{
    {"technologies", "its event is called like it", HasEventOfItsName},
    {"technologies", "needs only what stands before it and stays known",
     [](const Row& row) {
         return all_of(row.All("Requirements"), [&](const std::string& id) {
             // The X of a requirement must be truly smaller, so two technologies can never wait
             // for each other. One marked as a level is no use as a requirement.
             return Techs().At(id).Number("X") < row.Number("X") && !Techs().At(id).Is("Level");
         });
     }},
    {"technologies", "costs culture first", [](const Row& row) { return row.All("Prices").at(0) == "culture"; }},
    {"technologies", "a bonus that is a share of the price is at least 1",
     [](const Row& row) {
         const bool isHundredth =
             row.Is("Level") || Contains({"tech_king_s_publicity", "tech_re_evaluation_of_life"}, row.Id());
         const bool isTwentieth = Contains({"tech_multilingualism", "tech_public_works", "tech_proto_writing",
                                            "tech_chiefdoms", "tech_first_laws", "tech_administration"},
                                           row.Id());
         // A share of a hundredth needs a price of 100 to be worth 1, and a twentieth needs 20. At
         // 99 the first would give just 0.99. The rest must cost at least 1.
         return row.Amount("Prices", "culture") >= (isHundredth ? 100 : isTwentieth ? 20 : 1);
     }},
    {"technologies", "what can be learnt first is known to the lesson",
     [](const Row& row) {
         // Not every name on the list has to be open, but an open technology missing from it
         // fails.
         return !IsOpenAtStart(row)
                || Contains({"tech_workshops", "tech_cosmetics", "tech_domestication_of_cats",
                             "tech_local_cult_development", "tech_primitive_army", "tech_public_works"},
                            row.Id());
     }},
};
const TableRule TechTableRules[]{
    {"technologies", "24 columns of 3",
     [](const DataTable& table) {
         // Pairs are ordered by X and then by Y, so the first and the last of the set are the
         // corners (1, 1) and (24, 3). As many places as rows means that no two technologies share
         // one.
         std::set<std::pair<double, double>> places;
         for (const Row& row : table.Rows)
             places.emplace(row.Number("X"), row.Number("Y"));
         return table.Rows.size() == 72 && places.size() == 72 && *places.begin() == std::pair(1., 1.)
                && *places.rbegin() == std::pair(24., 3.);
     }},
    {"technologies", "three of the first can be paid in the lesson",
     [](const DataTable& table) {
         return count_if(table.Rows,
                         [](const Row& row) { return IsOpenAtStart(row) && row.Amount("Prices", "culture") <= 30; })
                >= 3;
     }},
    {"technologies", "quests with an end can be won in time",
     [](const DataTable&) {
         // The sums include all that has to be learnt on the way, not just the last step. The
         // function reads the table by itself, so the parameter has no name.
         return PriceFromStart("tech_chiefdoms") <= 400 && PriceFromStart("tech_step_pyramids") <= 3000
                && PriceFromStart("tech_true_pyramids") <= 3500;
     }},
};

const RowRule CultRules[]{
    {"cults", "its event is called like it",
     [](const Row& row) {
         // One god goes by another name in his event: "sokar" must match "sekercult". The others
         // keep their id, as "horus" does in "HorusCult".
         return IsEventOf(row.Text("EventId"), (row.Id() == "sokar" ? "seker" : row.Id()) + "cult");
     }},
    {"cult_actions", "its event is called like it", HasEventOfItsName},
    {"cults", "is worshipped for maat",
     [](const Row& row) {
         // Authority must be among the prices, and no price that is listed may be 0.
         return row.Amount("Prices", "authority") > 0
                && all_of(row.All("Prices"), [&](const auto& id) { return row.Amount("Prices", id) > 0; });
     }},
    {"cult_actions", "costs more than maat, and not what it gives",
     [](const Row& row) {
         const std::pair<const char*, const char*> gifts[]{{"cult_action_create_militia", "army"},
                                                           {"cult_action_get_materials", "production"},
                                                           {"cult_action_speed_up_improvements", "luxury"},
                                                           {"cult_action_demand_gold", "luxury"}};
         // Something besides authority must be asked. An action that gives a resource must not
         // cost the same one, or part of the gift would pay for itself.
         return !AreOf(row.All("Cost"), "authority") && all_of(gifts, [&](const auto& gift) {
             return row.Id() != gift.first || !row.Has("Cost", gift.second);
         });
     }},
    {"cult_actions", "a feast for the ruler costs favour",
     [](const Row& row) { return row.Id() != "cult_action_buff_pharaoh" || row.Has("Cost", "luxury"); }},
};
const TableRule CultTableRules[]{
    {"cults", "one god can be honoured in the lesson, and Ptah not yet",
     [](const DataTable& table) {
         // One of the three is enough. It must have no requirement, cost 10 at most in all and ask
         // for authority alone.
         return any_of(std::array{"horus", "hapi", "seth"},
                       [&](const char* id) {
                           const Row& cult = table.At(id);
                           return cult.Text("Requirement").empty() && cult.Sum("Prices") <= 10
                                  && AreOf(cult.All("Prices"), "authority");
                       })
                && !table.At("ptah").Text("Requirement").empty();
     }},
    {"cults", "the dearest god sets a bearable price for prayers",
     [](const DataTable& table) {
         double highest = 0;
         for (const Row& row : table.Rows)
             highest = std::max(highest, row.Amount("Prices", "authority"));
         // The highest authority price has to stay between 20 and 45, so changing the dearest god
         // alone can break this rule.
         return highest >= 20 && highest <= 45;
     }},
    {"cult_actions", "two for each start god",
     [](const DataTable& table) {
         // Six rows with two for each of three gods leave no place for an action of another god.
         return table.Rows.size() == 6 && all_of(std::array{"horus", "ptah", "seth"}, [&](const char* god) {
                    return count_if(table.Rows, [&](const Row& row) { return row.Text("RelatedCultId") == god; }) == 2;
                });
     }},
};

}

TEST(GameData, SettingsLetAGameStart)
{
    const Row& settings = Settings();
    EXPECT_EQ(settings.Number("StartTurn"), 1);
    EXPECT_GE(settings.Number("EndTurn"), 302);
    // There must be room for one more than the people at the start, and for 3 at least: with 2
    // people the limit may be 3, with 5 it must be 6.
    EXPECT_GE(settings.Number("PopulationLimit"), std::max(3., settings.Number("Population") + 1));
    int major = -1;
    int minor = -1;
    // The result is how many numbers were read. A version such as "1" gives one and fails, "1.4"
    // gives two.
    EXPECT_EQ(std::sscanf(settings.Text("RollbackVersion").c_str(), "%d.%d", &major, &minor), 2);
    Check(StartRules);
    Check(ChoiceRules);
}

TEST(GameData, BuildingsCanBeBuilt)
{
    Check(ImprovementRules);
    Check(BuildMenuRules);
}

TEST(GameData, TechnologiesCanBeLearntInTime)
{
    Check(TechRules);
    Check(TechTableRules);
    // A game with strangers from the sky has a table of its own, with the same rows.
    EXPECT_TRUE(ReadDataFile("config/technologies.json") == ReadDataFile("config/technologies_alternative.json"));
}

TEST(GameData, GodsCanBeHonoured)
{
    Check(CultRules);
    Check(CultTableRules);
}
