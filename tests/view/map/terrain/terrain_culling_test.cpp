/*
 * Checks the geometry under the terrain: which grounds a camera matrix can see, and how lines and
 * loops are shifted sideways.
 */
#include "view/map/terrain/line_utility.h"
#include "view/map/terrain/terrain_culling.h"

#include <gtest/gtest.h>

TEST(TerrainCulling, AGroundIsInViewWhileOneOfItsSpheresIs)
{
    const TerrainCulling culling({0, 0}, {1000, 1000}, 0);
    // A grid of 11 x 11 spheres.
    EXPECT_EQ(culling.Spheres().size(), 121u);
    EXPECT_EQ(TerrainCulling({0, 0}, {50, 50}, 0).Spheres().size(), 1u);

    // Sees 10 units to each side of a place on the southern edge.
    const auto at = [](float x) {
        return std::array{.1f, 0.f, 0.f, 0.f, 0.f, .1f, 0.f, 0.f, 0.f, 0.f, .1f, 0.f, -x / 10, 0.f, 0.f, 1.f};
    };
    EXPECT_TRUE(culling.isAnySphereVisible(at(1105)));
    // At 1115 the view begins at 1105, beyond the reach of the last spheres; at 1105 it begins at
    // 1095 and still meets one.
    EXPECT_FALSE(culling.isAnySphereVisible(at(1115)));
    EXPECT_FALSE(culling.isAnySphereVisible(at(-115)));
}

TEST(LineUtility, LinesRunBesideOthersAtTheirDistance)
{
    using namespace JamGeom::LineUtility;
    using Line = std::vector<GroundPoint>;
    EXPECT_EQ(OffsetLine(Line{{0, 0}, {1, 0}}, 1), (Line{{0, -1}, {1, -1}}));
    EXPECT_EQ(OffsetLine(Line{{3, 4}}, 1), (Line{{3, 4}}));
    // The two directions are opposite and cancel out, so there is no normal.
    EXPECT_EQ(CornerNormal({0, 0}, {1, 0}, {0, 0}), GroundPoint());
    const GroundPoint corner = OffsetLoop(Line{{0, 0}, {4, 0}, {4, 4}, {0, 4}}, 2)[0];
    EXPECT_NEAR(corner.X, -2, 1e-5);
    EXPECT_NEAR(corner.Z, -2, 1e-5);
}
