#pragma once

#include <QPolygonF>
#include <QSizeF>
#include <QVector3D>

class CellContext;
class MapContext;

/// Where the things of one map lie in the world: x to the east, z to the north, y up, and the south-west corner
/// of the terrain at the origin. Points of the ground plane hold x and z.
class MapGeometry {
public:
    /// Markers stand this high, and the ground is drawn around this height.
    static constexpr float CellHeight = 40;

    explicit MapGeometry(const MapContext& map);
    /// Of the map that holds the cell.
    static MapGeometry Of(const CellContext& cell);

    static QPointF Flat(QVector3D world) { return {world.x(), world.z()}; }

    QSizeF TerrainSize() const { return _size; }
    QPointF ToWorld(float mapX, float mapY) const;
    /// Where the cell's icons and figures stand.
    QVector3D PlaceOf(const CellContext& cell) const;
    QPolygonF OutlineOf(const CellContext& cell) const;
    static qreal DistanceToOutline(QPointF point, const QPolygonF& outline);

private:
    QSizeF _size;
    QPointF _scale;
};
