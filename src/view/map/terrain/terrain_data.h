#pragma once

#include "view/map/terrain/terrain_patch.h"

#include <array>
#include <cstdint>

struct GroundPoint {
    float X = 0, Z = 0;

    GroundPoint operator+(GroundPoint other) const { return {X + other.X, Z + other.Z}; }
    GroundPoint operator-(GroundPoint other) const { return {X - other.X, Z - other.Z}; }
    GroundPoint operator*(float factor) const { return {X * factor, Z * factor}; }
    bool operator==(const GroundPoint&) const = default;
};

inline float Dot(GroundPoint a, GroundPoint b)
{
    return a.X * b.X + a.Z * b.Z;
}

/// A point on the outline's south or west side is inside; one on its north or east side is not.
bool ContainsPoint(GroundPoint point, std::span<const GroundPoint> outline);

/// The ground in a rectangle of the world as it is now, with all patches on it. Places are world units; beyond its
/// edges it stays as it is there.
class TerrainData {
public:
    /// Throws TerrainError unless the parts of the record fit each other.
    explicit TerrainData(const TerrainInfo& whole);

    GroundPoint Corner() const { return _corner; }
    GroundPoint Size() const { return {_heights.Columns * _spacing, _heights.Rows * _spacing}; }
    float Spacing() const { return _spacing; }
    int Columns() const { return _heights.Columns; }
    int Rows() const { return _heights.Rows; }
    bool Covers(GroundPoint point) const;

    /// World units over the water; negative for its bed.
    float HeightAt(GroundPoint point) const;
    /// From 0 to 1.
    float ShareAt(GroundPoint point, GroundLayer::Index layer) const;
    int GrassAt(GroundPoint point) const;

    /// Each writes one part of a patch inside the outline; each throws TerrainError when that part does not fit.
    void LoadAlphaMap(const TerrainInfo& patch, std::span<const GroundPoint> outline);
    void LoadHeightMap(const TerrainInfo& patch, std::span<const GroundPoint> outline);
    /// Takes the grass from the patch's whole rectangle.
    void LoadDetails(const TerrainInfo& patch, std::span<const GroundPoint> outline);
    void ClearDetails();

    /// What the painter of the ground needs, as three pictures of four bytes a sample: the shares of the nine
    /// layers, the light of a sun that stands in that direction, the way to the shore, and the height.
    std::array<std::vector<std::uint8_t>, 3> Survey(GroundPoint toSun) const;

private:
    struct Area {
        int Row, Column, Rows, Columns;
    };

    Area AreaOf(const TerrainInfo& patch) const;
    template <class Write>
    void Patch(const TerrainInfo& patch, const SampleGrid<float>& part, int layers,
               std::span<const GroundPoint> outline, Write write);
    int RowOf(GroundPoint point) const;
    int ColumnOf(GroundPoint point) const;
    float Height(int row, int column) const;

    GroundPoint _corner;
    float _spacing = 1;
    SampleGrid<float> _heights;
    SampleGrid<std::uint8_t> _shares, _grass;
};
