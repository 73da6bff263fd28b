/*
 * Tells the player what an improvement costs, yields and takes in upkeep, and keeps the bonuses
 * that alter improvements during a game. The three texts share AmountsText, which applies the
 * modifiers of the kind to the listed amounts. A new bonus is written to GlobalsEvent() and then
 * carried over to what already stands: to the prices of placed improvements, or to the population
 * limit of the game. The last methods pick a picture and a title key from the state of the game.
 */
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/math_utility.h"
#include "events/engine/globals.h"
#include "tasks/framework/task_yield.h"
#include "tasks/improvements/buildings/improvement_kind.h"
#include "world/resource_texts.h"

namespace {

using Events::Globals;

struct AbsoluteBonus {
    std::string_view ImprovementId;
    // A pointer to a member, not to a value: the table stays constexpr and is applied to whatever
    // GlobalsEvent() returns at the time.
    float Globals::*Variable;
};
constexpr AbsoluteBonus AbsoluteBonuses[] = {
    {"pasture", &Globals::AbsoluteBonusToPasture},
    {"garden", &Globals::AbsoluteBonusToGarden},
    {"cemetery", &Globals::AbsoluteBonusToCemetery},
    {"workshop", &Globals::AbsoluteBonusToWorkshop},
    {"jewellery_workshop", &Globals::AbsoluteBonusToJewellery},
    {"temple", &Globals::AbsoluteBonusToTemple},
    {"palace", &Globals::AbsoluteBonusToPalace},
};

/// Null for a kind without one.
float* FindAbsoluteBonus(std::string_view improvementId)
{
    const auto bonus = std::ranges::find(AbsoluteBonuses, improvementId, &AbsoluteBonus::ImprovementId);
    // Points at the held value itself, so AddAbsoluteBonusToImprovement can write through it.
    return bonus == std::end(AbsoluteBonuses) ? nullptr : &(Global::GlobalsEvent().*(bonus->Variable));
}

/// The amounts as the player reads them, with a blank between two. They tell of the kind: what a cell makes of a
/// yield is worked out in TaskYield::OfBuilding. Empty when all of it has become too little to tell.
std::string AmountsText(const Improvement& improvement, const std::vector<ResourceAmount>& amounts,
                        ImprovementModifiersType type, std::string_view sign, float addend, float factor,
                        std::string_view unit = "")
{
    const ImprovementModifiers& modifiers = ImprovementModifiers::Of(improvement.Id);
    std::string text;
    for (const auto& [resourceId, amount] : amounts) {
        const TaskPriceModifiers modifier = modifiers.GetResourceModifierFor(resourceId, type);
        // Additions come before multiplications: an amount of 2 with 1 from the modifiers and an
        // addend of 1, doubled, gives 8 at a factor of 1.
        const float value = (amount + modifier.AddModifier + addend) * modifier.MultiplyModifier * factor;
        const bool isUpkeep = type == ImprovementModifiersType::Rent; // 0.09 is paid, and not 0
        const std::string figure = MathUtility::ToShortText(isUpkeep ? value : MathUtility::UnsignedToFloor(value, 10));
        // Judged by the written figure and not by the value, so an amount that merely rounds to
        // nothing is left out too.
        if (figure == "0")
            continue;
        // Asks whether something has been written, not whether this is the first amount, so
        // skipped amounts leave no stray blank.
        text.append(text.empty() ? "" : " ")
            .append(sign)
            .append(ResourceTexts::WithIcon(figure + std::string(unit), resourceId));
    }
    return text;
}

/// Also lifts what stands already.
void UpdateCurrentImprovements(std::string_view improvementId, float bonus)
{
    for (const auto& cell : GameContext::Current().City->GetAllCells()) {
        const auto task = cell->FindTask(improvementId);
        if (!task)
            continue;
        // In a pasture only the food price rises; elsewhere each price in the record does.
        for (auto& [resource, price] : task->Record()->Prices)
            if (improvementId != "pasture" || resource == "food")
                price += bonus;
        // Follows the prices, so that productivity is not left at the state before the bonus.
        task->UpdateProductivity(cell->WorkersCount());
    }
}

constexpr std::string_view WondersWithAlternativeTitles[] = {
    "Sneferu_House_1", "Sneferu_House_2", "Sneferu_House_3", "Sneferu_House_4", "Sneferu_House_5",
    "Sneferu_House_6", "Sneferu_House_7", "Sneferu_House_8", "Tomb_Sneferu_2",  "Tomb_Sneferu_3",
    "Tomb_Cheops",     "Tomb_Djedefre",   "Tomb_Khafra",     "Tomb_Menkaure"};

struct TempleTitle {
    std::string_view BonusId, Key;
};
// The first selected bonus in this order gives the main temple its title.
constexpr TempleTitle MainTempleTitles[] = {
    {"start_spirits_frendly", "wonder_title_main_temple_horus"},
    {"start_spirits_neutral", "wonder_title_main_temple_ptah"},
    {"start_spirits_evil", "wonder_title_main_temple_seth"},
};

}

std::string Global::GetImprovementRentText(const Improvement& improvement)
{
    const std::string rent = AmountsText(improvement, improvement.Rent, ImprovementModifiersType::Rent, "-", 0, 1);
    // Without upkeep worth showing there is no text at all, instead of a label with nothing behind
    // it.
    return rent.empty() ? "" : LocalizationManager::Get("improvement_desctiption_rent", rent);
}

std::string Global::GetImprovementBonusText(const Improvement& improvement)
{
    if (improvement.Bonus.empty())
        return LocalizationManager::Get("improvement_description_bonus_empty");
    // A copy, because the filter below must not take the luxury out of the improvement itself.
    std::vector<ResourceAmount> shown = improvement.Bonus;
    if (improvement.Id == "field_flax")
        std::erase_if(shown, [](const ResourceAmount& amount) { return amount.ResourceId == "luxury"; });
    const bool isPalace = improvement.Id == Consts::Builds::Palace; // it raises what the whole realm yields
    const float factor =
        isPalace || improvement.Id == Consts::Builds::Temple ? GameContext::Current().TempleBonusModifier() : 1;
    // The absolute bonus is passed as the addend, so each listed resource gets it, and it is
    // multiplied along with the amount.
    return LocalizationManager::Get(isPalace ? "improvement_description_bonus_palace" : "improvement_description_bonus",
                                    AmountsText(improvement, shown, ImprovementModifiersType::Bonus, "+",
                                                GetAbsoluteBonusToImprovement(improvement.Id), factor,
                                                isPalace ? "%" : ""));
}

std::string Global::GetImprovementCostText(const Improvement& improvement)
{
    // The duration is an argument of its own and is still told when no cost is large enough to
    // show.
    return LocalizationManager::Get("improvement_description_cost",
                                    AmountsText(improvement, improvement.Cost, ImprovementModifiersType::Cost, "-", 0,
                                                TaskYield::BuildingCostFactor(improvement.Id)),
                                    improvement.Duration);
}

float Global::GetAbsoluteBonusToImprovement(Text improvementId)
{
    const float* bonus = FindAbsoluteBonus(improvementId);
    return bonus ? *bonus : 0;
}

void Global::AddAbsoluteBonusToImprovement(Text improvementId, float bonus)
{
    // A kind that is missing from AbsoluteBonuses is passed over without a message.
    if (float* held = FindAbsoluteBonus(improvementId)) {
        *held += bonus;
        // Hands on the step and not the new total. If 1 was held and 0.5 is added, standing
        // improvements already have the 1 and must rise by 0.5 only.
        UpdateCurrentImprovements(improvementId, bonus);
    }
}

void Global::AddPopulationLimitModifierFromTeches(float modifier, const std::vector<std::string>& targetImprovements)
{
    GameContext& game = GameContext::Current();
    float& held = GlobalsEvent().PopulationLimitModifierFromTeches;
    // Both sums are needed because the limit counts whole people: with 5 of its own, a house going
    // from 0.5 to 1 rises from 5 to 6, although the step of 0.5 alone would round down to 0.
    const float before = held, after = before + modifier;
    held = after;
    // An empty list means the houses, not every kind.
    const std::vector<std::string> targets =
        targetImprovements.empty() ? std::vector<std::string>{"houses"} : targetImprovements;
    int limit = game.PopulationLimit();
    for (const auto& [id, improvement] : game.Improvements) {
        // Kinds with a limit modifier below 1 are skipped even when they are named as targets.
        if (improvement->PopulationLimitModifier < 1 || std::ranges::find(targets, id) == targets.end())
            continue;
        const auto own = static_cast<float>(improvement->PopulationLimitModifier);
        for (const auto& cell : game.City->GetAllCells())
            if (Improvements::GivesHousing(id, *cell)) { // a ruin gets its share with the repair
                cell->NotifySubscribers();
                limit += MathUtility::Floor(after + own) - MathUtility::Floor(before + own);
            }
    }
    // Set once, after the differences of all cells have been gathered in the local limit.
    game.SetPopulationLimit(limit);
}

void Global::RemovePopulationLimitModifierFromTeches(float modifier, const std::vector<std::string>& targetImprovements)
{
    // Takes the same road with a negative step, so the rounding is undone cell by cell. The
    // targets must be those given when the modifier was added, as only their cells are corrected.
    AddPopulationLimitModifierFromTeches(-modifier, targetImprovements);
}

Global::Text Global::GetUnhappyFresco()
{
    const auto& cells = GameContext::Current().City->GetAllCells();
    const bool hasHouses = std::ranges::any_of(cells, [](const auto& cell) { return cell->HasTask("houses"); });
    return hasHouses ? "unhappy-4" : "unhappy-5";
}

std::string Global::GetWonderTitleId(Text wonderId)
{
    // With none of the three bonuses selected, the main temple goes on to the ordinary key below.
    if (wonderId == "main_temple")
        for (const auto& [bonus, key] : MainTempleTitles)
            if (BonusSelected(bonus))
                return std::string(key);
    // Upper and lower case count as the same here, but the key below keeps the id as it was given.
    const auto isSame = [&](Text known) { return std::ranges::equal(known, wonderId, {}, ToLowerCase, ToLowerCase); };
    const bool hasAlternative =
        GameParamSelected("mode_ufo") && std::ranges::any_of(WondersWithAlternativeTitles, isSame);
    // In "mode_ufo", Tomb_Cheops leads to "wonder_title_Tomb_Cheops_alt"; in other games the
    // ending is missing.
    return "wonder_title_" + std::string(wonderId) + (hasAlternative ? "_alt" : "");
}
