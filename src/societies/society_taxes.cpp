/*
 * Works out which share of a cell's yield reaches the player, and under which name it is booked.
 * GetSocietyTaxesModifier runs through the exceptions first and then separates trade from taxes.
 * Trade uses GetTradeIncomePercent, which depends on the society's place and friendship; taxes
 * depend on its control.
 */
#include "core/base/log.h"
#include "core/rules/global.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "societies/diplomacy/trade.h"
#include "societies/society_controller.h"
#include "societies/troubles/cell_states.h"
#include "tasks/land/places/waters.h"

float SocietyController::GetSocietyTaxesModifier(const CellContext& cell)
{
    const GameContext& game = GameContext::Current();
    if (game.Turn() <= 1)
        return 1;
    if (!cell.CityCell() && game.IsVarnuCellProductionLocked(cell.ID()))
        return 0;
    if (cell.SocietyId().empty())
        return 1;
    const SocietyContext* society = game.Societies().Find(cell.SocietyId());
    if (!society) {
        LogError("failed to find society with id: " + cell.SocietyId() + " at cell " + cell.ID());
        return 1;
    }
    const bool isTraded = cell.HasTask(TradeSocietyTaskTemplate::TaskName);
    // A society that is neither controlled nor dependent gives something only through trade.
    if (!isTraded && !society->IsControlled() && !society->IsDependent())
        return 0;
    if (cell.ID() == Consts::Cells::Capital && GameEventController::Instance().IsEventActive("VarnuUnionTrialFailed"))
        return 0;

    const Events::Globals& globals = Global::GlobalsEvent();
    // Debuff is a percentage of what is left, not of what is lost: 40 would leave a factor of 0.4.
    const float blockade = cell.HasTask(BlockadeTaskTemplate::TaskName) ? BlockadeTaskTemplate::Debuff * 0.01f : 1;
    // Trade is tested before control, so a trade task on the cell replaces the tax rate.
    if (isTraded) {
        const auto wadi = cell.GetTask(WadiTaskTemplate::TaskName);
        return (wadi ? wadi->ExpeditionBonusBuff : 1)
               * (blockade * GetTradeIncomePercent(*society) * globals.TradeModifier);
    }
    return (society->IsControlled() ? blockade : blockade * DependentSocietyDues) * globals.TaxesModifier;
}

float SocietyController::GetTradeIncomePercent(const SocietyContext& society)
{
    // A friendly society off the city map gives 1.05 + 0.06 = 1.11; a raids buff of 10 raises that
    // to 1.221.
    const float share =
        (society.IsOnCityMap() ? 0.6f : 1.05f) + (society.PlayerRelationship().IsFriendly() ? 0.06f : 0);
    return share * (1 + static_cast<float>(Global::GlobalsEvent().RaidsBuffFromTrial) * 0.01f);
}

std::string SocietyController::GetSourceTypeByControl(const SocietyContext& society, const CellContext& cell)
{
    if (society.IsDependent())
        return "tribute";
    if (society.IsControlled())
        return "dues";
    return cell.HasTask(TradeSocietyTaskTemplate::TaskName) ? "trading" : std::string(DefaultSourceTypeId);
}
