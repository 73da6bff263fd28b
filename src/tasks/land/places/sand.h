#pragma once

#include "tasks/framework/task_template_source.h"
#include "tasks/framework/task_yield.h"

/// Sand on a district of the city. Land and buildings yield less until it is dug away.
class SandLandTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_sand_land_name";
    static constexpr int ResourceDebuff = 20; // percent

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(SandLandTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Sand in a region. Its people and its deposits ask for the task themselves.
class SandRegionTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_sand_name";
    static constexpr int ResourceDebuff = TaskYield::SandDebuff;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(SandRegionTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Digging it away. Once begun, that goes on by itself.
class SandRegionClearingTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_sand_clearing_name";
    static constexpr int BasicDuration = 4;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(SandRegionClearingTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// A storm over one cell, which takes that amount of its food and production. Only saved games hold it.
class SandstormTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_sandstorm_name";

    explicit SandstormTaskTemplate(float debuff = 0) : _debuff(debuff) {}

    TaskTemplate CreateTemplate() override;

private:
    float _debuff;

    BOOST_DESCRIBE_CLASS(SandstormTaskTemplate, (TaskTemplateSource), (), (), (_debuff))
};

/// Rain over one cell, which adds that share to its food. Only saved games hold it.
class SaharaRainsTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_saharaRains_name";

    explicit SaharaRainsTaskTemplate(float buff = 0) : _buff(buff) {}

    TaskTemplate CreateTemplate() override;

private:
    float _buff;

    BOOST_DESCRIBE_CLASS(SaharaRainsTaskTemplate, (TaskTemplateSource), (), (), (_buff))
};
