#pragma once

#include "tasks/framework/task_template_source.h"

/// A band that lives on the high ground, and may be won over.
class SavagesTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_savages_name";
    static constexpr float Chance = 50; // percent a turn
    static constexpr int People = 1;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(SavagesTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Fishing grounds off the coast.
class SeaFishTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_sea_fish_name";
    static constexpr int BasicAmount = 5; // food for each worker

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(SeaFishTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// More people live in the region, for good.
class BloomingRegionTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_blooming_region_name";
    static constexpr int PopulationBuff = 30; // percent

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(BloomingRegionTaskTemplate, (TaskTemplateSource), (), (), ())
};
