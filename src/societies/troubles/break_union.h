#pragma once

#include "tasks/framework/task_template_source.h"

/// Envoys sow distrust in the hostile union. Each turn costs luxury, and each may be its last.
class BreakEnemyUnionTaskTemplate : public TaskTemplateSource {
public:
    static constexpr std::string_view TaskName = "task_break_enemy_union_name";
    static constexpr float BreakPossibility = 5; // percent a turn

    explicit BreakEnemyUnionTaskTemplate(float breakUnionCost = 0) : _breakUnionCost(breakUnionCost) {}

    TaskTemplate CreateTemplate() override;
    /// Puts the task on the cell, at today's cost.
    static void Begin(CellContext& cell);

    /// For each worker and turn.
    static float GetBreakUnionCost();
    /// The chance, and that cost.
    static std::string GetDescription(float cost);

private:
    float _breakUnionCost;

    BOOST_DESCRIBE_CLASS(BreakEnemyUnionTaskTemplate, (TaskTemplateSource), (), (), (_breakUnionCost))
};
