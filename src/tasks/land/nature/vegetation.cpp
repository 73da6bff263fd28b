/*
 * Defines the plants and soils that a cell may carry as tasks without workers. Most of them
 * combine a base from Growing or LivingFeatureTask with a change of yields, a clearing button, or
 * both. The wild grove is built on WildLand instead, because clearing it changes the type of the
 * land and not just the task on it. The constants of each class feed both the rules and the texts,
 * so the two agree.
 */
#include "tasks/land/nature/vegetation.h"

#include "tasks/land/nature/feature.h"
#include "tasks/land/nature/land_change.h"
#include "tasks/task_kind.h"
#include "world/resource_texts.h"

template const ClassInfo& ClassOf<AcaciaTaskTemplate>();
template const ClassInfo& ClassOf<PapyrusTaskTemplate>();
template const ClassInfo& ClassOf<WildCerealsTaskTemplate>();
template const ClassInfo& ClassOf<WildgroveTaskTemplate>();
template const ClassInfo& ClassOf<FertileGladeTaskTemplate>();
template const ClassInfo& ClassOf<FertileLandTaskTemplate>();

namespace {

using Landscape = Consts::LandscapeType;
using Land = Consts::LandType;

/// A building takes its place.
TaskTemplate Growing(Feature plant)
{
    // The parameter is a copy, so the flag can be set here whatever the caller gave.
    plant.CancelableByImprovement = true;
    return LivingFeatureTask(plant);
}

}

TaskTemplate AcaciaTaskTemplate::CreateTemplate()
{
    const auto text = [] { return LM("task_acacia_text", MathUtility::ToShortText(ProductionBonus)); };

    // The modifier of 0.2 is added to production, not multiplied with it.
    return Growing({.TaskName = TaskName, .IconId = "icon_acacia", .Text = text, .StandsOn = IsHighGround})
        .TriggeredAbility(ChangeYields(TaskName, {{"production", {.AddModifier = ProductionBonus}}}))
        .ActivatedAbility(ClearingButton(TaskName, "ability_exterminate_acacia_name", [] {
            return LM("task_exterminate_acacia_text", ProductBonus, TaskDuration);
        }));
}

TaskTemplate PapyrusTaskTemplate::CreateTemplate()
{
    const auto text = [] {
        // One constant serves food and production, so the same text fills both places.
        const std::string bonus = MathUtility::ToShortText(FoodProdBonus);
        return LM("task_papyrus_text", bonus, bonus);
    };
    // Both must hold: a gathering swamp away from the shore does not count, nor does a hunting
    // swamp on it.
    const auto isShoreSwamp = [](CellContext& cell) {
        return cell.LandscapeId() == Landscape::Shore && cell.LandTypeId() == Land::SwampGathering;
    };
    const auto harvestText = [] {
        return LM("task_exterminate_papyrus_text", ExterminateProductBonus, ExterminateFoodBonus, ExterminateDuration);
    };
    constexpr TaskPriceModifiers bonus{.AddModifier = FoodProdBonus};

    return Growing({.TaskName = TaskName, .IconId = "icon_papyrus", .Text = text, .StandsOn = isShoreSwamp})
        .TriggeredAbility(ChangeYields(TaskName, {{"food", bonus}, {"production", bonus}}))
        .ActivatedAbility(ClearingButton(TaskName, "ability_papyrus_name", harvestText));
}

TaskTemplate WildCerealsTaskTemplate::CreateTemplate()
{
    const auto text = [] { return LM("task_wildcereals_text", MathUtility::ToShortText(FoodModifier)); };
    const auto harvestText = [] { return LM("task_exterminate_wildcereals_text", FoodBonus, ExterminateDuration); };

    // StandsOn is left at its default, Always, so the kind of land sets no limit.
    return Growing({.TaskName = TaskName, .IconId = "icon_spike", .Text = text})
        .TriggeredAbility(ChangeYields(TaskName, {{"food", {.AddModifier = FoodModifier}}}))
        .ActivatedAbility(ClearingButton(TaskName, "ability_exterminate_wildcereals_name", harvestText));
}

TaskTemplate WildgroveTaskTemplate::CreateTemplate()
{
    // The warnings come from WildLand, already put together, and only have to be placed at the end
    // of the text.
    const auto clearingText = [](const std::string& warnings) {
        return LM("improvement_thicket_clear_description", LM(ClearLandEffect::Thicket), ProductionAmount, Duration,
                  warnings);
    };

    // WildLand supplies the name, the rule of where it stands and the button; the text and the
    // look are added after it. Duration ends up as the Complexity of the clearing task.
    return WildLand({.TaskName = TaskName,
                     .LandTypeIds = {Land::Thicket, Land::Wildgrove},
                     .AbilityId = ClearLandEffect::Thicket,
                     .TechId = "tech_public_works",
                     .Duration = Duration,
                     .AbilityText = clearingText})
        .DynamicText([](auto&, CellContext& cell) {
            // Lists the bonus of the land under the task, so a thicket and a wild grove each show
            // their own.
            return LM("task_wildgrove_text", ResourceTexts::List("+", cell.CellLandType().Bonus));
        })
        .WithParameters({.Endless = true, .TaskIconId = "icon_wildgrove", .TaskBackgroundId = "work_red"});
}

TaskTemplate FertileGladeTaskTemplate::CreateTemplate()
{
    const auto text = [] { return LM("task_fertileglade_text"); };
    // Excludes just River and Wadi; other landscapes pass.
    const auto hasSoil = [](CellContext& cell) {
        return !IsOneOf(cell.LandscapeId(), {Landscape::River, Landscape::Wadi});
    };

    // There is no ChangeYields here: while it stands, the glade adds nothing to the yields, and
    // its worth lies in the gathering.
    return Growing({.TaskName = TaskName, .IconId = "icon_fruits", .Text = text, .StandsOn = hasSoil})
        .ActivatedAbility(ClearingButton(TaskName, "ability_fertileglade_gather_name", [] {
            return LM("task_exterminate_fertileglade_text", FoodBonus, GatherDuration);
        }));
}

FertileLandTaskTemplate::FertileLandTaskTemplate()
    : _bonusString(ResourceTexts::WithIcon(MathUtility::ToPlainText(Bonus * 100) + "%", "food"))
{
}

TaskTemplate FertileLandTaskTemplate::CreateTemplate()
{
    const auto text = [bonus = _bonusString] { return LM("task_fertileland_text", bonus); };

    // Does not go through Growing, so CancelableByImprovement stays false. The bonus also covers
    // "builds", and would be lost if a building removed the soil. The factor is 1 + 0.5 = 1.5,
    // which alone turns 4 food into 6.
    return LivingFeatureTask({.TaskName = TaskName, .IconId = "icon_palm", .Text = text})
        .TriggeredAbility(ChangeYields(TaskName, {{"food", {.MultiplyModifier = 1 + Bonus}}}, {"cells", "builds"}));
}
