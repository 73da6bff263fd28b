/*
 * Works out what the cells of a society yield and keeps their tasks in step with who controls it.
 * Outside the city map the yields lie in the prices of the CreateSociety task: UpdateCellResources
 * rebuilds them, and the sums read them as that update left them. On the city map the amounts come
 * from the land and the buildings instead. ProductionSum applies the tax share and puts the
 * resources in order. NotifySocietyTasks books yields under the current source type before it
 * tells the tasks.
 */
#include "core/base/math_utility.h"
#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "societies/diplomacy/trade.h"
#include "societies/society_controller.h"
#include "tasks/framework/task_yield.h"
#include "world/task_names.h"

#include <cmath>

namespace {

using Amounts = SocietyContext::Amounts;

/// Sums what a society produces, and lists it in the order of the resources.
class ProductionSum {
public:
    ProductionSum(bool forText, const CellContext* cellForTaxes)
        : _forText(forText), _share(cellForTaxes ? SocietyController::GetSocietyTaxesModifier(*cellForTaxes) : 1)
    {
    }

    // For text each amount is rounded down before it is added, so the total is that of the rounded
    // parts: 0.19 and 0.19 give 0.1 + 0.1 = 0.2, not 0.3.
    void Add(const Amounts& amounts)
    {
        for (const auto& [id, amount] : amounts)
            _sums[id] += _forText ? SocietyContext::RoundProductivityForText(_share * amount) : _share * amount;
    }

    // The sorted entries go into a fresh map one by one, since the order of insertion gives the
    // order of the list.
    Amounts InOrder() const
    {
        std::vector<Amounts::value_type> entries(_sums.begin(), _sums.end());
        std::ranges::stable_sort(entries, ResourceOrder(), &Amounts::value_type::first);
        Amounts ordered;
        for (const auto& [id, amount] : entries)
            ordered[id] = amount;
        return ordered;
    }

private:
    bool _forText;
    float _share;
    Amounts _sums;
};

/// What the buildings of a city cell bring, and its land.
Amounts WithLand(Amounts amounts, const CellContext& cell)
{
    cell.CellResources().ForEach(
        [&](const CellResourceContext& resource) { amounts[resource.ResourceId()] += resource.Productivity(); });
    return amounts;
}

/// Even the poorest land has something to sell.
void AddTradeGoods(SocietyContext& society, CellContext& cell, Amounts& prices)
{
    // Food steps in when no price reaches 0.1, which includes an empty list. Dividing by the share
    // makes that share of the price come to 0.1: with 0.5 the price is 0.2. A share near 0 takes
    // 0.1 itself, to avoid a division by zero.
    constexpr float Least = 0.1f;
    if (std::ranges::none_of(prices, [](const auto& price) { return price.second >= Least; })) {
        const float share = SocietyController::GetTradeIncomePercent(society);
        prices[Consts::Resource::Food] = MathUtility::Approximately(share, 0) ? Least : Least / share;
    }
    const float luxury = TradeSocietyTaskTemplate::GetLuxuryBonus(society, cell);
    prices[Consts::Resource::Luxury] += MathUtility::UnsignedToFloor(luxury, 10);
}

void BookUnder(std::string_view sourceTypeId, const CellContext& cell)
{
    cell.CellResources().ForEach([&](CellResourceContext& resource) { resource.SwitchSourceId(sourceTypeId); });
    for (const auto& task : cell.AssignedTasks())
        if (task->Task().IsStrategicResource || task->Task().IsImprovement
            || IsOneOf(task->Name(), {TaskNames::CreateSociety, TradeSocietyTaskTemplate::TaskName}))
            task->SwitchSourceId(sourceTypeId);
}

// Accepts null, and skips a task that its cell no longer holds, as one told earlier may have ended
// it.
void NotifyIfAssigned(const CellContext::TaskPtr& task)
{
    if (task && task->Cell().IsAssigned(*task))
        SocietyController::Instance().NotifyTask(*task);
}

}

// Does nothing on the city map or without a CreateSociety task. The task's modifiers work on the
// base amounts and the factor on their result; trade goods come after both and are not scaled.
void SocietyContext::UpdateCellResources(CellContext& cell)
{
    const auto task = IsOnCityMap() ? nullptr : cell.FindTask(TaskNames::CreateSociety);
    if (!task)
        return;
    Amounts& prices = task->Record()->Prices;
    // Counted before the writes below can append a resource, so that a larger size at the end
    // reveals a new one. Old entries are zeroed, not erased: a bonus that has gone leaves no stale
    // amount.
    const std::size_t known = prices.size();
    for (auto& [id, price] : prices)
        price = 0;

    // Land bonuses count per thousand people: a bonus of 2 with 3000 people and a population
    // modifier of 1 gives 6.
    const auto people = static_cast<float>(PopulationStringPerCell(cell.ID()));
    for (const auto& [id, amount] : cell.CellLandType().Bonus)
        prices[id] = amount * people / GameContext::Current().GetVarnuCellPopulationModifier() * 0.001f;
    prices[Consts::Resource::Army] = GetRemoveArmyModifier(cell) * GetArmyPerCell(cell) * ArmyPerCellModifier;
    for (const auto& [id, modifier] : task->Task().PriceModifiers)
        prices[id] = modifier.Apply(prices[id]);

    // An independent society is spared the inefficiency modifier, but not the factor of the
    // region.
    const float factor =
        (IsIndependent() ? 1 : Global::GlobalsEvent().InefficiencyModifier) * TaskYield::RegionFactor(cell);
    for (std::size_t i = 0; i < known; ++i)
        prices.begin()[i].second *= factor;
    if (cell.HasTask(TradeSocietyTaskTemplate::TaskName))
        AddTradeGoods(*this, cell, prices);
    if (prices.size() > known)
        task->Initialize(); // a resource that is new to it needs its line
    cell.UpdateProductivity();
}

// The bool becomes 1 or 0: an army counts on an oasis, a floodplain or in a forest, and nowhere
// while the region trades.
float SocietyContext::GetRemoveArmyModifier(const CellContext& cell) const
{
    using Lie = Consts::LandscapeType;
    return IsOneOf(cell.LandscapeId(), {Lie::Oasis, Lie::Floodplain, Lie::Forest})
           && !cell.HasTask(TradeSocietyTaskTemplate::TaskName);
}

void SocietyContext::NotifySocietyTasks()
{
    // A task that ends on hearing of the change asks for this again. The books follow, but nobody is told twice.
    const bool isOutermost = !std::exchange(_isNotifyingTasks, true);
    for (CellContext* cell : GameContext::Current().FindCellsWithSociety(SocietyId())) {
        // The cells were gathered before the loop, and a task told on an earlier one can have
        // changed who holds this one.
        if (cell->SocietyId() != SocietyId())
            continue;
        BookUnder(SocietyController::GetSourceTypeByControl(*this, *cell), *cell);
        if (isOutermost) {
            NotifyIfAssigned(cell->ActiveEffectTask());
            NotifyIfAssigned(cell->FindTask(TaskNames::UnderAttack));
        }
        cell->UpdateProductivity();
    }
    if (!isOutermost)
        return;

    // The ids are copied, last one first, because the tasks told below can alter the attacked
    // cells. Each id is therefore looked up again and must still be under attack.
    const std::vector<std::string> attacked(AttackedCells().rbegin(), AttackedCells().rend());
    for (const std::string& id : attacked)
        if (CellContext* cell = GameContext::Current().FindCell(id); cell && IsOneOf(id, AttackedCells())) {
            std::ranges::for_each(cell->AssignedTasks(), NotifyIfAssigned);
            cell->NotifySubscribers();
        }
    _isNotifyingTasks = false;
}

// Rounds down to a tenth, also below zero: 1.29 becomes 1.2, and -0.11 becomes -0.2.
float SocietyContext::RoundProductivityForText(float value)
{
    return std::floor(value * 10) / 10;
}

// On the city map the text shows yields with the modifiers of the cell, while the other branch
// adds the land to the improvement bonus. Elsewhere a cell without a CreateSociety task adds
// nothing.
Amounts SocietyContext::GetProductedResoures(const std::vector<const CellContext*>& cells, bool forText,
                                             const CellContext* cellForTaxes) const
{
    ProductionSum sum(forText, cellForTaxes);
    for (const CellContext* cell : cells)
        if (IsOnCityMap())
            sum.Add(forText ? GetCityCellYields(*cell, SocietyController::GetSourceTypeByControl(*this, *cell))
                            : WithLand(cell->GetImprovementBonus(), *cell));
        else if (const auto task = cell->GetTask(TaskNames::CreateSociety))
            sum.Add(task->Prices);
    return sum.InOrder();
}

Amounts SocietyContext::GetCityCellYields(const CellContext& cell, std::string_view sourceTypeId)
{
    const auto modifierTasks = cell.ModifierModifiersTasks();
    const auto modified = [&](float amount, const std::string& id, std::string_view typeId) {
        return CellTaskContext::ApplyModifyModifiers(amount, id, typeId, modifierTasks);
    };
    Amounts yields = WithLand({}, cell);
    // The land is modified before the buildings are added, or their amounts would pass through the
    // modifiers twice. An inactive resource stays in the list with 0.
    for (auto& [id, amount] : yields) // good soil counts for it under whatever type it is booked
        amount = cell.Resource(id).Active() ? modified(amount, id, SocietyController::DefaultSourceTypeId) : 0;
    for (const auto& building : cell.AssignedTasks())
        if (building->Task().IsImprovement)
            for (const auto& [id, price] : building->Task().Prices)
                yields[id] += modified(TaskYield::OfBuilding(*building, id, price), id, sourceTypeId);
    return yields;
}

Amounts SocietyContext::GetAllProductedResoures(bool forText, const CellContext* cellForTaxes) const
{
    const std::vector<CellContext*> cells = GetSocietyCells();
    return GetProductedResoures({cells.begin(), cells.end()}, forText, cellForTaxes);
}

Amounts SocietyContext::GetCellProductedResoures(const CellContext& cell, bool forText,
                                                 const CellContext* cellForTaxes) const
{
    return GetProductedResoures({&cell}, forText, cellForTaxes);
}

// Adds up the prices set in each assigned task, whatever its kind, without the modifiers of the
// cell.
Amounts SocietyContext::CollectResourcesFromAllTasks(bool forText, const CellContext* cellForTaxes) const
{
    ProductionSum sum(forText, cellForTaxes);
    for (const CellContext* cell : GetSocietyCells())
        for (const auto& task : cell->AssignedTasks())
            sum.Add(task->Task().Prices);
    return sum.InOrder();
}

// Gives no value, rather than an empty list, for independent or friendly societies and for
// controlled ones on the city map. A dependent society counts with its dues alone, rounded anew
// for text: with dues of 0.5, 1.3 becomes 0.65 and then 0.6.
std::optional<Amounts> SocietyContext::GetAllBonusProductedResoures(bool forText) const
{
    if (IsIndependent() || (IsControlled() && IsOnCityMap()) || PlayerRelationship().IsFriendly())
        return {};
    Amounts amounts = GetAllProductedResoures(forText);
    if (IsDependent())
        for (auto& [id, amount] : amounts) {
            amount *= SocietyController::DependentSocietyDues;
            if (forText)
                amount = RoundProductivityForText(amount);
        }
    return amounts;
}
