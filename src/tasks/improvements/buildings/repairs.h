#pragma once

#include "core/base/ordered_map.h"
#include "tasks/framework/effect.h"
#include "tasks/framework/task_template_source.h"

/// Makes good what robbers have done to a cell. It goes on without workers, and then costs nothing.
class RepairRobberedHouseTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "ability_despoiled_repair_inprogress_name";
    /// What the robbery has taken of the cell's yields.
    static constexpr int PercentLost = 50;
    /// Saved as a number.
    enum RobberedItemType { OfImprovement, OfTomb, OfStrategicImprovement };
    /// For each turn and worker, by resource id.
    using Costs = OrderedMap<std::string, float>;

    RepairRobberedHouseTaskTemplate() = default;
    RepairRobberedHouseTaskTemplate(std::string improvementId, std::string buildingName, Costs repairCosts,
                                    int robberedItemType);

    TaskTemplate CreateTemplate() override;
    bool HasResources() const { return CanPay(_repairCosts); }
    static bool CanPay(const Costs& costs);
    static std::string GetRepairCostText(const Costs& costs);

private:
    std::string WorkerAnimation() const;
    std::string Text(const CellTaskContext& task) const;

    std::string _improvementId;
    int _isImprovement = OfImprovement;     // a RobberedItemType, despite its name
    std::string _robberedItemLocalizedName; // a key, despite its name; in older games the words
    Costs _repairCosts;
    std::string _workerAnimation;

    BOOST_DESCRIBE_CLASS(RepairRobberedHouseTaskTemplate, (TaskTemplateSource), (), (),
                         (_improvementId, _isImprovement, _robberedItemLocalizedName, _repairCosts, _workerAnimation))
};

class RepairRobberedHouseEffect : public Effect {
public:
    RepairRobberedHouseEffect(std::string improvementId, std::string buildingName,
                              RepairRobberedHouseTaskTemplate::Costs repairCosts, int robberedItemType, int repairTime)
        : _improvementId(std::move(improvementId)), _buildingName(std::move(buildingName)),
          _repairCosts(std::move(repairCosts)), _robberedItemType(robberedItemType), _repairTime(repairTime)
    {
    }

protected:
    void ResolveEffect() override;

private:
    std::string _improvementId, _buildingName;
    RepairRobberedHouseTaskTemplate::Costs _repairCosts;
    int _robberedItemType, _repairTime;
};

/// Repairs of no building in particular. No rule starts them; a saved game may hold them.
class FixTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_fix_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(FixTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Starts them. That no rule is meant to is told in the log.
class FixEffect : public Effect {
public:
    explicit FixEffect(int turnCount) : _turnCount(turnCount) {}

protected:
    void ResolveEffect() override;

private:
    int _turnCount;
};
