/*
 * Reckons what a task produces and consumes with a given number of workers. The short
 * UpdateProductivity fetches the society's tax modifier and the modifying tasks of the cell; the
 * long one turns each price into consumption or production. Production chooses between deposit and
 * ordinary yield, then applies the merged modifiers. AddModifierModifiers stores such modifiers in
 * a task and has the cell reckon again.
 */
#include "core/rules/global.h"
#include "core/base/random.h"
#include "societies/society_controller.h"
#include "tasks/framework/cell_task_context.h"
#include "tasks/framework/task_yield.h"

void CellTaskContext::UpdateProductivity(int workers)
{
    UpdateProductivity(workers, SocietyController::Instance().GetSocietyTaxesModifier(_cell),
                       _cell.ModifierModifiersTasks());
}

void CellTaskContext::UpdateProductivity(int workers, float societyModifier, const Tasks& modifierTasks)
{
    // A line that changes may have its task priced anew.
    for (std::size_t i = 0; i < _task->Prices.size(); ++i) {
        // Copied and fetched by index each round, because setting a line may change Prices while
        // the loop runs.
        const auto [resourceId, price] = _task->Prices.begin()[i];
        SourceContext* line = _sources.Find(resourceId);
        if (!line)
            continue;
        // A price of -2 with three workers consumes 6 before the discount. Neither the society's
        // modifier nor those of other tasks touch consumption.
        if (price < 0)
            line->SetConsumption(workers == 0 ? 0 : TaskYield::Discounted(*_task, -price * workers));
        else
            line->SetProduction(Production(resourceId, price, workers, societyModifier,
                                           GetModifierModifiers(resourceId, _task->SourceTypeId, modifierTasks)));
    }
}

float CellTaskContext::Production(std::string_view resourceId, float price, int workers, float societyModifier,
                                  const TaskPriceModifiers& modifiers) const
{
    // Without workers even a positive AddModifier yields nothing.
    if (workers == 0)
        return 0;
    // Both flags are needed; a strategic resource not yet explored is reckoned like an ordinary
    // task.
    const bool isDeposit = _task->IsStrategicResource && _task->StrategicResourceExplored;
    const float yield =
        isDeposit ? TaskYield::OfDeposit(*this, price, societyModifier) : Yield(resourceId, price, societyModifier);
    // AddModifier counts for each worker: a yield of 4, plus 1, times 1.5, with two workers gives
    // 15.
    return modifiers.MultiplyModifier * (yield + modifiers.AddModifier) * workers;
}

float CellTaskContext::Yield(std::string_view resourceId, float price, float societyModifier) const
{
    // Only tasks of the source type "builds" rest when the cell's resource is inactive; others go
    // on yielding.
    const bool rests = _task->SourceTypeId == "builds" && !_cell.Resource(resourceId).Active();
    return rests ? 0 : TaskYield::OfBuilding(*this, resourceId, price, societyModifier);
}

bool CellTaskContext::IsAnySourceLocked() const
{
    // One locked line is enough for true, although LockSources locks them all together.
    return std::ranges::any_of(_sources, [](const auto& entry) { return entry.second->Locked(); });
}

void CellTaskContext::LockSources()
{
    for (const auto& [resourceId, line] : _sources)
        line->SetLocked(true);
}

void CellTaskContext::AddModifierModifiers(const ResourceModifiers& modifiers,
                                           const std::vector<std::string>& sourceTypeIds)
{
    if (!_task->ModifierModifiers)
        _task->ModifierModifiers = std::make_shared<::ModifierModifiers>();
    for (const std::string& id : sourceTypeIds)
        AddUniq(_task->ModifierModifiers->SourceTypeIds, id);
    // Source types pile up without duplicates, but a resource's modifier is replaced: 1.5 and
    // later 2 for food leaves only 2. Resources not named this time keep what they had.
    for (const auto& [resourceId, modifier] : modifiers)
        _task->ModifierModifiers->Modifiers[resourceId] = {{modifier.MultiplyModifier}, modifier.AddModifier};
    // Reckoned before subscribers are told, so that they read the new yields.
    _cell.UpdateProductivity();
    _cell.NotifySubscribers();
}

// Additions are summed and multipliers multiplied over the tasks, so their order does not matter:
// +1 ×2 and +2 ×1.5 give +3 ×3, which turns 4 into (4 + 3) × 3 = 21.
TaskPriceModifiers CellTaskContext::GetModifierModifiers(std::string_view resourceId, std::string_view sourceTypeId,
                                                         const Tasks& tasks)
{
    TaskPriceModifiers total;
    for (const auto& task : tasks) {
        const auto& modifiers = task->Task().ModifierModifiers;
        // A task without modifiers, or with none for this source type, is passed over.
        if (const auto value = modifiers ? modifiers->GetModifier(resourceId, sourceTypeId) : std::nullopt) {
            total.AddModifier += value->AddModifier;
            total.MultiplyModifier *= value->TotalMultiplier();
        }
    }
    return total;
}

float CellTaskContext::ApplyModifyModifiers(float value, std::string_view resourceId, std::string_view sourceTypeId,
                                            const Tasks& tasks)
{
    // A negative value comes back unchanged, while 0 is still modified: with +2 and ×1.5 it
    // becomes 3.
    return value < 0 ? value : GetModifierModifiers(resourceId, sourceTypeId, tasks).Apply(value);
}
