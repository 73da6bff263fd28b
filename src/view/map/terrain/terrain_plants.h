#pragma once

#include "view/map/terrain/terrain_data.h"

/// A tree, a bush or a stone.
struct Plant {
    std::string_view Picture;
    GroundPoint Place;
    float Width = 0; // of the whole picture, in world units
    float Shade = 1;
    bool IsMirrored = false;
};

/// What grows on the ground and a little way beyond it. It follows from the ground alone, so a thicket that is
/// cleared loses its trees and everything else stays where it was.
std::vector<Plant> ScatterPlants(const TerrainData& ground, const TerrainData& beyond, bool isCity);
