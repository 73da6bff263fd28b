/*
 * Builds the task that shows the work on the next level of a strategic improvement. The kind keeps
 * only the ids of the cell and the improvement and looks both up in the current game each time, so
 * it can be saved and holds no pointer that could go stale. The same lookup decides whether a
 * saved task can be restored.
 */
#include "tasks/improvements/strategic/strategic_improvement_upgrade.h"

#include "core/base/describe.h"
#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "tasks/framework/task_yield.h"
#include "world/resource_texts.h"

template const ClassInfo& ClassOf<StrategicImprovementUpgradeTaskTemplate>();

StrategicImprovementUpgradeTaskTemplate::StrategicImprovementUpgradeTaskTemplate(
    const CellContext& cell, const StrategicImprovementContext& improvement)
    : _cellId(cell.ID()), improvementId(improvement.Id())
{
}

StrategicImprovementContext* StrategicImprovementUpgradeTaskTemplate::FindImprovement() const
{
    const CellContext* cell = GameContext::Current().FindCell(_cellId);
    if (!cell)
        return nullptr;
    const auto& improvements = cell->StrategicImprovements().Items();
    // The projection calls Id through the smart pointers that hold the items.
    const auto found = std::ranges::find(improvements, improvementId, &StrategicImprovementContext::Id);
    return found == improvements.end() ? nullptr : found->get();
}

TaskTemplate StrategicImprovementUpgradeTaskTemplate::CreateTemplate()
{
    return TaskTemplate().DynamicText([kind = Shared(this)](CellTaskContext& work, CellContext& cell) -> std::string {
        const StrategicImprovementContext* improvement = kind->FindImprovement();
        // The improvement may be gone by the time the text is asked for; the text is then empty.
        if (!improvement)
            return {};
        const std::string progress = LM("strategic_improvement_" + improvement->Id() + "_progress");
        const std::string price = ResourceTexts::Grouped("-", TaskYield::CostsOf(work.Task()));
        // The level shown is the one being worked towards: at level 2 the text says 3.
        return LM("ui_strategic_improvements_progress", improvement->Name(), improvement->Level() + 1, progress,
                  improvement->BonusText(cell.BonusFromFortress()), improvement->CostText(price, work.TurnsLeft()));
    });
}
