/*
 * Paints the alpha map of a terrain in three ways: inside a drawn line, from another terrain, or
 * by the steepness of the ground. All three write through Paint, which replaces every layer of a
 * sample. SaveData also leaves a callback that puts its block back.
 */
#include "editor/terrain_copy_test.h"

#include <algorithm>
#include <cmath>
#include <numbers>

void TerrainCopyTest::SaveData()
{
    if (Line.empty())
        return;
    SampleGrid<float>& alpha = _terrain.AlphaMap;
    const auto [west, east] = std::ranges::minmax(Line, {}, &GroundPoint::X);
    const auto [south, north] = std::ranges::minmax(Line, {}, &GroundPoint::Z);
    // Multiplied before dividing, to keep whole numbers from losing the fraction: 512 columns, a
    // width of 1000 and a west of 250 give column 128.
    const int mapX = alpha.Columns * int(west.X) / _terrain.Width, mapY = alpha.Rows * int(south.Z) / _terrain.Height;
    const int endX = std::min(alpha.Columns, mapX + alpha.Columns * int(east.X - west.X) / _terrain.Width);
    const int endY = std::min(alpha.Rows, mapY + alpha.Rows * int(north.Z - south.Z) / _terrain.Height);
    const auto inBlock = [=](auto act) {
        for (int row = std::max(0, mapY); row < endY; ++row)
            for (int column = std::max(0, mapX); column < endX; ++column)
                act(row, column);
    };

    // The copy has to be taken before the painting below. The map itself is held by reference, so
    // the callback must not outlive the terrain.
    _onRestore = [&alpha, inBlock, kept = alpha] {
        inBlock([&](int row, int column) { std::copy_n(&kept.At(row, column), kept.Layers, &alpha.At(row, column)); });
    };
    inBlock([&](int row, int column) {
        const int x = _terrain.Width * column / alpha.Columns, z = _terrain.Height * row / alpha.Rows;
        if (ContainsPoint({float(x), float(z)}, Line))
            Paint(row, column, {1});
    });
}

void TerrainCopyTest::Copy(const TerrainInfo& from)
{
    // Covers what both maps share. The source's second layer goes to the third here, so this map
    // needs three layers.
    for (int row = 0; row < std::min(from.AlphaMap.Rows, _terrain.AlphaMap.Rows); ++row)
        for (int column = 0; column < std::min(from.AlphaMap.Columns, _terrain.AlphaMap.Columns); ++column)
            Paint(row, column, {from.AlphaMap.At(row, column, 0), 0, from.AlphaMap.At(row, column, 1)});
}

void TerrainCopyTest::ChangeTextureAtTreeLocation()
{
    const TerrainData ground(_terrain);
    const float step = ground.Spacing();
    for (int row = 0; row < ground.Rows() / 2; ++row)
        for (int column = 0; column < ground.Columns() / 2; ++column) {
            // Sample 10 takes its slope from the height 20 steps along.
            const GroundPoint at{2 * column * step, 2 * row * step};
            const auto rise = [&](GroundPoint way) { return ground.HeightAt(at + way) - ground.HeightAt(at); };
            const float angle = std::atan(std::hypot(rise({step, 0}), rise({0, step})) / step);
            // As a share of a right angle: a rise of 1 per unit is 45 degrees and gives 0.5 for
            // both layers.
            const float steepness = angle / (std::numbers::pi_v<float> / 2);
            Paint(row, column, {steepness, 1 - steepness});
        }
}

// There must be no more values than layers, or they would run past the sample.
void TerrainCopyTest::Paint(int row, int column, std::initializer_list<float> firstLayers)
{
    float* sample = &_terrain.AlphaMap.At(row, column);
    std::fill_n(sample, _terrain.AlphaMap.Layers, 0.f);
    std::ranges::copy(firstLayers, sample);
}
