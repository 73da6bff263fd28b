#pragma once

#include "view/map/terrain/terrain_data.h"

#include <cmath>

/// Lines that run beside others. "Right" is as seen from above, with the north ahead.
namespace JamGeom::LineUtility {

inline GroundPoint Normalized(GroundPoint way)
{
    const float length = std::sqrt(Dot(way, way));
    return length > 1e-5f ? GroundPoint{way.X / length, way.Z / length} : GroundPoint{};
}

/// To the right of the way from a to b.
inline GroundPoint EdgeNormal(GroundPoint a, GroundPoint b)
{
    return Normalized({b.Z - a.Z, a.X - b.X});
}

/// From b to the corner of a line that runs 1 further right; nothing where the line turns straight back.
inline GroundPoint CornerNormal(GroundPoint a, GroundPoint b, GroundPoint c)
{
    const GroundPoint p = EdgeNormal(a, b), q = EdgeNormal(b, c);
    const float squared = Dot(p, q) * 0.5f + 0.5f;
    return squared > 0 ? Normalized(p + q) * (1 / std::sqrt(squared)) : GroundPoint{};
}

/// A neighbour that lies on the point is mirrored from the other one.
inline GroundPoint OffsetPoint(GroundPoint prev, GroundPoint point, GroundPoint next, float offset)
{
    const auto isOnPoint = [=](GroundPoint other) { return Dot(other - point, other - point) < 1e-10f; };
    if (isOnPoint(prev))
        prev = point + (point - next);
    if (isOnPoint(next))
        next = point + (point - prev);
    return point + CornerNormal(prev, point, next) * offset;
}

inline std::vector<GroundPoint> OffsetLine(std::span<const GroundPoint> points, float offset)
{
    std::vector<GroundPoint> line;
    for (std::size_t i = 0, last = points.size() - 1; i < points.size(); ++i)
        line.push_back(OffsetPoint(points[i - (i > 0)], points[i], points[i + (i < last)], offset));
    return line;
}

inline std::vector<GroundPoint> OffsetLoop(std::span<const GroundPoint> points, float offset)
{
    std::vector<GroundPoint> loop;
    for (std::size_t i = 0, count = points.size(); i < count; ++i)
        loop.push_back(OffsetPoint(points[(i + count - 1) % count], points[i], points[(i + 1) % count], offset));
    return loop;
}

}
