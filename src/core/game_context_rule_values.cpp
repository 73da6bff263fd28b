/*
 * Hands out the values that the events hold for the rules. Most are read from
 * Global::GlobalsEvent() at each call, so a change by an event shows at the next read; the dynasty
 * and the Maat consumption are asked of their own events.
 */
#include "core/game_context.h"
#include "core/rules/global.h"
#include "events/engine/functions.h"
#include "events/engine/globals.h"
#include "events/world/economy/consumption.h"

float GameContext::ImprovementCostDiscount() const
{
    return Global::GlobalsEvent().ImprovementCostDiscount;
}
float GameContext::TempleBonusModifier() const
{
    return Global::GlobalsEvent().TempleBonusModifier;
}
// The army's discount is stored in the field BarracksDiscount.
float GameContext::ArmyConsumptionDiscount() const
{
    return Global::GlobalsEvent().BarracksDiscount;
}
float GameContext::WonderCostDiscount() const
{
    return Global::GlobalsEvent().WonderDiscount;
}
float GameContext::WonderBonus() const
{
    return Global::GlobalsEvent().WonderBonus;
}
float GameContext::TempleCostDiscount() const
{
    return Global::GlobalsEvent().TempleCostDiscount;
}
int GameContext::SethProtectAmount() const
{
    return Global::GlobalsEvent().SethProtectAmount;
}
float GameContext::EconomyArmyConsumption() const
{
    return Global::GlobalsEvent().EconomyArmyConsumption;
}
// Writes the field that EconomyArmyConsumption reads. Subscribers are not notified here.
void GameContext::SetEconomyArmyConsumption(float value)
{
    Global::GlobalsEvent().EconomyArmyConsumption = value;
}

int GameContext::CurrentDynasty() const
{
    return GetEvent<Events::Functions>()->GetCurrentDynasty();
}

float GameContext::GetMaatConsumption() const
{
    return GetEvent<Events::Consumption>()->GetMaatConsumption();
}

float GameContext::GetNextMaatConsumption() const
{
    return GetEvent<Events::Consumption>()->GetNextMaatConsumption();
}

float GameContext::GetMaxMaatCultCost() const
{
    // Starting from 0 makes 0 the answer when no cult has a price in authority. Prices of 20 and
    // 35 beside a cult without one give 35.
    float highest = 0;
    for (const auto& [id, cult] : Cults)
        if (const auto price = cult->Prices().find("authority"); price != cult->Prices().end())
            highest = std::max(highest, price->second);
    return highest;
}
