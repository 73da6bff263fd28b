#pragma once

#include "tasks/framework/task_template_source.h"

/// A blessed hill. Its culture grows by a percent, and then by an amount.
class ThothLandTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_thoth_land_name";
    static constexpr int CultureModifier = 50, CultureBonus = 1;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(ThothLandTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Rock carvings that bear one visit: for culture, or for maat.
class PetroglyphTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_petroglyph_name";

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(PetroglyphTaskTemplate, (TaskTemplateSource), (), (), ())
};
