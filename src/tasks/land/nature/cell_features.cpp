/*
 * Builds four tasks that mark a cell and need no worker. Flint and good clay share one helper that
 * multiplies production, the gift of Hapi multiplies all resources for a few turns, and the hard
 * time carries no effect of its own. The modifiers are registered under the name of the task that
 * brings them.
 */
#include "tasks/land/nature/cell_features.h"

#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<FlintTaskTemplate>();
template const ClassInfo& ClassOf<GoodClayTaskTemplate>();
template const ClassInfo& ClassOf<HapiTaskTemplate>();
template const ClassInfo& ClassOf<HardTimeTaskTemplate>();

namespace {

/// The task itself multiplies the production of its cell.
Effect::Create RaiseProduction(const char* taskName, float bonus)
{
    // The bonus is a share on top of the whole, hence the 1: a bonus of 0.2 gives the factor 1.2,
    // and 0.5 gives 1.5. Without it the bonus would cut production.
    return ChangeModifierModifiersEffect(taskName, {{"production", {.MultiplyModifier = 1 + bonus}}},
                                         ChangeModifierModifiersEffect::AllImprovements({"cells"}));
}

}

TaskTemplate FlintTaskTemplate::CreateTemplate()
{
    // The text spells out 20%, so a new ProductivityModifier needs a change here as well.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, auto&) { return LM("task_flint_text", "20%"); })
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true, .TaskIconId = "icon_stones", .TaskBackgroundId = "work_green"})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredOnAssign(), .Effect = RaiseProduction(TaskName, ProductivityModifier)});
}

TaskTemplate GoodClayTaskTemplate::CreateTemplate()
{
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, auto&) {
            // The 50 repeats ProductBonus as a percentage and has to be kept in step with it by
            // hand.
            return LM("task_goodclay_text", Global::GetIncomePercentPerTurnString(50, "production"));
        })
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true, .TaskIconId = "icon_clay", .TaskBackgroundId = "work_green"})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredOnSourceChanged(), .Effect = RaiseProduction(TaskName, ProductBonus)});
}

TaskTemplate HapiTaskTemplate::CreateTemplate()
{
    // On the land map the deposits there ask for the task themselves.
    const auto isCityCell = [](CellContext& cell) { return cell.CityCell(); };

    // Unlike its neighbours this task is not endless, so its text counts the turns left. The
    // condition guards only the modifier: outside the city the task still stands on the cell and
    // shows the same text.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](CellTaskContext& task, auto&) {
            return LM("task_hapi_present_name_text", Bonus * 100, Global::GetTurnsLeftString(task));
        })
        .Complexity(3)
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.PassiveEffect = true, .TaskIconId = "icon_offering", .TaskBackgroundId = "work_green"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Condition = isCityCell,
                           .Effect = ChangeModifierModifiersEffect(
                               TaskName, ChangeModifierModifiersEffect::AllResources(1 + Bonus), {"cells"})});
}

TaskTemplate HardTimeTaskTemplate::CreateTemplate()
{
    // There is no ability here, so the task does nothing by itself; being endless, it has no last
    // turn either.
    return TaskTemplate()
        .Name(TaskName)
        .Text(LM(TaskName))
        .AssignRule({.WorkerRequired = false})
        .WithParameters(
            {.Endless = true, .PassiveEffect = true, .TaskIconId = "icon_epidemic_2", .TaskBackgroundId = "work_red"});
}
