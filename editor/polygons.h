#pragma once

#include "view/map/terrain/terrain_patch.h"

#include <array>

/// From a grid of marks to outlines, and from outlines to triangles. x is the column, y the row.
namespace JamGeom {

struct IntPoint {
    int X = 0, Y = 0;

    bool operator==(const IntPoint&) const = default;
};
using Path = std::vector<IntPoint>;

/// Outside of it nothing is set, and nothing can be.
class Mask {
public:
    Mask(int width, int height) : _bits(height, width) {}

    int Width() const { return _bits.Columns; }
    int Height() const { return _bits.Rows; }
    bool Contains(int x, int y) const { return x >= 0 && y >= 0 && x < Width() && y < Height(); }
    bool operator[](IntPoint at) const { return Contains(at.X, at.Y) && _bits.At(at.Y, at.X); }
    void Set(IntPoint at, bool value);

private:
    SampleGrid<char> _bits;
};

enum class PathQuality { Fine, Medium, Rough };

struct Polygon {
    static constexpr double QualitySlopes[]{0.1, 0.5, 1.0};

    Path Outline;
    std::vector<Path> Holes{};

    /// Without the corners that lie within the quality's distance of a neighbour or of the line between both.
    /// Empty when fewer than three are left.
    static Path SimplifyPath(Path path, PathQuality quality);
    void Simplify(PathQuality quality);
};

namespace MaskExt {

/// Follows the border of the area that holds `start`, and ends with it. Empty for a lone cell.
Path RollPath(const Mask& mask, IntPoint start);
/// `idMap` gets, for each cell on a border, the number of its polygon from 1.
std::vector<Polygon> TracePolygons(const Mask& mask, SampleGrid<int>* idMap = nullptr);

}

/// What lies within an odd number of outlines and holes.
struct Triangulation {
    Triangulation(std::span<const Polygon> polygons, bool clockwise);

    std::vector<std::array<float, 3>> Vertices;
    std::vector<int> Indices; // three for each triangle
};

}
