/*
 * Reads the ground of two maps and the patches of their cells on other threads, and joins them on
 * the thread that calls Step. The constructor starts the maps; KeepUpToDate and OnTerrainActivated
 * start the patches. Step polls both without blocking, and patches wait until the maps they belong
 * to are there. They go into a fresh copy of the ground, because Of may have handed out the old
 * one. OnTerrainUpdated follows once the changes have settled.
 */
#include "view/map/terrain/terrain_view.h"

#include "core/game_context.h"
#include "core/base/log.h"
#include "core/base/platform.h"
#include "core/sound/sound_system.h"
#include "shell/loader_controller.h"
#include "view/map/map_geometry.h"

#include <ranges>

namespace {

/// So much lower than the markers that they stand on the average ground.
constexpr float WaterHeight = MapGeometry::CellHeight - 7;

constexpr std::pair<std::string_view, std::string_view> WildTerrains[]{{"e_wildgrove", "Wildgrove"},
                                                                       {"e_thicket", "Wildgrove"},
                                                                       {"e_swamp_gathering", "Swamp"},
                                                                       {"e_swamp_hunting", "Swamp"}};

// Write applies the steps in this order; the text names the step in the log if it fails.
constexpr std::pair<const char*, decltype(&TerrainData::LoadAlphaMap)> PatchSteps[]{
    {"AlphaMap", &TerrainData::LoadAlphaMap},
    {"HeightMap", &TerrainData::LoadHeightMap},
    {"Details", &TerrainData::LoadDetails}};

std::optional<std::string> LoadFile(const std::string& name)
{
    return Platform::Current().Resources.LoadText("terrain/" + name + ".terrain");
}

/// Of two with that id the later one.
std::optional<TerrainInfo> TakeRecord(std::vector<TerrainInfo>& records, std::string_view terrainId)
{
    // The match is moved out, which leaves a hollow record behind in the vector.
    for (TerrainInfo& record : records | std::views::reverse)
        if (record.TerrainId == terrainId)
            return std::move(record);
    return {};
}

// Runs on another thread. If "Base" or "Borders" is missing, value() throws; the future carries
// that to ResultOf, which logs it and returns an empty Terrain.
Terrain ReadMap(const std::string& file, bool hasGrass)
{
    std::vector<TerrainInfo> records = ReadTerrain(file);
    auto ground = std::make_shared<TerrainData>(TakeRecord(records, "Base").value());
    if (!hasGrass)
        ground->ClearDetails();
    return {ground, std::make_shared<TerrainData>(TakeRecord(records, "Borders").value())};
}

template <class T>
bool IsReady(const std::future<T>& future)
{
    return future.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

template <class T>
T ResultOf(std::future<T>& future)
{
    // get() throws again here what the thread threw, and it may be called just once for a future.
    // After a failure the caller gets an empty value and has to check for it.
    try {
        return future.get();
    } catch (const std::exception& error) {
        LogError(std::string("LOADING_MAP: ") + error.what());
        return {};
    }
}

// The first step that throws a TerrainError ends the work; what the steps before it wrote stays in
// the ground.
void Write(TerrainData& ground, const TerrainInfo& patch, const CellContext& cell)
{
    std::vector<GroundPoint> outline;
    for (const QPointF corner : MapGeometry::Of(cell).OutlineOf(cell))
        outline.push_back({float(corner.x()), float(corner.y())});
    for (const auto& [state, load] : PatchSteps)
        try {
            (ground.*load)(patch, outline);
        } catch (const TerrainError&) {
            return LogWarning("Cannot load terrain [" + patch.TerrainId + "] for cell " + cell.ID()
                              + " in state: " + state);
        }
}

}

QVector3D Terrain::SurfaceAt(QPointF place) const
{
    const GroundPoint point{float(place.x()), float(place.y())};
    // Ground below zero is under water: a height of -3 gives WaterHeight itself, one of 5 gives
    // WaterHeight + 5. Ground is dereferenced, so the Terrain must not be empty.
    return {point.X, WaterHeight + std::max(0.f, (Ground->Covers(point) ? Ground : Borders)->HeightAt(point)), point.Z};
}

TerrainView::TerrainView(QObject* parent) : ContextView(parent)
{
    const GameContext& game = GameContext::Current();
    // The files are loaded here, on the calling thread; only the parsing runs on the other one.
    for (const auto& map : {game.City, game.Varnu})
        _reading[map.get()] =
            std::async(std::launch::async, ReadMap, LoadFile(map->Name()).value_or(""), map == game.Varnu);
    // Cells of other maps are passed over; KeepUpToDate catches up on them through
    // TerrainNotInSync.
    On(_rules.OnTerrainActivated, [this](CellContext& cell) {
        if (_keptUpToDate.contains(GameContext::Current().GetMapForCell(cell.ID())))
            ActivateTerrainAsync(cell);
    });
    LoaderController::UpdateTerrain = [this] { InvokeOnTerrainUpdated(); };
    LoaderController::IsMapViewLoaded = [this] { return MapViewLoaded(); };
}

TerrainView::~TerrainView()
{
    // Both hooks hold this and would outlive it. The futures come from std::async, so their
    // destruction afterwards waits for reads that are still running.
    LoaderController::UpdateTerrain = nullptr;
    LoaderController::IsMapViewLoaded = nullptr;
}

Terrain TerrainView::Of(const MapContext& map) const
{
    const auto found = _terrains.find(&map);
    return !_isOpen || found == _terrains.end() ? Terrain() : found->second;
}

void TerrainView::ShowMap()
{
    KeepUpToDate(GameContext::Current().GetCurrentMapContext());
    // Goes out at once; a countdown that is already running still ends with a signal of its own.
    emit OnTerrainUpdated();
}

void TerrainView::KeepUpToDate(const MapContext& map)
{
    // Comes before the loop, since the handler of OnTerrainActivated ignores maps that are not in
    // this set.
    _keptUpToDate.insert(&map);
    for (const auto& cell : map.GetAllCells()) {
        Overgrow(*cell);
        if (cell->TerrainNotInSync())
            ActivateTerrainAsync(*cell);
    }
}

/// Bare ground looks as its land type says.
void TerrainView::Overgrow(CellContext& cell)
{
    // Step compares with this value, so a cell is looked at again only when its land type changes.
    _landTypes[&cell] = cell.LandTypeId();
    if (!cell.TerrainId().empty() && cell.TerrainId() != "Base")
        return;
    for (const auto& [landType, terrainId] : WildTerrains)
        if (cell.LandTypeId() == landType)
            _rules.ActivateTerrain(cell, terrainId);
}

void TerrainView::ActivateTerrainAsync(CellContext& cell)
{
    // One that is under way is read again when it turns out to be out of date.
    if (std::ranges::count(_loads, &cell, &PatchLoad::Cell))
        return;
    std::optional<std::string> file = LoadFile("cells/" + cell.ID());
    if (!file)
        return;
    // The thread gets its own copies of the file and the id, so it doesn't touch the cell while
    // the game goes on.
    const auto read = [file = std::move(*file), terrainId = cell.TerrainId()] {
        std::vector<TerrainInfo> records = ReadTerrain(file);
        return TakeRecord(records, terrainId);
    };
    // The id is kept beside the cell so that TakePatches can notice if the cell has asked for
    // another look since.
    _loads.push_back({&cell, cell.TerrainId(), std::async(std::launch::async, read)});
}

void TerrainView::Step(double seconds)
{
    // The land of a new game is dealt out when the map is on screen already.
    for (const MapContext* map : _keptUpToDate)
        for (const auto& cell : map->GetAllCells())
            if (_landTypes[cell.get()] != cell->LandTypeId())
                Overgrow(*cell);
    // Maps come before patches, so that a patch whose map has just arrived can go in during the
    // same step.
    TakeTerrains();
    TakePatches();
    // Once open it stays open, so later patches don't make Of return an empty Terrain again.
    _isOpen |= MapViewLoaded();
    CountDown(seconds);
}

void TerrainView::TakeTerrains()
{
    for (auto read = _reading.begin(); read != _reading.end();)
        if (IsReady(read->second)) {
            // A failed read leaves an empty Terrain here, and TakePatches skips the patches for
            // it.
            _terrains[read->first] = ResultOf(read->second);
            read = _reading.erase(read);
        } else {
            ++read;
        }
}

/// All at once, so that the ground is painted anew only once.
void TerrainView::TakePatches()
{
    const auto isDone = [this](const PatchLoad& load) {
        return IsReady(load.Record) && !_reading.contains(GameContext::Current().GetMapForCell(load.Cell->ID()));
    };
    if (!std::ranges::all_of(_loads, isDone))
        return;
    std::map<const MapContext*, std::shared_ptr<TerrainData>> copies;
    // The list is emptied before the loop, because ActivateTerrainAsync adds to it and would
    // otherwise take the cell for one under way.
    for (PatchLoad& load : std::exchange(_loads, {})) {
        const std::optional<TerrainInfo> patch = ResultOf(load.Record);
        const MapContext* map = GameContext::Current().GetMapForCell(load.Cell->ID());
        Terrain& terrain = _terrains[map];
        if (load.Cell->TerrainId() != load.TerrainId) {
            ActivateTerrainAsync(*load.Cell);
        } else if (patch && terrain) {
            // The first patch of a map makes the copy and the others share it: five patches on one
            // map cost one copy. Whoever holds the old ground keeps it unchanged.
            if (!copies[map])
                terrain.Ground = copies[map] = std::make_shared<TerrainData>(*terrain.Ground);
            Write(*copies[map], *patch, *load.Cell);
            load.Cell->SetTerrainNotInSync(false);
            InvokeOnTerrainUpdated();
            emit patched(map, QRectF(patch->X, patch->Y, patch->Width, patch->Height));
        }
    }
}

void TerrainView::InvokeOnTerrainUpdated()
{
    _calledTimes = SettlingTime;
}

void TerrainView::CountDown(double seconds)
{
    // Zero or less means that nothing is pending. With 3 seconds set, a step of 2 leaves 1; a new
    // change sets it back to 3, otherwise the next step of 1 sends the signal.
    if (_calledTimes <= 0 || (_calledTimes -= seconds) > 0)
        return;
    emit OnTerrainUpdated();
    // The sound waits for the new ground, and the exchange clears it so that it plays once.
    if (!_rules.SoundToPlay.empty())
        SoundController::PlayImmediately(std::exchange(_rules.SoundToPlay, {}));
}

bool TerrainView::MapViewLoaded() const
{
    return _loads.empty() && _reading.empty();
}
