/*
 * Pairs plain records of the capital's buildings with contexts that apply rules to them and notify
 * subscribers. A Building owns its levels in the order they are raised, and CurrentLevel picks the
 * one that the rules look at. A BuildingTask stores only the id of its level; its context resolves
 * that id to the level and the building when it is constructed.
 */
#pragma once

#include "core/base/ordered_map.h"
#include "world/resource.h"

class CellContext;

/// One stage of a building of the capital.
class BuildingLevel : public Described {
public:
    std::string ID;
    std::vector<std::string> BuildedCells; // no rule reads them
    // RequiredBuildings holds ids of levels, not of buildings. All three lists must be satisfied
    // before the level can be started, and an empty one sets no condition.
    std::vector<std::string> Cells, RequiredBuildings, RequiredTechs;
    // While true, CanBeBuilded refuses the level, so Build cannot start it.
    bool IsRequiredEvent = false;
    std::string RequiredText, Animation;
    // The most workers that SetWorkersCount accepts for the job.
    int Capacity = 0;
    // Consumption per worker; the job uses Price times the number of its workers.
    float Price = 0;
    int Complexity = 0;
    std::string BonusDescription;
    // Also read by other buildings that list this level in RequiredBuildings.
    bool Builded = false;
    std::string EventId;

    // Code that walks the description sees only the members listed here, so a new field has to be
    // added to the list too.
    BOOST_DESCRIBE_CLASS(BuildingLevel, (),
                         (ID, BuildedCells, Cells, RequiredBuildings, RequiredTechs, IsRequiredEvent, RequiredText,
                          Animation, Capacity, Price, Complexity, BonusDescription, Builded, EventId),
                         (), ())
};

class Building : public Model {
public:
    std::string ID, ImageId;
    int X = 0, Y = 0;
    std::vector<std::string> Arrows;
    std::string Name, Description;
    // Index into Levels, from 0. Level() uses it unchecked, so it must stay below the number of
    // levels.
    int CurrentLevel = 0;
    std::vector<std::shared_ptr<BuildingLevel>> Levels;
    OrderedMap<std::string, Json> InitializationMap;

    BOOST_DESCRIBE_CLASS(Building, (Model),
                         (ID, ImageId, X, Y, Arrows, Name, Description, CurrentLevel, Levels, InitializationMap), (),
                         ())
};

/// The building of the capital that is under construction.
class BuildingTask : public Model {
public:
    // Progress grows by WorkersCount in each turn that is not short of resources.
    int WorkersCount = 0, Progress = 0;
    std::string BuildingLevelId;
    // May be null until a BuildingTaskContext is made for the task, which then fills it.
    std::shared_ptr<Source> source;

    BOOST_DESCRIBE_CLASS(BuildingTask, (Model), (WorkersCount, Progress, BuildingLevelId, source), (), ())
};

// Works directly on the shared record, so its changes are seen by everyone who holds that
// Building.
class BuildingContext : public Context {
public:
    explicit BuildingContext(std::shared_ptr<Building> building) : _building(std::move(building)) {}

    Guid ModelID() const override { return _building->ModelID(); }
    const Building& Record() const { return *_building; }
    const std::string& ID() const { return _building->ID; }
    const OrderedMap<std::string, Json>& InitializationMap() const { return _building->InitializationMap; }
    // Counts down the columns of a grid of three rows, with X and Y starting at 1: (1, 1) gives 0,
    // (2, 1) gives 3 and (3, 3) gives 8.
    int Index() const { return _building->Y + 3 * _building->X - 4; }
    // Needs at least one level. The reference is to the stored level, so writes through it change
    // the record.
    BuildingLevel& Level() const { return *_building->Levels[_building->CurrentLevel]; }
    /// Of the current level; null when it has none.
    const CellContext* FirstCell() const;
    /// Null when the building has no such level.
    BuildingLevel* FindLevel(std::string_view levelId) const;

    bool AllLevelsBuilded() const;
    bool AllCellsExplored() const;
    bool AllTechsExplored() const;
    bool AllBuildingsBuilded() const;
    bool AllCellsUnderControl() const;
    bool IsOnProgress() const;
    bool CanBeBuilded() const;
    bool Build();
    void Cancel();
    void NextLevel();
    void Set(std::string_view key, const Json& value);

    /// Both log and give null for an unknown level.
    static BuildingLevel* GetLevel(std::string_view levelId);
    static BuildingContext* GetBuildingForLevel(std::string_view levelId);

private:
    std::shared_ptr<Building> _building;
};

// Runs the construction job: it shares the task record and keeps the source in step with the
// number of workers.
class BuildingTaskContext : public Context {
public:
    explicit BuildingTaskContext(std::shared_ptr<BuildingTask> task);

    Guid ModelID() const override { return _task->ModelID(); }
    const std::shared_ptr<SourceContext>& Source() const { return _source; }
    BuildingLevel& Level() const { return *_level; }
    BuildingContext& Building() const { return *_building; }

    int Progress() const { return _task->Progress; }
    // Can complete the job, so callers should not count on this context afterwards.
    void SetProgress(int value);
    int WorkersCount() const { return _task->WorkersCount; }
    /// More than the level takes or than are free change nothing.
    void SetWorkersCount(int count);
    void Turn();

private:
    std::shared_ptr<BuildingTask> _task;
    std::shared_ptr<SourceContext> _source;
    // Not owned: the level belongs to its Building, and the building's context to GameContext, so
    // both must outlive the job.
    BuildingLevel* _level = nullptr;
    BuildingContext* _building = nullptr;
};
