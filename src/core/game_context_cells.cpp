/*
 * Looks up cells and societies by id and measures distances over the cell connections. Cell
 * searches cover two maps, City before Varnu. The Find methods answer an unknown id with null,
 * while GetCell throws, and GetCells and GetNeighbours pass that exception on. GetConnectedCells
 * does the walking for both GetNeighbours and GetDepthBetweenCells.
 */
#include "core/game_context.h"
#include "core/base/log.h"

CellContext* GameContext::FindCell(std::string_view id) const
{
    if (id.empty())
        return nullptr;
    CellContext* cell = City->FindCell(id);
    // An id that both maps know gives the cell of City.
    return cell ? cell : Varnu->FindCell(id);
}

CellContext& GameContext::GetCell(std::string_view id) const
{
    if (CellContext* cell = FindCell(id))
        return *cell;
    throw std::out_of_range("there is no cell " + std::string(id));
}

std::vector<CellContext*> GameContext::GetCells(std::span<const std::string_view> ids) const
{
    std::vector<CellContext*> cells;
    for (const std::string_view id : ids)
        cells.push_back(&GetCell(id));
    return cells;
}

MapContext* GameContext::GetMapForCell(std::string_view id) const
{
    for (MapContext* map : {City.get(), Varnu.get()})
        if (map->FindCell(id))
            return map;
    return nullptr;
}

std::vector<CellContext*> GameContext::AllCells() const
{
    std::vector<CellContext*> cells;
    for (const MapContext* map : {City.get(), Varnu.get()})
        for (const auto& cell : map->GetAllCells())
            cells.push_back(cell.get());
    return cells;
}

std::vector<CellContext*> GameContext::FindCellsWithSociety(std::string_view societyId) const
{
    std::vector<CellContext*> cells = AllCells();
    std::erase_if(cells, [&](const CellContext* cell) { return cell->SocietyId() != societyId; });
    return cells;
}

SocietyContext* GameContext::FindSociety(std::string_view id) const
{
    if (id.empty()) {
        LogWarning("GC FindSociety: societyId is empty");
        return nullptr;
    }
    if (SocietyContext* society = Societies().Find(id))
        return society;
    // Removed societies are found too, so a result does not mean that the society is still in
    // play.
    if (SocietyContext* removed = FindIn(RemovedSocieties, id))
        return removed;
    LogWarning("Failed to find society: " + std::string(id));
    return nullptr;
}

// Walks outward ring by ring and lists the cells nearest first. The origin is left out, and direct
// neighbours are listed whatever the depth.
std::vector<GameContext::ConnectedCell> GameContext::GetConnectedCells(std::string_view origin, int depth) const
{
    std::vector<ConnectedCell> cells;
    // Rings are added in rising order and a listed id is not added again, so each cell keeps its
    // shortest distance.
    const auto addNeighbours = [&](std::string_view of, int ring) {
        if (const CellConnection* connection = FindIn(CellConnections, of))
            for (const std::string& id : connection->ConnectedCellIds)
                if (id != origin && std::ranges::find(cells, id, &ConnectedCell::Id) == cells.end())
                    cells.push_back({id, ring});
    };
    addNeighbours(origin, 1);
    std::size_t ringBegin = 0;
    // For a chain A-B-C-D from A with depth 2, ring 1 is B; widening B skips A as the origin and
    // adds C as ring 2, and D stays out. The loop also ends when a ring brought nothing new.
    for (int ring = 2; ring <= depth && ringBegin < cells.size(); ++ring) {
        const std::size_t ringEnd = cells.size();
        // The id is copied, because addNeighbours may reallocate the vector that holds it.
        for (; ringBegin < ringEnd; ++ringBegin)
            addNeighbours(std::string(cells[ringBegin].Id), ring);
    }
    return cells;
}

std::vector<CellContext*> GameContext::GetNeighbours(const CellContext& cell) const
{
    std::vector<CellContext*> neighbours;
    for (const auto& [id, ring] : GetConnectedCells(cell.ID(), 1))
        neighbours.push_back(&GetCell(id));
    return neighbours;
}

int GameContext::GetDepthBetweenCells(std::string_view origin, std::string_view target) const
{
    constexpr int Farthest = 99;
    if (origin == target) // one step away and back
        return 1;
    for (const auto& [id, ring] : GetConnectedCells(origin, Farthest))
        if (id == target)
            return ring;
    // Reached when no path exists or the shortest is longer than Farthest; callers must expect -1.
    LogError("failed to find distance between cells: " + std::string(origin) + " - " + std::string(target));
    return -1;
}
