#pragma once

#include "tasks/framework/task_template.h"

class StrategicImprovementContext;

/// The work on the next level of what the people of a land cell have built up.
class StrategicImprovementUpgradeTaskTemplate : public TaskTemplateSource {
public:
    static constexpr std::string_view TaskName = "UpgradeStrategicImprovement";

    StrategicImprovementUpgradeTaskTemplate() = default;
    StrategicImprovementUpgradeTaskTemplate(const CellContext& cell, const StrategicImprovementContext& improvement);

    TaskTemplate CreateTemplate() override;
    bool CanRestore() const override { return FindImprovement(); }

private:
    StrategicImprovementContext* FindImprovement() const;

    std::string _cellId, improvementId;

    BOOST_DESCRIBE_CLASS(StrategicImprovementUpgradeTaskTemplate, (TaskTemplateSource), (), (),
                         (_cellId, improvementId))
};
