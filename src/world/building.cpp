/*
 * Holds the rules for raising the capital's buildings level by level. BuildingContext checks the
 * conditions of the current level and asks GameContext to start the job; BuildingTaskContext then
 * carries workers, consumption and progress from turn to turn. Both look up levels through the
 * buildings of the current GameContext, so those must be in place before a task context is made.
 */
#include "world/building.h"

#include "core/base/consts.h"
#include "core/base/describe.h"
#include "core/game_context.h"
#include "core/settings/global_config.h"
#include "core/base/log.h"

// Explicit instantiations, so the descriptions of these three records are generated in this unit.
template const ClassInfo& ClassOf<BuildingLevel>();
template const ClassInfo& ClassOf<Building>();
template const ClassInfo& ClassOf<BuildingTask>();

namespace {

/// The building with that level; null for an unknown one.
BuildingContext* FindBuilding(std::string_view levelId)
{
    // Walks the buildings in turn; the first that owns the level wins, so level ids have to be
    // unique across buildings.
    for (const auto& [id, building] : GameContext::Current().Buildings)
        if (building->FindLevel(levelId))
            return building.get();
    return nullptr;
}

}

BuildingLevel* BuildingContext::FindLevel(std::string_view levelId) const
{
    // The projection reads ID through the shared pointers. The result is a plain pointer into
    // Levels, which keeps ownership.
    const auto found = std::ranges::find(_building->Levels, levelId, &BuildingLevel::ID);
    return found == _building->Levels.end() ? nullptr : found->get();
}

const CellContext* BuildingContext::FirstCell() const
{
    return Level().Cells.empty() ? nullptr : GameContext::Current().FindCell(Level().Cells.front());
}

bool BuildingContext::AllLevelsBuilded() const
{
    // With three levels, CurrentLevel must be 2 and that level finished. Without levels the
    // comparison with -1 fails first, so Level() is not reached.
    return _building->CurrentLevel == static_cast<int>(_building->Levels.size()) - 1 && Level().Builded;
}

bool BuildingContext::AllCellsExplored() const
{
    // A level that lists no cells passes, while an id that names no cell counts as unexplored.
    return std::ranges::all_of(Level().Cells, [](const std::string& id) {
        const CellContext* cell = GameContext::Current().FindCell(id);
        return cell && cell->IsExplored();
    });
}

bool BuildingContext::AllCellsUnderControl() const
{
    // A cell still held by a society blocks the level, and so does an unknown id.
    return std::ranges::all_of(Level().Cells, [](const std::string& id) {
        const CellContext* cell = GameContext::Current().FindCell(id);
        return cell && !cell->HasSociety();
    });
}

bool BuildingContext::AllTechsExplored() const
{
    // An unknown tech is logged and counts as not explored, so a misspelt id keeps the level
    // closed.
    return std::ranges::all_of(Level().RequiredTechs, [](const std::string& id) {
        const TechContext* tech = FindIn(GameContext::Current().Techs, id);
        if (!tech)
            LogWarning("No such tech in GameContext: " + id);
        return tech && tech->Explored();
    });
}

bool BuildingContext::AllBuildingsBuilded() const
{
    return std::ranges::all_of(Level().RequiredBuildings, [](const std::string& id) {
        // The ids name levels, possibly of other buildings, so the search covers all of them. An
        // unknown one is logged by GetLevel and fails the check.
        const BuildingLevel* level = GetLevel(id);
        return level && level->Builded;
    });
}

bool BuildingContext::IsOnProgress() const
{
    const BuildingTaskContext* job = GameContext::Current().CurrentBuilding();
    // Compares addresses: the job must belong to this very context, not to one with an equal
    // record.
    return job && &job->Building() == this;
}

bool BuildingContext::CanBeBuilded() const
{
    // Only one building can be under construction at a time, whichever it is. A level with
    // IsRequiredEvent is refused here even when all other conditions hold.
    return !GameContext::Current().CurrentBuilding() && !AllLevelsBuilded() && AllCellsExplored() && AllTechsExplored()
           && AllBuildingsBuilded() && AllCellsUnderControl() && !Level().IsRequiredEvent;
}

bool BuildingContext::Build()
{
    if (!CanBeBuilded())
        return false;
    // Subscribers are told after the job has started, so that IsOnProgress can already answer for
    // it.
    GameContext::Current().StartBuilding(Level());
    NotifySubscribers();
    return true;
}

void BuildingContext::Cancel()
{
    GameContext::Current().CancelCurrentBuilding();
    NotifySubscribers();
}

void BuildingContext::NextLevel()
{
    // The last level stays current; this also keeps the index that Level() uses within Levels.
    if (_building->CurrentLevel >= static_cast<int>(_building->Levels.size()) - 1)
        return;
    ++_building->CurrentLevel;
    NotifySubscribers();
}

void BuildingContext::Set(std::string_view key, const Json& value)
{
    // Written straight into the record, without telling subscribers.
    _building->InitializationMap[std::string(key)] = value;
}

BuildingLevel* BuildingContext::GetLevel(std::string_view levelId)
{
    if (const BuildingContext* building = FindBuilding(levelId))
        return building->FindLevel(levelId);
    LogError("No building level with ID: " + std::string(levelId));
    return nullptr;
}

BuildingContext* BuildingContext::GetBuildingForLevel(std::string_view levelId)
{
    BuildingContext* building = FindBuilding(levelId);
    if (!building)
        LogError("No building for level with ID: " + std::string(levelId));
    return building;
}

// _task is declared first and so is set first, which lets the later initializers read the level id
// from it.
BuildingTaskContext::BuildingTaskContext(std::shared_ptr<BuildingTask> task)
    : _task(std::move(task)), _level(BuildingContext::GetLevel(_task->BuildingLevelId)),
      _building(BuildingContext::GetBuildingForLevel(_task->BuildingLevelId))
{
    // A task that already carries a source keeps it; otherwise a new one is stored in the record,
    // so record and context share the same source.
    if (!_task->source)
        _task->source = MakeRecord<::Source>(_task->ModelID(), "builds");
    _source = std::make_shared<SourceContext>(_task->source);
    _building->AddDependecy(*this);
}

void BuildingTaskContext::SetProgress(int value)
{
    _task->Progress = value;
    NotifySubscribers();
    // The last step of all: a completed job is gone afterwards.
    GameContext::Current().CheckCurrentBuilding();
}

void BuildingTaskContext::SetWorkersCount(int count)
{
    const GameContext& game = GameContext::Current();
    // Lowering needs no free people. For more, this job's own workers are taken out of the busy
    // ones first: with 10 people, 8 busy and 3 of them here, 5 is accepted (8 - 3 + 5 = 10) and 6
    // is refused.
    const bool isFree = count <= WorkersCount() || game.BusyWorkers() - WorkersCount() + count <= game.Population();
    if (count > Level().Capacity || !isFree)
        return;
    // Consumption follows the count before subscribers hear of it: a price of 2.5 and 4 workers
    // make 10.
    _source->SetConsumption(Level().Price * count);
    _task->WorkersCount = count;
    NotifySubscribers();
}

void BuildingTaskContext::Turn()
{
    GameContext& game = GameContext::Current();
    // Set anew each turn from the present price and count, and announced to the subscribers of
    // production, before Locked is asked.
    _source->SetConsumption(Level().Price * WorkersCount());
    game.ResourcesContext[Consts::Resource::Production].NotifySubscribers();
    // A locked source costs the turn: the event runs and no progress is made.
    if (_source->Locked()) {
        game.RunEvent(GlobalConfig::Instance().CurrentBuildingNotEnoughResourcesEventId);
        return;
    }
    // Each worker adds one point: 4 workers take a progress of 10 to 14.
    _task->Progress += WorkersCount();
    NotifySubscribers();
}
