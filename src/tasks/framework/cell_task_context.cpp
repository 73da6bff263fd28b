/*
 * Binds a task record to a cell: it enters the task's source lines into the resource ledgers,
 * gives its abilities their cell and runs those that a phase calls for. The setters write to the
 * shared record, and those that touch output recompute the lines before they notify, so
 * subscribers read current numbers. Sources already on the record are wrapped first, and
 * Initialize then adds lines only for prices that have none.
 */
#include "tasks/framework/cell_task_context.h"

#include "core/game_context.h"
#include "core/base/log.h"
#include "core/map_view.h"

CellTaskContext::CellTaskContext(std::shared_ptr<CellTask> task, CellContext& cell)
    : _task(std::move(task)), _cell(cell), _sources(_task->Sources)
{
    _sources.Sync([](const std::shared_ptr<Source>& line) { return std::make_shared<SourceContext>(line); });
    for (const auto& [resourceId, line] : _sources)
        GameContext::Current().ResourcesContext[resourceId].AddSource(line);
    Initialize();
}

void CellTaskContext::Initialize()
{
    for (const auto& [resourceId, price] : _task->Prices) {
        // A resource with a line is skipped, so a repeated call does not enter it in the ledger
        // twice.
        if (_sources.Find(resourceId))
            continue;
        const auto line = SourceContext::Create(*_task, _task->SourceTypeId);
        _sources.Set(resourceId, line);
        GameContext::Current().ResourcesContext[resourceId].AddSource(line);
    }
    for (const auto& ability : _task->TriggeredAbilities)
        ability->Initialize(_cell, _task);
    for (const auto& ability : _task->ActivatedAbilities)
        ability->Initialize(_cell, _task);
}

void CellTaskContext::Fire(TaskTimingPhase phase)
{
    const auto self = shared_from_this();
    // A copy is walked, so an ability that changes the task's list does not upset this loop.
    for (const auto& ability : std::vector(_task->TriggeredAbilities)) {
        // The one before may have taken this task off the cell.
        if (!_cell.IsAssigned(*this))
            return;
        // A failure is logged here, so the abilities after it still get their turn.
        try {
            if (ability->CanActivate(phase))
                ability->Activate();
        } catch (const std::exception& error) {
            LogError(Name() + ": " + error.what());
        }
    }
}

std::string CellTaskContext::DynamicText()
{
    return _task->DynamicText ? _task->DynamicText(*this, _cell) : _task->Description;
}

void CellTaskContext::SetProgress(int value)
{
    Set(&CellTask::Progress, value);
    _cell.TryToFinishTask(*this);
}

void CellTaskContext::SetComplexity(int value)
{
    Set(&CellTask::Complexity, value);
    _cell.TryToFinishTask(*this);
}

void CellTaskContext::SetPassiveBonusModifier(float value)
{
    _task->PassiveBonusModifier = value;
    UpdateProductivity(_cell.WorkersCount());
    NotifySubscribers();
}

void CellTaskContext::SetDevelopmentLevel(int value)
{
    ChangeExpeditionBonus(_task->ExpeditionBonusBuff, value);
}

void CellTaskContext::AddExpeditionBonusBuff(float percent)
{
    ChangeExpeditionBonus(_task->ExpeditionBonusBuff * (1 + percent / 100), _task->DevelopmentLevel);
}

void CellTaskContext::RemoveExpeditionBonusBuff(float percent)
{
    // Divides out the same factor: adding 25 percent multiplies by 1.25, removing it by 0.8. The
    // percent must match the one added.
    ChangeExpeditionBonus(_task->ExpeditionBonusBuff * (1 / (1 + percent / 100)), _task->DevelopmentLevel);
}

/// An expedition that is under way here brings the cell more, or less, from now on.
void CellTaskContext::ChangeExpeditionBonus(float buff, int level)
{
    const auto expedition = _cell.FindTask("task_expedition_name");
    const StrategicResource* deposit = FindIn(GameContext::Current().StrategicResources, Name());
    // Only if this task bears the name of a strategic resource and the expedition here is after
    // that same one.
    if (deposit && expedition && expedition->Task().StrategicResourceId == Name()) {
        // Only the difference is applied: the old share is taken off and the new one put on, so
        // other parts of the yield stay. With buff 1, amount 10 and level going from 2 to 3, that
        // is -20 + 30. This must precede the storing of the new buff and level below, or both
        // shares would be equal and cancel out.
        for (const auto& [resourceId, amount] : deposit->Bonus) {
            CellResourceContext& yield = _cell.Resource(resourceId);
            yield.SetProductivity(yield.BaseProductivity()
                                  - _task->ExpeditionBonusBuff * amount * _task->DevelopmentLevel
                                  + buff * amount * level);
        }
        _cell.UpdateProductivity();
    }
    _task->ExpeditionBonusBuff = buff;
    _task->DevelopmentLevel = level;
    UpdateProductivity(_cell.WorkersCount());
    NotifySubscribers();
}

void CellTaskContext::AddExpeditionModifier(float percent)
{
    _task->ExpeditionModifier *= 1 + percent / 100;
    UpdateProductivity(_cell.WorkersCount());
    NotifySubscribers();
}

void CellTaskContext::RemoveExpeditionModifier(float percent)
{
    _task->ExpeditionModifier *= 1 / (1 + percent / 100);
    UpdateProductivity(_cell.WorkersCount());
    NotifySubscribers();
}

void CellTaskContext::SetActivatedAbilities(std::vector<ActivatedAbilityParameters> abilities)
{
    _task->ActivatedAbilities.clear();
    for (ActivatedAbilityParameters& parameters : abilities) {
        const auto ability = std::make_shared<ActivatedAbility>(std::move(parameters));
        ability->Initialize(_cell, _task);
        _task->ActivatedAbilities.push_back(ability);
    }
    NotifySubscribers();
}

void CellTaskContext::SwitchSourceId(std::string_view sourceTypeId)
{
    if (sourceTypeId.empty())
        return LogError("Tryed to set null source");
    // Kept on the record too, because Initialize creates later lines with this type.
    _task->SourceTypeId = sourceTypeId;
    for (const auto& [resourceId, line] : _sources)
        line->SetSourceTypeId(sourceTypeId);
}

void CellTaskContext::RemoveSources()
{
    // The lines stay in _sources; only the ledgers drop them, each by its source id.
    for (const auto& [resourceId, line] : _sources)
        GameContext::Current().ResourcesContext[resourceId].RemoveSource(line->SourceID());
}

void CellTaskContext::UpdateMapState()
{
    if (!_task->TerrainId.empty())
        MapViewController::Instance().ActivateTerrain(_cell, _task->TerrainId);
}
