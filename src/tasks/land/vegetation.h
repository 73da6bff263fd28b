#pragma once

#include "tasks/framework/task_template_source.h"

/// A grove on high ground. It adds to the production of each worker until it is felled.
class AcaciaTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_acacia_name";
    static constexpr float ProductionBonus = 0.2f;
    static constexpr int ProductBonus = 12, TaskDuration = 4; // of felling it

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(AcaciaTaskTemplate, (TaskTemplateSource), (), (), ())
};
