#include "core/base/consts.h"
#include "core/rules/global.h"
#include "core/base/log.h"
#include "core/map_view.h"
#include "core/base/random.h"
#include "world/cell_context.h"
#include "world/task_names.h"

namespace {

constexpr std::string_view UpgradeSound = "order_upgrade_click";

/// Whether the task is drawn as the one effect of its cell rather than in the list of icons.
bool ShowsAsActiveEffect(const CellTask& task, bool isExplored)
{
    constexpr std::string_view groups[] = {TaskNames::WonderGroup, TaskNames::ImprovementGroup,
                                           TaskNames::CreateSociety};
    if (!isExplored && task.Name != TaskNames::Explore)
        return false;
    if (task.IsImprovement || task.IsWonder || task.IsStrategicResource || IsOneOf(task.Name, groups))
        return false;
    if (task.TaskIconId.empty() || task.PassiveEffect)
        return false;
    return task.CancelableWhenEmpty || (task.ActivatedAbilities.empty() && !task.Endless);
}

}

std::string CellContext::MapObjectKey(std::string_view mapObjectId, std::string_view separator) const
{
    std::string key = ID();
    std::ranges::transform(key, key.begin(), ToLowerCase);
    return key.append(separator).append(mapObjectId);
}

MapObjectContext* CellContext::FindMapObject(std::string_view key) const
{
    const MapContext* map = GameContext::Current().GetMapForCell(ID());
    return map ? map->FindMapObject(key) : nullptr;
}

void CellContext::QueueEvent(std::string_view id)
{
    if (!id.empty())
        GameContext::Current().RunEvent(id, this);
}

// Coming

bool CellContext::TryAssignTask(const std::shared_ptr<CellTask>& task, bool onTop)
{
    if (IsQueued(*task))
        return false;

    const TaskPtr formerImprovement = task->IsImprovement ? GetLastImprovement() : nullptr;
    const auto rules = task->AssignRules;
    for (const auto& rule : rules) {
        rule->Initialize(task, *this);
        if (!rule->CanAssign())
            return false;
        rule->Assign();
    }
    if (formerImprovement)
        HideImprovement(formerImprovement->Task().MapObjectId, *task);

    TaskPtr assigned = FindTask(*task);
    if (!assigned) {
        assigned = std::make_shared<CellTaskContext>(task, *this);
        _assignedTasks.Insert(onTop ? 0 : _assignedTasks.size(), assigned);
    }
    for (const auto& rule : rules)
        rule->AfterAssign(*assigned);

    ShowOnMap(*task);
    FireSourceChanged();
    const bool hasStayed = IsAssigned(*assigned);
    if (hasStayed && ShowsAsActiveEffect(*task, IsExplored()))
        SetActiveEffectTask(assigned);
    if (hasStayed && NpcAmount() <= 0 && IsOneOf(task->Name, TaskNames::Attacks))
        SetNpcAmount(1);
    NotifySubscribers();
    return true;
}

void CellContext::AddTask(const std::shared_ptr<CellTask>& task)
{
    if (!IsQueued(*task))
        InsertTask(std::make_shared<CellTaskContext>(task, *this), 0);
}

void CellContext::InsertTask(TaskPtr task, std::size_t position)
{
    _assignedTasks.Insert(position, std::move(task));
    CheckWorkersCount();
    UpdateProductivity();
    NotifySubscribers();
}

void CellContext::AssignAfterRestore(CellTaskContext& task)
{
    const std::shared_ptr<CellTask> record = task.Record();
    const TaskPtr highest = record->IsImprovement ? GetLastImprovement() : nullptr;
    if (highest && highest->Task().MapObjectId != record->MapObjectId) // only the highest building is seen
        TryHideMapObject(record->MapObjectId);

    const auto rules = record->AssignRules;
    for (const auto& rule : rules) {
        rule->Initialize(record, *this);
        if (rule->CanAssign())
            rule->Assign();
    }
    for (const auto& rule : rules)
        rule->Restore(task);

    if (MapViewController::Instance().Initialized)
        ShowTerrain(*record);
    if (MapObjectContext* object = FindMapObject(MapObjectKey(record->MapObjectId));
        object && !record->MapObjectId.empty() && object->IsVisible())
        object->ShowImmediately("", true);
    FireSourceChanged();
    UpdateProductivity();
}

bool CellContext::TryHideMapObject(std::string_view mapObjectId, std::string_view separator)
{
    if (mapObjectId.empty())
        return true;
    MapObjectContext* object = FindMapObject(MapObjectKey(mapObjectId, separator));
    if (object)
        object->HideImmediately();
    return object != nullptr;
}

void CellContext::HideImprovement(std::string_view mapObjectId, const CellTask& follower)
{
    if (!TryHideMapObject(mapObjectId))
        LogError("Map object not found: " + MapObjectKey(mapObjectId) + " for " + follower.Name);
}

void CellContext::HideMapObject(std::string_view mapObjectId, std::string_view separator)
{
    if (!TryHideMapObject(mapObjectId, separator))
        LogError("Map object not found: " + MapObjectKey(mapObjectId, separator));
}

void CellContext::ShowOnMap(const CellTask& task)
{
    // A building beside a wonder leaves the place as the wonder wants it.
    if (!task.IsImprovement || !GetWonderTask()) {
        ShowTerrain(task);
        ShowMapObject(task);
    }
    if (task.Name == Consts::Builds::VegetableGarden && !HasSociety())
        MapViewController::Instance().SoundToPlay = UpgradeSound;
}

/// The map changes when the queue gets there; a map that is not drawn yet takes note at once.
void CellContext::ShowTerrain(const CellTask& task)
{
    if (task.TerrainId.empty())
        return;
    MapViewController& view = MapViewController::Instance();
    if (!view.Initialized)
        return view.ActivateTerrain(*this, task.TerrainId);
    EffectQueue::Instance().Add(nullptr, [id = ID(), terrainId = task.TerrainId]() -> Routine {
        if (CellContext* cell = GameContext::Current().FindCell(id))
            MapViewController::Instance().ActivateTerrain(*cell, terrainId);
        co_await NextFrame{};
    });
}

void CellContext::ShowMapObject(const CellTask& task)
{
    if (task.MapObjectId.empty())
        return;
    const std::string key = MapObjectKey(task.MapObjectId);
    MapObjectContext* object = FindMapObject(key);
    if (!object)
        return LogError("Map object not found: " + key);
    if (!HasSociety())
        MapViewController::Instance().SoundToPlay = UpgradeSound;
    object->ShowImmediately();
}

void CellContext::FireSourceChanged()
{
    for (const TaskPtr& task : AssignedTasks())
        if (IsAssigned(*task))
            task->Fire(TaskTimingPhase::OnSourceChanged);
}

// Going

void CellContext::CancelTask(TaskPtr task, bool removeWorkers, bool immediately)
{
    if (!task || !IsAssigned(*task))
        return;
    if (!immediately)
        return AddUniq(_removingTasks, task);
    // Its own rules may want to cancel it once more.
    if (std::ranges::find(_leavingTasks, task.get()) != _leavingTasks.end())
        return;

    _leavingTasks.push_back(task.get());
    try {
        RunLeavingRules(task->Record());
    } catch (const std::exception& error) { // the task leaves all the same
        LogError(task->Name() + ": " + error.what());
    }
    std::erase(_leavingTasks, task.get());
    task->RemoveSources();
    RemoveTask(*task);

    if (removeWorkers)
        RemoveWorkers();
    FireSourceChanged();
    CheckWorkersCount();
    UpdateProductivity();
    NotifySubscribers();
}

void CellContext::RunLeavingRules(const std::shared_ptr<CellTask>& task)
{
    if (task->Progress < task->Complexity) {
        QueueEvent(task->CancelEventId);
        for (const auto& rule : std::vector(task->CancelRules)) {
            rule->Initialize(task, *this);
            rule->Cancel();
        }
    }
    for (const auto& rule : std::vector(task->RemovedRules)) {
        rule->Initialize(task, *this);
        rule->Removed();
    }
}

void CellContext::FinishTask(CellTaskContext& task)
{
    const TaskPtr finished = task.shared_from_this();
    _finishedTasks.push_back(finished);
    task.Fire(TaskTimingPhase::OnCompleted);
    QueueEvent(task.Task().FinalEventId);
    CancelTask(finished, false, false);
}

void CellContext::RememberFinishedTasks()
{
    for (const TaskPtr& task : _assignedTasks) {
        const CellTask& record = task->Task();
        if (!record.Endless && record.Complexity > 0 && record.Progress >= record.Complexity) {
            _finishedTasks.push_back(task);
            _removingTasks.push_back(task);
        }
    }
}

void CellContext::FailTask(CellTaskContext& task)
{
    QueueEvent(task.Task().FailEventId);
    CancelTask(task.shared_from_this(), true, true);
}

void CellContext::RemoveTask(const CellTask& task)
{
    if (const TaskPtr queued = FindTask(task))
        RemoveTask(*queued);
}

void CellContext::RemoveTask(CellTaskContext& task)
{
    _assignedTasks.Remove(task);
    NotifySubscribers();
}

// Looking

CellContext::TaskPtr CellContext::FindTask(std::string_view name) const
{
    const auto found =
        std::ranges::find(_assignedTasks, name, [](const TaskPtr& task) { return std::string_view(task->Name()); });
    return found == _assignedTasks.end() ? nullptr : *found;
}

CellContext::TaskPtr CellContext::FindTask(const CellTask& task) const
{
    const auto found = std::ranges::find(_assignedTasks, &task, [](const TaskPtr& queued) { return &queued->Task(); });
    return found == _assignedTasks.end() ? nullptr : *found;
}

std::shared_ptr<CellTask> CellContext::GetTask(std::string_view name) const
{
    const TaskPtr task = FindTask(name);
    return task ? task->Record() : nullptr;
}

bool CellContext::IsQueued(const CellTask& task) const
{
    return FindTask(task) || HasTask(task.Name);
}

bool CellContext::HasTaskEndsWith(std::string_view suffix) const
{
    return std::ranges::any_of(_assignedTasks, [&](const TaskPtr& task) { return task->Name().ends_with(suffix); });
}

bool CellContext::IsAssigned(const CellTaskContext& task) const
{
    return std::ranges::find(_assignedTasks, &task, &TaskPtr::get) != _assignedTasks.end();
}

bool CellContext::ActivateTask(const CellTask& task)
{
    const TaskPtr queued = FindTask(task);
    if (queued)
        queued->Set(&CellTask::Activated, true);
    return queued != nullptr;
}

CellContext::TaskPtr CellContext::ActiveTask() const
{
    const auto found =
        std::ranges::find_if(_assignedTasks, [](const TaskPtr& task) { return task->Task().WorkerRequired; });
    return found == _assignedTasks.end() ? nullptr : *found;
}

CellContext::TaskPtr CellContext::ActiveEffectTask() const
{
    if (_cell->ActiveEffectTaskId.is_nil())
        return nullptr;
    const auto found = std::ranges::find(_assignedTasks, _cell->ActiveEffectTaskId, &CellTaskContext::ModelID);
    return found == _assignedTasks.end() ? nullptr : *found;
}

void CellContext::SetActiveEffectTask(TaskPtr task)
{
    // The former one goes first: an effect that it leaves behind must not drive out the new one.
    const TaskPtr former = ActiveEffectTask();
    if (former && task && former != task)
        CancelTask(former, false, true);
    _cell->ActiveEffectTaskId = task ? task->ModelID() : Guid{};
}

/// On a cell that has become explored the newest task wins, as if they came one by one.
void CellContext::ChooseActiveEffectTask()
{
    const std::vector<TaskPtr> tasks = AssignedTasks();
    for (auto task = tasks.rbegin(); task != tasks.rend(); ++task)
        if (IsAssigned(**task) && ShowsAsActiveEffect((*task)->Task(), IsExplored()))
            SetActiveEffectTask(*task);
}

std::vector<std::shared_ptr<ActivatedAbility>> CellContext::ActivatedAbilities() const
{
    std::vector<std::shared_ptr<ActivatedAbility>> abilities;
    for (const TaskPtr& task : _assignedTasks)
        std::ranges::copy(task->Task().ActivatedAbilities, std::back_inserter(abilities));
    return abilities;
}

bool CellContext::ImprovementInProgress() const
{
    return HasTask(TaskNames::ImprovementProgress) || HasTask(TaskNames::WonderProgress);
}
