#pragma once

#include "view/map/terrain/terrain_culling.h"
#include "view/map/terrain/terrain_view.h"

#include <QImage>
#include <QPolygonF>
#include <QtMath>

inline GroundPoint ToGround(QPointF place)
{
    return {float(place.x()), float(place.y())};
}

inline QPointF FromGround(GroundPoint place)
{
    return {place.X, place.Z};
}

/// The directions of the screen on the ground.
struct Bearing {
    QPointF Right, Ahead;

    explicit Bearing(float yaw = 0)
        : Right(std::cos(qDegreesToRadians(yaw)), -std::sin(qDegreesToRadians(yaw))), Ahead(-Right.y(), Right.x())
    {
    }
    /// The ground is seen at a slant: what lies ahead looks so much shorter.
    static constexpr float Slant = 0.707f;
    /// A way over the ground as it looks: to the right, and up.
    QPointF Seen(QPointF way) const
    {
        return {QPointF::dotProduct(way, Right), QPointF::dotProduct(way, Ahead) * Slant};
    }
};

/// A picture that stands on the map and faces the player.
struct Sprite {
    QString Picture; // in the folder "scenery" or "map_objects"
    QVector3D Foot;
    float Width = 0; // of the whole picture, in world units
    float Opacity = 1;
    float Shade = 1;
    bool IsMirrored = false;
    QVector3D Along{}; // a length of a fence does not face the player: it spans this way, with its foot in the middle

    bool operator==(const Sprite&) const = default;
};

/// Ground that is trodden or paved. All of its outline can be seen from its middle.
struct Floor {
    QPointF Middle;
    QPolygonF Outline;
    QRgb Colour = 0;
    bool IsPaved = false;
    bool HasKerb = false; // else it fades out

    bool operator==(const Floor&) const = default;
};

/// A cell of another people, and the colour of its border.
struct Territory {
    QPolygonF Outline;
    QRgb Colour = 0;
    QList<qsizetype> InnerEdges{}; // the same people live beyond them

    bool operator==(const Territory&) const = default;
};

/// Where the clouds lie, seen from above: red where they have lifted, green where they are dense.
struct CloudCover {
    QImage Picture; // its first row is the south
    QRectF Area;

    /// From 0 under the clouds to 1.
    float ClearnessAt(QPointF place) const;
    /// Not even the thinnest cloud lies there.
    bool IsOpen(QPointF place) const;
};

/// What a developer has switched off on the city map.
struct HiddenParts {
    bool River = false, Ground = false, Borders = false;

    bool operator==(const HiddenParts&) const = default;
};

/// All that is to be drawn of a map. It is cheap to copy and knows nothing of the game, so another thread can draw it.
struct MapScene {
    ::Terrain Terrain;
    ::Bearing Bearing;
    HiddenParts Hidden;
    QList<QPolygonF> Outlines;
    QList<Floor> Floors;
    QList<Territory> Territories;
    /// Their shadows are painted on the ground.
    QList<Sprite> Standing;
    /// Where the ground or the shadows have changed since the scene was last taken.
    QRectF Repaint;

    CloudCover Clouds;
    /// Those of the standing that are not under clouds, and the billows; from the back to the front.
    QList<Sprite> Sprites;
    QPolygonF Selected, DropTarget;
    /// The player wants lighter pictures: coarse hills and less grass.
    bool IsLighter = false;

    /// The other map, so that its ground is painted before the player goes there.
    std::shared_ptr<const MapScene> Other;
};
