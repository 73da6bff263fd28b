/*
 * Builds one net of vertices over the map and its surroundings, then picks the triangles of it
 * that a view needs. The constructor lays grid lines along x and z and puts each crossing on the
 * terrain's surface, row by row. FacesIn cuts the seen polygon into bands between the rows and
 * returns indices into those vertices, split by whether a cell lies on the map. The fine and the
 * coarse net share the same points.
 */
#include "view/map/terrain/ground_mesh.h"

namespace {

constexpr float Step = 8, StepBeyond = 32, Beyond = 512;
constexpr qreal Slack = 24; // for ground that is higher or lower than the markers

/// An even number of them lies on either side of the map, so that every second one still meets its edges.
std::vector<float> GridLines(float length)
{
    // Two lines and the 16 from -512 to -32 come before 0, so 0 has the even index 18; a length of
    // 64 then has index 26.
    std::vector<float> lines{-5 * Beyond, -2 * Beyond};
    for (float at = -Beyond; at <= length + Beyond; at += at >= 0 && at < length ? Step : StepBeyond)
        lines.push_back(at);
    lines.insert(lines.end(), {length + 2 * Beyond, length + 5 * Beyond});
    return lines;
}

/// The least and the greatest x of the polygon between two values of z.
std::pair<qreal, qreal> SpanOf(const QPolygonF& polygon, qreal south, qreal north)
{
    std::pair<qreal, qreal> span{INFINITY, -INFINITY};
    for (qsizetype i = 0; i < polygon.size(); ++i) {
        const QPointF a = polygon[i], b = polygon[(i + 1) % polygon.size()];
        const qreal low = std::max(south, std::min(a.y(), b.y())), high = std::min(north, std::max(a.y(), b.y()));
        // Level edges end here too, so the division below never meets a zero.
        if (low >= high)
            continue;
        for (const qreal z : {low, high}) {
            const qreal x = std::lerp(a.x(), b.x(), (z - a.y()) / (b.y() - a.y()));
            span = {std::min(span.first, x), std::max(span.second, x)};
        }
    }
    return span;
}

}

GroundMesh::GroundMesh(const Terrain& terrain)
    : _size(terrain.Ground->Size().X, terrain.Ground->Size().Z), _xs(GridLines(terrain.Ground->Size().X)),
      _zs(GridLines(terrain.Ground->Size().Z))
{
    _vertices.reserve(_xs.size() * _zs.size());
    for (const float z : _zs)
        for (const float x : _xs)
            _vertices.push_back(terrain.SurfaceAt({x, z}));
}

GroundMesh::Faces GroundMesh::FacesIn(const QPolygonF& seen, bool coarse) const
{
    const std::uint32_t step = coarse ? 2 : 1, columns = std::uint32_t(_xs.size());
    Faces faces;
    for (std::uint32_t row = 0; row + step < _zs.size(); row += step) {
        // Where the polygon misses the band, the span stays reversed and infinite, and the row
        // yields nothing.
        const auto [west, east] = SpanOf(seen, _zs[row] - Slack, _zs[row + step] + Slack);
        const bool crossesMap = _zs[row] >= 0 && _zs[row] < _size.height();
        for (std::uint32_t column = 0; column + step < columns && _xs[column] < east + Slack; column += step) {
            if (_xs[column + step] < west - Slack)
                continue;
            const std::uint32_t low = row * columns + column, high = low + step * columns;
            auto& to = crossesMap && _xs[column] >= 0 && _xs[column] < _size.width() ? faces.OnMap : faces.Beyond;
            to.insert(to.end(), {low, low + step, high, high, low + step, high + step});
        }
    }
    return faces;
}
