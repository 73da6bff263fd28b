/*
 * Builds the task templates for two crimes that lower the productivity of a cell. Both go through
 * one helper, which pairs the loss on assignment with an equal gain on removal, and then add their
 * own text and player ability. Executing the official lowers authority, takes the task off and
 * then runs an event that reports it. Repairing hands the stored costs, names and time to a repair
 * effect, while its text and condition ask the kind again whenever they are evaluated.
 */
#include "tasks/land/hazards/crimes.h"

#include "events/random/troubles/corruption.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<CorruptionTaskTemplate>();
template const ClassInfo& ClassOf<DespoiledTaskTemplate>();

namespace {

// The same percentLost is subtracted on assignment and added on removal, so the two cancel out:
// with 50 the modifier goes down by 50 and later up by 50. Change one side only and the cell keeps
// a lasting error.
TaskTemplate Crime(const char* name, const char* iconId, int percentLost)
{
    return TaskTemplate()
        .Name(name)
        .WithParameters({.Endless = true, .TaskIconId = iconId, .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredOnAssign(), .Effect = ChangeCellProductivityModifier(-percentLost)})
        .RemovedRule({.Effect = ChangeCellProductivityModifier(percentLost)});
}

}

TaskTemplate CorruptionTaskTemplate::CreateTemplate()
{
    // The debuff is copied into the lambda, which runs long after this method has returned.
    const auto tellOfExecution = [debuff = _executeDebuff](CellContext&, CellTaskContext&) {
        using Result = Events::RandomCorruptionResult;
        const auto run = GameContext::Current().RunClonedEvent(ClassOf<Result>().Name, nullptr);
        // The cast yields null both for no event and for one of another type, and then nothing is
        // filled in. The fields are set on the run that was returned, not on the registered event.
        if (const auto result = std::dynamic_pointer_cast<Result>(run)) {
            result->Mode = Result::Executed;
            result->ExecuteDebuff = debuff;
        }
    };
    // The debuff is stored as a positive number and negated here, so the default of 1 becomes -1
    // authority. The report hangs on the removal through Then.
    return Crime(TaskName, "icon_noble", PercentLost)
        .Text(LM("task_corruption_text", PercentLost))
        .ActivatedAbility({.Name = "ability_corruption_execute_name",
                           .Text = LM("ability_corruption_execute_text", MathUtility::ToShortText(_executeDebuff)),
                           .Effect = CompoundEffect({AddAbsoluteResourceModifier("authority", -_executeDebuff),
                                                     RemoveTaskEffect(TaskName).Then(tellOfExecution)}),
                           .BeginsWork = false});
}

DespoiledTaskTemplate::DespoiledTaskTemplate(Repair::Costs repairCosts, std::string improvementId,
                                             std::string buildingName, int robberedItemType, int repairTime)
    : _repairCosts(std::move(repairCosts)), _robberedItemNameKey(std::move(improvementId)),
      _robberedItemName(std::move(buildingName)), _isImprovement(robberedItemType), _repairTime(repairTime)
{
}

TaskTemplate DespoiledTaskTemplate::CreateTemplate()
{
    // The callbacks hold this handle, so they can still read the costs when the interface asks for
    // them later.
    const auto kind = Shared(this);
    return Crime(TaskName, "icon_despoiled", Repair::PercentLost)
        .Text(LM("task_despoiled_text", LM(_robberedItemName), Repair::PercentLost))
        .ActivatedAbility(
            {.Name = "ability_despoiled_repair_name",
             .DynamicText = [kind](const IEffectSource& ability) { return kind->RepairText(*ability.Cell()); },
             .Condition = [kind](CellContext&) { return kind->HasResources(); },
             .Effect = RepairRobberedHouseEffect(_robberedItemNameKey, _robberedItemName, _repairCosts, _isImprovement,
                                                 _repairTime)});
}

// Uses the same HasResources test as the ability's condition, so the locked hint shows just when
// the repair can't be paid for.
std::string DespoiledTaskTemplate::RepairText(const CellContext& cell) const
{
    return LM("ability_despoiled_repair_start_text", LM(_robberedItemName),
              cell.CityCell() ? LM("ability_despoiled_repair_start_description_city_text")
                              : LM("ability_despoiled_repair_start_description_varnu_text"),
              Repair::GetRepairCostText(_repairCosts), _repairTime,
              HasResources() ? "" : LM("random_pharaoh_button_text_locked"));
}
