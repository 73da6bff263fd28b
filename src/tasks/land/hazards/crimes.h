#pragma once

#include "tasks/improvements/buildings/repairs.h"

// Both take half of what their cell yields, and give it back however they leave.

/// A corrupt official. Executing him costs maat for ever.
class CorruptionTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_corruption_name";
    static constexpr int PercentLost = 50;

    explicit CorruptionTaskTemplate(int transferCultureDebuff = 0, int executeDebuff = 1)
        : _transferCultureDebuff(transferCultureDebuff), _executeDebuff(executeDebuff)
    {
    }

    TaskTemplate CreateTemplate() override;

private:
    int _transferCultureDebuff;
    int _executeDebuff; // maat a turn

    BOOST_DESCRIBE_CLASS(CorruptionTaskTemplate, (TaskTemplateSource), (), (), (_transferCultureDebuff, _executeDebuff))
};

/// A building, a wonder or the works of a region that robbers have been through. It stays until it is repaired.
class DespoiledTaskTemplate : public TaskTemplateSource {
public:
    using Repair = RepairRobberedHouseTaskTemplate;
    static constexpr auto TaskName = "task_despoile_name";
    static constexpr float ProductuonDebuff = Repair::PercentLost / 100.0f;

    DespoiledTaskTemplate() = default;
    DespoiledTaskTemplate(Repair::Costs repairCosts, std::string improvementId, std::string buildingName,
                          int robberedItemType, int repairTime);

    TaskTemplate CreateTemplate() override;
    bool HasResources() const { return Repair::CanPay(_repairCosts); }

private:
    std::string RepairText(const CellContext& cell) const;

    Repair::Costs _repairCosts;
    std::string _robberedItemNameKey;
    std::string _robberedItemName;              // a key; in older games the words
    int _isImprovement = Repair::OfImprovement; // a RobberedItemType, despite its name
    int _repairTime = 1;

    BOOST_DESCRIBE_CLASS(DespoiledTaskTemplate, (TaskTemplateSource), (), (),
                         (_repairCosts, _robberedItemNameKey, _robberedItemName, _isImprovement, _repairTime))
};
