/*
 * Keeps the scene of the current map up to date for whoever draws it. Signals from terrain, clouds
 * and objects only set flags or note areas to repaint; Step then does the work in a fixed order:
 * map, terrain, standing things, sprites, marks. What stands is rebuilt before the sprites, which
 * are filtered and sorted from it. Ground changes are stored per map, so those of a map that is
 * not shown wait until the player goes there. Soon after the start a routine also prepares the
 * scene of the other map.
 */
#include "view/map/map_scene_view.h"

#include "core/game_context.h"
#include "core/rules/global.h"
#include "core/sound/sound_system.h"
#include "view/cells/cells_view.h"
#include "view/map/camera/camera_scripts.h"
#include "view/map/map_geometry.h"
#include "shell/common/map_pointer.h"
#include "view/map/terrain/terrain_plants.h"
#include "shell/common/qt_text.h"
#include "shell/loader_controller.h"
#include "shell/menu/settings_controller.h"

static bool IsCity(const MapContext& map)
{
    return &map == GameContext::Current().City.get();
}

// The switches concern the city alone; on the other map nothing is hidden.
static HiddenParts HiddenByDeveloper(const MapContext& map)
{
    if (!IsCity(map))
        return {};
    const Global::Flags& flags = Global::Switches();
    return {flags.RiverDisabled, flags.MainTerrianDisabled, flags.BorderTerrianDisabled};
}

MapSceneView::MapSceneView(QObject* parent) : MapSceneSource(parent)
{
    connect(&_terrain, &TerrainView::OnTerrainUpdated, this, &MapSceneSource::OnTerrainUpdated);
    // Shadows fall beyond the patch itself, so a wider area has to be painted again.
    connect(&_terrain, &TerrainView::patched, this, [this](const MapContext* map, QRectF area) {
        constexpr qreal Shadows = 30;
        _grounds[map].OutOfDate |= area.adjusted(-Shadows, -Shadows, Shadows, Shadows);
    });
    connect(&_clouds, &ContextView::changed, this, [this] { _haveCloudsChanged = true; });
    // Unlike a mere change of land use, this also makes the terrain view announce an update.
    connect(&_objects, &MapObjectsView::refreshed, this, [this] {
        _haveObjectsChanged = true;
        _terrain.InvokeOnTerrainUpdated();
    });
    connect(&_objects, &MapObjectsView::landUseChanged, this, [this] { _haveObjectsChanged = true; });
    connect(&_objects, &MapObjectsView::wonderAppears, this, [this](QPointF place) { Start(HideCellView(place)); });
    _rules.Initialized = true;
}

MapSceneView::~MapSceneView()
{
    _rules.Initialized = false;
}

void MapSceneView::Step(double)
{
    const MapContext& map = GameContext::Current().GetCurrentMapContext();
    // This is asked before SetMapContext, which makes the two equal.
    bool hasChanged = _map != &map;
    if (hasChanged)
        SetMapContext(map);
    PlayDistrictSound();
    const bool isLighter = SettingsController::UseGrapicOptimization();
    // The exchange stands on the right of an or-assignment, which does not short-circuit, so the
    // new value is stored even if a change is already known.
    hasChanged |= std::exchange(_scene.IsLighter, isLighter) != isLighter;
    hasChanged |= std::exchange(_scene.Hidden, HiddenByDeveloper(map)) != HiddenByDeveloper(map);

    // Without terrain the flags stay set, and their work is done in the first step that has it.
    if (const Terrain terrain = _terrain.Of(map)) {
        _scene.Repaint |= std::exchange(_grounds[&map].OutOfDate, {});
        // The exchange must come first in the condition, or a change of objects would keep the new
        // terrain from being stored.
        if (std::exchange(_scene.Terrain, terrain) != terrain || _haveObjectsChanged) {
            UpdateStanding(_scene, map);
            _haveObjectsChanged = false;
            // The sprites are picked from what stands, so they have to be made again too.
            _haveCloudsChanged = true;
        }
        // UpdateSprites clears the flag, so it is read before that call.
        hasChanged |= _haveCloudsChanged;
        if (_haveCloudsChanged)
            UpdateSprites();
    }
    // UpdateMarks comes first so that it runs in every step, even when the scene has changed
    // anyway.
    if (UpdateMarks() || hasChanged)
        emit sceneChanged();
}

void MapSceneView::SetMapContext(const MapContext& map)
{
    const bool isFirst = !_map;
    // The scene is about to be replaced, and areas that nobody has drawn yet would be lost with
    // it.
    if (!isFirst)
        _grounds[_map].OutOfDate |= _scene.Repaint; // until the player comes back
    _map = &map;
    if (const auto preparation = _preparation.lock())
        preparation->Stop();
    // The routine works out the other map from the current one, so the map must be set by now. It
    // is started only once; a change of map stops it if it is still under way.
    if (isFirst)
        _preparation = Start(PrepareOtherMap());
    _scene = BareScene(map);
    // Without a last position, PlayDistrictSound picks a sound anew even if the camera has not
    // moved.
    _prevCameraPos.reset();
    _terrain.ShowMap();
    _clouds.InitCellsFog();
    _objects.ActualizeMapObjects(map);
    _haveObjectsChanged = true;
}

MapScene MapSceneView::BareScene(const MapContext& map)
{
    MapScene scene;
    scene.Bearing = Bearing(CameraScripts::Instance().YawOn(map));
    for (const auto& cell : map.GetAllCells())
        scene.Outlines << MapGeometry(map).OutlineOf(*cell);
    return scene;
}

// Fills in all that stands on the ground of a scene, be it the current one or the one that is
// being prepared. It needs the scene's terrain and bearing.
void MapSceneView::UpdateStanding(MapScene& scene, const MapContext& map)
{
    const Terrain& terrain = scene.Terrain;
    // The new estates are stored while the old ones are taken out, so that the two lists can be
    // compared.
    const QList<Estate> estates = _objects.Estates(map, terrain, scene.Bearing),
                        before = std::exchange(_grounds[&map].Estates, estates);
    constexpr qreal Around = 30; // shadows, and the plants that make way
    for (const Estate& estate : before + estates)
        if (before.contains(estate) != estates.contains(estate))
            scene.Repaint |= estate.Area.adjusted(-Around, -Around, Around, Around);

    scene.Standing.clear();
    scene.Floors.clear();
    scene.Territories.clear();
    for (const Estate& estate : estates) {
        scene.Standing << estate.Sprites;
        scene.Floors << estate.Floors;
        if (estate.Territory)
            scene.Territories << *estate.Territory;
    }
    const auto isInTheWay = [&](QPointF place) {
        return std::ranges::any_of(estates, [&](const Estate& estate) { return estate.Clears(place, scene.Bearing); });
    };
    // The plants are scattered anew each time, so they return where an estate has gone.
    for (const Plant& plant : ScatterPlants(*terrain.Ground, *terrain.Borders, IsCity(map)))
        if (const QPointF place(plant.Place.X, plant.Place.Z); !isInTheWay(place))
            scene.Standing << Sprite{.Picture = ToQt(plant.Picture),
                                     .Foot = terrain.SurfaceAt(place),
                                     .Width = plant.Width,
                                     .Shade = plant.Shade,
                                     .IsMirrored = plant.IsMirrored};
}

Routine MapSceneView::PrepareOtherMap()
{
    const GameContext& game = GameContext::Current();
    const MapContext& other = IsCity(*_map) ? *game.Varnu : *game.City;
    // The map on the screen goes first: nothing is prepared until its terrain is there and loading
    // has ended.
    while (!_scene.Terrain || (LoaderController::Instance() && LoaderController::Instance()->IsLoading()))
        co_await NextFrame{};
    _terrain.KeepUpToDate(other);
    _objects.ActualizeMapObjects(other);
    while (!_terrain.MapViewLoaded())
        co_await NextFrame{};

    MapScene scene = BareScene(other);
    scene.Terrain = _terrain.Of(other);
    if (!scene.Terrain)
        co_return;
    scene.Hidden = HiddenByDeveloper(other);
    UpdateStanding(scene, other);
    // The scene was built from the terrain as it is now, so older patches are already in it.
    _grounds[&other].OutOfDate = {};
    // The scene is shared as const, so another thread may read it. TakeScene hands it over once
    // and then lets go of it.
    _scene.Other = std::make_shared<const MapScene>(scene);
    emit sceneChanged();
    co_await NextFrame{};
    _clouds.Cover(other);
    _clouds.Billows(other, scene.Bearing);
    co_await Seconds{3};
    if (LoaderController* loader = LoaderController::Instance(); loader && loader->UnloadUnusedAssets)
        loader->UnloadUnusedAssets(); // or what loading has freed stays with the program
}

void MapSceneView::UpdateSprites()
{
    _scene.Clouds = _clouds.Cover(*_map);
    QList<Sprite> sprites = _clouds.Billows(*_map, _scene.Bearing);
    // Billows come with a height above the ground, so the height of the surface is added.
    for (Sprite& billow : sprites)
        billow.Foot[1] += _scene.Terrain.SurfaceAt(MapGeometry::Flat(billow.Foot)).y();
    // Below this clearness a thing is left out. Just above it the picture has 0.4 of its width, at
    // 0.7 it has 0.7, and from 0.8 on the full one; only the copy is made smaller.
    for (const Sprite& standing : std::as_const(_scene.Standing))
        if (const float clearness = _scene.Clouds.ClearnessAt(MapGeometry::Flat(standing.Foot)); clearness > 0.6f) {
            sprites << standing;
            // It grows out of the mist; half clear, it would stand at the edge like a ghost.
            sprites.last().Width *= std::min(1.f, 0.4f + (clearness - 0.6f) * 3);
        }
    const float east = float(_scene.Bearing.Ahead.x()), north = float(_scene.Bearing.Ahead.y());
    // The distance along the view direction decides, the farthest first, so that nearer pictures
    // cover those behind. At a yaw of 0 this runs from north to south. The stable sort keeps
    // pictures at equal distance from changing places.
    std::ranges::stable_sort(sprites, std::greater(),
                             [=](const Sprite& sprite) { return sprite.Foot.x() * east + sprite.Foot.z() * north; });
    _scene.Sprites = sprites;
    _haveCloudsChanged = false;
}

bool MapSceneView::UpdateMarks()
{
    // Returns whether the outline has changed. An id that names no cell gives an empty outline,
    // which takes the mark away.
    const auto mark = [this](QPolygonF& shown, std::string_view cellId) {
        const CellContext* cell = _map->FindCell(cellId);
        const QPolygonF outline = cell ? MapGeometry(*_map).OutlineOf(*cell) : QPolygonF();
        return std::exchange(shown, outline) != outline;
    };
    const CellView* selected = CellsView::Instance()->SelectedCell();
    const bool hasSelectionChanged = mark(_scene.Selected, selected ? selected->Cell().ID() : "");
    // Both marks have to be updated in each call, so the first result is stored above and the
    // second mark stands before the or.
    return mark(_scene.DropTarget, MapPointer::Instance().DropTarget) || hasSelectionChanged;
}

QList<Sprite> MapSceneView::GetBuildingSmoke(const CellContext& cell) const
{
    const MapGeometry geometry(*_map);
    const QPointF middle = MapGeometry::Flat(geometry.PlaceOf(cell));
    QList<Sprite> puffs;
    // Each corner gets two puffs, at 30 and 80 percent of the way from the middle, so a cell with
    // six corners has twelve. The pictures follow the number of puffs so far: cloud_1, cloud_2,
    // cloud_3, then cloud_1 again.
    for (const QPointF corner : geometry.OutlineOf(cell))
        for (const qreal share : {0.3, 0.8})
            puffs << Sprite{.Picture = "cloud_" + QString::number(1 + puffs.size() % 3),
                            .Foot = _scene.Terrain.SurfaceAt(middle + (corner - middle) * share),
                            .Width = 24,
                            .Opacity = 0.5f};
    return puffs;
}

const CellContext* MapSceneView::NearestCell(QPointF place, bool onlyShown) const
{
    const MapGeometry geometry(*_map);
    const MapContext::Cells cells = onlyShown ? _map->GetVisibleCells() : _map->GetAllCells();
    const auto nearest = std::ranges::min_element(cells, {}, [&](const auto& cell) {
        return QLineF(place, MapGeometry::Flat(geometry.PlaceOf(*cell))).length();
    });
    // Null only if there are no cells to choose from.
    return nearest == cells.end() ? nullptr : nearest->get();
}

void MapSceneView::PlayDistrictSound()
{
    const QPointF position = CameraScripts::Instance().CurrentPosition();
    if (std::exchange(_prevCameraPos, position) == position)
        return;
    // All cells are searched, so above one that is not visible the wind is heard and not the sound
    // of the nearest visible one.
    const CellContext* cell = NearestCell(position, false);
    SoundController::PlayBackground(cell && cell->IsVisible() ? cell->GetCellLandSound() : "district_wind");
}

// Hides the view of the cell nearest to a wonder while its unveiling runs, then brings it back.
// MapObjectView::PlayEffect sets the flag that this waits for before it asks for the hiding.
Routine MapSceneView::HideCellView(QPointF place)
{
    constexpr double FadeTime = 1, Patience = 40;
    const CellContext* cell = NearestCell(place, true);
    _hiddenCell = cell ? ToQt(cell->ID()) : QString();
    MarkDirty();
    co_await Seconds{FadeTime};
    const RoutineRunner& clock = RoutineRunner::Instance();
    // The wait ends after 40 seconds at the latest, so the cell's view returns even if the flag is
    // never cleared; the line below the loop then clears it.
    for (const double end = clock.Now() + Patience; _rules.WonderAnimationActive && clock.Now() < end;)
        co_await NextFrame{};
    _rules.WonderAnimationActive = false;
    co_await Seconds{0.5};
    _hiddenCell.clear();
    MarkDirty();
}
