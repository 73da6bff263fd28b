#pragma once

#include "tasks/framework/task_template_source.h"

/// The craftsmen's three plans for a building. It waits until one is chosen, or the building is gone.
class SelectImprovementUpgradeTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_select_improvement_upgrade_name";

    SelectImprovementUpgradeTaskTemplate() = default;
    /// What the plans bring is fixed now, by the price of a worker.
    SelectImprovementUpgradeTaskTemplate(std::string improvementId, std::string upgradeName);

    TaskTemplate CreateTemplate() override;

private:
    std::string _upgradeName; // the key of its title
    std::string _improvementId;
    float _workerFoodCost = 0;

    BOOST_DESCRIBE_CLASS(SelectImprovementUpgradeTaskTemplate, (TaskTemplateSource), (), (),
                         (_upgradeName, _improvementId, _workerFoodCost))
};
