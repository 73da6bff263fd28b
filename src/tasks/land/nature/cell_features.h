#pragma once

#include "tasks/framework/task_template_source.h"
#include "tasks/framework/task_yield.h"

/// A deposit that raises the production of its cell and of the improvements there.
class FlintTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_flint_name";
    static constexpr float ProductivityModifier = 0.2f;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(FlintTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// The same on the shore, richer.
class GoodClayTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_goodclay_name";
    static constexpr float ProductBonus = 0.5f;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(GoodClayTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// A passing gift of the river god: all yields of the cell rise for some turns.
class HapiTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_hapi_present_name";
    static constexpr float Bonus = TaskYield::HapiBonus;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(HapiTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Marks the cell on which a hard time is felt.
class HardTimeTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_hard_time_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(HardTimeTaskTemplate, (TaskTemplateSource), (), (), ())
};
