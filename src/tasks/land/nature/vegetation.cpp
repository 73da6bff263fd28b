#include "tasks/land/nature/vegetation.h"

#include "tasks/land/nature/clearing.h"
#include "tasks/land/nature/land_change.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<AcaciaTaskTemplate>();
template const ClassInfo& ClassOf<PapyrusTaskTemplate>();
template const ClassInfo& ClassOf<WildCerealsTaskTemplate>();
template const ClassInfo& ClassOf<WildgroveTaskTemplate>();
template const ClassInfo& ClassOf<FertileGladeTaskTemplate>();
template const ClassInfo& ClassOf<FertileLandTaskTemplate>();

namespace {

using Landscape = Consts::LandscapeType;
using Land = Consts::LandType;
using MakeText = std::function<std::string()>;

struct Growth {
    const char *TaskName, *IconId;
    MakeText Text;
    CellCondition GrowsOn = Always;
    bool CancelableByImprovement = true;
};

/// It needs nobody and stays for good; the player is told when it is lost.
TaskTemplate Growing(const Growth& growth)
{
    const auto tellOfLoss = [name = growth.TaskName, icon = growth.IconId] {
        return SendNotificationEffect(LM("task_simple_improvement_canceled_text", LM(name)), icon, "menu_red");
    };

    return TaskTemplate()
        .Name(growth.TaskName)
        .DynamicText([text = growth.Text](auto&, auto&) { return text(); })
        .AssignRule({.WorkerRequired = false,
                     .Condition = [growsOn = growth.GrowsOn](CellTask&, CellContext& cell) { return growsOn(cell); }})
        .CancelRule({.Effect = tellOfLoss})
        .WithParameters({.Endless = true,
                         .CancelableByImprovement = growth.CancelableByImprovement,
                         .TaskIconId = growth.IconId,
                         .TaskBackgroundId = "work_green"});
}

TriggeredAbilityParameters RaiseYields(const char* taskName, ResourceModifiers modifiers,
                                       std::vector<std::string> sourceTypeIds = {"cells"})
{
    return {.TimingRule = DefaultExpiredOnAssign(),
            .Effect = ChangeModifierModifiersEffect(taskName, std::move(modifiers), std::move(sourceTypeIds))};
}

ActivatedAbilityParameters Harvest(const char* taskName, const char* abilityName, MakeText text)
{
    return {.Name = abilityName,
            .DynamicText = [text = std::move(text)](auto&) { return text() + LM("tooltip_stop_production_text"); },
            .Effect = ExterminateTaskEffect(taskName)};
}

}

TaskTemplate AcaciaTaskTemplate::CreateTemplate()
{
    const auto text = [] { return LM("task_acacia_text", MathUtility::ToShortText(ProductionBonus)); };
    const auto isHighGround = [](CellContext& cell) {
        return IsOneOf(cell.LandscapeId(), {Landscape::Highlands, Landscape::Hills});
    };

    return Growing({.TaskName = TaskName, .IconId = "icon_acacia", .Text = text, .GrowsOn = isHighGround})
        .TriggeredAbility(RaiseYields(TaskName, {{"production", {.AddModifier = ProductionBonus}}}))
        .ActivatedAbility(Harvest(TaskName, "ability_exterminate_acacia_name",
                                  [] { return LM("task_exterminate_acacia_text", ProductBonus, TaskDuration); }));
}

TaskTemplate PapyrusTaskTemplate::CreateTemplate()
{
    const auto text = [] {
        const std::string bonus = MathUtility::ToShortText(FoodProdBonus);
        return LM("task_papyrus_text", bonus, bonus);
    };
    const auto isShoreSwamp = [](CellContext& cell) {
        return cell.LandscapeId() == Landscape::Shore && cell.LandTypeId() == Land::SwampGathering;
    };
    const auto harvestText = [] {
        return LM("task_exterminate_papyrus_text", ExterminateProductBonus, ExterminateFoodBonus, ExterminateDuration);
    };
    constexpr TaskPriceModifiers bonus{.AddModifier = FoodProdBonus};

    return Growing({.TaskName = TaskName, .IconId = "icon_papyrus", .Text = text, .GrowsOn = isShoreSwamp})
        .TriggeredAbility(RaiseYields(TaskName, {{"food", bonus}, {"production", bonus}}))
        .ActivatedAbility(Harvest(TaskName, "ability_papyrus_name", harvestText));
}

TaskTemplate WildCerealsTaskTemplate::CreateTemplate()
{
    const auto text = [] { return LM("task_wildcereals_text", MathUtility::ToShortText(FoodModifier)); };
    const auto harvestText = [] { return LM("task_exterminate_wildcereals_text", FoodBonus, ExterminateDuration); };

    return Growing({.TaskName = TaskName, .IconId = "icon_spike", .Text = text})
        .TriggeredAbility(RaiseYields(TaskName, {{"food", {.AddModifier = FoodModifier}}}))
        .ActivatedAbility(Harvest(TaskName, "ability_exterminate_wildcereals_name", harvestText));
}

TaskTemplate WildgroveTaskTemplate::CreateTemplate()
{
    const auto clearingText = [](const std::string& warnings) {
        return LM("improvement_thicket_clear_description", LM(ClearLandEffect::Thicket), ProductionAmount, Duration,
                  warnings);
    };

    return WildLand({.TaskName = TaskName,
                     .LandTypeIds = {Land::Thicket, Land::Wildgrove},
                     .AbilityId = ClearLandEffect::Thicket,
                     .TechId = "tech_public_works",
                     .Duration = Duration,
                     .AbilityText = clearingText})
        .DynamicText([](auto&, auto&) {
            return LM("task_wildgrove_text", "+" + MathUtility::ToShortText(ProductionBonus) + " <icon=hammer/>");
        })
        .WithParameters({.Endless = true, .TaskIconId = "icon_wildgrove", .TaskBackgroundId = "work_red"});
}

TaskTemplate FertileGladeTaskTemplate::CreateTemplate()
{
    const auto text = [] { return LM("task_fertileglade_text"); };
    const auto hasSoil = [](CellContext& cell) {
        return !IsOneOf(cell.LandscapeId(), {Landscape::River, Landscape::Wadi});
    };

    return Growing({.TaskName = TaskName, .IconId = "icon_fruits", .Text = text, .GrowsOn = hasSoil})
        .ActivatedAbility(Harvest(TaskName, "ability_fertileglade_gather_name",
                                  [] { return LM("task_exterminate_fertileglade_text", FoodBonus, GatherDuration); }));
}

FertileLandTaskTemplate::FertileLandTaskTemplate()
    : _bonusString(MathUtility::ToPlainText(Bonus * 100) + "% <icon=spike/>")
{
}

TaskTemplate FertileLandTaskTemplate::CreateTemplate()
{
    const auto text = [bonus = _bonusString] { return LM("task_fertileland_text", bonus); };

    return Growing({.TaskName = TaskName, .IconId = "icon_palm", .Text = text, .CancelableByImprovement = false})
        .TriggeredAbility(RaiseYields(TaskName, {{"food", {.MultiplyModifier = 1 + Bonus}}}, {"cells", "builds"}));
}
