/*
 * Decides whether a technology can be researched, takes its price and marks it. Research pays
 * first and then calls SetExplored, which runs the technology's event and either marks it or
 * raises its level. While that event waits or runs, research, marking and showing are all refused.
 */
#include "world/tech.h"

#include "core/base/describe.h"
#include "core/game_context.h"
#include "core/base/log.h"
#include "events/engine/game_event_controller.h"
#include "publisher/steam_wrapper.h"

#include <cmath>

template const ClassInfo& ClassOf<Tech>();

namespace {

/// Repeatable technologies cost whole hundreds; a fraction of a unit does not count.
float RoundCost(float cost)
{
    // Rounds up to the next hundred after dropping the fraction: 650 becomes 700, while 200.7
    // stays 200.
    return std::ceil(std::trunc(cost) / 100) * 100;
}

}

void TechContext::Set(std::string_view key, const Json& value)
{
    // Replaces an earlier value under the same key. The event receives it at the next RunEvent.
    _tech->InitializationMap[std::string(key)] = value;
}

bool TechContext::AllRequirementsDone() const
{
    const auto& techs = GameContext::Current().Techs;
    for (const std::string& id : _tech->Requirements) {
        const TechContext* required = FindIn(techs, id);
        if (!required) {
            LogError("Error reading requirements for " + ID() + " technology!");
            return true;
        }
        if (!required->Explored())
            return false;
    }
    return true;
}

OrderedMap<std::string, float> TechContext::Prices() const
{
    OrderedMap<std::string, float> prices;
    for (const auto& [resourceId, base] : _tech->Prices) {
        const float cost = CostModifier() * base;
        prices[resourceId] = IsRepeatable() ? RoundCost(cost) : cost;
    }
    return prices;
}

bool TechContext::IsEnoughResources() const
{
    return GameContext::Current().ResourcesContext.CanPay(Prices());
}

bool TechContext::IsEventBusy() const
{
    const auto& events = GameEventController::Instance();
    // A technology without an event is never busy.
    return !EventId().empty() && (events.IsEventInQueue(EventId()) || events.IsEventActive(EventId()));
}

bool TechContext::CanBeExplored() const
{
    return !Explored() && AllRequirementsDone() && IsEnoughResources() && !IsEventBusy();
}

void TechContext::ModifyBaseCost(float modifier)
{
    // Changes the stored base price, so repeated calls multiply; CostModifier comes on top in
    // Prices.
    for (auto& [resourceId, price] : _tech->Prices)
        price *= modifier;
}

bool TechContext::Research()
{
    // This also rules out a busy event, on which SetExplored would return without marking
    // anything, after the price was paid.
    if (!CanBeExplored())
        return false;
    GameContext& game = GameContext::Current();
    for (const auto& [resourceId, price] : Prices())
        game.ResourcesContext[resourceId].Add(-price);
    SetExplored();
    // Raised after paying, so this purchase still has the old price. From a modifier of 1, the
    // researched one goes to 1.3 and then 1.69 if repeated, the other repeatable ones to 1.1.
    if (IsRepeatable())
        for (const auto& [id, tech] : game.Techs)
            if (tech->IsRepeatable())
                tech->SetCostModifier(tech->CostModifier()
                                      * (tech.get() == this ? TechCostModifierSelf : TechCostModifierOthers));
    return true;
}

void TechContext::SetExplored()
{
    if (IsEventBusy())
        return;
    if (!Explored())
        RunEvent(false);
    // Explored stays false for a repeatable technology, so it can be researched again and its
    // event runs each time.
    if (IsRepeatable())
        ++_tech->Level;
    else
        _tech->Explored = true;
    NotifySubscribers();

    // Repeatable ones count as done, since they may never be marked explored.
    const auto isDone = [](const auto& entry) { return entry.second->Explored() || entry.second->IsRepeatable(); };
    if (std::ranges::all_of(GameContext::Current().Techs, isDone))
        SteamWrapper::SetAchievement("TECH_ALL");
}

void TechContext::ShowInfo()
{
    if (!IsEventBusy())
        RunEvent(true);
}

void TechContext::RunEvent(bool showInfoOnly)
{
    GameContext& game = GameContext::Current();
    const auto event = EventId().empty() ? nullptr : game.FindEvent(EventId());
    if (!event)
        return;
    for (const auto& [key, value] : InitializationMap())
        event->Set(key, value);
    // Set after the stored parameters, so it wins over one of the same name, and on each run, so
    // no earlier value lingers.
    event->Set("ShowInfoOnly", showInfoOnly);
    game.RunEvent(EventId());
}
