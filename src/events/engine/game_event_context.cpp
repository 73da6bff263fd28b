/*
 * Takes an event through its life and notifies subscribers after the calls that may change it. The
 * steps go through Call, which logs a std::exception and lets the caller carry on. Update and
 * IsEnded reach the event only in the Run state.
 */
#include "events/engine/game_event_context.h"

#include "core/game_context.h"
#include "core/base/log.h"

/// Asks the event, or tells it something. One that fails must stop neither the others nor the turn.
static auto Call(GameEvent& event, auto(GameEvent::*step)())
{
    try {
        return (event.*step)();
    } catch (const std::exception& error) {
        LogError(event.ID + ": " + error.what());
        // A failed question gets a value-initialised answer: IsEnded reads as false, so the event
        // goes on, and Next as an empty list.
        return decltype((event.*step)())();
    }
}

std::shared_ptr<GameEventContext> GameEventContext::Of(const std::shared_ptr<GameEvent>& event)
{
    const auto active = GameContext::Current().GetContextFor(*event);
    return active ? active : std::make_shared<GameEventContext>(event);
}

void GameEventContext::Begin()
{
    Call(*_event, &GameEvent::DoBegin);
    NotifySubscribers();
}

void GameEventContext::Step()
{
    Call(*_event, &GameEvent::Step);
    NotifySubscribers();
}

void GameEventContext::LaterStep()
{
    Call(*_event, &GameEvent::LaterStep);
    NotifySubscribers();
}

void GameEventContext::End()
{
    // Set before DoEnd, so that code called from there already sees IsLeaving as true.
    _isLeaving = true;
    Call(*_event, &GameEvent::DoEnd);
    _event->State = EventState::Finished; // also when its end failed
    _event->Duration = -1;
    GameContext::Current().AddToWasEnded(_event->ID);
    NotifySubscribers();
}

void GameEventContext::SafeCall(std::string_view method)
{
    _event->SafeCall(method);
    NotifySubscribers();
}

void GameEventContext::Update()
{
    if (_event->State == EventState::Run)
        Call(*_event, &GameEvent::Update);
}

bool GameEventContext::IsEnded()
{
    return _event->State == EventState::Run && Call(*_event, &GameEvent::IsEnded);
}

std::vector<std::string> GameEventContext::Next()
{
    return Call(*_event, &GameEvent::Next);
}
