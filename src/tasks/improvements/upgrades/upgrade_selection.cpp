/*
 * Offers the plans for improving a building as abilities of one waiting task. The lasting upgrades
 * of that building come first, then the one-time gift if it has one, all reckoned from the worker
 * price that was stored when the offer was made. Choosing a plan removes the offer, applies the
 * plan's effect to the cell and then sets the duration of the random upgrade event to zero.
 */
#include "tasks/improvements/upgrades/upgrade_selection.h"

#include "events/random/realm/upgrade_offers.h"
#include "tasks/improvements/upgrades/upgrades.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<SelectImprovementUpgradeTaskTemplate>();

namespace {

using Selection = SelectImprovementUpgradeTaskTemplate;

/// The plan that pays once: a share of the price of a worker.
struct UpgradeGift {
    std::string_view ImprovementId;
    const char *AbilityName, *ResourceId, *IconId;
    float Fraction;
    float Times = 1;
};

// Pasture has no row, as its three plans are all lasting ones; the other lines have two lasting
// plans and one gift.
constexpr UpgradeGift UpgradeGifts[] = {
    {"field_grain", "ability_field_grain_upgrade_food_bonus", "food", "icon_harvest", 0.4f},
    {"field_flax", "ability_field_flax_upgrade_production_bonus", "production", "icon_harvest", 0.4f},
    {"workshop", "ability_workshop_upgrade_production_bonus", "production", "icon_hoe", 0.4f},
    {"jewellery_workshop", "ability_jewellery_workshop_upgrade_luxury_bonus", "luxury", "icon_jug_painted", 0.2f},
    {"barraks", "ability_barracks_upgrade_productivity_bonus", "army", "icon_warrior_stand", 0.2f, 10},
};

ActivatedAbilityParameters Plan(const char* abilityName, std::function<std::string()> text, Effect::Create effect)
{
    const auto choose = [effect = std::move(effect)](CellContext& cell, CellTaskContext&) {
        Events::CellSource::Resolve(cell, effect);
        GameContext::Current().GetEvent<Events::RandomImprovementUpgrade>()->Duration = 0;
    };

    return {.Name = abilityName,
            .DynamicText = [text = std::move(text)](auto&) { return text(); },
            .Effect = RemoveTaskEffect(Selection::TaskName).Then(choose),
            .BeginsWork = false};
}

// Both the text and the effect keep a reference to the upgrade, so it must be a row of the static
// table and not a temporary.
ActivatedAbilityParameters LastingPlan(const ImprovementUpgrade& upgrade, float workerFoodCost)
{
    const auto text = [&upgrade, workerFoodCost] { return upgrade.Text(upgrade.Rate(workerFoodCost)); };
    return Plan(upgrade.AbilityName, text, CreateUpgradeTaskEffect(upgrade, workerFoodCost));
}

ActivatedAbilityParameters GiftPlan(const UpgradeGift& gift, float workerFoodCost)
{
    // Floored first, then rounded up to a whole number. With a worker price of 20, barraks gives
    // 20 * 0.2 * 10 = 40 army.
    const int amount =
        MathUtility::Ceiling(MathUtility::UnsignedToFloor(workerFoodCost * gift.Fraction * gift.Times, 10));
    const std::string key = gift.AbilityName;
    // Notification and tooltip share the amount worked out once above, so both name exactly what
    // is added.
    const auto tell = [=] {
        return SendNotificationEffect(LM(key + "_notification", amount), gift.IconId, "menu_gray");
    };

    return Plan(
        gift.AbilityName, [=] { return LM(key + "_tooltip", amount); },
        CompoundEffect({tell, AddResourceEffect(gift.ResourceId, amount)}));
}

}

Selection::SelectImprovementUpgradeTaskTemplate(std::string improvementId, std::string upgradeName)
    : _upgradeName(std::move(upgradeName)), _improvementId(std::move(improvementId)),
      _workerFoodCost(GameContext::Current().WorkerFoodCost())
{
}

TaskTemplate Selection::CreateTemplate()
{
    std::vector<ActivatedAbilityParameters> plans;
    for (const ImprovementUpgrade& upgrade : ImprovementUpgrade::All())
        if (upgrade.ImprovementId == _improvementId)
            plans.push_back(LastingPlan(upgrade, _workerFoodCost));
    for (const UpgradeGift& gift : UpgradeGifts)
        if (gift.ImprovementId == _improvementId)
            plans.push_back(GiftPlan(gift, _workerFoodCost));

    // The title stays a key and is translated when the text is asked for.
    return BesideBuilding(TaskName, _improvementId, "icon_selection")
        .DynamicText(
            [title = _upgradeName](auto&, auto&) { return LM("select_improvement_upgrade_tooltip", LM(title)); })
        .ActivatedAbilityForEach(std::move(plans));
}
