/*
 * Builds the short texts for income, expenses, years and turns. Amounts and resource icons are
 * joined to one string, which then goes to LocalizationManager as the argument of a text key. Two
 * private helpers set the layout: ForEach repeats the amount before every icon, and Together
 * writes it once before a sorted row of icons. Income and Expense supply the sign, so callers pass
 * an expense as a positive number.
 */
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/math_utility.h"

namespace {

using ResourceIds = Global::ResourceIds;

/// One piece of text for each resource, with a blank between two.
std::string ForEach(const ResourceIds& resourceIds, const std::string& before)
{
    // With "+5" before two resources this gives "+5 <icon=a/> +5 <icon=b/>", in the caller's
    // order. No resources give an empty text.
    std::string text;
    for (const std::string& id : resourceIds)
        text += (text.empty() ? "" : " ") + before + " " + Global::GetResourceIconString(id);
    return text;
}

/// One amount of several resources: their icons in a row.
std::string Together(const std::string& before, ResourceIds resourceIds)
{
    // Sorts its own copy, which is why the list comes by value. The blank ahead of the icons has
    // to be part of before: "-5 " gives "-5 <icon=a/><icon=b/>".
    std::ranges::stable_sort(resourceIds, ResourceOrder());
    std::string text = before;
    for (const std::string& id : resourceIds)
        text += Global::GetResourceIconString(id);
    return text;
}

std::string Income(float value)
{
    return "+" + MathUtility::ToShortText(value);
}

/// The sign is written, whatever the number's own.
std::string Expense(float value)
{
    return "-" + MathUtility::ToPlainText(value);
}

int TurnsLeft(const CellTaskContext& task)
{
    // A complexity of 5 with a progress of 3 leaves 2; progress beyond the complexity gives a
    // number below 0.
    return task.Task().Complexity - task.Task().Progress;
}

}

std::string Global::GetResourceIconString(Text resourceId)
{
    // A resource without an icon is shown by its localized name instead.
    const Text icon = Consts::Resource::ResourceToIcon(resourceId);
    return icon.empty() ? LocalizationManager::Get(resourceId) : "<icon=" + std::string(icon) + "/>";
}

std::string Global::GetIncomePerTurnString(float value, const ResourceIds& resourceIds)
{
    return LocalizationManager::Get("tooltip_income_perworker_text", ForEach(resourceIds, Income(value)));
}

std::string Global::GetIncomePerTurnString(const OrderedMap<std::string, float>& resources)
{
    // Each resource brings its own amount, so neither helper fits. The map is copied into a vector
    // to sort it by ResourceOrder and leave the caller's as it is.
    std::vector<std::pair<std::string, float>> sorted(resources.begin(), resources.end());
    std::ranges::stable_sort(sorted, ResourceOrder(), &std::pair<std::string, float>::first);
    std::string text;
    for (const auto& [id, amount] : sorted)
        text += (text.empty() ? "" : " ") + Income(amount) + " " + GetResourceIconString(id);
    return LocalizationManager::Get("tooltip_income_perworker_text", text);
}

std::string Global::GetIncomePercentPerTurnString(int value, Text resourceId)
{
    return LocalizationManager::Get("tooltip_income_perworker_text",
                                    "+" + std::to_string(value) + "% " + GetResourceIconString(resourceId));
}

std::string Global::GetIncomePercentPerTurnString(float value, const ResourceIds& resourceIds)
{
    return LocalizationManager::Get("tooltip_income_perworker_text",
                                    Together("+" + MathUtility::ToPlainText(value) + "% ", resourceIds));
}

std::string Global::GetIncomeOneTimeString(float value, const ResourceIds& resourceIds)
{
    return LocalizationManager::Get("tooltip_onetime_income_text", ForEach(resourceIds, Income(value)));
}

std::string Global::GetIncomeOneTimeString(Text value, const ResourceIds& resourceIds)
{
    // The value goes in as it stands, without formatting, and gets its plus here, so it must not
    // bring a sign.
    return LocalizationManager::Get("tooltip_onetime_income_text", ForEach(resourceIds, "+" + std::string(value)));
}

std::string Global::GetIncomeOneTimeIfSuccessString(float value, const ResourceIds& resourceIds)
{
    return LocalizationManager::Get("tooltip_onetime_income_if_success_text", ForEach(resourceIds, Income(value)));
}

std::string Global::GetExpensesOneTimeString(float value, const ResourceIds& resourceIds)
{
    return LocalizationManager::Get("tooltip_onetime_expenses_text", ForEach(resourceIds, Expense(value)));
}

std::string Global::GetExpensesPerWorkerString(float value, const ResourceIds& resourceIds)
{
    return LocalizationManager::Get("tooltip_expenses_perworker_text", ForEach(resourceIds, Expense(value)));
}

std::string Global::GetExpensesPerTurnString(float value, Text resourceId)
{
    return LocalizationManager::Get("tooltip_expenses_perturn_text",
                                    Expense(value) + " " + GetResourceIconString(resourceId));
}

std::string Global::GetExpensesPerTurnString(float value, const ResourceIds& resourceIds, bool percent)
{
    // The flag changes the unit alone: 5 gives "-5% " or "-5 " before the icons.
    return LocalizationManager::Get("tooltip_expenses_perturn_text",
                                    Together(Expense(value) + (percent ? "% " : " "), resourceIds));
}

std::string Global::GetExpensesAllResources(float value)
{
    // Passes the bare number, without the minus and the icons of the other expenses.
    return LocalizationManager::Get("tooltip_expenses_all_resourcec_text", MathUtility::ToPlainText(value));
}

std::string Global::GetSignedValueString(float value, int decimals)
{
    // The sign is picked here and the number formatted without its own, so -3 does not get two. 0
    // takes the plus.
    return (value < 0 ? "-" : "+") + MathUtility::ToShortText(std::abs(value), decimals);
}

std::string Global::GetWorkersLostString(int amount)
{
    return amount == 0 ? "" : LocalizationManager::Get("tooltip_workers_lost_text", amount);
}

std::string Global::GetYearString(int year)
{
    // The sign picks the key and is then dropped: -2500 becomes 2500 under "ui_year_ac". Year 0
    // takes "ui_year".
    return LocalizationManager::GetWithoutRounding(year < 0 ? "ui_year_ac" : "ui_year", std::abs(year));
}

std::string Global::GetResourcesBonus(float value, const ResourceIds& resourceIds)
{
    // Starts with a blank, so it can be joined to a text before it. The amount stands once, and
    // the icons keep the caller's order.
    std::string text = " " + Income(value);
    for (const std::string& id : resourceIds)
        text += " " + GetResourceIconString(id);
    return text;
}

std::string Global::GetTurnsLeftString(const CellTaskContext& task)
{
    return GetTurnsLeftString(TurnsLeft(task));
}

std::string Global::GetTurnsLeftString(int turnsLeft)
{
    return LocalizationManager::Get("turns_left_text", turnsLeft);
}

std::string Global::GetNotificationTurnsLeftString(int turnsLeft)
{
    return LocalizationManager::Get("turns_left_notification_text", turnsLeft);
}

std::string Global::GetTurnsOverString(const CellTaskContext& task, Text color)
{
    return GetTurnsOverString(TurnsLeft(task), color);
}

std::string Global::GetTurnsOverString(int turnsLeft, Text color)
{
    return LocalizationManager::Get("turns_over_text", std::string(color), turnsLeft);
}
