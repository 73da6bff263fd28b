/*
 * Starts games with neighbours and checks who lives where on the city map and the land map, and
 * how the strategic resources are spread. Each test repeats its start with the seeds 0 to 5, and
 * the expected numbers hold for all of them.
 */
#include "game_driver.h"
#include "societies/society_controller.h"

#include <gtest/gtest.h>

#include <set>

TEST(StartSocieties, FillBothMaps)
{
    for (unsigned seed = 0; seed < 6; ++seed) {
        // Seed 0 plays the sandbox and the seeds 1 to 5 the full company, so one loop covers both.
        const bool isSandbox = seed == 0;
        GameDriver game(
            {.Choices = {isSandbox ? "company_sandbox" : "company_full"}, .Seed = seed, .Neighbours = true});

        const auto tribes = SocietyController::FindSocieties(&SocietyContext::IsOnCityMap);
        ASSERT_EQ(tribes.size(), 3u);
        for (const SocietyContext* tribe : tribes) {
            EXPECT_EQ(tribe->RaceId(), "libyan");
            EXPECT_EQ(tribe->Army(), 12);
            EXPECT_TRUE(tribe->GetSocietyOriginCell()->HasTask("task_land_of_ancestors_name"));
        }
        EXPECT_FALSE(game.Cell(Global::StartCell()).HasSociety());

        std::set<std::string> cults;
        // Inserting a cult that is already in the set reports false, so two societies with the
        // same cult fail here.
        game.Game().Societies().ForEach([&](const auto& each) { EXPECT_TRUE(cults.insert(each.CultId()).second); });
        EXPECT_EQ(SocietyController::FindSocieties(&SocietyContext::NonColonized).size(), 8u);
        EXPECT_EQ(game.Cell("ED03").SocietyContext()->CultId(), "horus");
        // There may be no such society, which counts as 0 cells, as expected in the sandbox.
        EXPECT_EQ(SocietyContext::UpperVarnu() ? SocietyContext::UpperVarnu()->GetSocietyCellsCount() : 0,
                  isSandbox ? 0 : 7);
        for (const auto& cell : game.Game().Varnu->GetAllCells()) {
            const bool isSea = cell->ID().starts_with("EW");
            EXPECT_EQ(cell->HasSociety(), !isSea) << cell->ID() << " with the seed " << seed;
            EXPECT_EQ(cell->Population() > 0, !isSea) << cell->ID();
        }
    }
}

TEST(Deposits, LieInCellsOfTheirOwn)
{
    for (unsigned seed = 0; seed < 6; ++seed) {
        GameDriver game({.Seed = seed});
        // Finds the regions with exactly that many explored resources.
        const auto holding = [&](std::size_t count) {
            return game.Game().Varnu->CellsWhere(
                [&](const CellContext& cell) { return cell.ExploredStrategicResources().size() == count; });
        };
        // Together 28 regions hold one resource each, and none holds two.
        EXPECT_EQ(holding(1).size(), 7u + 21);
        EXPECT_TRUE(holding(2).empty());
        EXPECT_TRUE(game.Cell("ED03").HasTask("master_limestone"));
    }
}
