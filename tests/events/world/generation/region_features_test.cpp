/*
 * Checks what is strewn over the regions of the land map: features that are generated on demand
 * and kept by a save, and the mummies of a mummy game. Both tests sum up over groups of regions,
 * by landscape or by distance from ED03, because the single region that gets something may vary.
 */
#include "events/world/generation/region_features.h"

#include "game_driver.h"

#include <gtest/gtest.h>

TEST(RegionFeatures, AreAsManyAsTheLandHasRegionsAndOutlastALoad)
{
    GameDriver game({.Choices = {"start_land_hell"}});
    game.AnswerAll();
    // Tasks and upgrades are counted together, as a feature may be either.
    const auto count = [&] {
        std::map<std::string, int> things;
        for (const auto& cell : game.Game().Varnu->GetAllCells())
            things[cell->ID()] = static_cast<int>(cell->TasksCount() + cell->StrategicImprovementUpgrades().size());
        return things;
    };
    auto before = count();
    // Raising the earlier count takes the certain feature out of the difference, so ED11 with two
    // new things shows 1.
    for (const char* id : {"ED01", "ED03", "EZ13", "ED11", "ED14"}) // have one in every game
        ++before[id];

    GenerateSimpleTasksOnVarnuMap();
    game.SaveAndLoad();

    std::map<std::string, int> spare; // by landscape
    for (const auto& [id, things] : count()) {
        const int features = things - before[id];
        const bool isPlain = id == "ED01" || id == "ED03";
        EXPECT_TRUE(features >= 0 && features <= (isPlain ? 0 : 2)) << id;
        // A region without a feature adds 1, with one 0 and with two -1, while the plain regions
        // add 0. A sum of 0 thus means as many features as regions; the sea keeps 7 - 4 = 3 to
        // spare.
        spare[game.Cell(id).LandscapeId()] += !isPlain - features;
    }
    for (const auto& [landscape, without] : spare)
        EXPECT_EQ(without, landscape == "landscape_sea" ? 7 - 4 : 0) << landscape;
}

TEST(RegionFeatures, MummiesLeaveOnlyAWayOut)
{
    GameDriver game({.Choices = {"mode_mummy"}, .Alive = true});
    const auto isFree = [](const CellContext* cell) { return cell->MummiesCount() == 0; };
    const CellContext& home = game.Cell(Global::StartCell());
    EXPECT_TRUE(isFree(&home));
    EXPECT_TRUE(std::ranges::any_of(game.Game().GetNeighbours(home), isFree));
    EXPECT_FALSE(isFree(&game.Cell("MS01")) && isFree(&game.Cell("MS02")));
    EXPECT_TRUE(game.Cell("ED03").HasTask("task_mummy_name"));

    std::map<int, int> free; // by the distance from the capital
    for (const auto& [id, ring] : game.Game().GetConnectedCells("ED03", 10))
        if (id.starts_with("EW"))
            EXPECT_TRUE(isFree(&game.Cell(id)));
        else
            free[ring] += isFree(&game.Cell(id));
    // Right beside the capital no region is free, and at each other distance at most one is.
    for (const auto& [ring, regions] : free)
        EXPECT_LE(regions, ring == 1 ? 0 : 1) << ring;
}
