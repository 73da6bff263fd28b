/*
 * Checks how a mask drawn as text becomes polygons, and how these are simplified and cut into
 * triangles. Trace turns each # into a set cell, and the tests compare points, holes and area with
 * fixed numbers.
 */
#include "editor/polygons.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace JamGeom;

static std::vector<Polygon> Trace(const std::vector<std::string>& rows)
{
    // The first row sets the width, so there must be one and no other may be shorter.
    Mask mask(int(rows[0].size()), int(rows.size()));
    for (int y = 0; y < mask.Height(); ++y)
        for (int x = 0; x < mask.Width(); ++x)
            mask.Set({x, y}, rows[y][x] == '#');
    return MaskExt::TracePolygons(mask);
}

TEST(Polygons, AreTracedAlongTheBordersOfAMask)
{
    // Points are compared in order, and Holes has the number of points in each hole: the ring of
    // 16 cells gives 16.
    const struct {
        std::vector<std::string> Rows;
        Path Outline;
        std::vector<std::size_t> Holes;
    } cases[] = {
        {{"...", ".#.", "..."}, {}, {0}},
        {{"....", ".##.", ".##.", "...."}, {{2, 1}, {2, 2}, {1, 2}, {1, 1}}, {}},
        {{"###"}, {{1, 0}, {2, 0}, {1, 0}, {0, 0}}, {}},
        {{"#####", "#...#", "#...#", "#...#", "#####"}, {{0, 1}, {1, 0}, {0, 0}}, {16}},
    };
    for (const auto& one : cases) {
        const std::vector<Polygon> polygons = Trace(one.Rows);
        ASSERT_EQ(polygons.size(), 1u);
        EXPECT_EQ(polygons[0].Outline, one.Outline);
        std::vector<std::size_t> holes;
        std::ranges::transform(polygons[0].Holes, std::back_inserter(holes), &Path::size);
        EXPECT_EQ(holes, one.Holes);
    }
}

TEST(Polygons, AFrameKeepsItsHoleWhenSimplifiedAndCutIntoTriangles)
{
    auto frame = Trace({"#######", "#######", "##...##", "##...##", "##...##", "#######", "#######"});
    ASSERT_EQ(frame.size(), 1u);
    EXPECT_EQ(frame[0].Outline.size(), 24u);
    EXPECT_EQ(Polygon::SimplifyPath(frame[0].Outline, PathQuality::Rough).size(), 4u);
    frame[0].Simplify(PathQuality::Fine);
    EXPECT_EQ(frame[0].Outline.size(), 4u);
    EXPECT_EQ(frame[0].Holes.at(0).size(), 8u);

    for (const bool clockwise : {false, true}) {
        const Triangulation mesh(frame, clockwise);
        float area = 0;
        for (std::size_t i = 0; i < mesh.Indices.size(); i += 3) {
            const auto &a = mesh.Vertices[mesh.Indices[i]], &b = mesh.Vertices[mesh.Indices[i + 1]],
                       &c = mesh.Vertices[mesh.Indices[i + 2]];
            // Half the cross product is the signed area, so the winding shows in its sign.
            area += ((b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0])) / 2;
        }
        EXPECT_EQ(mesh.Vertices.size(), 12u);
        // The outline spans 6 by 6, from cell 0 to cell 6, and the hole takes 14: 22 is left,
        // while a filled hole would give 36.
        EXPECT_EQ(area, (36 - 14) * (clockwise ? -1 : 1));
    }
}
