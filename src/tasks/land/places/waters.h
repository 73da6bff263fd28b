#pragma once

#include "tasks/framework/task_template_source.h"

/// Rapids, in which a worker drowns now and then.
class CataractTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_cataract_name";
    static constexpr int ChanceToKillWorker = 1; // percent a turn

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(CataractTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// A holy place in the river. It brings maat, and more to those who pray there.
class RiverGodTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_rivergod_name";
    static constexpr auto BonusResourceType = "authority";
    static constexpr float ProductivityBonus = 1, AuthorityWorshipBonus = 1;

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(RiverGodTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// A dry valley. Expeditions and trade read from its task how much more they bring there.
class WadiTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_wadi_name";
    static constexpr int MinBonus = 20, MaxBonus = 40;

    explicit WadiTaskTemplate(float bonus = MinBonus) : _bonus(bonus) {}

    TaskTemplate CreateTemplate() override;

private:
    float _bonus; // percent

    BOOST_DESCRIBE_CLASS(WadiTaskTemplate, (TaskTemplateSource), (), (), (_bonus))
};

/// Pearl beds off the coast.
class PearlsTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_pearls_name";
    static constexpr int BasicAmount = 2; // luxury for each worker

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(PearlsTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// Diving deeper brings more, and may cost a diver. It ends when the last one leaves.
class PearlsUpgradeTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_varnu_pearls_upgrade_name";
    static constexpr int BonusAmount = 3;        // luxury for each worker
    static constexpr int ChanceToKillWorker = 2; // percent a turn

    static std::string GetEffectText();
    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(PearlsUpgradeTaskTemplate, (TaskTemplateSource), (), (), ())
};
