#pragma once

#include "core/base/ordered_map.h"
#include "tasks/improvements/buildings/improvement_kind.h"

// What a standing building yields and costs, and what changes that. Whatever stops a building and lets it
// work again goes by Price and Upkeep, so that nothing it has gained meanwhile is lost.

namespace Improvements {

/// The yield of one worker: the kind's own, what the realm has learnt since, and this building's upgrades.
float Price(const Improvement& improvement, const CellTask& building, std::string_view resourceId);
float Upkeep(const Improvement& improvement, const ResourceAmount& rent);
/// The name of the task that carries the upkeep of a building or wonder.
std::string UpkeepName(std::string_view ownerName, std::string_view resourceId);
/// Its line in the ledger; null when the cell has none.
SourceContext* UpkeepLine(const CellContext& cell, std::string_view ownerName, std::string_view resourceId);
/// For a building that is about to be put on its cell.
void GiveYields(const Improvement& improvement, CellTask& building);
/// Without an id the realm pays.
void SetUpkeepPayer(const CellContext& cell, const Improvement& improvement, const std::string& societyId);
/// Takes back what AddSourceToResourceEffect has done for the task of that name.
void RemoveUpkeep(CellContext& cell, std::string_view ownerName, const std::vector<ResourceAmount>& rents);

}

/// Makes the realm pay for the building or wonder that fires it, each turn, worked or not.
class AddSourceToResourceEffect : public Effect {
public:
    explicit AddSourceToResourceEffect(std::vector<ResourceAmount> resources) : _resources(std::move(resources)) {}

protected:
    void ResolveEffect() override;

private:
    std::vector<ResourceAmount> _resources;
};

/// Blocks one building, so that it neither yields nor costs anything, or lifts the block.
class ChangeImprovementCostEffect : public Effect {
public:
    /// The cell's top building.
    ChangeImprovementCostEffect(bool toOriginalValues, bool reducePopulationLimit)
        : _toOriginalValues(toOriginalValues), _reducePopulationLimit(reducePopulationLimit)
    {
    }
    ChangeImprovementCostEffect(const Improvement& improvement, bool toOriginalValues, bool reducePopulationLimit)
        : ChangeImprovementCostEffect(toOriginalValues, reducePopulationLimit)
    {
        _improvement = improvement.Id;
    }

protected:
    void ResolveEffect() override;

private:
    std::string _improvement; // empty for the top one
    bool _toOriginalValues;
    bool _reducePopulationLimit; // as a ruin and its repair do
};

/// Scales the yields and the upkeep of all buildings of the cell that are not blocked. A task that lowers the
/// yields holds them down until it sets them back; of several such tasks the last one to go does that.
class ChangeAllImprovementsCostEffect : public Effect {
public:
    /// By resource id.
    using Factors = OrderedMap<std::string, float>;

    /// Both are factors: 0 and 1 stop the work and keep the upkeep.
    ChangeAllImprovementsCostEffect(float productionPercent, float consumptionPercent);
    explicit ChangeAllImprovementsCostEffect(Factors resourcesModifier)
        : _getResourcesModifierFunc([resourcesModifier](CellContext&) { return resourcesModifier; })
    {
    }
    explicit ChangeAllImprovementsCostEffect(std::function<Factors(CellContext& cell)> getResourcesModifier)
        : _getResourcesModifierFunc(std::move(getResourcesModifier))
    {
    }

protected:
    void ResolveEffect() override;

private:
    std::function<Factors(CellContext&)> _getResourcesModifierFunc;
    float _consumptionPercent = 1;
};

/// Upgrades a building: each of its workers yields that much more for as long as it stands.
class ChangeImprovementProductivity : public Effect {
public:
    ChangeImprovementProductivity(std::string improvementId, std::vector<ResourceAmount> resources)
        : _improvementId(std::move(improvementId)), _resources(std::move(resources))
    {
    }

protected:
    void ResolveEffect() override;

private:
    std::string _improvementId;
    std::vector<ResourceAmount> _resources;
};

/// A great man's order to work without rest. The cell yields half as much again for ever.
class UltimateOrderTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_ultimate_order_name";
    static constexpr int Percent = 50;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(UltimateOrderTaskTemplate, (TaskTemplateSource), (), (), ())
};
