/*
 * Writes the localized texts for a society's cell: the description of the people and the wording
 * of the buttons that start dealings with them. The texts for gifts, trade, talks and marches get
 * their terms from static functions of the matching task kinds, then append a line for each reason
 * that now blocks the action. Those reasons come from the same class's availability checks, asked
 * afresh whenever a text is built. GetModifiedRelationImprovement is more than wording: the trade
 * task also uses it for the goodwill it grants.
 */
#include "events/engine/globals.h"
#include "societies/conquest/annexation.h"
#include "societies/conquest/raid.h"
#include "societies/conquest/subjugation.h"
#include "societies/diplomacy/assimilation.h"
#include "societies/diplomacy/colonization.h"
#include "societies/diplomacy/envoys.h"
#include "societies/diplomacy/gifts.h"
#include "societies/diplomacy/society_menu.h"
#include "societies/diplomacy/talks.h"
#include "societies/diplomacy/trade.h"
#include "societies/society_controller.h"
#include "societies/troubles/seth_powers.h"
#include "tasks/task_kind.h"

namespace {

/// A line that a text has only at times.
template <class... Values>
std::string LineIf(bool holds, std::string_view key, const Values&... values)
{
    // Only the lookup is skipped when the condition fails. The values are ordinary arguments,
    // evaluated before the call either way, so they must be valid to compute even when the line
    // stays out.
    return holds ? LM(key, values...) : "";
}

// Shared by RaidText and WhyNoMarch, so that raids, subjugation and annexation give this reason in
// the same words.
constexpr auto OneMarchAtATime = "ability_war_action_society_disabled_one_at_time";

}

float CreateSocietyTaskTemplate::GetModifiedRelationImprovement(float relation, const SocietyContext& society)
{
    // The penalties multiply. A growth of 0.5 with a friend of an enemy becomes 0.25, and the
    // union factor then scales that.
    return (society.IsFriendOfPlayerEnemy() ? 0.5f : 1) * relation * Envoys::UnionFactor(society);
}

std::string CreateSocietyTaskTemplate::GetRelationGrowString(float amount)
{
    return LM("tribe_relation_grow_text", MathUtility::ToShortText(amount));
}

// The people

std::string CreateSocietyTaskTemplate::Description() const
{
    const SocietyContext& society = Neighbour();
    const bool isLandMapOpen = SocietyController::Instance().MemphisNomControlledByPlayer();
    const std::string outOfReach = LM("task_create_society_tribe_need_varnu_union_text");
    // Population is quoted per cell, so it is left empty for a society on the city map and the
    // format receives an empty argument in its place.
    const std::string population = society.IsOnCityMap()
                                       ? ""
                                       : LM("tribe_population_text", society.PopulationStringPerCell(_cellId),
                                            society.PopulationIncrementString(Cell()));
    // Such a people gets only region and population. Returning here keeps the cult title, way of
    // life and relation out of its text.
    if (society.NonColonized())
        return LM("task_create_society_non_colonized_tribe_info", Global::GetRegionName(_cellId), population)
               + (isLandMapOpen ? "" : outOfReach);

    const std::string title =
        LM("explore_independent_tribe_title", society.GetCultName(true, CultNameContext::MapSocietyInfoIcon));
    const std::string wayOfLife =
        society.IsOnCityMap()
            ? LM("task_create_society_tribe_descr", society.ControlTypeName(), society.ActivityPeopleName())
            : LM("task_create_society_tribe_varnu_descr", Global::GetRegionName(_cellId), society.ControlTypeName(),
                 society.ActivityPeopleName());
    // Defence and relation are gated by different checks: the defence text appears while the
    // player does not control the Memphis nom, and the relation gives way to the out-of-reach line
    // when MemphisNomControlled() fails. The last argument joins two optional lines, so either may
    // be empty without disturbing the format.
    return LM("task_create_society_tribe_format", "<color=blue>" + title + "</color>", wayOfLife, population,
              isLandMapOpen ? "" : society.GetDefenseText(_cellId),
              MemphisNomControlled() ? society.RelationToPlayerName() : outOfReach,
              GetActionResults() + LineIf(Is(SocietyControlType::Dependent), "task_create_society_subjugated_tooltip"));
}

std::string CreateSocietyTaskTemplate::GetActionResults() const
{
    const SocietyContext& society = Neighbour();
    // This is a multiplier around 1, shown as its distance from 1: 0.9 reads as about 10 percent
    // slower growth, 1.2 as about 20 percent faster. The sign is lost in the percentage, so the
    // choice of wording below has to carry it.
    const float growth = society.GetPopulationSocietyAndCellModifiers(Cell());
    const std::string percent = MathUtility::ToShortText(std::abs(1 - growth) * 100);
    // The comparison is made on the finished text, so a deviation too small for ToShortText to
    // show as anything but 0 gives no line either.
    if (society.PlayerRelationship().IsNeutral() || percent == "0")
        return {};
    return growth < 1 ? LM("task_create_society_tribe_actions_slow_grow", percent)
                      : LM("task_create_society_tribe_actions_improve_grow", percent);
}

std::string CreateSocietyTaskTemplate::ExploreText() const
{
    return LM("ability_explore_society_name");
}

std::string CreateSocietyTaskTemplate::RegionInfoText() const
{
    return LM("ability_society_region_info");
}

// Peace

std::string CreateSocietyTaskTemplate::GiftsText() const
{
    using Gifts = ImproveRelationWithSocietyTaskTemplate;
    const SocietyContext& society = Neighbour();
    const std::string growth = GetRelationGrowString(Gifts::GetRelationImprovementValue(Cell(), society));
    const std::string quest = Assimilation::PerTurnText(Assimilation::FromRelationImprovementBonus(), Cell());
    // The ban is glued to the cost, so it appears wherever the template places the cost. The other
    // reasons follow the whole text.
    const std::string cost = Gifts::GetImprovementCostText(society, Cell()) + BanText();
    // Both parts are needed: Varnuians who are not controlled, and controlled peoples of another
    // race, get the general wording.
    const bool areOurOwn = society.RaceId() == Consts::SocietyTemplate::Varnuians && Is(SocietyControlType::Controlled);
    return (areOurOwn ? LM("ability_improve_relation_varnuian_society_name", growth, quest, cost)
                      : LM("ability_improve_relation_society_name", growth, quest, cost))
           + LineIf(MathUtility::Approximately(Goodwill(), BestGoodwill), "ability_improve_relation_society_maximum")
           + GetTextWhyImproveRelationBlocked();
}

std::string CreateSocietyTaskTemplate::TradeText() const
{
    using Trade = TradeSocietyTaskTemplate;
    const SocietyContext& society = Neighbour();
    // Whether the cell already trades must be passed on. A trading region has the luxury bonus
    // among its yields, and saying false there would count it twice.
    return LM("ability_society_trade_name",
              Trade::GetProductionIncomeText(society, Cell(), Cell().HasTask(Trade::TaskName)),
              GetRelationGrowString(Trade::GetRelationshipGrowValue(society, Cell())),
              Assimilation::PerTurnText(Assimilation::FromTradeBonus(), Cell()),
              LineIf(!IsRelationshipNeutralOrBetter(), "ability_society_trade_unavailable_name") + BanText()
                  + GetTextWhyImproveRelationBlocked());
}

std::string CreateSocietyTaskTemplate::JoinText() const
{
    using Join = JoinSocietyTaskTemplate;
    const SocietyContext& society = Neighbour();
    // The chance quoted here is the base chance of the first roll, without any accumulated gain,
    // because the talks have not begun. The gain per try is passed separately as the last
    // argument.
    return LM("ability_join_society_name", FullName(), Join::GetJoinPossibility(society, Cell()),
              Join::GetExtraEffect() + Join::GetJoinCostText(society, Cell()),
              LineIf(!IsRelationshipMaxPossible(), "ability_join_society_unavailable_text", BestGoodwill),
              ChiefdomsRequiredText(), MathUtility::ToShortText(Join::GetJoinPossibilityIncrement(society, Cell())));
}

std::string CreateSocietyTaskTemplate::PatronageText() const
{
    using Patronage = PatronizeSocietyTaskTemplate;
    // The zero is the gain gathered by earlier rolls. Talks that have not started have none, while
    // a running task adds its own total in its Description.
    return LM("ability_patronize_society_begin", Patronage::GetExtraEffect(),
              Patronage::GetPatronizeCostText(Neighbour(), Cell(), 0),
              LineIf(!IsRelationshipMaxPossible(), "ability_patronize_society_not_available", BestGoodwill));
}

std::string CreateSocietyTaskTemplate::ColonizeText() const
{
    return ColonizeSocietyTaskTemplate::GetTaskDescription(false, Neighbour(), Cell());
}

std::string CreateSocietyTaskTemplate::BanText() const
{
    // The line break belongs to the optional part, so an unblocked society leaves no blank line
    // behind.
    return Neighbour().DiplomacyBlocked() ? '\n' + LM("society_diplomacy_blocked_text") : "";
}

std::string CreateSocietyTaskTemplate::GetTextWhyImproveRelationBlocked() const
{
    return LineIf(!ImproveRelationshipAvailable(), "society_improve_relationship_blocked_text");
}

// War

std::string CreateSocietyTaskTemplate::RaidText() const
{
    using Raid = RaidSocietyTaskTemplate;
    // WhyNoMarch is not used here because a raid has a reason of its own: if the player already
    // raids this society, that line replaces the general one about a single march at a time, and
    // the two never appear together.
    return Raid::GetRaidAbilityText(Cell(), false, Raid::RaidDuration()) + GetVarnuUnionRunWarning()
           + GetWarActionsDisabledText(Consts::SocietyAttackType::Raid)
           + (IsSocietyAlreadyRaidByPlayer() ? LM("ability_raid_society_disabled_already_raid")
                                             : LineIf(IsSocietyAlreadyAttacked(), OneMarchAtATime));
}

std::string CreateSocietyTaskTemplate::SubjugationText() const
{
    using Subjugation = SubjugationSocietyTaskTemplate;
    // The reasons add up: a cell that cannot be subjugated names the missing land and still lists
    // whatever WhyNoMarch finds.
    return Subjugation::GetTaskDescription(Neighbour(), false, Subjugation::SubjugationDuration(), Cell())
           + (CanBeSubjugated(Cell()) ? "" : RequireLandOfAncestors())
           + WhyNoMarch(Consts::SocietyAttackType::Subjugation);
}

std::string CreateSocietyTaskTemplate::AnnexationText() const
{
    using Annexation = AnnexationSocietyTaskTemplate;
    return Annexation::GetTaskDescription(Cell(), false, Annexation::AnnexationDuration())
           + WhyNoMarch(Consts::SocietyAttackType::Annexation);
}

std::string CreateSocietyTaskTemplate::CurseText() const
{
    return SethCurseTaskTemplate::GetDescription(false, Cell());
}

std::string CreateSocietyTaskTemplate::WhyNoMarch(std::string_view attackType) const
{
    // Each part is empty when its reason does not hold, so an unhindered march adds nothing to the
    // button.
    return GetVarnuUnionRunWarning() + GetWarActionsDisabledText(attackType)
           + LineIf(IsSocietyAlreadyAttacked(), OneMarchAtATime);
}

std::string CreateSocietyTaskTemplate::RequireLandOfAncestors() const
{
    return LM("ability_annexation_subjugation_requirement_ancestors", ShortName());
}

std::string CreateSocietyTaskTemplate::GetVarnuUnionRunWarning() const
{
    return LineIf(IsVarnuUnionRun(), "task_society_narmer_war_warning");
}

std::string CreateSocietyTaskTemplate::GetWarActionsDisabledText(std::string_view attackType) const
{
    // The first matching reason wins, and the New Kingdom ban outranks the civil war. The final
    // return takes whatever is left to be the civil war, so a new reason for WarActionsAvailable
    // to refuse needs its own branch above it.
    if (WarActionsAvailable(attackType))
        return {};
    if (Global::GlobalsEvent().NewKingdom_DisableWarActions)
        return LM("task_society_war_actions_disabled_warning");
    // Subjugation gets this wording on any cell while the civil war forbids it, whereas a raid
    // gets it only at the rival's seat and otherwise falls through to the general line.
    if (_civilWarEventUpperVarnuOrigin || attackType == Consts::SocietyAttackType::Subjugation)
        return LM("task_society_war_actions_disabled_by_civilwar_upperVarnu_origin_warning");
    return LM("task_society_war_actions_disabled_by_civilwar_warning");
}
