#include "core/game_context.h"
#include "core/rules/global.h"
#include "events/engine/globals.h"

template <class T>
T GameContext::CallFunction(std::string_view name) const
{
    const auto functions = FindEvent("Functions");
    return functions ? FromJson<T>(functions->SafeCall(name)) : T{};
}
template Json GameContext::CallFunction(std::string_view) const;
template float GameContext::CallFunction(std::string_view) const;
template int GameContext::CallFunction(std::string_view) const;

namespace {

/// Of the event that holds the duty to the gods.
float FromConsumption(const GameContext& game, std::string_view method)
{
    const auto consumption = game.FindEvent("Consumption");
    return consumption ? FromJson<float>(consumption->SafeCall(method)) : 0;
}

}

float GameContext::ImprovementCostDiscount() const
{
    return Global::GlobalsEvent().ImprovementCostDiscount;
}
float GameContext::TempleBonusModifier() const
{
    return Global::GlobalsEvent().TempleBonusModifier;
}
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
void GameContext::SetEconomyArmyConsumption(float value)
{
    Global::GlobalsEvent().EconomyArmyConsumption = value;
}

int GameContext::CurrentDynasty() const
{
    return CallFunction<int>("GetCurrentDynasty");
}

float GameContext::GetMaatConsumption() const
{
    return FromConsumption(*this, "GetMaatConsumption");
}

float GameContext::GetNextMaatConsumption() const
{
    return FromConsumption(*this, "GetNextMaatConsumption");
}

float GameContext::GetMaxMaatCultCost() const
{
    float highest = 0;
    for (const auto& [id, cult] : Cults)
        if (const auto price = cult->Prices().find("authority"); price != cult->Prices().end())
            highest = std::max(highest, price->second);
    return highest;
}
