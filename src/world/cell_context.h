#pragma once

#include "core/base/context_containers.h"
#include "tasks/framework/cell_task_context.h"
#include "world/cell_resource_context.h"

class GameEvent;
class Improvement;
class MapObjectContext;
class SocietyContext;
class StrategicImprovementContext;
class StrategicImprovementUpgradeContext;

/// A cell of one of the two maps: the place where people work, and the queue of everything that
/// goes on there.
class CellContext : public Context {
public:
    explicit CellContext(std::shared_ptr<Cell> cell);
    ~CellContext() override;

    Guid ModelID() const override { return _cell->ModelID(); }
    const Cell& Record() const { return *_cell; }

    // What the cell is
    const std::string& ID() const { return _cell->ID; }
    /// On the city map.
    bool CityCell() const { return _cityCell; }
    const std::string& Direction() const { return _cell->Direction; }
    const ::CellLandType& CellLandType() const;
    void SetCellLandType(const ::CellLandType& type);
    const ::CellLandscape& CellLandscape() const;
    void SetCellLandscape(const ::CellLandscape& landscape);
    const std::string& LandTypeId() const { return _cell->LandTypeId; }
    const std::string& LandscapeId() const { return _cell->LandscapeId; }
    bool LandGenerated() const;
    /// Nobody settles there, and nobody marches on it.
    bool IsOpenWater() const;
    const std::vector<Point>& Borders() const { return _cell->Borders; }

    // Exploration
    bool IsExplored() const { return _cell->IsExplored; }
    void SetIsExplored(bool value);
    bool IsVisible() const { return _cell->IsVisible; }
    void SetIsVisible(bool value) { Store(&Cell::IsVisible, value); }
    void Explore();
    Signal OnExplored;
    /// Set by Explore while somebody watches; the view clears it when the reveal has played.
    bool AnimateExploring = false;

    // People
    int WorkersCount() const { return _cell->WorkersCount; }
    /// Held within 0 and Capacity. More workers than are free change nothing.
    void SetWorkersCount(int value);
    int Capacity() const;
    int BaseCapacity() const { return _cell->BaseCapacity; }
    void SetBaseCapacity(int value) { Store(&Cell::BaseCapacity, value); }
    bool CanPlaceWorker() const;
    /// Both tell whether the number of workers has changed.
    bool AddWorker();
    bool RemoveWorker();
    void RemoveWorkers();
    /// Sends away those that the cell has no room for.
    void CheckWorkersCount();
    /// Shows that a worker has died here; the count is changed apart.
    void InvokeKilled(GameEvent* killer = nullptr);
    SignalOf<GameEvent*> WorkerKilled;

    /// As shown: scaled by the game-wide factor of enemy armies.
    int MummiesCount() const;
    /// The stored count.
    void SetMummiesCount(int value);
    /// Takes that many off the shown count.
    void KillMummies(int count);

    // Society
    const std::string& SocietyId() const { return _cell->SocietyId; }
    void SetSocietyId(std::string_view id);
    bool HasSociety() const { return FindSociety(); }
    /// Null, with a log line, when no society holds the cell.
    ::SocietyContext* SocietyContext() const;
    bool IsSocietyOrigin() const { return _cell->SocietyOrigin; }
    void SetIsSocietyOrigin(bool value) { Store(&Cell::SocietyOrigin, value); }
    void SetSocietyOriginSilently(bool value) { _cell->SocietyOrigin = value; }
    /// What works and care have made of a region's dues stays with the land when its people loses it.
    const ResourceModifiers& DuesModifiers() const { return _cell->DuesModifiers; }
    void KeepDuesModifiers();
    int NpcAmount() const { return _cell->NpcAmount; }
    void SetNpcAmount(int value) { Store(&Cell::NpcAmount, std::max(value, 0)); }

    // Plain values; writing notifies
    int ThreatLevel() const { return _cell->ThreatLevel; }
    void SetThreatLevel(int value) { Store(&Cell::ThreatLevel, value); }
    int Population() const { return _cell->Population; }
    void SetPopulation(int value) { Store(&Cell::Population, value); }
    int FlatPlaceModifier() const { return _cell->FlatPlaceModifier; }
    void SetFlatPlaceModifier(int value) { Store(&Cell::FlatPlaceModifier, value); }
    float BonusFromFortress() const { return _cell->BonusFromFortress; }
    void SetBonusFromFortress(float value) { Store(&Cell::BonusFromFortress, value); }
    const std::string& TooltipText() const { return _cell->TooltipText; }
    void SetTooltipText(std::string value) { Store(&Cell::TooltipText, std::move(value)); }
    bool IsTooltipLocked() const { return _cell->IsTooltipLocked; }
    void SetIsTooltipLocked(bool value) { Store(&Cell::IsTooltipLocked, value); }
    const std::string& TerrainId() const { return _cell->TerrainId; }
    void SetTerrainId(std::string value) { Store(&Cell::TerrainId, std::move(value)); }
    bool TerrainNotInSync() const { return _cell->TerrainNotInSync; }
    void SetTerrainNotInSync(bool value) { _cell->TerrainNotInSync = value; }
    const std::string& StrategicImprovementsMapObjectId() const { return _cell->StrategicImprovementsMapObjectId; }
    void SetStrategicImprovementsMapObjectId(std::string id)
    {
        _cell->StrategicImprovementsMapObjectId = std::move(id);
    }

    // Tasks. A cell never holds two of the same name.
    using TaskPtr = std::shared_ptr<CellTaskContext>;
    /// Asks the task's rules and puts it on the cell; false when it is refused.
    bool TryAssignTask(const std::shared_ptr<CellTask>& task, bool onTop = false);
    /// Puts it on top without asking.
    void AddTask(const std::shared_ptr<CellTask>& task);
    void InsertTask(TaskPtr task, std::size_t position);
    void AssignAfterRestore(CellTaskContext& task);
    /// At once, or at the end of the turn with the workers kept. Null does nothing.
    void CancelTask(TaskPtr task, bool removeWorkers, bool immediately);
    void FinishTask(CellTaskContext& task);
    void FailTask(CellTaskContext& task);
    bool ActivateTask(const CellTask& task);
    void RemoveTask(const CellTask& task);
    void RemoveTask(CellTaskContext& task);
    TaskPtr FindTask(std::string_view name) const;
    std::shared_ptr<CellTask> GetTask(std::string_view name) const;
    bool HasTask(std::string_view name) const { return FindTask(name) != nullptr; }
    bool HasTaskEndsWith(std::string_view suffix) const;
    std::size_t TasksCount() const { return _assignedTasks.size(); }
    /// A copy, safe to walk while tasks come and go.
    std::vector<TaskPtr> AssignedTasks() const { return _assignedTasks.Items(); }
    bool IsAssigned(const CellTaskContext& task) const;
    /// The first that takes workers; its capacity is the cell's.
    TaskPtr ActiveTask() const;
    /// The task whose effect icon the cell shows.
    TaskPtr ActiveEffectTask() const;
    void SetActiveEffectTask(TaskPtr task);
    std::vector<std::shared_ptr<ActivatedAbility>> ActivatedAbilities() const;
    /// An improvement or a wonder is being built here.
    bool ImprovementInProgress() const;

    // Turn and yields
    void Turn();
    void AfterTurn();
    bool CanProcessTask() const { return TasksCount() > 0; }
    void TryToFinishTask(CellTaskContext& task);
    void UpdateProductivity();
    void UpdateCellResources() { UpdateProductivity(); }
    /// 1 on a city cell of a dependent or controlled society.
    int GetWorkerCountForSociety() const;
    /// The tasks that change the output of others here.
    std::vector<TaskPtr> ModifierModifiersTasks() const;
    const ContextDictionary<std::string, CellResourceContext, CellResource>& CellResources() const
    {
        return _cellResources;
    }
    /// The yield of that resource; each cell has one for every resource of the game.
    CellResourceContext& Resource(std::string_view id) const;
    float ProductivityModifier() const { return _cell->ProductivityModifier; }
    /// In percent; the opposite number takes it back.
    void AddProductivityModifier(float percent);
    float PopulationModifier() const { return _cell->PopulationModifier; }
    void AddPopulationModifier(float percent);
    void RemovePopulationModifier(float percent);

    // Improvements
    TaskPtr GetLastImprovement() const;
    bool HasAnyImprovement() const { return GetLastImprovement() != nullptr; }
    int GetMaxImprovementLevel() const;
    std::vector<std::shared_ptr<Improvement>> GetImprovements() const;
    bool HasBuildedImprovementsOrInprogress() const { return ImprovementInProgress() || HasAnyImprovement(); }
    OrderedMap<std::string, float> GetImprovementBonus() const;
    TaskPtr GetWonderTask() const;
    const ContextList<StrategicImprovementContext, StrategicImprovement>& StrategicImprovements() const
    {
        return *_strategicImprovements;
    }
    const ContextList<StrategicImprovementUpgradeContext, StrategicImprovementUpgrade>& StrategicImprovementUpgrades()
        const
    {
        return *_strategicImprovementUpgrades;
    }
    void AddStrategicImprovement(const StrategicImprovement& definition);
    void AddStrategicImprovementUpgrade(std::shared_ptr<StrategicImprovementUpgrade> definition);
    int GetStrategicImprovementsLevel() const;
    void UpdateStrategicImprovements();
    float GetStrategicResourceBonusFromRegion() const { return 0; }
    /// The deposits here that have been explored.
    std::vector<TaskPtr> ExploredStrategicResources() const;

    // Questions of other rules
    std::string GetBonusTextForLand() const;
    std::string GetLandBonusText() const;
    bool IsCellAttacked() const;
    bool AnyAnimalTaskAssigned() const;
    std::string GetCellLandSound() const;
    void HideMapObject(std::string_view mapObjectId, std::string_view separator);
    /// The key of a task's object on the map: "mh02_obj_houses".
    std::string MapObjectKey(std::string_view mapObjectId, std::string_view separator = "_obj_") const;

private:
    template <class T>
    void Store(T Cell::*field, std::type_identity_t<T> value)
    {
        (*_cell).*field = std::move(value);
        NotifySubscribers();
    }

    void StoreExplored(bool value);
    /// Null without one; an id that names none is logged.
    ::SocietyContext* FindSociety() const;
    /// The player is winning the society of the cell over.
    bool IsCourted() const;
    void QueueEvent(std::string_view id);

    TaskPtr FindTask(const CellTask& task) const;
    /// The task itself or another of its name.
    bool IsQueued(const CellTask& task) const;
    void ProcessAssignedTasks();
    /// The progress that the task makes in a turn; none while it lacks a resource.
    int UpdateTaskProductivity(CellTaskContext& task, float taxFactor, const std::vector<TaskPtr>& modifierTasks);
    void FireSourceChanged();
    void StrengthenSociety(CellTaskContext& society, const OrderedMap<std::string, float>& bonuses);
    void ChooseActiveEffectTask();
    void RunLeavingRules(const std::shared_ptr<CellTask>& task);
    void CancelForImprovement();
    /// A loaded task that had finished already leaves with the next turn.
    void RememberFinishedTasks();

    MapObjectContext* FindMapObject(std::string_view key) const;
    void ShowOnMap(const CellTask& task);
    void ShowTerrain(const CellTask& task);
    void ShowMapObject(const CellTask& task);
    bool TryHideMapObject(std::string_view mapObjectId, std::string_view separator = "_obj_");
    void HideImprovement(std::string_view mapObjectId, const CellTask& follower);

    std::shared_ptr<Cell> _cell;
    bool _cityCell;
    ContextDictionary<std::string, CellResourceContext, CellResource> _cellResources;
    ContextList<CellTaskContext, CellTask> _assignedTasks;
    std::vector<TaskPtr> _removingTasks;               // leave at the end of the turn
    std::vector<TaskPtr> _finishedTasks;               // some of these
    std::vector<const CellTaskContext*> _leavingTasks; // their rules are running
    std::unique_ptr<ContextList<StrategicImprovementContext, StrategicImprovement>> _strategicImprovements;
    std::unique_ptr<ContextList<StrategicImprovementUpgradeContext, StrategicImprovementUpgrade>>
        _strategicImprovementUpgrades;
};
