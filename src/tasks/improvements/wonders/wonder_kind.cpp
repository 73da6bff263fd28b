/*
 * Puts a wonder's costs, upkeep and yields into words for the tasks that show them. Amounts are
 * scaled first, by a discount, a bonus or the modifiers of the cell, and then turned into short
 * figures for the translated texts. The functions keep no state of their own; they read the
 * current game, so the same wonder can read differently from turn to turn.
 */
#include "tasks/improvements/wonders/wonder_kind.h"

#include "societies/society_controller.h"
#include "tasks/framework/task_yield.h"
#include "tasks/improvements/wonders/wonder_construction.h"
#include "tasks/task_kind.h"
#include "world/resource_texts.h"

template const ClassInfo& ClassOf<WonderKind>();

namespace {

std::string IconWord(const ResourceAmount& amount)
{
    return std::string(Consts::Resource::ResourceToIcon(amount.ResourceId));
}

/// Times the factor, without what would read as nothing.
std::vector<ResourceAmount> Shown(std::vector<ResourceAmount> amounts, float factor)
{
    // Zero is judged by the shown text after the factor, so an amount too small to print is
    // dropped along with true zeros.
    for (ResourceAmount& amount : amounts)
        amount.Amount *= factor;
    std::erase_if(amounts, [](const auto& amount) { return MathUtility::ToShortText(amount.Amount) == "0"; });
    return amounts;
}

std::string PriceText(std::string_view key, const std::vector<ResourceAmount>& cost, float factor, int turns)
{
    // Only production and luxury are printed, and one that the cost lacks reads 0.
    const auto priceIn = [&](std::string_view resourceId) {
        const auto line = std::ranges::find(cost, resourceId, &ResourceAmount::ResourceId);
        return MathUtility::ToShortText(line == cost.end() ? 0 : line->Amount * factor);
    };
    return LM(key, priceIn("production"), priceIn("luxury"), turns);
}

}

bool Wonders::IsTomb(const Wonder& wonder)
{
    return wonder.AbilityId == "ability_build_wonder_pyramids";
}

bool Wonders::IsSneferuHouse(const Wonder& wonder)
{
    return wonder.Id.starts_with("Sneferu_House_");
}

const std::string& Wonders::IconOf(const Wonder& wonder)
{
    return GetIn(GameContext::Current().AbilityAssets, wonder.AbilityId).IconId;
}

std::string Wonders::Title(std::string_view wonderId)
{
    return LM(Global::GetWonderTitleId(wonderId));
}

std::string Wonders::CostText(const Wonder& wonder, std::string_view key)
{
    // The discount is a factor: a cost of 10 at 0.9 reads 9.
    return PriceText(key, wonder.GetCost(), GameContext::Current().WonderCostDiscount(), wonder.GetDuration());
}

std::string Wonders::CostText(const CellTask& work)
{
    // Turns for the whole work at its present pace, not for what is left: 10 steps at 2 are 5
    // turns, even with 4 done.
    return PriceText("wonder_cost_text", TaskYield::CostsOf(work), 1,
                     WonderInProgressTaskTemplate::TurnsFor(work.Complexity, work));
}

std::string Wonders::RentText(const Wonder& wonder, const CellContext& cell)
{
    if (cell.HasSociety()) // neighbours pay for their own
        return LM("wonder_rent_text_region");
    return LM("wonder_rent_text", ListText(wonder.GetRent(), -1));
}

float Wonders::YieldOn(const CellContext& cell, const Wonder& wonder, const ResourceAmount& yield)
{
    const float share = SocietyController::Instance().GetSocietyTaxesModifier(cell);
    // A tax share of 0 is replaced by 1, so a cell without one is reckoned with its full yield.
    const float whole = TaskYield::OfBuilding(cell, wonder.Id, yield.ResourceId, yield.Amount, share > 0 ? share : 1);
    // The completed wonder's task has "builds" as its source type too, so the modifiers are asked
    // for the same type.
    return CellTaskContext::ApplyModifyModifiers(whole, yield.ResourceId, "builds", cell.ModifierModifiersTasks());
}

std::string Wonders::BonusText(const Wonder& wonder, float factor, const CellContext& cell)
{
    std::vector<ResourceAmount> bonus = wonder.GetBonus();
    for (ResourceAmount& yield : bonus)
        yield.Amount = YieldOn(cell, wonder, {yield.ResourceId, yield.Amount * factor});
    std::string text = AmountsText("wonder_bonus_1", "wonder_bonus_2", bonus);
    // The Sneferu text replaces the list of yields. The Osiris and mummy lines are added
    // afterwards, even when that list is empty.
    if (IsSneferuHouse(wonder))
        text = LM("wonder_bonus_text_sneferu", Global::SneferuHouseBonus);
    else if (!text.empty())
        text = LM("wonder_bonus_text", text);
    text += OsirisLine(wonder.GetOsirisBonus());
    if (Global::GameParamSelected("mode_mummy") && Global::MummyKillTombsBonusAvailable())
        text += LM("tooltip_bonus_versus_mummies", Global::MummyKillBonusPerTomb);
    return text;
}

std::string Wonders::OsirisLine(float bonus)
{
    return Global::ShowValue(bonus) ? "\n" + LM("wonder_bonus_text_osiris", MathUtility::ToShortText(bonus)) : "";
}

std::string Wonders::AmountsText(std::string_view one, std::string_view two, const std::vector<ResourceAmount>& amounts,
                                 float factor)
{
    const std::vector<ResourceAmount> shown = Shown(amounts, factor);
    const auto figure = [&](std::size_t i) { return MathUtility::ToShortText(shown[i].Amount); };
    // Must come before the lines below, which read the first amount. Of 3 and 0 only the 3 is
    // left, and the text for one is used; a third amount is never shown.
    if (shown.empty())
        return {};
    return shown.size() == 1 ? LM(one, figure(0), IconWord(shown[0]))
                             : LM(two, figure(0), IconWord(shown[0]), figure(1), IconWord(shown[1]));
}

std::string Wonders::ListText(const std::vector<ResourceAmount>& amounts, float factor)
{
    return ResourceTexts::List("", Shown(amounts, factor));
}
