#pragma once

#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

/// The pictures of the ground, in the order of the layers of `AlphaMap`.
namespace GroundLayer {
enum Index { Sand, DryGrass, GreenGrass, Soil, Mud, Rock, Undergrowth, Grain, Flax, Count };
constexpr std::string_view Pictures[Count]{"sand", "dry_grass",   "green_grass", "tilled_soil", "mud",
                                           "rock", "undergrowth", "grain_field", "flax_field"};
}

constexpr float TerrainHeight = 100; // world units from the lowest to the highest possible ground
constexpr float WaterLevel = 0.14f;  // of that height

/// Samples of the ground, row by row from south to north; each has one value for each layer.
template <class T>
struct SampleGrid {
    int Rows = 0;
    int Columns = 0;
    int Layers = 1;
    std::vector<T> Values;

    SampleGrid() = default;
    SampleGrid(int rows, int columns, int layers = 1)
        : Rows(rows), Columns(columns), Layers(layers), Values(std::size_t(rows) * columns * layers)
    {
    }

    T& At(int row, int column, int layer = 0) { return Values[Index(row, column, layer)]; }
    const T& At(int row, int column, int layer = 0) const { return Values[Index(row, column, layer)]; }
    bool operator==(const SampleGrid&) const = default;

private:
    std::size_t Index(int row, int column, int layer) const
    {
        return (std::size_t(row) * Columns + column) * Layers + layer;
    }
};

/// A tree; its place and height are shares of the terrain's size.
struct TreeInfo {
    int PrototypeIndex = 0;
    float X = 0;
    float Y = 0;
    float Height = 0;
    float WidthScale = 0;
    float HeightScale = 0;

    bool operator==(const TreeInfo&) const = default;
};

/// One look of the ground in a rectangle of the terrain, as "Swamp" or "field_grain".
struct TerrainInfo {
    std::string TerrainId;
    int X = 0;
    int Y = 0;
    int Width = 0;
    int Height = 0;
    SampleGrid<float> AlphaMap{};  // how much of each texture shows
    SampleGrid<float> HeightMap{}; // 0 to 1
    std::vector<TreeInfo> Trees{};
    std::vector<SampleGrid<int>> Details{}; // how dense each sort of grass stands

    bool operator==(const TerrainInfo&) const = default;
};

/// A terrain file that is damaged or none.
class TerrainError : public std::runtime_error {
    using runtime_error::runtime_error;
};

/// A terrain file holds all looks of one cell as MessagePack, compressed unless it is tiny.
std::vector<TerrainInfo> ReadTerrain(std::string_view file);
std::string WriteTerrain(std::span<const TerrainInfo> looks);
