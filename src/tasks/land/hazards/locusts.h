#pragma once

#include "tasks/framework/task_template_source.h"

/// A swarm that sits on one cell for a turn. No rule brings it; a saved game may hold it.
class LocustTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_locust_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(LocustTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Driving it off saves a share of the cell's yields.
class ExterminateLocustTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_exterminate_locust_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(ExterminateLocustTemplate, (TaskTemplateSource), (), (), ())
};
