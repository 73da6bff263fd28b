/*
 * Turns the map units of the game's records into world units, with the origin of the map at the
 * middle of the terrain. The constructor works out size and scale once, and places and outlines
 * both go through ToWorld, so they fit together. The distance to an outline is measured in world
 * units and needs no map.
 */
#include "view/map/map_geometry.h"

#include "core/game_context.h"

MapGeometry::MapGeometry(const MapContext& map)
    : _size(2 * map.BoundsX() * map.ScaleX(), 2 * map.BoundsY() * map.ScaleY())
{
    const float halfHeightSeen = map.Name() == "city" ? 512 : 1024; // by a camera that looks straight down
    _scale = QPointF(map.ScaleX(), map.ScaleY()) * (map.BoundsX() * map.BoundsX() / halfHeightSeen);
}

MapGeometry MapGeometry::Of(const CellContext& cell)
{
    const GameContext& game = GameContext::Current();
    return MapGeometry(cell.CityCell() ? *game.City : *game.Varnu);
}

QPointF MapGeometry::ToWorld(float mapX, float mapY) const
{
    return {_size.width() / 2 + mapX * _scale.x(), _size.height() / 2 + mapY * _scale.y()};
}

QVector3D MapGeometry::PlaceOf(const CellContext& cell) const
{
    const QPointF place = ToWorld(cell.Record().X, cell.Record().Y);
    return {float(place.x()), CellHeight, float(place.y())};
}

QPolygonF MapGeometry::OutlineOf(const CellContext& cell) const
{
    QPolygonF outline;
    // The corners are relative to the cell's own position.
    for (const Point& corner : cell.Borders())
        outline << ToWorld(cell.Record().X + corner.x, cell.Record().Y + corner.y);
    return outline;
}

qreal MapGeometry::DistanceToOutline(QPointF point, const QPolygonF& outline)
{
    // It stays infinite for an outline without corners.
    qreal nearest = INFINITY;
    for (qsizetype i = 0; i < outline.size(); ++i) {
        const QPointF along = outline[(i + 1) % outline.size()] - outline[i], way = point - outline[i];
        // The clamp keeps the nearest point on the edge: for an edge from (0, 0) to (10, 0) and
        // the point (13, 4), 1.3 becomes 1, the rest is (3, 4) and the distance 5.
        const qreal share = std::clamp(QPointF::dotProduct(way, along) / QPointF::dotProduct(along, along), 0.0, 1.0);
        const QPointF rest = way - along * share;
        nearest = std::min(nearest, QPointF::dotProduct(rest, rest));
    }
    return std::sqrt(nearest);
}
