#pragma once

#include "view/map/terrain/terrain_data.h"

#include <algorithm>
#include <cmath>

/// Tells whether any of a ground is in view, by a grid of spheres over it.
class TerrainCulling {
public:
    /// A camera's view and projection, column by column.
    using Camera = std::span<const float, 16>;

    TerrainCulling(GroundPoint corner, GroundPoint size, float height, float radius = 100)
        : _height(height), _radius(radius)
    {
        for (int i = 0; i < int(size.X / radius + 1); ++i)
            for (int j = 0; j < int(size.Z / radius + 1); ++j)
                _spheres.push_back(corner + GroundPoint{radius * i, radius * j});
    }

    const std::vector<GroundPoint>& Spheres() const { return _spheres; }

    bool isAnySphereVisible(Camera camera) const
    {
        return std::ranges::any_of(_spheres, [&](GroundPoint sphere) { return IsVisible(sphere, camera); });
    }

private:
    /// Each of the six planes around the view is the last row of the matrix plus or minus another.
    bool IsVisible(GroundPoint sphere, Camera camera) const
    {
        for (int row = 0; row < 3; ++row)
            for (const float side : {-1.f, 1.f}) {
                const auto plane = [&](int column) { return camera[4 * column + 3] + side * camera[4 * column + row]; };
                const float inside = plane(0) * sphere.X + plane(1) * _height + plane(2) * sphere.Z + plane(3);
                if (inside < -_radius * std::hypot(plane(0), plane(1), plane(2)))
                    return false;
            }
        return true;
    }

    float _height, _radius;
    std::vector<GroundPoint> _spheres;
};

/// How far from the middle of the view grass is drawn.
struct TerrainGrassDistance {
    static constexpr int Usual = 250, Lighter = 120;

    int distance = Usual;

    /// From 1 down to 0: towards the limit it sinks into the ground, so that no edge shows.
    float SizeAt(float away) const { return std::clamp((distance - away) / (0.3f * distance), 0.f, 1.f); }
    bool operator==(const TerrainGrassDistance&) const = default;
};
