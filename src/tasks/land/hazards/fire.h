#pragma once

#include "tasks/framework/task_template_source.h"

/// A cell that burns. What the fire does each turn is up to its run of the event "RandomFireExecute".
class FireTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_fire_name";
    /// In percent, for each turn.
    static constexpr int ChanceKillWorker = 10, ChanceDamage = 25, ChancePropagation = 25, ChanceDamping = 15,
                         ChanceFightFire = 25;

    /// One draw against such a chance.
    static bool Roll(int chance);

    TaskTemplate CreateTemplate() override;

    BOOST_DESCRIBE_CLASS(FireTaskTemplate, (TaskTemplateSource), (), (), ())
};

/// The fight against it. Meanwhile the cell yields nothing, and its top building costs nothing.
class ExtinguishFireTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_extinguish_fire_name";

    explicit ExtinguishFireTaskTemplate(int chance = FireTaskTemplate::ChanceFightFire) : _chanceToFightFire(chance) {}

    TaskTemplate CreateTemplate() override;

private:
    int _chanceToFightFire;

    BOOST_DESCRIBE_CLASS(ExtinguishFireTaskTemplate, (TaskTemplateSource), (), (), (_chanceToFightFire))
};
