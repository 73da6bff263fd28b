#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// Base of the events that draw other events. The land in which the player settled decides which news
/// may follow which, and how long it takes.
class EventManager : public GameEvent {
public:
    bool IsEnded() override { return false; }
    /// Draws without waiting for its turn.
    void ExecuteRandomEvent();

protected:
    void SetRuleForEventsStart();
    /// Whether the event may start now and follow the last one. Asking makes it choose its targets.
    bool Accepts(std::string_view eventId);
    virtual bool MayFollow(std::string_view /*eventId*/) { return true; }
    /// A new interval: a number of turns below the limit, and more in kinder lands.
    int GetNextActiveTurn(int lowest, int limit);
    /// Queues the event and remembers it for the next one.
    void Queue(std::string_view eventId);
    void Remember(GameEvent& drawn);

    int _turnToActive = 0;
    std::string _lastEventId;

private:
    enum class Rule { OneNegativeInRow, AnyGoodOrBadInRow, OneGoodInRow };
    Rule _canStartEvent = Rule::OneNegativeInRow;

    BOOST_DESCRIBE_CLASS(EventManager, (GameEvent), (ExecuteRandomEvent), (_turnToActive, _lastEventId, _canStartEvent),
                         ())
};

}
