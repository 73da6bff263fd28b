/*
 * Runs a lasting trade with a society, which yields a share of the cell's production, raises
 * goodwill up to its best and feeds assimilation every turn. Two cases run through the code. A
 * district of the city has its luxury fixed in the task's prices when Open creates it, while a
 * region has its resources recomputed when the trade starts and shortly after it ends. The income
 * functions are static so that the menu can quote a trade before it exists, and taskAdded tells
 * them whether a region's yields already include the luxury.
 */
#include "societies/diplomacy/trade.h"

#include "events/engine/globals.h"
#include "societies/diplomacy/assimilation.h"
#include "societies/diplomacy/society_effects.h"
#include "societies/diplomacy/society_menu.h"
#include "societies/society_controller.h"
#include "societies/troubles/cell_states.h"
#include "tasks/land/places/waters.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<TradeSocietyTaskTemplate>();

namespace {

// Serves both as the lowest luxury a trade brings and as the threshold below which a positive
// income is dropped.
constexpr float LeastIncome = 0.1f;
// Yields, modifiers and the task's SourceTypeId all use this one key, so they must stay the same
// string.
constexpr std::string_view TradeLine = "trading"; // of the ledgers

/// Caravans use a wadi as their road.
float IncomePercent(const SocietyContext& society, const CellContext& cell)
{
    const auto wadi = cell.GetTask(WadiTaskTemplate::TaskName);
    // The road multiplies the share: 0.2 with a buff of 1.5 becomes 0.3.
    return SocietyController::GetTradeIncomePercent(society) * (wadi ? wadi->ExpeditionBonusBuff : 1);
}

/// What a district gives besides a share of its yields. It is agreed when the trade begins.
float LuxuryOfDistrict(const SocietyContext& society, const CellContext& cell)
{
    using Trade = TradeSocietyTaskTemplate;
    const auto trade = cell.GetTask(Trade::TaskName);
    // For a running trade the stored price was divided by the share in Open, and multiplying by
    // the share here undoes that. If the share changes later, the luxury moves with it.
    const float agreed = trade ? IncomePercent(society, cell) * trade->Prices[Consts::Resource::Luxury]
                               : Trade::GetLuxuryBonus(society, cell);
    const float luxury = CellTaskContext::ApplyModifyModifiers(
        agreed * cell.ProductivityModifier(), Consts::Resource::Luxury, TradeLine, cell.ModifierModifiersTasks());
    return std::max(luxury, LeastIncome);
}

}

float TradeSocietyTaskTemplate::GetLuxuryBonus(const SocietyContext& society, const CellContext& cell)
{
    float luxury = 0;
    for (const auto& [resourceId, amount] : society.GetCellProductedResoures(cell, false))
        if (resourceId != Consts::Resource::Army)
            luxury += std::floor(0.3f * amount);
    return std::max(luxury, LeastIncome);
}

float TradeSocietyTaskTemplate::GetRelationshipGrowValue(const SocietyContext& society, const CellContext& cell)
{
    // Outside the city map the threat level wears the growth down: level 2 gives 0.2 and level 6
    // gives none. The society's penalties apply next, and RuleWanderTask has the last word.
    const float growth = society.IsOnCityMap() ? 0.5f : (6 - cell.ThreatLevel()) * 0.05f;
    return RuleWanderTask::Apply(CreateSocietyTaskTemplate::GetModifiedRelationImprovement(growth, society), cell);
}

bool TradeSocietyTaskTemplate::SkipResource(std::string_view resourceId, float value, float incomePercent)
{
    const float income = value * incomePercent;
    // A yield of 0.3 at a share of 0.25 brings 0.075 and is dropped. The test for a positive
    // income lets losses through, however small they are.
    return resourceId == Consts::Resource::Army || MathUtility::Approximately(value, 0)
           || (income > 0 && income < LeastIncome);
}

OrderedMap<std::string, float> TradeSocietyTaskTemplate::GetProductionIncomeValue(const SocietyContext& society,
                                                                                  const CellContext& cell,
                                                                                  bool taskAdded)
{
    const float percent = IncomePercent(society, cell);
    const auto yields = cell.CityCell() ? SocietyContext::GetCityCellYields(cell, TradeLine)
                                        : society.GetCellProductedResoures(cell, false);
    OrderedMap<std::string, float> income;
    for (const auto& [resourceId, amount] : yields)
        if (!SkipResource(resourceId, amount, percent))
            income[resourceId] = MathUtility::UnsignedToFloor(percent * amount, 10);
    // A district returns before the food fallback and before taskAdded is read, so that flag
    // matters to regions alone.
    if (cell.CityCell()) {
        income[Consts::Resource::Luxury] += LuxuryOfDistrict(society, cell);
        return income;
    }
    // Checked before the luxury is added, so a region with nothing to share still shows a little
    // food beside it.
    if (income.empty())
        income[Consts::Resource::Food] = LeastIncome;
    if (!taskAdded) // a region that trades has the luxury among its yields already
        income[Consts::Resource::Luxury] += percent * GetLuxuryBonus(society, cell);
    return income;
}

std::string TradeSocietyTaskTemplate::GetProductionIncomeText(const SocietyContext& society, const CellContext& cell,
                                                              bool taskAdded)
{
    auto income = GetProductionIncomeValue(society, cell, taskAdded);
    // The global modifier is applied to this copy only, so callers of GetProductionIncomeValue get
    // figures without it.
    for (auto& [resourceId, amount] : income)
        amount *= Global::GlobalsEvent().TradeModifier;
    return Global::GetIncomePerTurnString(income);
}

std::string TradeSocietyTaskTemplate::Description() const
{
    return LM("ability_society_trade_active_name", ShortName(), GetProductionIncomeText(Neighbour(), Cell(), true),
              CreateSocietyTaskTemplate::GetRelationGrowString(GetRelationshipGrowValue(Neighbour(), Cell())),
              Assimilation::PerTurnText(Assimilation::FromTradeBonus(), Cell()));
}

void TradeSocietyTaskTemplate::Open(const SocietyContext& society, CellContext& cell)
{
    // The callback borrows society and cell by reference, so it has to run before Open returns.
    // For a region it leaves the task as created.
    TaskTemplate::CreateTaskFrom(std::make_shared<TradeSocietyTaskTemplate>(society, cell), cell, [&](CellTask& task) {
        if (!cell.CityCell())
            return;
        // The player's share is taken of all that the cell yields, but the luxury is to arrive whole.
        const float share = SocietyController::GetTradeIncomePercent(society);
        task.SourceTypeId = TradeLine;
        // A bonus of 3 at a share of 0.25 is stored as 12, of which the share gives back 3. A
        // share of zero is replaced by 1 to avoid dividing by it.
        task.Prices[Consts::Resource::Luxury] =
            GetLuxuryBonus(society, cell) / (MathUtility::Approximately(share, 0) ? 1 : share);
    });
}

void TradeSocietyTaskTemplate::UpdateRegion() const
{
    // The update after a trade ends is delayed, and by then the cell may belong to another
    // society, whose resources must not be recomputed through this one.
    if (Cell().SocietyId() == _societyId)
        Neighbour().UpdateCellResources(Cell());
}

TaskTemplate TradeSocietyTaskTemplate::CreateTemplate()
{
    const auto kind = Shared(this);
    const auto isRegion = [](CellContext& cell) { return !cell.CityCell(); };
    // While this rule runs the task still stands.
    const auto updateRegionSoon = [kind](CellContext&) {
        // The queued lambda holds its own copy of kind, because it runs after this rule has
        // returned.
        EffectQueue::Instance().Delay(0.1, [kind] { kind->UpdateRegion(); });
    };
    const auto isOver = [kind](CellContext&) {
        // Trade tolerates lower goodwill than the talks do, but it needs an Independent partner: a
        // change to any other control type ends it.
        return kind->Goodwill() < MinRelation || !kind->Is(SocietyControlType::Independent);
    };

    // Goodwill stops growing at its best because that rule has a condition. The assimilation rule
    // has none and goes on for as long as the trade lasts.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([kind](CellTaskContext&, CellContext&) { return kind->Description(); })
        .WithParameters({.Endless = true,
                         .CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_hands_colored",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_trading"})
        .AssignRule()
        .RemovedRule({.Condition = isRegion, .Effect = ActionOnResolveEffect(updateRegionSoon)})
        .ModifySocietyPopulation(1, false)
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredOnSourceChanged(),
             .Condition = isOver,
             .Effect = [kind] { return kind->BreakOff(TaskName, "ability_society_trade_cancelled_notification"); }})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Condition = isRegion,
                           .Effect = ActionOnResolveEffect([kind](CellContext&) { kind->UpdateRegion(); })})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = [kind](CellContext&) { return kind->Goodwill() < BestGoodwill; },
                           .Effect = AddRelationshipEffect([kind](CellContext& cell) {
                               // Computed anew each turn, so a changed threat level or alliance
                               // shows in the next gain.
                               return GetRelationshipGrowValue(kind->Neighbour(), cell);
                           })})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Effect = ChangeAssimilationAmount(Assimilation::FromTradeBonus, true)});
}
