/*
 * Turns amounts of resources into lists of figures with icons. ToAmounts and Shown make the lists
 * from a map by resource id, and List and Grouped write such a list out through WithIcon, keeping
 * its order.
 */
#include "world/resource_texts.h"

#include "core/base/math_utility.h"
#include "core/rules/global.h"

ResourceTexts::Amounts ResourceTexts::ToAmounts(const OrderedMap<std::string, float>& byResource)
{
    Amounts amounts;
    for (const auto& [resourceId, amount] : byResource)
        amounts.push_back({resourceId, amount});
    return amounts;
}

ResourceTexts::Amounts ResourceTexts::Shown(const OrderedMap<std::string, float>& byResource, float factor)
{
    Amounts amounts;
    // The factor is applied before the test, so an amount of 2 at factor 0.5 is judged as 1.
    for (const auto& [resourceId, amount] : byResource)
        if (Global::ShowValue(factor * amount))
            amounts.push_back({resourceId, factor * amount});
    return amounts;
}

std::string ResourceTexts::WithIcon(std::string figure, std::string_view resourceId)
{
    return std::move(figure) + ' ' + Global::GetResourceIconString(resourceId);
}

std::string ResourceTexts::List(std::string_view sign, const Amounts& amounts, int decimals)
{
    std::string text;
    for (const ResourceAmount& amount : amounts) {
        if (!text.empty())
            text += ' ';
        text.append(sign).append(WithIcon(MathUtility::ToShortText(amount.Amount, decimals), amount.ResourceId));
    }
    return text;
}

std::string ResourceTexts::Grouped(std::string_view sign, const Amounts& amounts)
{
    std::string text;
    const ResourceAmount* former = nullptr;
    for (const ResourceAmount& amount : amounts) {
        // Only exact equality with the neighbour just before saves the figure: 4, 1, 4 writes
        // three figures.
        if (!former || former->Amount != amount.Amount)
            text.append(former ? " " : "").append(sign).append(MathUtility::ToShortText(amount.Amount));
        // All the text so far goes in as the figure, which puts the icon at its end.
        text = WithIcon(std::move(text), amount.ResourceId);
        former = &amount;
    }
    return text;
}
