#pragma once

#include "tasks/framework/task_template_source.h"

/// A worker helps a region of the realm to thrive: what it has built up grows every turn.
class ImproveRegionPopulation : public TaskTemplateSource {
public:
    static constexpr std::string_view TaskName = "task_improve_region_population_name";
    static constexpr float BonusIncrement = 0.05f;

    ImproveRegionPopulation() = default;
    explicit ImproveRegionPopulation(const CellContext& cell);

    TaskTemplate CreateTemplate() override;

    static bool CanAssign(const CellContext& cell);
    static std::string GetDescription(const CellContext& cell);

private:
    std::string _workerAnimation; // not saved: the task keeps it

    BOOST_DESCRIBE_CLASS(ImproveRegionPopulation, (TaskTemplateSource), (), (), ())
};
