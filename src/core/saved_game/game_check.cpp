/*
 * Refuses saved games and maps whose parts do not fit together, by throwing a FormatError at the
 * first mismatch. CheckLoadedGame is the main path: it tests that the root's parts exist, then
 * maps, shapes and events, then gathers the ids of resources and societies and holds the cells
 * against them. CheckMaps also serves new games, whose maps come from config. CheckGameText runs
 * the same tests on a text in a session of its own. Nothing is repaired here.
 */
#include "core/saved_game/game_check.h"

#include "core/base/game_session.h"
#include "events/engine/lazy_event_dictionary.h"
#include "core/settings/config.h"
#include "core/saved_game/game_model.h"
#include "events/engine/lazy_event_dictionary.h"
#include "societies/society.h"
#include "tasks/framework/cell_task.h"
#include "world/map.h"

#include <boost/json/monotonic_resource.hpp>

#include <cmath>
#include <set>

namespace {

using Ids = std::set<std::string, std::less<>>;

// Joins its parts into one sentence, such as: the cell "MH02" stands twice.
void Need(bool isSound, std::string_view where, std::string_view id, std::string_view problem)
{
    if (!isSound)
        throw FormatError(std::string(where).append(" \"").append(id).append("\" ").append(problem));
}

template <class T>
Ids IdsOf(const std::vector<std::shared_ptr<T>>& records, std::string T::*id)
{
    // The ids are copied, so the records may be a temporary list, as with Config::Load. shared_ptr
    // has no ->* operator, hence (*record).*id.
    Ids ids;
    for (const auto& record : records)
        ids.insert((*record).*id);
    return ids;
}

void CheckUnique(std::string_view where, const auto& records, auto id)
{
    Ids known;
    for (const auto& record : records)
        Need(known.insert((*record).*id).second, where, (*record).*id, "stands twice");
}

void CheckTask(const CellTask& task, const Ids& resources)
{
    for (const auto& [resource, price] : task.Prices)
        Need(resources.contains(resource), "the resource", resource, "of a task is unknown");
    for (const auto& [resource, line] : task.Sources)
        Need(line && resources.contains(resource), "the resource", resource, "of a task is unknown");
}

void CheckCell(const Cell& cell, const Ids& resources, const Ids& societies)
{
    constexpr int ManyPeople = 10000;
    Need(cell.WorkersCount >= 0 && cell.WorkersCount < ManyPeople, "the cell", cell.ID, "has no sensible workers");
    Need(cell.SocietyId.empty() || societies.contains(cell.SocietyId), "the society", cell.SocietyId, "is unknown");
    CheckUnique("the yield", cell.CellResources, &CellResource::ResourceId);
    // Unknown resources are refused, but a missing yield is not, as GenerateResources adds it with
    // 0 after the checks.
    for (const auto& yield : cell.CellResources)
        Need(resources.contains(yield->ResourceId), "the resource", yield->ResourceId, "of a cell is unknown");
    CheckUnique("the task", cell.Tasks, &CellTask::Name);
    for (const auto& task : cell.Tasks)
        CheckTask(*task, resources);
}

bool IsWithin(float value, float least, float most)
{
    // NaN fails both comparisons and so counts as outside.
    return value >= least && value <= most;
}

/// The views walk over the ground step by step, so its size is their time.
void CheckShape(const Map& map)
{
    constexpr float LargestBounds = 1024, LargestScale = 2, FarthestCell = 8, WidestCell = 2;
    Need(IsWithin(map.BoundsX, 1, LargestBounds) && IsWithin(map.BoundsY, 1, LargestBounds)
             && IsWithin(map.ScaleX, 1 / LargestScale, LargestScale)
             && IsWithin(map.ScaleY, 1 / LargestScale, LargestScale),
         "the map", map.Name, "has no sensible size");
    // Corners are measured without the cell's X and Y, so they have to be given relative to the
    // cell.
    const auto isNear = [](const Point& corner) { return std::hypot(corner.x, corner.y) <= WidestCell; };
    // A cell at 6, 5 lies 7.8 from the origin and passes; one at 6, 6 lies 8.5 away and fails.
    // Fewer than three corners enclose no area.
    for (const auto& cell : map.Cells)
        Need(std::hypot(cell->X, cell->Y) <= FarthestCell && cell->Borders.size() >= 3
                 && std::ranges::all_of(cell->Borders, isNear),
             "the cell", cell->ID, "has no sensible shape");
}

/// The rules take an event for what its id says.
void CheckEvents(LazyEventDictionary& events)
{
    // Looks up each event by its class name and expects the same object back. An event kept under
    // another id fails, and so does a second one of the same class, since one name finds one
    // event.
    for (const auto& event : events.Values())
        Need(events.Find(ClassOf(*event).Name) == event, "the event", ClassOf(*event).Name,
             "stands in another's place");
}

}

void CheckMaps(const GameModel& game)
{
    const Ids lands = IdsOf(Config::Load<CellLandType>("cell_lands"), &CellLandType::ID);
    const Ids landscapes = IdsOf(Config::Load<CellLandscape>("cell_landscapes"), &CellLandscape::ID);
    const auto connections = Config::Load<CellConnection>("cell_connections");
    const Ids connected = IdsOf(connections, &CellConnection::CellId);

    // One set serves both maps, so a cell id may not stand in City and in Varnu at once.
    Ids cells;
    for (const auto& map : {game.City, game.Varnu}) {
        if (!map || map->Cells.empty())
            throw FormatError("a map has no cells");
        for (const auto& cell : map->Cells) {
            Need(cells.insert(cell->ID).second, "the cell", cell->ID, "stands twice");
            Need(connected.contains(cell->ID), "config/cell_connections: the cell", cell->ID, "is missing");
            Need(lands.contains(cell->LandTypeId), "config/cell_lands: the land", cell->LandTypeId, "is missing");
            Need(landscapes.contains(cell->LandscapeId), "config/cell_landscapes: the landscape", cell->LandscapeId,
                 "is missing");
        }
    }
    // The other direction: a row of cell_connections must name a cell on the maps. Together with
    // the loop above, table and maps hold the same cells.
    for (const auto& connection : connections) {
        Need(cells.contains(connection->CellId), "the cell", connection->CellId, "is missing on the maps");
        for (const std::string& neighbour : connection->ConnectedCellIds)
            Need(cells.contains(neighbour), "config/cell_connections: the neighbour", neighbour, "is unknown");
    }
}

void CheckLoadedGame(const GameModel& game)
{
    // Comes first, since the checks below follow these pointers without asking.
    if (!game.City || !game.Varnu || !game.AllEvents || !game.UIState)
        throw FormatError("the saved game is not complete");
    if (game.Population < 0)
        throw FormatError("the saved game is of no people");
    CheckMaps(game);
    CheckShape(*game.City);
    CheckShape(*game.Varnu);
    CheckEvents(*game.AllEvents);

    CheckUnique("the resource", game.Resources, &Resource::ID);
    const Ids resources = IdsOf(game.Resources, &Resource::ID);
    // Resources are not among the tables that AddMissingRows fills up after loading, so a missing
    // one has to be refused here. Extra ones are let through.
    for (const auto& known : Config::Load<Resource>("resources"))
        Need(resources.contains(known->ID), "the resource", known->ID, "is missing");

    CheckUnique("the society", game.Societies, &Society::Id);
    Ids societies = IdsOf(game.Societies, &Society::Id);
    // A cell may still name a society that has been removed, so both lists count as known.
    societies.merge(IdsOf(game.RemovedSocieties, &Society::Id));
    for (const auto& map : {game.City, game.Varnu})
        for (const auto& cell : map->Cells)
            CheckCell(*cell, resources, societies);
    for (const auto& [improvement, modifiers] : game.ImprovementModifiers)
        Need(modifiers != nullptr, "the improvement", improvement, "has no modifiers");
}

void CheckGameText(std::string_view text)
{
    // The trial session is dropped at the end and not started, so the running game stays in place.
    // Only the checks run here; IstantiateWith goes on to add rows and set up GameContext.
    GameSession trial;
    const GameSession::Scope reading(trial);
    boost::json::monotonic_resource memory;
    CheckLoadedGame(*FromJson<std::shared_ptr<GameModel>>(ParseGameText(text, &memory)));
}
