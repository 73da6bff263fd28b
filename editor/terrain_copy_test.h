#pragma once

#include "view/map/terrain/terrain_data.h"

#include <functional>

/// Tries other paint on a ground whose corner is the origin. Nothing of it reaches a file.
class TerrainCopyTest {
public:
    explicit TerrainCopyTest(TerrainInfo& terrain) : _terrain(terrain) {}

    /// A polygon: the last point is joined to the first.
    std::vector<GroundPoint> Line;

    /// Paints the first layer inside the line.
    void SaveData();
    /// Takes back the last such painting.
    void Restore() const { _onRestore(); }
    /// Takes the first two layers of another ground as the first and the third.
    void Copy(const TerrainInfo& from);
    /// Draws the steepness of the whole ground into its south-west quarter.
    void ChangeTextureAtTreeLocation();

private:
    void Paint(int row, int column, std::initializer_list<float> firstLayers);

    TerrainInfo& _terrain;
    std::function<void()> _onRestore = [] {};
};
