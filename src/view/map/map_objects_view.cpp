#include "view/map/map_objects_view.h"

#include "core/game_context.h"
#include "core/base/game_text.h"
#include "core/base/log.h"
#include "core/base/platform.h"
#include "view/map/map_geometry.h"
#include "shell/common/qt_text.h"

namespace {

/// What the cards and icons of a cell cover around its place at the usual zoom: to the right, and up.
const QRectF Marker(QPointF(-28, -27), QPointF(28, 17));

Json ReadStands(const MapContext& map)
{
    try {
        const auto text = Platform::Current().Resources.LoadText("terrain/" + map.Name() + "_scenery");
        return ParseGameText(text.value()).at("Stands").as_object();
    } catch (const std::exception& error) {
        LogError("No stands for the wonders of " + map.Name() + ": " + error.what());
        return boost::json::object();
    }
}

/// Negative when they overlap.
qreal Gap(const QRectF& a, const QRectF& b)
{
    return std::max({a.left() - b.right(), b.left() - a.right(), a.top() - b.bottom(), b.top() - a.bottom()});
}

/// The foot of a building: well inside its cell, dry, clear of the marker and of what is taken.
QPointF FindSite(const CellContext& cell, float width, const QList<QPointF>& taken, const TerrainData& ground,
                 const Bearing& bearing)
{
    constexpr qreal Step = 6;
    const MapGeometry geometry = MapGeometry::Of(cell);
    const QPolygonF outline = geometry.OutlineOf(cell);
    const QPointF place = MapGeometry::Flat(geometry.PlaceOf(cell));
    const QPointF toFoot = -bearing.Ahead * width * 0.2;
    const auto roomAt = [&](QPointF middle) {
        const QPointF seen = bearing.Seen(middle + toFoot - place);
        const QRectF picture(seen.x() - width * 0.42, seen.y(), width * 0.84, width * 0.5);
        qreal room = std::min(MapGeometry::DistanceToOutline(middle, outline) - width * 0.42, Gap(picture, Marker));
        for (const QPointF other : taken)
            room = std::min(room, QLineF(middle + toFoot, other).length() - width * 0.7);
        for (const QPointF corner : {toFoot - bearing.Right * width / 3, toFoot + bearing.Right * width / 3, QPointF()})
            if (ground.HeightAt({float((middle + corner).x()), float((middle + corner).y())}) < 0.5f)
                room -= 15;
        return room - 0.05 * QLineF(middle, place).length();
    };
    std::pair<qreal, QPointF> best{-INFINITY, place};
    const QRectF bounds = outline.boundingRect();
    for (qreal z = bounds.top(); z < bounds.bottom(); z += Step)
        for (qreal x = bounds.left(); x < bounds.right(); x += Step)
            if (outline.containsPoint({x, z}, Qt::OddEvenFill))
                if (const qreal room = roomAt({x, z}); room > best.first)
                    best = {room, {x, z}};
    return best.second + toFoot;
}

}

MapObjectsView::MapObjectsView(QObject* parent) : ContextView(parent)
{
    Add(*GameContext::Current().City);
    Add(*GameContext::Current().Varnu);
}

void MapObjectsView::Add(const MapContext& map)
{
    const Json stands = ReadStands(map);
    const MapObjectView::Stage stage{[this] { emit refreshed(); },
                                     [this](QPointF place) { emit wonderAppears(place); }};
    OnMap& onMap = _maps[&map];
    for (const auto& object : map.MapObjects()) {
        std::optional<QPointF> stand;
        if (const Json* at = stands.as_object().if_contains(object->ID())) {
            stand = MapGeometry(map).ToWorld(float(ToNumber(at->at(0))), float(ToNumber(at->at(1))));
            onMap.Stands << *stand;
        }
        const auto view = std::make_shared<MapObjectView>(*object, map, stand, stage);
        if (view->Stand() || view->Cell())
            onMap.Views.push_back(view);
        else
            LogError("Failed to find object " + object->ID());
    }
}

void MapObjectsView::ActualizeMapObjects()
{
    for (const auto& view : _maps[&GameContext::Current().GetCurrentMapContext()].Views)
        view->Actualize();
}

QList<Sprite> MapObjectsView::Sprites(const MapContext& map, const Terrain& terrain, const Bearing& bearing)
{
    QList<Sprite> sprites;
    for (const auto& view : _maps[&map].Views) {
        if (!view->IsShown())
            continue;
        if (!view->Stand() && !_sites.contains(view.get())) {
            QList<QPointF> taken = _maps[&map].Stands;
            // The cell's building keeps the best place, also while a wonder is built beside it.
            if (view->Picture() == "wonder_site")
                taken << FindSite(*view->Cell(), view->Width(), taken, *terrain.Ground, bearing);
            _sites[view.get()] = FindSite(*view->Cell(), view->Width(), taken, *terrain.Ground, bearing);
        }
        sprites << Sprite{.Picture = ToQt(view->Picture()),
                          .Foot = terrain.SurfaceAt(view->Stand() ? *view->Stand() : _sites[view.get()]),
                          .Width = view->Width(),
                          .Built = view->Built()};
    }
    return sprites;
}
