/*
 * Gives the texts for the special bonuses of land cells and for their deposits, building
 * localization keys from the record's id. An upgrade's Tooltip joins its title, description and
 * bonus; the capital is treated apart, both in that text and in when it becomes active.
 */
#include "core/base/describe.h"
#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "world/resource_texts.h"
#include "world/strategic_improvement.h"

template const ClassInfo& ClassOf<StrategicImprovementUpgrade>();
template const ClassInfo& ClassOf<StrategicResource>();

namespace {

constexpr std::string_view Capital = "capital";

// The prefix is part of the lookup key, so changing a letter here means changing the text entries
// too.
std::string UpgradeText(const std::string& id, std::string_view suffix = "")
{
    return LM("strategic_imptovement_upgrade_" + id + std::string(suffix));
}

}

std::string StrategicImprovementUpgradeContext::Title() const
{
    return UpgradeText(Id());
}

std::string StrategicImprovementUpgradeContext::Desctiption() const
{
    return UpgradeText(Id(), "_descr");
}

std::string StrategicImprovementUpgradeContext::Bonus() const
{
    return LM("strategic_imptovement_upgrade_" + Id() + "_bonus", Percent());
}

std::string StrategicImprovementUpgradeContext::Tooltip() const
{
    std::string bonus = Bonus();
    // The capital shows its own bonus text alone, while others get their resource list on a line
    // above it.
    if (Id() != Capital) {
        const std::string added = ResourceTexts::List("+", ResourceTexts::ToAmounts(Bonuses()), 2);
        bonus = LM("strategic_imptovement_upgrade_bonus_text", added) + '\n' + bonus;
    }
    return LM("strategic_improvement_upgrade_tooltip", Title(), Desctiption(), bonus);
}

bool StrategicImprovementUpgradeContext::Active() const
{
    return Id() != Capital || GameContext::Current().WasEventEnded("MenesProjects");
}

std::string StrategicResource::ToBonusText(std::string_view sign, float modifier, float addModifier) const
{
    // Works on a copy, so the record keeps its base amounts. The addition comes before the factor:
    // (10 + 2) * 1.5 = 18.
    std::vector<ResourceAmount> amounts = Bonus;
    for (ResourceAmount& amount : amounts)
        amount.Amount = (amount.Amount + addModifier) * modifier;
    return ResourceTexts::Grouped(sign, amounts);
}

std::string StrategicResource::ToLocalizedName() const
{
    return LM("strategic_resource_" + Id + "_name");
}

std::string StrategicResource::ToLocalizedNameContext() const
{
    return LM("strategic_resource_" + Id + "_name_context");
}
