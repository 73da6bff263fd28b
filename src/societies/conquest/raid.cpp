/*
 * Works out what a raid brings, tells the player, and applies the result. CountRaidResourceBonus
 * feeds both the text and the payment, choosing between a city district and a region of the land.
 * A won raid leaves the cell despoiled, and that mark in turn lowers the next count. The task
 * behind the mark is defined at the end and cuts the cell's income while it lasts.
 */
#include "societies/conquest/raid.h"

#include "events/engine/globals.h"
#include "events/random/troubles/criminals.h"
#include "societies/diplomacy/trade.h"
#include "societies/society_context.h"
#include "societies/troubles/cell_states.h"
#include "tasks/land/exploring/expeditions.h"
#include "tasks/task_kind.h"
#include "world/resource_texts.h"
#include "world/task_names.h"

template const ClassInfo& ClassOf<RaidSocietyTaskTemplate>();
template const ClassInfo& ClassOf<RaidDespoiledTaskTemplate>();

namespace {

using Loot = OrderedMap<std::string, float>;
using Goods = Consts::Resource;

bool CanBeCarriedOff(std::string_view resourceId)
{
    return IsOneOf(resourceId, {Goods::Food, Goods::Luxury, Goods::Production, Goods::Authority});
}

/// Ten turns of food and production, half of each, and five of the rest.
Loot LootOfDistrict(const CellContext& cell, float left, float fury)
{
    // Starts from the bonus of the improvements and adds the cell's own productivity, so a
    // resource that has both is counted once with their sum.
    Loot yields = cell.GetImprovementBonus();
    cell.CellResources().ForEach([&](const CellResourceContext& resource) {
        if (CanBeCarriedOff(resource.ResourceId()))
            yields[resource.ResourceId()] += resource.Productivity();
    });

    // Food 4 and production 2 give (4 + 2) * 10 * 0.5 = 30 of each, whichever the cell yields more
    // of. The city modifier below doubles that to 60.
    const float half = fury * ((yields[Goods::Food] + yields[Goods::Production]) * 10 * 0.5f);
    Loot loot{{std::string(Goods::Food), half}, {std::string(Goods::Production), half}};
    // Food and production are already in the loot and are skipped here, or they would be counted
    // twice. Luxury 1 gives 5, and 10 after the modifier.
    for (const auto& [resourceId, amount] : yields)
        if (CanBeCarriedOff(resourceId) && !loot.contains(resourceId) && !MathUtility::Approximately(amount, 0))
            loot[resourceId] = fury * amount * 5;
    for (auto& [resourceId, amount] : loot)
        amount *= left * RaidSocietyTaskTemplate::CityRaidBalanceModifier;
    return loot;
}

/// What twenty turns of trade would bring; of food and production only one.
Loot LootOfRegion(const CellContext& cell, float left, float fury)
{
    // Regions without this task give no loot, though a raid on them still costs the relationship.
    if (!cell.HasTask(TaskNames::CreateSociety))
        return {};
    Loot income = TradeSocietyTaskTemplate::GetProductionIncomeValue(*cell.SocietyContext(), cell, false);
    // Food and production are not both taken: if there is food to gain, production is dropped.
    if (const auto food = income.find(Goods::Food); food != income.end() && food->second > 0)
        income.erase(Goods::Production);

    // The buff is in percent, so 25 makes 1.25.
    const float experience = 1 + Global::GlobalsEvent().RaidsBuffFromTrial * 0.01f;
    // An income of 2 with no buffs on an unspoiled cell brings 2 * 2.5 * 20 = 100. Incomes of zero
    // or below are left out.
    Loot loot;
    for (const auto& [resourceId, amount] : income)
        if (CanBeCarriedOff(resourceId) && amount > 0)
            loot[resourceId] =
                left * (experience * fury * amount * RaidSocietyTaskTemplate::VarnuRaidBalanceModifier) * 20;
    return loot;
}

/// Friends let them in; after a raid they are friends no more. The region itself tells of its own.
std::string EndedExpeditionsText(const CellContext& raided)
{
    // Needs a cell held by a society; GetRaidAbilityText has already returned for the others.
    const SocietyContext& society = *raided.SocietyContext();
    const auto loses = [&](const CellContext* region) {
        return region != &raided && region->HasTask(StrategicResourcesExpeditionTemplate::TaskName);
    };
    return society.IsIndependent() && std::ranges::any_of(society.GetSocietyCells(), loses)
               ? LM("ability_raid_society_ends_expeditions")
               : "";
}

/// In place of what earlier raiders or robbers have left.
void Despoil(CellContext& cell)
{
    cell.CancelTask(cell.FindTask(RaidDespoiledTaskTemplate::TaskName), true, true);
    Events::RandomCriminals::AddRobTask(cell, {.PlayNegativeSound = false, .ByPlayer = true});
}

}

Loot RaidSocietyTaskTemplate::CountRaidResourceBonus(const CellContext& cell)
{
    const bool isDespoiled = cell.HasTask(RaidDespoiledTaskTemplate::TaskName);
    // The share for the player's own raids is used whoever despoiled the cell, so a tenth is left
    // even after robbers.
    const float left = isDespoiled ? RaidDespoiledTaskTemplate::ShareLeft(true) : 1;
    // Doubles the loot in both the city and the land formulas.
    const float fury = Global::SethInspirationEnabled() ? 2 : 1;
    return cell.CityCell() ? LootOfDistrict(cell, left, fury) : LootOfRegion(cell, left, fury);
}

std::string RaidSocietyTaskTemplate::GetRaidResourceBonus(const CellContext& cell)
{
    const ResourceTexts::Amounts loot = ResourceTexts::Shown(CountRaidResourceBonus(cell));
    // The leading space belongs to the list, so a raid without loot leaves no gap in the sentence
    // around it.
    return loot.empty() ? "" : ' ' + ResourceTexts::List("+", loot);
}

std::string RaidSocietyTaskTemplate::GetRaidAbilityText(const CellContext& cell, bool active, int duration)
{
    // Checked first because the text below dereferences the society.
    if (!cell.HasSociety())
        return {};
    return LM(
        active ? "ability_raid_society_active_name" : "ability_raid_society_name",
        LM("ability_attack_society_profit_text", GetRaidResourceBonus(cell)), "", "",
        AttackSocietyEffect::GetBattleSidesAmountText(*cell.SocietyContext(), Consts::SocietyAttackType::Raid, cell),
        LM("ability_raid_society_possible_result") + EndedExpeditionsText(cell), TurnsText(active, duration));
}

MarchKind::Order RaidSocietyTaskTemplate::Orders() const
{
    return {TaskName, "icon_despoiled", Consts::SocietyAttackType::Raid};
}

std::string RaidSocietyTaskTemplate::Description(int turnsLeft) const
{
    return GetRaidAbilityText(Cell(), true, turnsLeft);
}

CombatCallback RaidSocietyTaskTemplate::Outcome()
{
    return [kind = Shared(this)](CombatResult result) { kind->OnRaidComplete(result); };
}

void RaidSocietyTaskTemplate::OnRaidComplete(CombatResult result) const
{
    // A retreat before the battle changes nothing: no loot, no offence, no despoiled cell.
    if (result == CombatResult::PlayerRetreatBeforeBattle)
        return;
    const Loot loot = CountRaidResourceBonus(Cell()); // as promised: friends have more to take
    // Raiding offends whether it is won or lost, so this stands before the test for victory.
    OffendOwner(RelationLost);
    if (result != CombatResult::PlayerWin)
        return;
    Events::CellSource::Resolve(Cell(), AddResourceEffect(loot));
    // Comes after the loot has been counted, since a despoiled cell would yield only a tenth of
    // it.
    Despoil(Cell());
}

bool RaidDespoiledTaskTemplate::HasAnythingToSpoil(const CellContext& cell)
{
    using Landscape = Consts::LandscapeType;
    return !IsOneOf(cell.LandscapeId(), {Landscape::Wadi, Landscape::River, Landscape::Sea});
}

TaskTemplate RaidDespoiledTaskTemplate::CreateTemplate()
{
    // The same test guards the assignment, so the task does not take hold on water or wadis,
    // whoever asks for it.
    const auto hasAnythingToSpoil = [](CellTask&, CellContext& cell) { return HasAnythingToSpoil(cell); };
    // The text and the cut both derive from PercentLost: the player's raid shows 90 and leaves a
    // share of 0.1, the robbers' shows 50 and leaves 0.5. Both are fixed when the template is
    // built, so _byPlayer must be set by then.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([percent = PercentLost(_byPlayer)](CellTaskContext& task, CellContext&) {
            return LM("task_despoiled_raid_text", percent, Global::GetTurnsLeftString(task));
        })
        .Complexity(DefaultComplexity)
        .WithParameters({.PassiveEffect = true, .TaskIconId = "icon_despoiled", .TaskBackgroundId = "work_red"})
        .AssignRule({.WorkerRequired = false, .Condition = hasAnythingToSpoil})
        .TriggeredAbility(CutIncome(TaskName, ShareLeft(_byPlayer)));
}
