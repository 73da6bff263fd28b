#pragma once

#include "tasks/framework/task_template_source.h"

/// Marks each cell of the peoples that have allied against the player, and offers to divide them.
class EnemyUnionTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_enemy_union_name";

    /// With the price of the day on which the union was formed.
    static std::shared_ptr<EnemyUnionTaskTemplate> AtTodaysCost();

    TaskTemplate CreateTemplate() override;

private:
    float _breakUnionCost = 0; // only kept in saved games: the button tells what is charged now

    BOOST_DESCRIBE_CLASS(EnemyUnionTaskTemplate, (TaskTemplateSource), (), (), (_breakUnionCost))
};
