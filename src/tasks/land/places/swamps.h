#pragma once

#include "tasks/framework/task_template_source.h"
#include "tasks/framework/task_yield.h"

/// Marks a swamp of the city map, and offers to drain it.
class SwampTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_swamp_name";
    static constexpr int TaskDuration = 4;
    static constexpr float FoodBonus = 0.1f; // no rule reads it: the land has its own yields

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(SwampTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Land and buildings yield less until it is filled in.
class DeepQuagmireTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_deepquagmire_name";
    static constexpr int TaskComplexity = 4; // of filling it in
    static constexpr float DebuffValue = 0.2f;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(DeepQuagmireTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// A swamp in a region. Its people and its deposits ask for the task themselves; whoever brings it lowers the cell's
/// population modifier, and draining gives that back.
class SwampRegionTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_swamp_name";
    static constexpr int ResourceDebuff = TaskYield::SwampDebuff, PopulationDebuff = 20; // percent

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(SwampRegionTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Draining it. That goes on only while somebody works at it.
class SwampRegionClearingTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_swamp_clearing_name";
    static constexpr int BasicDuration = 3;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(SwampRegionClearingTaskTemplate, (TaskTemplateSource), (), (), ())
};
