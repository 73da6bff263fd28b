/*
 * Drives the editor's tools with small inputs: clouds on a loaded map, brushes on a layered grid,
 * an undo, the stages of a pyramid, picture differences, zoom and a sliced mesh. The steps inside
 * a test build on each other, so their order matters.
 */
#include "editor/editor_map.h"
#include "editor/map_picture.h"
#include "editor/terrain_copy_test.h"
#include "editor/terrain_grid.h"
#include "editor/terrain_switcher.h"
#include "project_path.h"

#include <gtest/gtest.h>

TEST(EditorMap, CloudsLieAroundTheCellsAndFieldsOnThem)
{
    const EditorMap map(ProjectPath("data"), "city");
    const auto clouds = map.ActiveClouds();
    ASSERT_FALSE(clouds.empty());
    EXPECT_EQ(clouds.back().Sorting.SortingOrder, 1000);
    for (const EditorMap::Cloud& cloud : clouds) {
        EXPECT_FALSE(map.CellAt(cloud.Place));
        EXPECT_NE(cloud.Sprite.Picture, "cloud_3");
    }
    const auto& field = *std::ranges::find(map.Cells, "MG01", &EditorCell::ID);
    const auto grain = [&](const TerrainData& ground) {
        return ground.ShareAt(field.Place, GroundLayer::Grain)
               + ground.ShareAt(field.Place + GroundPoint{8, 8}, GroundLayer::Grain);
    };
    EXPECT_EQ(grain(TerrainData(map.Base)), 0);
    EXPECT_GT(grain(map.WithLook(map.Base, "field_grain")), 0);
}

TEST(TerrainGrid, ADragPaintsTheOppositeOfWhereItBegan)
{
    SampleGrid<float> alpha(8, 8, 3);
    TerrainGrid grid(alpha);
    grid.Click({1, 1});
    EXPECT_EQ(alpha.At(1, 1, 1), 1);
    grid.CacheDown({1, 1});
    grid.Drag({1, 1});
    grid.Drag({2, 1});
    // At takes the row first, so the drag to {2, 1} lands in At(1, 2). The first cell, which the
    // click had given layer 1, has to be back in layer 0.
    EXPECT_EQ(alpha.At(1, 1, 0) + alpha.At(1, 2, 0), 2);

    const auto before = alpha;
    for (const GroundPoint beside : {GroundPoint{-1, 3}, {8, 3}, {3, 8}})
        grid.Click(beside);
    grid.brushSize = 2;
    // A brush of two reaches one cell back in each direction: index 27 is row 3, column 3, and 18
    // is row 2, column 2.
    EXPECT_EQ(grid.GetIndexs(3 * 8 + 3), (std::vector{18, 19, 26, 27}));
    grid.Brush({3, 3});
    EXPECT_EQ(alpha.At(2, 2, 2), 1);
    grid.brushSize = 1;
    // The size is already back at one, so clearing must undo all that the larger brush painted.
    grid.ClearBrush();
    EXPECT_EQ(alpha, before);
}

TEST(TerrainCopyTest, OnlyTheLastPaintingIsTakenBack)
{
    TerrainInfo ground{"Base", 0, 0, 16, 16, SampleGrid<float>(8, 8, GroundLayer::Count)};
    TerrainCopyTest painter(ground);
    // Samples are 2 units wide here. The triangle ends at x + y = 8, so it covers sample (1, 1)
    // but not (3, 3).
    painter.Line = {{-4, 0}, {8, 0}, {-4, 12}};
    painter.SaveData();
    painter.Line = {{10, 10}, {20, 10}, {20, 20}, {10, 20}};
    painter.SaveData();
    EXPECT_EQ(ground.AlphaMap.At(6, 6), 1);
    painter.Restore();
    EXPECT_EQ(ground.AlphaMap.At(6, 6), 0);
    EXPECT_EQ(ground.AlphaMap.At(1, 1), 1);
    EXPECT_EQ(ground.AlphaMap.At(3, 3), 0);
}

TEST(TerrainSwitcher, APyramidRisesStageByStage)
{
    TerrainSwitcher switcher(2);
    PyramidBuilderMovie& movie = switcher.PyramidBuilder;
    const auto run = [&](int frames) {
        while (frames--)
            movie.Build(0.5f);
    };
    switcher.OnKeyReleased(3);
    run(3);
    EXPECT_EQ(movie.Targets[0].Alpha, 0.5f);
    run(4);
    EXPECT_FALSE(movie.Targets[1].IsActive);
    run(2);
    EXPECT_EQ(movie.Targets[0].Alpha, 1);
    // This is the ninth frame; on the seventh the second stage had not begun.
    EXPECT_EQ(movie.Targets[1].Alpha, 0.25f);
    switcher.OnKeyReleased(3);
    run(1);
    EXPECT_FALSE(movie.Targets[0].IsActive || movie.Targets[1].IsActive);
}

TEST(MapPicture, IsDrawnOnceAFrameAndCutToWhatDiffers)
{
    int renders = 0;
    MapPicture seen(4, 4);
    FakeMapScript script([&] { return ++renders, seen; });
    script.OnTerrainUpdated();
    script.OnTerrainUpdated();
    script.LateUpdate();
    script.LateUpdate();
    EXPECT_EQ(renders, 1);
    EXPECT_TRUE(script.SaveRender().Values.empty());
    seen.At(1, 1) = seen.At(2, 2) = 0x123456;
    // The cut is the smallest box round both changed points, 2 by 2, where unchanged points are 0
    // and changed ones get a full top byte.
    EXPECT_EQ(script.SaveRender().Values, (std::vector<std::uint32_t>{0xff123456, 0, 0, 0xff123456}));
}

TEST(MapPicture, ZoomsAroundThePointerWithinItsLimits)
{
    FakeMapZoomer zoomer;
    zoomer.Wheel(1, {100, 0});
    EXPECT_FLOAT_EQ(zoomer.Scale, 1.1f);
    // The point under the pointer stays put: 100 - 100 * 1.1 = -10.
    EXPECT_NEAR(zoomer.Position.X, -10, 1e-3);
    zoomer.Pinch({90, 0}, {110, 0});
    zoomer.Pinch({0, 0}, {200, 0});
    zoomer.Wheel(1, {500, 0});
    EXPECT_FLOAT_EQ(zoomer.Scale, 1.4f);
    // The pinch grows tenfold but the scale stops at 1.4, which gives 100 - 140 = -40; the wheel
    // at the limit must not move the picture either.
    EXPECT_NEAR(zoomer.Position.X, -40, 1e-3);
}

TEST(SlicedMesh, KeepsItsBordersWhateverItsSize)
{
    const auto mesh = SlicedMesh{.Width = 3}.CreateSlicedMesh();
    // Vertices lie in rows of four, so 6 is the third of the second row, 0.1 short of the width.
    EXPECT_FLOAT_EQ(mesh.Vertices[6].X, 2.9f);
    EXPECT_FLOAT_EQ(mesh.Vertices[6].U, 0.6f);
    EXPECT_EQ(std::vector<int>(mesh.Triangles.end() - 6, mesh.Triangles.end()), (std::vector{10, 14, 15, 10, 15, 11}));
}
