/*
 * Runs the repair of a robbed building, tomb or strategic improvement as a task on its cell, and
 * defines a second, general repair task. RepairRobberedHouseEffect makes the task kind from its
 * own data, then sets the length and the prices on the new task. When the work is done, the task
 * tells the player and removes the despoiled task from the cell. The kind holds the costs as well,
 * since its text lists them and shows whether the realm can pay.
 */
#include "tasks/improvements/buildings/repairs.h"

#include "core/base/log.h"
#include "tasks/land/hazards/crimes.h"
#include "tasks/task_kind.h"
#include "world/resource_texts.h"

template const ClassInfo& ClassOf<RepairRobberedHouseTaskTemplate>();
template const ClassInfo& ClassOf<FixTaskTemplate>();

// Members are initialised in the order of their declaration. _workerAnimation must stay behind the
// id and the type, because WorkerAnimation() reads both.
RepairRobberedHouseTaskTemplate::RepairRobberedHouseTaskTemplate(std::string improvementId, std::string buildingName,
                                                                 Costs repairCosts, int robberedItemType)
    : _improvementId(std::move(improvementId)), _isImprovement(robberedItemType),
      _robberedItemLocalizedName(std::move(buildingName)), _repairCosts(std::move(repairCosts)),
      _workerAnimation(WorkerAnimation())
{
}

std::string RepairRobberedHouseTaskTemplate::WorkerAnimation() const
{
    const GameContext& game = GameContext::Current();
    if (const auto* building = FindIn(game.Improvements, _improvementId); building && _isImprovement == OfImprovement)
        return building->ProgressAnimationId;
    if (const auto* works = FindIn(game.StrategicImprovements, _improvementId);
        works && _isImprovement == OfStrategicImprovement)
        return works->WorkerAnimationId;
    // Also reached when the id is not found in the table that belongs to its type; such a repair
    // gets the common builder.
    return _isImprovement == OfTomb ? "work_man_tomb_builder" : "work_man_building";
}

bool RepairRobberedHouseTaskTemplate::CanPay(const Costs& costs)
{
    return GameContext::Current().ResourcesContext.CanPay(costs);
}

std::string RepairRobberedHouseTaskTemplate::GetRepairCostText(const Costs& costs)
{
    std::string list;
    // Costs are kept as positive numbers, so the minus sign is added for the text.
    for (const auto& [resourceId, amount] : costs)
        list += ResourceTexts::WithIcon("-" + MathUtility::ToShortText(MathUtility::UnsignedToFloor(amount, 10)),
                                        resourceId)
                + " ";
    return LM("ability_despoiled_repair_cost_text", list);
}

std::string RepairRobberedHouseTaskTemplate::Text(const CellTaskContext& task) const
{
    return LM("ability_despoiled_repair_inprogress_text", LM(_robberedItemLocalizedName),
              task.Cell().CityCell() ? LM("ability_despoiled_repair_inprogress_description_city_text")
                                     : LM("ability_despoiled_repair_inprogress_description_varnu_text"),
              GetRepairCostText(_repairCosts), Global::GetTurnsLeftString(task),
              HasResources() ? "" : LM("random_pharaoh_button_text_locked"));
}

TaskTemplate RepairRobberedHouseTaskTemplate::CreateTemplate()
{
    const SendNotificationEffect tell(LM("notification_despoiled_repaired_text", LM(_robberedItemLocalizedName)),
                                      "icon_building", "menu_green");
    // The text is asked for after this function has returned, so the callback captures
    // Shared(this) and not the bare pointer.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([kind = Shared(this)](CellTaskContext& task, CellContext&) { return kind->Text(task); })
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_building",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = _workerAnimation})
        .TriggeredAbility({.Effect = CompoundEffect({tell, RemoveTaskEffect(DespoiledTaskTemplate::TaskName)})});
}

void RepairRobberedHouseEffect::ResolveEffect()
{
    const auto kind = std::make_shared<RepairRobberedHouseTaskTemplate>(_improvementId, _buildingName, _repairCosts,
                                                                        _robberedItemType);
    // Length and prices are set on the task, not in the template. A cost of 5 becomes a price of
    // -5, so that work consumes what a building would yield.
    TaskTemplate::CreateTaskFrom(kind, Cell(), [this](CellTask& task) {
        task.Complexity = _repairTime;
        task.SourceTypeId = "repair";
        for (const auto& [resourceId, amount] : _repairCosts)
            task.Prices[resourceId] = -amount;
    });
    // Called once the prices are in place, so that the cell's figures include the repair.
    Cell().UpdateProductivity();
}

TaskTemplate FixTaskTemplate::CreateTemplate()
{
    // The modifier is timed to the assignment, so it does not wait for the repairs to end.
    return TaskTemplate()
        .Name(TaskName)
        .Text(LM("task_fix_text"))
        .WithParameters({.CancelableWhenEmpty = true, .TaskIconId = "icon_building", .TaskBackgroundId = "work_brown"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Effect = ChangeModifierModifiersEffect(
                               TaskName, {{"production", {.MultiplyModifier = 0.25f}}}, {"cells"})});
}

void FixEffect::ResolveEffect()
{
    // The log entry does not stop the effect; the task is still created, with the turn count as
    // its complexity.
    LogError("Fix effect");
    TaskTemplate::CreateTaskFrom<FixTaskTemplate>(Cell(), [this](CellTask& task) { task.Complexity = _turnCount; });
}
