#pragma once

#include "tasks/framework/task_template_source.h"

/// Marks each cell of the peoples that have allied against the player, and offers to divide them.
class EnemyUnionTaskTemplate : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_enemy_union_name";

    /// The button shows the price of today for as long as the task stands.
    static std::shared_ptr<EnemyUnionTaskTemplate> AtTodaysCost();

    TaskTemplate CreateTemplate() override;

private:
    float _breakUnionCost = 0;

    BOOST_DESCRIBE_CLASS(EnemyUnionTaskTemplate, (TaskTemplateSource), (), (), (_breakUnionCost))
};
