/*
 * Passes what the rules want shown on to the map and camera. Moves wait in the EffectQueue and
 * switch to the map that holds the cell as they begin; the callbacks that do the moving may be
 * unset, and then nothing moves.
 */
#include "core/map_view.h"

#include "core/game_context.h"

void MapViewController::ActivateTerrain(CellContext& cell, std::string_view terrainId)
{
    // A cell still waiting to be drawn is announced again even with the same terrain.
    if (cell.TerrainId() == terrainId && !cell.TerrainNotInSync())
        return;
    cell.SetTerrainNotInSync(true);
    cell.SetTerrainId(std::string(terrainId));
    OnTerrainActivated(cell);
}

/// False while the land map is locked.
static bool ShowMapOf(const CellContext& cell)
{
    GameContext& game = GameContext::Current();
    // The lock holds back land cells only; a city cell can be shown regardless.
    if (!cell.CityCell() && game.UIState().State().MapButtonLocked)
        return false;
    if (cell.CityCell() != game.IsCurrentContextCityMap())
        cell.CityCell() ? game.SwitchToCity() : game.SwitchToVarnu();
    return true;
}

static Routine LookToCoroutine(std::string cellId, float seconds, std::function<void()> onStart)
{
    const MapDragController& camera = MapDragController::Instance();
    // With no camera attached the map is not switched, but `onStart` still runs. On a locked map
    // the routine ends before it.
    if (camera.MoveToCell && !ShowMapOf(GameContext::Current().GetCell(cellId)))
        co_return;
    if (onStart)
        onStart();
    if (camera.MoveToCell)
        co_await camera.MoveToCell(cellId, seconds);
}

void MapDragController::LookTo(EffectQueue::Locker locker, const CellContext& cell, float,
                               std::function<void()> onStart)
{
    // Keeps the ID and not the cell, which is looked up again when the move begins.
    EffectQueue::Instance().Add(std::move(locker),
                                [id = cell.ID(), onStart] { return LookToCoroutine(id, 0.6f, onStart); });
}

void MapDragController::LookToAsync(const CellContext& cell, float scale)
{
    EffectQueue::Instance().Add(nullptr, [id = cell.ID(), scale] { return LookToCoroutine(id, scale, {}); });
}

void MapDragController::LookToAsync(Place place)
{
    EffectQueue::Instance().Add(nullptr, [this, place]() -> Routine {
        if (MoveToPlace)
            co_await MoveToPlace(place);
    });
}

void MapDragController::LookToImmediately(const CellContext& cell, float scale)
{
    // Without a jump callback the map is not switched either.
    if (JumpToCell && ShowMapOf(cell))
        JumpToCell(cell, scale);
}
