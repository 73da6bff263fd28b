#include "core/rules/global.h"
#include "core/base/random.h"
#include "events/engine/globals.h"
#include "societies/society_controller.h"
#include "tasks/framework/cell_task_context.h"

namespace {

/// What calamities and blessings make of a deposit on their cell.
constexpr struct {
    std::string_view TaskName;
    float Factor;
} DepositFactors[] = {
    {"task_varnu_dried_well_name", 1 - 30 / 100.0f},
    {"task_varnu_swamp_name", 1 - 30 / 100.0f},
    {"task_varnu_sand_name", 1 - 20 / 100.0f},
    {"task_hapi_present_name", 1 + 0.4f},
};

bool IsSneferuHouse(const std::string& taskName)
{
    return taskName.starts_with("Sneferu_House_") && taskName.size() < 20;
}

bool IsTempleOrPalace(const std::string& improvementId)
{
    return improvementId == "temple" || improvementId == "palace";
}

}

void CellTaskContext::UpdateProductivity(int workers)
{
    UpdateProductivity(workers, SocietyController::Instance().GetSocietyTaxesModifier(_cell),
                       _cell.ModifierModifiersTasks());
}

void CellTaskContext::UpdateProductivity(int workers, float societyModifier, const Tasks& modifierTasks)
{
    // A line that changes may have its task priced anew.
    for (std::size_t i = 0; i < _task->Prices.size(); ++i) {
        const auto [resourceId, price] = _task->Prices.begin()[i];
        SourceContext* line = _sources.Find(resourceId);
        if (!line)
            continue;
        if (price < 0)
            line->SetConsumption(Consumption(price, workers));
        else
            line->SetProduction(Production(resourceId, price, workers, societyModifier,
                                           GetModifierModifiers(resourceId, _task->SourceTypeId, modifierTasks)));
    }
}

float CellTaskContext::Consumption(float price, int workers) const
{
    if (workers == 0)
        return 0;
    const GameContext& game = GameContext::Current();
    float cost = -price * workers;
    if (_task->SourceTypeId != "building")
        return cost;
    if (Name() == "task_improvement_progress_name") {
        cost *= game.ImprovementCostDiscount();
        return IsTempleOrPalace(_task->TargetImprovementId) ? game.TempleCostDiscount() * cost : cost;
    }
    return Name() == "task_wonder_progress_name" ? cost * (_task->PriceModifier * game.WonderCostDiscount()) : cost;
}

float CellTaskContext::Production(std::string_view resourceId, float price, int workers, float societyModifier,
                                  const TaskPriceModifiers& modifiers) const
{
    if (workers == 0)
        return 0;
    const bool isDeposit = _task->IsStrategicResource && _task->StrategicResourceExplored;
    const float yield =
        isDeposit ? StrategicResourceYield(price, societyModifier) : Yield(resourceId, price, societyModifier);
    return modifiers.MultiplyModifier * (yield + modifiers.AddModifier) * workers;
}

float CellTaskContext::StrategicResourceYield(float price, float societyModifier) const
{
    float factor = 1;
    for (const auto& [taskName, change] : DepositFactors)
        if (_cell.HasTask(taskName))
            factor *= change;
    for (const auto& task : _cell.AssignedTasks())
        if (IsSneferuHouse(task->Name()))
            factor *= 1 + Global::SneferuHouseBonus / 100.0f;

    const float bonus = (_cell.GetStrategicResourceBonusFromRegion() + price) * _task->DevelopmentLevel;
    return factor
           * (Global::GlobalsEvent().InefficiencyModifier * (_task->PassiveBonusModifier * bonus * societyModifier));
}

float CellTaskContext::Yield(std::string_view resourceId, float price, float societyModifier) const
{
    const auto forCell = [&](float amount) { return amount * _cell.ProductivityModifier() * societyModifier; };
    if (_task->SourceTypeId != "builds")
        return forCell(price);
    if (!_cell.Resource(resourceId).Active())
        return 0;
    const float bonus = IsTempleOrPalace(Name()) ? GameContext::Current().TempleBonusModifier() : 1;
    const TaskPriceModifiers modifiers =
        ImprovementModifiers::Of(Name()).GetResourceModifierFor(resourceId, ImprovementModifiersType::Bonus);
    return forCell(bonus * ((modifiers.AddModifier + price) * modifiers.MultiplyModifier));
}

bool CellTaskContext::IsAnySourceLocked() const
{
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
    for (const auto& [resourceId, modifier] : modifiers)
        _task->ModifierModifiers->Modifiers[resourceId] = {{modifier.MultiplyModifier}, modifier.AddModifier};
    _cell.UpdateProductivity();
    _cell.NotifySubscribers();
}

TaskPriceModifiers CellTaskContext::GetModifierModifiers(std::string_view resourceId, std::string_view sourceTypeId,
                                                         const Tasks& tasks)
{
    TaskPriceModifiers total;
    for (const auto& task : tasks) {
        const auto& modifiers = task->Task().ModifierModifiers;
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
    return value < 0 ? value : GetModifierModifiers(resourceId, sourceTypeId, tasks).Apply(value);
}
