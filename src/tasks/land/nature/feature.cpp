/*
 * Builds the templates of tasks that belong to the land itself from a small Feature record.
 * FeatureTask lays the common base, and LivingFeatureTask puts a message about the loss on top of
 * it. What ChangeYields and ClearingButton return is meant to be chained onto such a template,
 * under the same task name.
 */
#include "tasks/land/nature/feature.h"

#include "tasks/land/nature/clearing.h"
#include "tasks/task_kind.h"

bool IsHighGround(CellContext& cell)
{
    return IsOneOf(cell.LandscapeId(), {Consts::LandscapeType::Highlands, Consts::LandscapeType::Hills});
}

TaskTemplate FeatureTask(const Feature& feature)
{
    // Text and StandsOn are copied into the lambdas, since the template outlives a Feature that
    // was built as a temporary.
    return TaskTemplate()
        .Name(feature.TaskName)
        .DynamicText([text = feature.Text](auto&, auto&) { return text(); })
        .AssignRule(
            {.WorkerRequired = false,
             .Condition = [standsOn = feature.StandsOn](CellTask&, CellContext& cell) { return standsOn(cell); }})
        .WithParameters({.Endless = true,
                         .CancelableByImprovement = feature.CancelableByImprovement,
                         .TaskIconId = feature.IconId,
                         .TaskBackgroundId = feature.BackgroundId});
}

TaskTemplate LivingFeatureTask(const Feature& feature)
{
    // Only the pointers are copied here, so TaskName and IconId must be strings with static
    // lifetime, such as literals.
    const auto tellOfLoss = [name = feature.TaskName, icon = feature.IconId] {
        return SendNotificationEffect(LM("task_simple_improvement_canceled_text", LM(name)), icon, "menu_red");
    };
    return FeatureTask(feature).CancelRule({.Effect = tellOfLoss});
}

TriggeredAbilityParameters ChangeYields(const char* taskName, ResourceModifiers modifiers,
                                        std::vector<std::string> sourceTypeIds)
{
    return {.TimingRule = DefaultExpiredOnAssign(),
            .Effect = ChangeModifierModifiersEffect(taskName, std::move(modifiers), std::move(sourceTypeIds))};
}

ActivatedAbilityParameters ClearingButton(const char* taskName, const char* abilityName, MakeText text)
{
    return {.Name = abilityName,
            .DynamicText = [text = std::move(text)](auto&) { return text() + LM("tooltip_stop_production_text"); },
            .Effect = ExterminateTaskEffect(taskName)};
}
