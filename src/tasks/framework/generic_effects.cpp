/*
 * Carries out effects on the cell of their source: messages, camera moves, and changes to tasks,
 * stocks, yields, workers and population. Effects that need a task look it up by name when they
 * resolve, and stop when it is gone. Payments and new people come before the task is cancelled,
 * and messages after it. Locking and unlocking share one helper, so that they choose resources by
 * the same rule.
 */
#include "tasks/framework/generic_effects.h"

#include "core/base/consts.h"
#include "core/game_context.h"
#include "core/base/log.h"
#include "core/map_view.h"
#include "events/engine/interface/user_interface_provider.h"
#include "societies/society_context.h"

namespace {

GameContext& Game()
{
    return GameContext::Current();
}

void Notify(const CellContext& cell, const CellNotification& notification)
{
    // Only text and icon decide; an empty background is passed on as it is.
    if (!notification.Text.empty() && !notification.IconId.empty())
        UserInterfaceProvider::AddNotification(cell, notification.IconId, notification.BackgroundId, notification.Text);
}

/// Null, with a log line, when the cell has no such task. That is no fault: a tribe or a building may have taken it.
CellContext::TaskPtr FindTask(const CellContext& cell, const std::string& name)
{
    const auto task = cell.FindTask(name);
    if (!task)
        LogWarning("Can't find task " + name);
    return task;
}

/// Adds a lock to the yields of the cell, or takes one away.
void ChangeLocks(CellContext& cell, const std::vector<std::string>& ignored, void (CellResourceContext::*change)())
{
    // The member pointer says whether a lock is added or removed; resources on the ignored list
    // are left as they are.
    cell.CellResources().ForEach([&](CellResourceContext& resource) {
        if (!IsOneOf(resource.ResourceId(), ignored))
            (resource.*change)();
    });
}

}

void SendNotificationEffect::ResolveEffect()
{
    if (Cell().IsExplored() || !Cell().HasSociety()) // what strangers do beyond the clouds is no news
        Notify(Cell(), _notification);
}

// Keeps the id and no reference, so the cell is looked up afresh when the effect resolves; if it
// is not found, the camera stays where it is.
MoveCameraToCellEffect::MoveCameraToCellEffect(const CellContext& target) : _targetId(target.ID())
{
}

void MoveCameraToCellEffect::ResolveEffect()
{
    if (const CellContext* target = Game().FindCell(_targetId))
        MapDragController::Instance().LookToAsync(*target);
}

void RemoveTaskEffect::ResolveEffect()
{
    CellContext& cell = Cell();
    // Asks the cell directly and not through the helper above, so that a missing task leaves no
    // warning in the log.
    const auto task = cell.FindTask(_targetTask);
    if (!task)
        return;
    cell.CancelTask(task, _removeWorkers, true);
    // The callback gets the task after its removal but before subscribers are told, so they see
    // its changes too.
    if (_onCompleted)
        _onCompleted(cell, *task);
    Game().NotifySubscribers();
    if (cell.IsExplored())
        Notify(cell, _notification);
}

ResourceModifiers ChangeModifierModifiersEffect::AllResources(float multiplier)
{
    ResourceModifiers modifiers;
    // Only the multiplier is set and AddModifier stays 0: with 1.5, a yield of 4 becomes (4 + 0) ×
    // 1.5 = 6.
    for (const char* id : {"food", "production", "luxury", "army", "culture", "authority"})
        modifiers[id] = {.MultiplyModifier = multiplier};
    return modifiers;
}

std::vector<std::string> ChangeModifierModifiersEffect::AllImprovements(std::vector<std::string> sourceTypeIds)
{
    sourceTypeIds.push_back("builds");
    return sourceTypeIds;
}

void ChangeModifierModifiersEffect::ResolveEffect()
{
    // AddModifierModifiers has the cell reckon its yields anew and tells the subscribers, so
    // nothing more is needed here.
    if (const auto task = Cell().FindTask(_taskName))
        task->AddModifierModifiers(_getModifiers(Cell()), _sourceTypeIds);
    else
        LogWarning("Failed to find task " + _taskName);
}

void ChangeCharacteristicEffect::ResolveEffect()
{
    CellContext& cell = Cell();
    const auto task = FindTask(cell, _taskName);
    if (!task)
        return;
    // Read before the change, because the callback is given the old value.
    const float before = task->GetCharacteristic(_characteristicType);
    // A delta of 0.5 with three workers changes it by 1.5. With nobody there the change is 0, yet
    // the callback still runs.
    task->ChangeCharacteristic(_characteristicType, _workerApply ? _delta * cell.WorkersCount() : _delta);
    if (_onCharacteristicStateChanged)
        _onCharacteristicStateChanged(cell, before);
}

void AddResourceEffect::ResolveEffect()
{
    // Counted per worker, an amount of 2 with three workers adds 6, and an empty cell adds
    // nothing.
    for (const auto& [id, amount] : _resources)
        Game().ResourcesContext[id].Add(_applyWorker ? amount * Cell().WorkersCount() : amount);
}

// The sign picks the column and the amount is stored without it: -3 becomes a Consumption of 3,
// and 3 a Production of 3.
void AddAbsoluteResourceModifier::ResolveEffect()
{
    const auto record = MakeRecord<::Source>();
    record->SourceID = record->ModelID(); // it belongs to nobody, so that no other replaces it
    record->SourceTypeId = "events";
    (_value > 0 ? record->Production : record->Consumption) = std::abs(_value);
    const auto line = std::make_shared<SourceContext>(record);
    Game().ResourcesContext[_resourceId].AddSource(line);
    // Comes after AddSource, so that whatever subscribed to the line while it was being added
    // hears of it.
    line->NotifySubscribers();
}

void OneTimeBonusEffect::ResolveEffect()
{
    CellContext& cell = Cell();
    const auto task = FindTask(cell, _p.TaskName);
    if (!task)
        return;
    // Complexity is halved before the cast, so a whole number loses its remainder: 5 counts as 2.
    // A yield of 3 with a modificator of 1.5 then pays 3 + 1.5 × 2 = 6.
    for (const std::string& id : _p.Resources)
        Game().ResourcesContext[id].Add(_p.OnlyModificator
                                            ? _p.Modificator
                                            : cell.Resource(id).Productivity()
                                                  + _p.Modificator * static_cast<float>(task->Task().Complexity / 2));
    // Only after the payment, which reads the task and the cell's yield while the task is still in
    // place.
    cell.CancelTask(task, _p.RemoveWorkers, true);
    Notify(cell, _p.Notification);
}

void AddProductivityToCell::ResolveEffect()
{
    for (const auto& [id, amount] : _getResources()) {
        CellResourceContext& yield = Cell().Resource(id);
        yield.SetProductivity(yield.BaseProductivity() + amount);
    }
    // Once after the loop, so that one reckoning covers all the changed resources.
    Cell().UpdateProductivity();
}

void ChangeCellProductivityModifier::ResolveEffect()
{
    Cell().AddProductivityModifier(_value);
}

void LockCellResourcesEffect::ResolveEffect()
{
    ChangeLocks(Cell(), ResourcesToIgnore, &CellResourceContext::AddLock);
    // A city cell has only its yields locked. The unlocking effect tests the same condition, so
    // that the two calls to the game stay paired.
    if (!Cell().CityCell())
        Game().LockProductionVarnuCell(Cell().ID());
}

void UnlockCellResourcesEffect::ResolveEffect()
{
    // With a different ignore list, a resource could stay locked or be asked to give up a lock it
    // never got.
    ChangeLocks(Cell(), ResourcesToIgnore, &CellResourceContext::RemoveLock);
    if (!Cell().CityCell())
        Game().UnlockProductionVarnuCell(Cell().ID());
}

void DestroyWorkerEffect::ResolveEffect()
{
    CellContext& cell = Target() ? *Target() : Cell();
    // With nobody at work the effect ends here, without a camera move or a message.
    if (cell.WorkersCount() == 0)
        return;
    LogWarning("Destroy worker effect: " + std::to_string(_workerAmount));
    if (!_onAssing)
        MapDragController::Instance().LookToAsync(cell);
    // Runs the full count: with 3 to kill and one at work, RemoveWorker and KillWorker are both
    // called three times.
    for (int i = 0; i < _workerAmount; ++i) {
        cell.RemoveWorker();
        if (!_kill)
            continue;
        Game().KillWorker();
        if (!_onAssing)
            cell.InvokeKilled();
    }
    Notify(cell, _notification);
}

void WorkerBonusEffect::ResolveEffect()
{
    CellContext& cell = Cell();
    const auto task = FindTask(cell, _taskName);
    if (!task)
        return;
    Game().SetPopulation(Game().Population() + _workersToAdd);
    // Must stand before CancelTask, which then finds the progress complete.
    task->SetSilently(&CellTask::Progress, task->Task().Complexity); // it has not been lost
    cell.CancelTask(task, _removeWorkers, true);
    Notify(cell, _notification);
}

void ModifySocietyPopulatonGrowEffect::ResolveEffect()
{
    // A reference into the task itself: applying writes the society there and undoing reads it, so
    // both effects must share the same task.
    std::string& societyId = Source()->Task()->SocietyId;
    if (!_undo)
        societyId = Cell().SocietyId();
    if (societyId.empty())
        return; // it was never done
    // The cell has a method of its own for taking a modifier back, while a society gets the
    // opposite number: 10 is undone by adding -10.
    if (_ofCell)
        _undo ? Cell().RemovePopulationModifier(_modificationValue) : Cell().AddPopulationModifier(_modificationValue);
    else if (SocietyContext* society = Game().Societies().Find(societyId))
        society->AddPopulationModifier(_undo ? -_modificationValue : _modificationValue);
    else
        LogWarning("Apply bonus from society but it was removed: " + Cell().ID());
}
