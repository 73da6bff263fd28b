/*
 * Gathers what stands on each cell of both maps and turns it into estates that can be drawn. One
 * MapObjectView is made for each object that has a stand or a cell, and UsesOf joins the shown
 * ones with the state of the explored cells into one LandUse per cell. Step compares these uses
 * with the last ones to announce changes, and Estates lays a cell out again only when its use has
 * changed. Wonders become estates of their own, and the cells beneath them are told to keep clear.
 */
#include "view/map/map_objects_view.h"

#include "core/game_context.h"
#include "core/base/game_text.h"
#include "core/base/log.h"
#include "core/base/platform.h"
#include "societies/society_context.h"
#include "world/task_names.h"
#include "tasks/improvements/buildings/improvement_kind.h"
#include "view/map/map_geometry.h"
#include "shell/common/qt_text.h"

namespace {

constexpr float ScaleOnLand = 0.72f; // it is seen from farther away

Json ReadStands(const MapContext& map)
{
    // Missing text, broken JSON and a missing Stands entry all end in the catch. The map then goes
    // on with no stands at all.
    try {
        const auto text = Platform::Current().Resources.LoadText("terrain/" + map.Name() + "_scenery");
        return ParseGameText(text.value()).at("Stands").as_object();
    } catch (const std::exception& error) {
        LogError("No stands for the wonders of " + map.Name() + ": " + error.what());
        return boost::json::object();
    }
}

/// What the player controls has none in the city, where all else is his too.
QRgb FrontierOf(const SocietyContext& society)
{
    constexpr QRgb Red = 0xf0c42f1c, Blue = 0xf02468b4, Purple = 0xe8763f80, Gold = 0xf8ffcf40;
    // With 0, Estates draws no territory for the cell.
    if (society.ControlType() == SocietyControlType::Controlled)
        return society.IsOnCityMap() ? 0 : Gold;
    // Hostility is tested before dependence, so a hostile dependent people is shown in red.
    if (const auto* relation = society.FindRelationship(SocietyContext::PlayerId); relation && relation->IsHostile())
        return Red;
    return society.ControlType() == SocietyControlType::Dependent ? Blue : Purple;
}

Territory TerritoryOf(const CellContext& cell, QRgb colour)
{
    const MapGeometry geometry = MapGeometry::Of(cell);
    Territory territory{geometry.OutlineOf(cell), colour};
    const QPolygonF& outline = territory.Outline;
    for (const CellContext* next : GameContext::Current().GetNeighbours(cell))
        if (next->IsExplored() && next->SocietyId() == cell.SocietyId()) {
            const QPolygonF beyond = geometry.OutlineOf(*next);
            // Edge i runs from corner i to the next, and the last one closes the ring. Its middle
            // is tested because a corner also touches neighbours that do not share the edge; half
            // a world unit makes up for outlines that do not meet exactly.
            for (qsizetype i = 0; i < outline.size(); ++i)
                if (MapGeometry::DistanceToOutline((outline[i] + outline[(i + 1) % outline.size()]) / 2, beyond) < 0.5)
                    territory.InnerEdges << i;
        }
    return territory;
}

/// What the rules know beyond the cell's map objects: ruins, work under way, and other peoples.
void AddStateOf(const CellContext& cell, LandUse& use)
{
    // Work on a cell that already has a plan keeps that plan and counts as rebuilding. On an empty
    // cell the plan comes from the target of the work.
    if (const auto work = cell.FindTask(TaskNames::ImprovementProgress)) {
        use.State = use.Plan ? LandUse::Rebuilt : LandUse::Rising;
        if (!use.Plan)
            use.Plan = FindEstatePlan(work->Task().TargetImprovementId);
    }
    // Ruins are looked at after the work, so they override both its state and its plan.
    if (const auto building = cell.GetLastImprovement();
        building && cell.HasTask(Improvements::RuinName(building->Name()))) {
        use.State = LandUse::Ruined;
        use.Plan = FindEstatePlan(building->Name());
    }
    if (cell.HasSociety() && !cell.SocietyContext()->PlayerSociety()) {
        use.SocietyId = cell.SocietyId();
        use.Frontier = FrontierOf(*cell.SocietyContext());
        // The camp is only a last resort, so this must come after work and ruins have had their
        // chance to set a plan.
        if (!use.Plan)
            use.Plan = FindEstatePlan("camp");
    }
    use.Ground = cell.TerrainNotInSync() ? "" : cell.TerrainId();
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
        float width = 0;
        // The entry is found by the full id and holds x and y in map units, then the width in
        // world units. Having one is what makes an object a wonder.
        if (const Json* at = stands.as_object().if_contains(object->ID())) {
            stand = MapGeometry(map).ToWorld(float(ToNumber(at->at(0))), float(ToNumber(at->at(1))));
            width = float(ToNumber(at->at(2)));
        }
        const auto view = std::make_shared<MapObjectView>(*object, map, stand, width, stage);
        // An object with neither would have no place to be drawn, so its view is dropped here.
        if (view->Stand() || view->Cell())
            onMap.Views.push_back(view);
        else
            LogError("Failed to find object " + object->ID());
    }
}

void MapObjectsView::ActualizeMapObjects(const MapContext& map)
{
    for (const auto& view : _maps[&map].Views)
        view->Actualize();
}

MapObjectsView::LandUses MapObjectsView::UsesOf(const MapContext& map)
{
    LandUses uses;
    // The objects go first, because AddStateOf tells rebuilding from new building by the plan they
    // leave.
    for (const auto& view : _maps[&map].Views)
        if (view->IsShown() && view->Cell()) {
            LandUse& use = uses[view->Cell()];
            // The site is only a flag, so it does not push out the plan of a building on the same
            // cell.
            if (view->Name() == "wonder_site")
                use.HasWonderSite = true;
            else
                use.Plan = FindEstatePlan(view->Name());
        }
    // Each explored cell gets an entry here, even if nothing stands on it.
    for (const auto& cell : map.GetAllCells())
        if (cell->IsExplored())
            AddStateOf(*cell, uses[cell.get()]);
    return uses;
}

void MapObjectsView::Step(double)
{
    const MapContext& map = GameContext::Current().GetCurrentMapContext();
    // Only the current map is compared; changes on the other one are noticed once the player is
    // there.
    if (LandUses uses = UsesOf(map); uses != _maps[&map].Uses) {
        _maps[&map].Uses = std::move(uses);
        emit landUseChanged();
    }
}

QList<Estate> MapObjectsView::Estates(const MapContext& map, const Terrain& terrain, const Bearing& bearing)
{
    // The wonders are collected first, since the layout of a cell has to know which of them it
    // must avoid.
    QList<Estate> estates, wonders;
    for (const auto& view : _maps[&map].Views)
        if (view->IsShown() && view->Stand())
            wonders << Estate::OfWonder({ToQt(view->Picture()), terrain.SurfaceAt(*view->Stand()), view->Width()},
                                        bearing);

    const MapGeometry geometry(map);
    // The use is a copy. Its wonders are filled in only here, so the uses that Step compares do
    // not hold them.
    for (auto [cell, use] : UsesOf(map)) {
        // What passes here differs from an empty LandUse, so a new entry in the cache below is
        // always laid out.
        if (!use.Plan && !use.HasWonderSite)
            continue;
        const Plot plot{geometry.OutlineOf(*cell), MapGeometry::Flat(geometry.PlaceOf(*cell)),
                        cell->CityCell() ? 1 : ScaleOnLand, terrain, bearing};
        // The middle of its area decides which cell a wonder belongs to, even if its court reaches
        // over the border.
        for (const Estate& wonder : std::as_const(wonders))
            if (plot.Outline.containsPoint(wonder.Area.center(), Qt::OddEvenFill))
                use.Wonders << wonder.Sprites;
        // The cache is compared by use alone and not by plot, so whatever should cause a new
        // layout has to be part of LandUse.
        auto& [laidOutFor, estate] = _laidOut[cell];
        if (std::exchange(laidOutFor, use) != use)
            estate = Estate::LayOut(use, plot);
        estates << estate;
        // The territory goes on the copy and not into the cache, because its inner edges depend on
        // the neighbours, which can change while the use of this cell does not.
        if (use.Frontier)
            estates.last().Territory = TerritoryOf(*cell, use.Frontier);
    }
    return estates + wonders;
}
