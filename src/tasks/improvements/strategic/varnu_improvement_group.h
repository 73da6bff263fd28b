#pragma once

#include "tasks/framework/task_template_source.h"

/// Marks a land cell whose strategic improvements share one icon.
class VarnuImprovementGroup : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_improvement_group_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(VarnuImprovementGroup, (TaskTemplateSource), (), (), ())
};
