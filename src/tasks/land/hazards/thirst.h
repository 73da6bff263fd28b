#pragma once

#include "tasks/framework/task_template_source.h"
#include "tasks/framework/task_yield.h"

/// A region whose well has run dry. The rules of deposits, societies and expeditions look for it by its name.
class DriedWellTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_dried_well_name";
    static constexpr int Debuff = TaskYield::DriedWellDebuff;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(DriedWellTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Digging for water, which grows likelier with every turn. The cell yields nothing meanwhile.
class DriedWellFixingTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_dried_well_fixing_name";
    static constexpr int BasicChance = 20, ProgressChance = 1; // percent

    static std::string GetEffectText(const CellContext& cell, int progress);

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(DriedWellFixingTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// A drought of one cell. No rule starts it; a saved game may hold it.
class DroughtTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_drought_name";

    explicit DroughtTaskTemplate(float debuff = 0) : _debuff(debuff) {}

    TaskTemplate CreateTemplate() override;

private:
    float _debuff; // the share of the food that is lost

    BOOST_DESCRIBE_CLASS(DroughtTaskTemplate, (TaskTemplateSource), (), (), (_debuff))
};
