#pragma once

#include "tasks/framework/task_template_source.h"

/// Level ground, on which houses hold more people. It can be widened once.
class FlatPlaceTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_flat_place_name";
    static constexpr int PopulationModifier = 25; // percent, and as much again when it is widened

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(FlatPlaceTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// That work. Land and buildings yield nothing meanwhile.
class FlatPlaceExtendingTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_flat_place_extend_name";
    static constexpr int Duration = 8;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(FlatPlaceExtendingTaskTemplate, (TaskTemplateSource), (), (), ())
};
