/*
 * Walks a grid over the ground and a margin around it, shifts each spot a little and lets at most
 * one plant grow there. Choose picks it from the table of habitats by height, by the shares of the
 * ground layers and by one random number, the lot. All random numbers are hashes of the grid
 * position, so nothing is stored and the same ground gives the same plants again.
 */
#include "view/map/terrain/terrain_plants.h"

#include <algorithm>
#include <cmath>

namespace {

using namespace GroundLayer;

enum Maps { City = 1, Land = 2, Both = City | Land };

struct Habitat {
    std::string_view Picture;
    float Width;
    Index Ground;
    float Density; // the chance at each spot
    float Lowest, Highest;
    Maps On = Both;
};

// The order counts: each row that fits cuts its slice off the lot, and the one that brings it
// below zero wins. On pure GreenGrass in the city at height 2, with company 1 and a lot of 0.03,
// palms leave 0.01 and palm makes it -0.004, so a palm grows.
constexpr Habitat Habitats[]{
    {"papyrus", 17, Mud, 0.20f, -0.5f, 1.2f},
    {"reeds", 17, Mud, 0.20f, -0.9f, 1.5f},
    {"papyrus", 17, GreenGrass, 0.25f, -0.6f, 1.6f},
    {"reeds", 17, GreenGrass, 0.25f, -1, 1.6f},
    {"palms", 27, GreenGrass, 0.02f, 1, 4.2f},
    {"palm", 25, GreenGrass, 0.014f, 1, 6},
    {"bush", 11, GreenGrass, 0.02f, 1, 30},
    {"palms", 27, Undergrowth, 0.13f, 1, 7},
    {"palm", 26, Undergrowth, 0.08f, 1, 7},
    {"bush", 15, Undergrowth, 0.20f, 1, 30},
    {"fig_tree", 21, Undergrowth, 0.11f, 1, 30, City},
    {"acacia", 24, Undergrowth, 0.20f, 7, 30, City},
    {"cedar", 27, Undergrowth, 0.50f, 8, 30, Land},
    {"acacia", 22, DryGrass, 0.016f, 1, 30},
    {"dry_bush", 11, DryGrass, 0.035f, 1, 30},
    {"dry_bush", 8, Sand, 0.006f, 1, 30},
    {"boulders", 13, Sand, 0.004f, 1, 30},
    {"boulders", 19, Rock, 0.07f, 1, 30},
};

constexpr float Spacing = 8, Beyond = 120;

/// From 0 to 1, always the same for a spot and a purpose.
float Chance(int column, int row, int purpose)
{
    std::uint32_t mixed =
        std::uint32_t(column) * 0x9e3779b1u ^ std::uint32_t(row) * 0x85ebca77u ^ std::uint32_t(purpose) * 0xc2b2ae3du;
    for (int round = 0; round < 3; ++round)
        mixed = (mixed ^ mixed >> 16) * 0x45d9f3bu;
    // A float holds 24 bits exactly, so the result stays below 1.
    return float(mixed >> 8) / (1 << 24);
}

/// Plants like company: 1 on average, more in groves and less between them.
float Company(GroundPoint at)
{
    const float wave = std::sin(at.X / 17 + 2 * std::sin(at.Z / 41)) * std::sin(at.Z / 19 + 2 * std::sin(at.X / 47));
    // Without the floor the sum could fall to -0.7, and a negative density would add to the lot.
    return std::max(0.15f, 1 + 1.7f * wave);
}

/// A field, or a path between two.
bool IsTilled(const TerrainData& ground, GroundPoint at)
{
    // Steps along the diagonal cross a narrow path whether it runs along X or Z.
    return std::ranges::any_of(std::array{-4.f, 0.f, 4.f}, [&](float step) {
        const GroundPoint near{at.X + step, at.Z + step};
        return ground.ShareAt(near, Soil) + ground.ShareAt(near, Grain) + ground.ShareAt(near, Flax) > 0.1f;
    });
}

const Habitat* Choose(const TerrainData& ground, GroundPoint at, float lot, Maps map)
{
    static constexpr Habitat Grass{"grass", 13, GreenGrass, 0.05f, 1, 30};
    if (IsTilled(ground, at))
        return nullptr;
    const float height = ground.HeightAt(at);
    const float company = Company(at);
    for (const Habitat& habitat : Habitats)
        if (habitat.On & map && height >= habitat.Lowest && height < habitat.Highest) {
            // Dense growth, from 0.075 on, ignores company and depends on the ground alone.
            lot -= habitat.Density * ground.ShareAt(at, habitat.Ground) * (habitat.Density < 0.075f ? company : 1);
            if (lot < 0)
                return &habitat;
        }
    return map == Land && height > Grass.Lowest && lot < Grass.Density * ground.GrassAt(at) ? &Grass : nullptr;
}

}

std::vector<Plant> ScatterPlants(const TerrainData& ground, const TerrainData& beyond, bool isCity)
{
    const float scale = isCity ? 1 : 0.8f; // the land is seen from farther away
    std::vector<Plant> plants;
    for (int row = 0; row * Spacing < ground.Size().Z + 2 * Beyond; ++row)
        for (int column = 0; column * Spacing < ground.Size().X + 2 * Beyond; ++column) {
            // Every use has its own number; a shared one would tie, say, the width to the shade.
            const auto chance = [=](int purpose) { return Chance(column, row, purpose); };
            // In column 0 X lies between -120 and -112; column 15 is the first on the ground
            // itself.
            const GroundPoint at{(column + chance(1)) * Spacing - Beyond, (row + chance(2)) * Spacing - Beyond};
            if (const Habitat* habitat =
                    Choose(ground.Covers(at) ? ground : beyond, at, chance(3), isCity ? City : Land))
                plants.push_back({habitat->Picture, at, habitat->Width * scale * (0.8f + 0.4f * chance(4)),
                                  0.86f + 0.14f * chance(5),
                                  chance(6) < 0.5f && habitat->Ground != Rock && habitat->Ground != Sand});
        }
    return plants;
}
