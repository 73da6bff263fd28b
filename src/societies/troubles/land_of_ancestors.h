#pragma once

#include "tasks/framework/task_template_source.h"

/// Where a people of the city map comes from. They do not outlive its loss.
class LandOfAncestorsTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_land_of_ancestors_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(LandOfAncestorsTaskTemplate, (TaskTemplateSource), (), (), ())
};
