#pragma once

#include "view/map/estates/estate_plan.h"
#include "view/map/map_scene.h"

/// All that the look of a settled cell depends on.
struct LandUse {
    const EstatePlan* Plan = nullptr;
    enum { Standing, Rising, Rebuilt, Ruined } State = Standing;
    bool HasWonderSite = false;
    QList<Sprite> Wonders; // all else keeps clear of them
    std::string SocietyId;
    QRgb Frontier = 0;  // the colour of that people
    std::string Ground; // its terrain

    bool operator==(const LandUse&) const = default;
};

/// A cell as land to build on.
struct Plot {
    QPolygonF Outline;
    QPointF Marker;
    float Scale; // of all pieces
    const ::Terrain& Terrain;
    const ::Bearing& Bearing;
};

/// What people have made of one cell, or one wonder with its court.
struct Estate {
    QRectF Area;
    QList<Floor> Floors{};
    QList<Sprite> Sprites{};
    std::optional<::Territory> Territory{};

    /// The same use of the same plot always gives the same estate.
    static Estate LayOut(const LandUse& use, const Plot& plot);
    static Estate OfWonder(const Sprite& wonder, const Bearing& bearing);

    /// Nothing grows wild there.
    bool Clears(QPointF place, const Bearing& bearing) const;
    bool operator==(const Estate&) const = default;
};
