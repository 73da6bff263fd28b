/*
 * Builds the tasks of a dry well, of the digging that may end it, and of a drought. The button on
 * the well starts the digging, which locks the cell's resources and tries for water every turn;
 * success removes both tasks. One chance formula serves the roll and both texts, so the player
 * reads the odds that are rolled. The drought stands apart and only lowers the food of its cell.
 */
#include "tasks/land/hazards/thirst.h"

#include "tasks/land/hazards/hazard.h"

template const ClassInfo& ClassOf<DriedWellTaskTemplate>();
template const ClassInfo& ClassOf<DriedWellFixingTaskTemplate>();
template const ClassInfo& ClassOf<DroughtTaskTemplate>();

namespace {

using Digging = DriedWellFixingTaskTemplate;

constexpr auto WellIcon = "icon_ouring";

int ChanceOfWater(const CellContext& cell, int progress)
{
    // Threat is taken off in percentage points: 10 of progress at threat 5 give 20 + 10 - 5 = 25.
    // Only the top is capped, so a high threat can bring the result to zero or below, which no
    // draw from 1 upwards meets.
    return std::min(100, Digging::BasicChance + progress * Digging::ProgressChance - cell.ThreatLevel());
}

bool FindsWater(const CellContext& cell)
{
    // A cell without the digging finds nothing, and the null check has to stand before Progress is
    // read.
    const auto digging = cell.GetTask(Digging::TaskName);
    return digging && ChanceOfWater(cell, digging->Progress) >= Global::Random(1, 101);
}

}

TaskTemplate DriedWellTaskTemplate::CreateTemplate()
{
    const auto digText = [](const IEffectSource& ability) {
        // Nothing has been dug yet when the button is shown, so it quotes the chance at progress
        // 0.
        return LM("ability_dried_well_fix_text", Digging::GetEffectText(*ability.Cell(), 0));
    };
    return TaskTemplate()
        .Name(TaskName)
        .Text(LM("task_varnu_dried_well_text", Debuff))
        .WithParameters({.Endless = true, .TaskIconId = WellIcon, .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false})
        .ActivatedAbility(
            {.Name = "ability_dried_well_fix", .DynamicText = digText, .Effect = Hazards::Start<Digging>()});
}

std::string DriedWellFixingTaskTemplate::GetEffectText(const CellContext& cell, int progress)
{
    return LM("ability_dried_well_fix_effect", ChanceOfWater(cell, progress), ProgressChance);
}

TaskTemplate DriedWellFixingTaskTemplate::CreateTemplate()
{
    const SendNotificationEffect tell(LM("task_varnu_dried_well_fixing_completed"), WellIcon, "menu_green");
    // The unlocking hangs on the removal of the task and not on success, so a digging that is
    // given up frees the resources too.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](CellTaskContext& task, CellContext& cell) {
            return LM("task_varnu_dried_well_fixing_text", GetEffectText(cell, task.Task().Progress));
        })
        .WithParameters({.Endless = true,
                         .CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_hoe",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_exploring"})
        .AssignRule({.WorkerRequired = false})
        .RemovedRule({.Effect = UnlockCellResourcesEffect()})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = LockCellResourcesEffect()})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = FindsWater,
                           .Effect = CompoundEffect(
                               {tell, RemoveTaskEffect(TaskName), RemoveTaskEffect(DriedWellTaskTemplate::TaskName)})});
}

TaskTemplate DroughtTaskTemplate::CreateTemplate()
{
    // The sign of _debuff does not matter here: 0.3 and -0.3 both leave 0.7 of the food, and the
    // default 0 leaves all of it.
    const ResourceModifiers lessFood{{"food", {.MultiplyModifier = 1 - std::abs(_debuff)}}};
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([percent = MathUtility::ToShortText(_debuff * 100)](CellTaskContext& task, CellContext&) {
            return LM("task_drought_text_tooltip", percent, task.TurnsLeft());
        })
        .WithParameters({.PassiveEffect = true, .TaskIconId = "icon_spike", .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Effect = ChangeModifierModifiersEffect(TaskName, lessFood, {"cells"})});
}
