/*
 * Looks up how prices of improvements and yields of tasks have been changed. An improvement's
 * changes are found in the game's model by its id, then in one of three tables by type and
 * resource. Reading a missing entry gives neutral values and stores nothing; only the accessor
 * that returns a changeable reference adds one.
 */
#include "tasks/framework/price_modifiers.h"

#include "core/base/consts.h"
#include "core/base/describe.h"
#include "core/game_context.h"

template const ClassInfo& ClassOf<TaskPriceModifiers>();
template const ClassInfo& ClassOf<ImprovementModifiers>();
template const ClassInfo& ClassOf<ModifierModifiersValue>();
template const ClassInfo& ClassOf<ModifierModifiers>();

namespace {

// Taking auto& lets one switch serve both the const and the changeable accessor. Bonus leaves the
// switch and gets the table after it.
auto& TableOf(auto& modifiers, ImprovementModifiersType type)
{
    switch (type) {
    case ImprovementModifiersType::Cost:
        return modifiers.CostModifiers;
    case ImprovementModifiersType::Rent:
        return modifiers.RentModifiers;
    case ImprovementModifiersType::Bonus:
        break;
    }
    return modifiers.BonusModifiers;
}

}

const ImprovementModifiers& ImprovementModifiers::Of(std::string_view improvementId)
{
    // Static, because the function returns a reference that must outlive the call.
    static const ImprovementModifiers neutral;
    const ImprovementModifiers* known = FindIn(GameContext::Current().Model().ImprovementModifiers, improvementId);
    return known ? *known : neutral;
}

TaskPriceModifiers ImprovementModifiers::GetResourceModifierFor(std::string_view resourceId,
                                                                ImprovementModifiersType type) const
{
    const ResourceModifiers& table = TableOf(*this, type);
    const auto known = table.find(resourceId);
    return known == table.end() ? TaskPriceModifiers() : known->second;
}

TaskPriceModifiers& ImprovementModifiers::ResourceModifierFor(std::string_view resourceId,
                                                              ImprovementModifiersType type)
{
    return TableOf(*this, type)[std::string(resourceId)];
}

std::optional<ModifierModifiersValue> ModifierModifiers::GetModifier(std::string_view resourceId,
                                                                     std::string_view sourceTypeId) const
{
    if (resourceId.empty() || !IsOneOf(sourceTypeId, SourceTypeIds))
        return std::nullopt;
    const auto known = Modifiers.find(resourceId);
    // The source type matches but the resource is not named: the empty multiplier list gives a
    // product of 1 and AddModifier is 0, so nothing changes.
    return known == Modifiers.end() ? ModifierModifiersValue() : known->second;
}
