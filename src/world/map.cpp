/*
 * Wraps a map's records in contexts, finds them by id and drives the turn of its cells. The
 * MapContext constructor builds a context for each cell and for each object with a new id, and the
 * lookups return plain pointers into what it owns. Cell queries filter one list, so their results
 * keep map order. Object contexts store visibility in the record and signal the view.
 */
#include "world/map.h"

#include "core/base/describe.h"
#include "core/base/log.h"
#include "world/strategic_improvement.h"

template const ClassInfo& ClassOf<MapObject>();
template const ClassInfo& ClassOf<Map>();

namespace {

std::string InLowerCase(std::string_view id)
{
    std::string lower(id);
    std::ranges::transform(lower, lower.begin(), ToLowerCase);
    return lower;
}

MapContext::Cells Filter(const MapContext::Cells& cells, auto accepts)
{
    MapContext::Cells filtered;
    std::ranges::copy_if(cells, std::back_inserter(filtered), [&](const auto& cell) { return accepts(*cell); });
    return filtered;
}

}

// The signal goes out before the record changes, so its handlers still read the old IsVisible,
// while subscribers read the new one. Show and Hide store first.
void MapObjectContext::SetIsVisible(bool value)
{
    (value ? OnShowIm : OnHideIm)(false);
    _object->IsVisible = value;
    NotifySubscribers();
}

void MapObjectContext::Show()
{
    _object->IsVisible = true;
    OnShow();
}

void MapObjectContext::Hide(std::shared_ptr<IQueueLocker> locker)
{
    _object->IsVisible = false;
    OnHide(std::move(locker));
}

void MapObjectContext::ShowImmediately(std::string_view onlyChild, bool withDelay, bool instantly)
{
    if (!onlyChild.empty() && onlyChild != "all")
        OnShowChild(onlyChild);
    // Even when one child is shown, the whole object counts as visible.
    _object->IsVisible = true;
    if (!withDelay)
        OnShowIm(instantly);
}

MapContext::MapContext(std::shared_ptr<Map> map) : _map(std::move(map))
{
    for (const auto& object : _map->MapObjects) {
        auto context = std::make_shared<MapObjectContext>(object);
        // The first object of an id wins: "Oak" after "oak" is logged and gets no context.
        if (!_objectsById.emplace(InLowerCase(object->ID), context.get()).second) {
            LogError("Item alredy exists: " + object->ID);
            continue;
        }
        _objects.push_back(std::move(context));
    }
    for (const auto& cell : _map->Cells) {
        _cells.push_back(std::make_shared<CellContext>(cell));
        // The key is a view of the cell's own ID, which must not change while the map lives.
        // Unlike objects, cells are matched in exact case.
        _cellsById.emplace(cell->ID, _cells.back().get());
    }
}

CellContext* MapContext::FindCell(std::string_view id) const
{
    const auto found = _cellsById.find(id);
    return found == _cellsById.end() ? nullptr : found->second;
}

MapObjectContext* MapContext::FindMapObject(std::string_view id) const
{
    const auto found = _objectsById.find(InLowerCase(id));
    return found == _objectsById.end() ? nullptr : found->second;
}

MapContext::Cells MapContext::GetActiveCells() const
{
    return Filter(_cells, [](const CellContext& cell) { return cell.WorkersCount() >= 1 || cell.CanProcessTask(); });
}

MapContext::Cells MapContext::GetCellsWithActiveTasks() const
{
    return Filter(_cells, [](const CellContext& cell) { return cell.WorkersCount() >= 1 && cell.TasksCount() >= 1; });
}

MapContext::Cells MapContext::GetVisibleCells() const
{
    return Filter(_cells, [](const CellContext& cell) { return cell.IsVisible(); });
}

std::vector<CellContext*> MapContext::CellsWithTask(std::string_view name) const
{
    return CellsWhere([name](const CellContext& cell) { return cell.HasTask(name); });
}

void MapContext::Turn()
{
    for (const auto& cell : GetActiveCells())
        cell->Turn();
    // The list is drawn up again, so AfterTurn goes to the cells that are active once all have had
    // their Turn.
    for (const auto& cell : GetActiveCells())
        cell->AfterTurn();
}

void MapContext::TurnResources()
{
    for (const auto& cell : GetActiveCells())
        cell->UpdateCellResources();
}
