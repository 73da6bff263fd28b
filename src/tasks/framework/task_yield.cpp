/*
 * Works out what a price of a task comes to once the region, the building, the realm and the
 * society are counted in. Yields go through OfDeposit or OfBuilding, while CostsOf picks out the
 * costs and passes them through Discounted. Nothing is stored here: the cell, the task and the
 * game's modifiers are read at each call, so the same price can give another amount later.
 */
#include "tasks/framework/task_yield.h"

#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "world/task_names.h"

namespace {

// The factors multiply: a cell with both the dried well and the sand keeps 0.7 * 0.8 = 0.56 of its
// yield.
constexpr struct {
    std::string_view TaskName;
    float Factor;
} RegionFactors[] = {
    {"task_varnu_dried_well_name", 1 - TaskYield::DriedWellDebuff / 100},
    {"task_varnu_swamp_name", 1 - TaskYield::SwampDebuff / 100},
    {"task_varnu_sand_name", 1 - TaskYield::SandDebuff / 100},
    {"task_hapi_present_name", 1 + TaskYield::HapiBonus},
};

bool IsSneferuHouse(const std::string& taskName)
{
    // The size limit leaves room for at most five characters after the prefix of fourteen, so
    // longer names with the same start do not count.
    return taskName.starts_with("Sneferu_House_") && taskName.size() < 20;
}

bool IsTempleOrPalace(std::string_view improvementId)
{
    return IsOneOf(improvementId, {Consts::Builds::Temple, Consts::Builds::Palace});
}

}

float TaskYield::RegionFactor(const CellContext& cell)
{
    float factor = 1;
    for (const auto& [taskName, change] : RegionFactors)
        if (cell.HasTask(taskName))
            factor *= change;
    // Each house multiplies again, so with a bonus of 10 two houses give 1.1 * 1.1 = 1.21, not
    // 1.2.
    for (const auto& task : cell.AssignedTasks())
        if (IsSneferuHouse(task->Name()))
            factor *= 1 + Global::SneferuHouseBonus / 100.0f;
    return factor;
}

float TaskYield::OfDeposit(const CellTaskContext& deposit, float price, float societyModifier)
{
    const CellContext& cell = deposit.Cell();
    const CellTask& task = deposit.Task();
    // The region's bonus is added before the level multiplies: a bonus of 1 and a price of 2 at
    // level 3 make 9, and level 0 makes nothing.
    const float bonus = (cell.GetStrategicResourceBonusFromRegion() + price) * task.DevelopmentLevel;
    return RegionFactor(cell)
           * (Global::GlobalsEvent().InefficiencyModifier * (task.PassiveBonusModifier * bonus * societyModifier));
}

float TaskYield::OfBuilding(const CellTaskContext& building, std::string_view resourceId, float price,
                            float societyModifier)
{
    // Tasks from another source get neither the improvement's modifiers nor the temple bonus.
    if (building.Task().SourceTypeId != "builds")
        return price * building.Cell().ProductivityModifier() * societyModifier;
    return OfBuilding(building.Cell(), building.Name(), resourceId, price, societyModifier);
}

float TaskYield::OfBuilding(const CellContext& cell, std::string_view improvementId, std::string_view resourceId,
                            float price, float societyModifier)
{
    const float bonus = IsTempleOrPalace(improvementId) ? GameContext::Current().TempleBonusModifier() : 1;
    const TaskPriceModifiers modifiers =
        ImprovementModifiers::Of(improvementId).GetResourceModifierFor(resourceId, ImprovementModifiersType::Bonus);
    // Addition comes before multiplication: a price of 2 with +1 and a multiplier of 1.5 gives
    // 4.5.
    const float amount = bonus * ((modifiers.AddModifier + price) * modifiers.MultiplyModifier);
    return amount * cell.ProductivityModifier() * societyModifier;
}

float TaskYield::BuildingCostFactor(std::string_view improvementId)
{
    const GameContext& game = GameContext::Current();
    return game.ImprovementCostDiscount() * (IsTempleOrPalace(improvementId) ? game.TempleCostDiscount() : 1);
}

float TaskYield::Discounted(const CellTask& task, float cost)
{
    if (task.SourceTypeId != "building")
        return cost;
    if (task.Name == TaskNames::ImprovementProgress)
        return cost * BuildingCostFactor(task.TargetImprovementId);
    return task.Name == TaskNames::WonderProgress
               ? cost * (task.PriceModifier * GameContext::Current().WonderCostDiscount())
               : cost;
}

std::vector<ResourceAmount> TaskYield::CostsOf(const CellTask& task)
{
    std::vector<ResourceAmount> costs;
    // A negative price is a cost and is returned as a positive amount, so -3 becomes 3 before the
    // discount. Yields and zeros are left out.
    for (const auto& [resourceId, price] : task.Prices)
        if (price < 0)
            costs.push_back({resourceId, Discounted(task, -price)});
    return costs;
}
