/*
 * Holds what events that draw other events have in common: the rule for what may follow the last
 * one, and the wait between draws. A manager sets the rule when it begins, asks Accepts about its
 * candidates and hands the chosen one to Queue. The last ID belongs to the manager, but
 * WasLastEventGood lies in the globals, so a draw by one manager also bears on the next draw of
 * another.
 */
#include "events/engine/schedulers/event_manager.h"

#include "core/base/log.h"
#include "events/engine/event.h"

template const ClassInfo& ClassOf<Events::EventManager>();

namespace Events {

void EventManager::ExecuteRandomEvent()
{
    _turnToActive = 0;
    Step();
}

void EventManager::SetRuleForEventsStart()
{
    static constexpr std::pair<std::string_view, Rule> Rules[] = {
        {"start_land_paradise", Rule::OneNegativeInRow},
        {"start_land_order", Rule::AnyGoodOrBadInRow},
        {"start_land_hell", Rule::OneGoodInRow},
    };
    const auto chosen = std::ranges::find_if(Rules, [](const auto& rule) { return Global::BonusSelected(rule.first); });
    // An unknown bonus is logged and then treated like the first row, OneNegativeInRow.
    if (chosen == std::end(Rules))
        LogError("Unknown start bonus selected");
    _canStartEvent = (chosen == std::end(Rules) ? Rules[0] : *chosen).second;
}

bool EventManager::Accepts(std::string_view eventId)
{
    auto& scheduler = GameEventController::Instance();
    const auto event = scheduler.GetEvent(eventId);
    if (!event || event->ID == _lastEventId)
        return false;
    const bool wasGood = Global::GlobalsEvent().WasLastEventGood;
    // After a bad event only a good one passes; after a good one both do.
    if (_canStartEvent == Rule::OneNegativeInRow)
        return (wasGood || event->Good()) && scheduler.CanStart(*event);
    if (_canStartEvent == Rule::OneGoodInRow && wasGood && event->Good())
        return false;
    return scheduler.CanStart(*event) && MayFollow(event->ID);
}

int EventManager::GetNextActiveTurn(int lowest, int limit)
{
    // If 5 is drawn, the wait is 7 turns in paradise, 6 in the land of order and 5 elsewhere. Each
    // of the two game parameters then takes one turn off.
    const int kindness = Global::BonusSelected("start_land_order")      ? 1
                         : Global::BonusSelected("start_land_paradise") ? 2
                                                                        : 0;
    return kindness + Global::Random(lowest, limit) - Global::GameParamSelected("company_sandbox")
           - Global::GameParamSelected("micromanagement_large_scale_works");
}

void EventManager::Queue(std::string_view eventId)
{
    // The event is dereferenced without a test, so the id must be one the controller knows.
    GameEventController::Instance().AddEventToQueue(eventId);
    Remember(*GameEventController::Instance().GetEvent(eventId));
}

void EventManager::Remember(GameEvent& drawn)
{
    Global::GlobalsEvent().WasLastEventGood = drawn.Good();
    _lastEventId = drawn.ID;
}

}
