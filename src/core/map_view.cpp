#include "core/map_view.h"

#include "world/cell_context.h"

void MapViewController::ActivateTerrain(CellContext& cell, std::string_view terrainId)
{
    if (cell.TerrainId() == terrainId && !cell.TerrainNotInSync())
        return;
    cell.SetTerrainNotInSync(true);
    cell.SetTerrainId(std::string(terrainId));
    OnTerrainActivated(cell);
}

void MapDragController::LookTo(EffectQueue::Locker locker, const CellContext& cell, float scale,
                               std::function<void()> onStart)
{
    EffectQueue::Instance().Add(std::move(locker), [this, id = cell.ID(), scale, onStart]() -> Routine {
        if (onStart)
            onStart();
        if (MoveToCell)
            co_await MoveToCell(id, scale);
    });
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
    if (JumpToCell)
        JumpToCell(cell, scale);
}
