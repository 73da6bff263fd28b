/*
 * Works out which resources a cell yields and what its tasks cost, as rows with a number, a colour
 * and a reason. The constructor settles who holds the cell, the tax share and the workers that
 * count, and stores the lists of deposits and modifying tasks, so an instance fits the cell only
 * as it was then. CreateIconsForResources goes from Amount, the sum for one worker, through
 * ShownAmount to Tone and Reason. CreateIconsForPrices starts from the task's own prices instead.
 */
#include "view/cells/cell_yields.h"

#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "core/base/math_utility.h"
#include "events/engine/game_event_controller.h"
#include "societies/society_controller.h"
#include "shell/common/qt_text.h"
#include "tasks/framework/task_yield.h"
#include "tasks/land/hazards/mummies.h"
#include "tasks/land/nature/bounties.h"
#include "tasks/land/places/waters.h"
#include "world/task_names.h"

namespace {

constexpr std::string_view Trade = "task_trade_society_name", Pearls = PearlsTaskTemplate::TaskName,
                           PearlsUpgrade = PearlsUpgradeTaskTemplate::TaskName;

constexpr std::string_view GiftsOfTheSea[] = {Pearls, PearlsUpgrade, SeaFishTaskTemplate::TaskName};

bool IsZero(float value)
{
    return std::abs(value) < 8 * std::numeric_limits<float>::denorm_min();
}

float ToTenths(float value)
{
    return MathUtility::UnsignedToFloor(value, 10);
}

std::optional<float> PriceOf(const CellTask& task, std::string_view id)
{
    const auto price = task.Prices.find(id);
    return price == task.Prices.end() ? std::nullopt : std::optional(price->second);
}

/// Only what is gained is green, and has a sign.
YieldRow RowOf(const ResourceContext& resource, const std::string& number, std::string_view tone,
               const std::string& reason)
{
    return {.key = ToQt(resource.ID()),
            .iconId = "icon_" + ToQt(resource.IconId()),
            .backgroundId = ToQt(resource.IconBackgroundId()),
            .label = (tone == "green" ? "+" : "") + ToQt(number),
            .tone = ToQt(tone),
            .tooltip = ToQt(LM(resource.Name()) + '\n' + reason)};
}

}

CellYields::CellYields(const CellContext& cell)
    : _cell(cell), _society(SocietyContext::Of(cell)), _modifierTasks(cell.ModifierModifiersTasks()),
      _deposits(cell.ExploredStrategicResources()), _taxes(SocietyController::Instance().GetSocietyTaxesModifier(cell))
{
    // A zero share would blank out the society's yields, so it counts as 1.
    if (_society && IsZero(_taxes))
        _taxes = 1;
    const bool isLost =
        cell.ID() == Consts::Cells::Capital && GameEventController::Instance().IsEventActive("VarnuUnionTrialFailed");
    // A lost capital counts as independent even without a society. An independent society with a
    // trade task is neither independent nor dependent here.
    _isIndependent = isLost || (_society && _society->IsIndependent() && !cell.HasTask(Trade));
    _isDependent = !isLost && _society && !_society->IsIndependent();
    // A dependent city cell counts as worked even when empty, so its tribute is shown in green or
    // red instead of white.
    _workers = std::max(cell.WorkersCount(), _isDependent && cell.CityCell() ? 1 : 0);
}

QList<YieldRow> CellYields::CreateIconsForResources() const
{
    QList<YieldRow> rows;
    _cell.CellResources().ForEach([&](const CellResourceContext& resource) {
        if (!resource.Resource().IsUnlocked())
            return;
        // Tone and Reason judge the amount for one worker, while the label shows the other. Both
        // are tested, since cutting to tenths can turn a small amount into zero.
        const float amount = Amount(resource), shown = ShownAmount(resource, amount);
        if (IsZero(amount) || IsZero(shown))
            return;
        const bool isWhole = std::abs(shown) > 100 && (_workers > 0 || !_deposits.empty());
        rows << RowOf(resource.Resource(), MathUtility::ToShortText(shown, isWhole ? 0 : 1), Tone(resource, amount),
                      Reason(resource, amount));
        if (_isIndependent || !resource.Active())
            rows.last().backgroundId += "_disabled";
    });
    return rows;
}

QList<YieldRow> CellYields::CreateIconsForPrices(const CellTask& task) const
{
    const bool isTaxed = task.Name == Trade && _cell.CityCell();
    const float share = isTaxed ? SocietyController::Instance().GetSocietyTaxesModifier(_cell) : 1;
    // Pearls and their upgrade share one row per resource. A resource that only the upgrade prices
    // gets none, as the loop runs over the prices of the task.
    const auto upgrade = task.Name == Pearls ? _cell.GetTask(PearlsUpgrade) : nullptr;
    const int workers = _cell.WorkersCount();

    QList<YieldRow> rows;
    for (const auto& [id, price] : task.Prices) {
        float amount = ToTenths(TaskYield::Discounted(task, price + (upgrade ? PriceOf(*upgrade, id).value_or(0) : 0)));
        // At rest the row shows the discounted price for one worker; at work, share and workers
        // multiply it before the modifiers. With 1.5, three workers and a share of 1 that is 4.5.
        if (workers > 0)
            amount = Modified(share * amount * workers, id, task.SourceTypeId);
        const bool gains = amount > 0;
        const char* toneAtWork = gains ? "green" : "red";
        rows << RowOf(GameContext::Current().ResourcesContext[id], MathUtility::ToShortText(amount),
                      workers > 0 ? toneAtWork : "white",
                      LM(gains ? "cell_resource_tooltip_production" : "cell_resource_tooltip_consumption"));
        // Sets the key apart from that of a plain resource row on the same cell, so that opening
        // one does not open the other.
        rows.last().key += ':' + ToQt(task.Name);
    }
    return rows;
}

// What one worker brings

float CellYields::Amount(const CellResourceContext& resource) const
{
    const std::string& id = resource.ResourceId();
    float amount = FromBuildings(id) + FromDeposits(id);
    for (const std::string_view name : GiftsOfTheSea)
        if (const auto gift = _cell.GetTask(name))
            amount += Booked(PriceOf(*gift, id).value_or(0), id, *gift);
    if (const auto task = _society ? _cell.GetTask(TaskNames::CreateSociety) : nullptr)
        amount += Booked(FromSociety(resource, *task), id, *task);
    // Taxes cut a gain but leave a loss whole: modifiers aside, at a share of 0.5 a yield of 4
    // counts as 2, and -4 stays -4.
    const float own = resource.Productivity();
    return amount + (own > 0 ? _taxes : 1) * Modified(own, id, "cells");
}

float CellYields::FromBuildings(const std::string& id) const
{
    float amount = 0;
    for (const auto& context : _cell.AssignedTasks()) {
        const CellTask& task = context->Task();
        if (const auto price = task.IsImprovement || task.IsWonder ? PriceOf(task, id) : std::nullopt)
            amount += Booked(TaskYield::OfBuilding(*context, id, *price), id, task);
    }
    return amount;
}

float CellYields::FromDeposits(const std::string& id) const
{
    float amount = 0;
    for (const auto& deposit : _deposits)
        if (const auto price = PriceOf(deposit->Task(), id))
            amount += Booked(TaskYield::OfDeposit(*deposit, *price), id, deposit->Task());
    return amount;
}

float CellYields::FromSociety(const CellResourceContext& resource, const CellTask& societyTask) const
{
    const auto price = PriceOf(societyTask, resource.ResourceId());
    if (!price)
        return 0;
    float factor = 1, fromWorks = 0;
    if (_cell.GetStrategicImprovementsLevel() >= 2) {
        if (const SourceContext* line = resource.Resource().GetSourceById(societyTask.ModelID()))
            factor = line->ProdBuff();
        const auto& works = _cell.StrategicImprovements();
        for (const std::string_view id : {"temples", "administration"})
            if (const auto work = std::ranges::find(works, id, &StrategicImprovementContext::Id); work != works.end())
                if (const SourceContext* line = resource.Resource().GetSourceById((*work)->ModelID()))
                    fromWorks += line->Production();
    }
    // Stands after the buff because it overrides it. Only the society's own part falls to zero;
    // what the works bring still counts.
    if (resource.ResourceId() == Consts::Resource::Army && !_cell.CityCell() && !_cell.HasTask(Trade) && _society
        && _society->IsIndependent())
        factor = 0;
    // Works come on top, outside the factor and the productivity modifier: a price of 5, a factor
    // of 1.5, a modifier of 1 and works of 2 give 2 + 7.5 = 9.5.
    return fromWorks + factor * *price * _cell.ProductivityModifier();
}

float CellYields::Booked(float yield, std::string_view id, const CellTask& task) const
{
    return Modified((_society ? _taxes : 1) * yield, id, task.SourceTypeId);
}

float CellYields::Modified(float amount, std::string_view id, std::string_view sourceTypeId) const
{
    return CellTaskContext::ApplyModifyModifiers(amount, id, sourceTypeId, _modifierTasks);
}

// How it is shown

float CellYields::ShownAmount(const CellResourceContext& resource, float amount) const
{
    if (_deposits.empty())
        return ToTenths(amount * std::max(_workers, 1));
    // A deposit gives the same however many work there.
    const float own = resource.Productivity();
    // Only the cell's own yield grows with the workers. With an amount of 7, of which 2 is its
    // own, taxes at 1, no modifiers and three workers, the result is 7 - 2 + 6 = 11.
    const int workers = _cell.WorkersCount();
    return ToTenths(own > 0 && workers > 0 ? amount - _taxes * own + _taxes * own * workers : amount);
}

const char* CellYields::Tone(const CellResourceContext& resource, float amount) const
{
    if (_workers < 1 || _isIndependent)
        return "white";
    if (resource.Active() && amount > 0)
        return "green";
    // Under a society, an inactive resource or a loss is red. Without one, a loss is red only if
    // the resource is active and the cell has no deposits.
    return _society || (resource.Active() && _deposits.empty()) ? "red" : "white";
}

std::string CellYields::Reason(const CellResourceContext& resource, float amount) const
{
    // The first match wins. That puts an uncolonized society before all else, and a missing worker
    // before a blocked resource.
    if (_society && _society->NonColonized())
        return LM("ui_tooltip_colonize_society_resources");
    if (_isIndependent)
        return LM("ui_tooltip_society_resources", _society ? _society->CultOnlyName() : "");
    if (!_isDependent && _cell.HasTask(MummyTaskTemplate::TaskName))
        return LM("cell_resource_tooltip_blocked_mummies");
    if (_workers == 0)
        return LM("cell_resource_tooltip_needWorder");
    if (!resource.Active() && amount > 0)
        return LM("cell_resource_tooltip_blocked");
    return LM(_isDependent ? "cell_resource_tooltip_tribute" : "cell_resource_tooltip_production");
}
