/*
 * Starts new games and checks the maps they begin with: improvements and land types, the cells
 * open to exploration, and the tasks laid on home and on the other city cells. Where chance has a
 * part, the tests repeat the start with several seeds and check limits or the collected outcomes
 * instead of one exact map. The helpers turn cells into strings, sets and counts that can be
 * compared directly.
 */
#include "events/engine/globals.h"
#include "game_driver.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

namespace {

// Joins the ids in the order the cell holds them, with a space after each, so the expected strings
// end with a space as well. A changed order fails the comparison too.
std::string ImprovementsOf(const CellContext& cell)
{
    std::string ids;
    for (const auto& improvement : cell.StrategicImprovements())
        if (!IsOneOf(improvement->Id(), {"fortress", "resource_development"})) // they come with the map
            ids += improvement->Id() + " ";
    return ids;
}

// A cell must both carry the task and be visible to be counted. The set makes the order of the
// cells irrelevant when it is compared with NeighboursOf.
std::set<std::string> CellsToExplore(const MapContext& map)
{
    std::set<std::string> ids;
    for (const auto& cell : map.GetAllCells())
        if (cell->HasTask("task_explore") && cell->IsVisible())
            ids.insert(cell->ID());
    return ids;
}

// The id must be a key of CellConnections, since the entry found is used without a check.
std::set<std::string> NeighboursOf(std::string_view id)
{
    const auto& ids = FindIn(GameContext::Current().CellConnections, id)->ConnectedCellIds;
    return {ids.begin(), ids.end()};
}

// Home is left out because the choice of land gives it gifts of its own, such as acacia or flint,
// which would upset the counts for its landscape.
int CountOn(std::string_view landscape, std::string_view taskName)
{
    return std::ranges::count_if(GameContext::Current().City->GetAllCells(), [&](const auto& cell) {
        return cell->LandscapeId() == landscape && cell->HasTask(taskName) && cell->ID() != Global::StartCell();
    });
}

}

TEST(MapGenerator, GivesTheLandItsRegionsAndOpensTheWaysFromHome)
{
    GameDriver game;

    EXPECT_EQ(ImprovementsOf(game.Cell("EW02")), "");
    EXPECT_EQ(ImprovementsOf(game.Cell("EZ04")), "pastures administration ");
    EXPECT_EQ(ImprovementsOf(game.Cell("EV05")), "pastures settlements temples administration ");
    EXPECT_EQ(ImprovementsOf(game.Cell("ED10")),
              "cultivated_land barracks necropolis settlements temples administration ");
    EXPECT_EQ(ImprovementsOf(game.Cell("ED11")), "cultivated_land barracks settlements temples administration ");
    EXPECT_EQ(game.Cell("ED02").LandTypeId(), "land_floodplain_lower");
    // No region starts below a threat of 1, whatever its landscape.
    for (const auto& cell : game.Game().Varnu->GetAllCells())
        EXPECT_GE(cell->ThreatLevel(), 1) << cell->ID();

    EXPECT_TRUE(game.Cell("ED03").IsExplored());
    // An exact match: a neighbour that is not open fails the test, and so does an open cell
    // farther away.
    EXPECT_EQ(CellsToExplore(*game.Game().Varnu), NeighboursOf("ED03"));
    EXPECT_EQ(CellsToExplore(*game.Game().City), NeighboursOf(Global::StartCell()));
}

TEST(MapGenerator, DrawsTheLandsOfTheCityAndSparesTheFirstCells)
{
    // Gathered over six seeds, since a single map need not show each land that a landscape can
    // draw. The comparisons after the loop fail both for a land that never came up and for one
    // that does not belong there.
    std::map<std::string, std::set<std::string>> landsByLandscape;
    for (unsigned seed = 1; seed <= 6; ++seed) {
        GameDriver game({.Choices = {"start_land_hell"}, .Seed = seed, .Tutorial = true});
        for (const auto& cell : game.Game().City->GetAllCells()) {
            landsByLandscape[cell->LandscapeId()].insert(cell->LandTypeId());
            // The bonus of the land type has to arrive in the cell's base productivity unchanged.
            for (const ResourceAmount& bonus : cell->CellLandType().Bonus)
                EXPECT_EQ(cell->Resource(bonus.ResourceId).BaseProductivity(), bonus.Amount) << cell->ID();
        }
        EXPECT_EQ(game.Cell(Global::StartCell()).LandTypeId(), "e_grassland");
        EXPECT_EQ(game.Cell(Global::GetExploringCellForTutorial()).LandTypeId(), "e_savanna");
        EXPECT_FALSE(game.Cell(Global::GetExploringCellForTutorial()).AnyAnimalTaskAssigned());
        EXPECT_TRUE(CellsToExplore(*game.Game().City).empty()) << "the tutorial opens them";
    }
    using Lands = std::set<std::string>;
    EXPECT_EQ(landsByLandscape["h_hills"], (Lands{"e_grassland", "e_wildgrove"}));
    EXPECT_EQ(landsByLandscape["h_floodplain"], (Lands{"e_savanna", "e_thicket"}));
    EXPECT_EQ(landsByLandscape["h_shore"], (Lands{"e_savanna", "e_thicket", "e_swamp_gathering"}));

    // The kindest start must not draw e_wildgrove, which the hills do get in the games above.
    GameDriver paradise({.Choices = {"start_land_paradise"}});
    for (const auto& cell : paradise.Game().City->GetAllCells())
        EXPECT_NE(cell->LandTypeId(), "e_wildgrove");
}

TEST(StartTasks, TheKinderTheLandTheMoreGrowsAtHome)
{
    // The number beside each choice is how many of the four gifts named below home receives.
    const std::pair<const char*, std::size_t> lands[] = {
        {"start_land_paradise", 2}, {"start_land_order", 1}, {"start_land_hell", 0}};
    for (unsigned seed = 1; seed <= 3; ++seed)
        for (const auto& [land, gifts] : lands) {
            GameDriver game({.Choices = {land}, .Seed = seed});
            const CellContext& home = game.Cell(Global::StartCell());
            std::size_t found = 0;
            for (const char* gift : {"acacia", "wildcereals", "flint", "fertileglade"})
                found += home.HasTask(std::string("task_") + gift + "_name");
            EXPECT_EQ(found, gifts) << land;
            // With two gifts home has three tasks, with none just one.
            EXPECT_EQ(home.TasksCount(), gifts + 1) << "besides them only the build menu";
        }
}

TEST(StartTasks, KeepToTheirLandscapesAndNumbers)
{
    for (unsigned seed = 1; seed <= 5; ++seed) {
        GameDriver game({.Choices = {"start_land_paradise"}, .Seed = seed});
        EXPECT_EQ(CountOn("h_highlands", "task_acacia_name"), 1);
        EXPECT_EQ(CountOn("h_river", "task_flint_name"), 0);
        // A limit and not an exact number, as the count may differ from seed to seed.
        EXPECT_LE(CountOn("h_hills", "task_flint_name"), 3);
        EXPECT_GE(CountOn("h_highlands", "task_urus_name"), 1);
        EXPECT_GE(CountOn("h_wadi", "task_antelope_name"), 1);
        for (const auto& cell : game.Game().City->GetAllCells()) {
            // The task to explore does not use up a place: a cell with four tasks, one of them
            // task_explore, counts as 3 and passes.
            EXPECT_LE(cell->TasksCount() - cell->HasTask("task_explore"), 3u) << cell->ID();
            if (cell->HasTask("task_papyrus_name")) {
                EXPECT_EQ(cell->LandTypeId(), "e_swamp_gathering");
            }
            // Herds are checked wherever they turn up; each must be endless and start with a trust
            // from 1 to 75, both ends included.
            if (const auto herd = cell->GetTask("task_antelope_name")) {
                const float trust = herd->Characteristics.Get(CharacteristicType::Relationship);
                EXPECT_TRUE(herd->Endless && trust >= 1 && trust <= 75) << trust;
            }
        }
    }
}
