/*
 * Works out from the improvements and a few special cases which looks each cell of the city map
 * can take, and holds the cell's terrain file to exactly these, with maps of the right size and
 * nothing standing too high.
 */
#include "data/tables.h"
#include "view/map/terrain/terrain_patch.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(GameData, EveryCellHasTheLooksThatItsLandCanTake)
{
    for (const Row& cell : DataTable::Of("maps/city/Cells").Rows) {
        std::set<std::string> wanted{"Base"};
        for (const Row& improvement : DataTable::Of("improvements").Rows)
            if (improvement.Has("Landscapes", cell.Text("LandscapeId")))
                wanted.insert(improvement.Text("TerrainId"));
        if (cell.Id().starts_with("MG") || cell.Id().starts_with("MH"))
            wanted.insert("Wildgrove");
        if (cell.Text("LandscapeId") == "h_shore")
            wanted.insert("Swamp");

        std::set<std::string> found;
        for (const TerrainInfo& look : ReadTerrain(ReadDataFile("terrain/cells/" + cell.Id() + ".terrain"))) {
            found.insert(look.TerrainId);
            // The maps have half as many samples each way: a look 64 high and 32 wide needs 32
            // rows and 16 columns.
            const std::pair samples(look.Height / 2, look.Width / 2);
            EXPECT_EQ(std::pair(look.HeightMap.Rows, look.HeightMap.Columns), samples) << cell.Id();
            EXPECT_EQ(std::pair(look.AlphaMap.Rows, look.AlphaMap.Columns), samples) << cell.Id();
            // Icons, borders and clouds hang above.
            EXPECT_LT(std::ranges::max(look.HeightMap.Values), 0.4f) << cell.Id() << " " << look.TerrainId;
        }
        // A missing look fails, and so does one that no improvement asks for.
        EXPECT_EQ(found, wanted) << cell.Id();
    }
}
