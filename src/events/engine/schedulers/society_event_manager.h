#pragma once

#include "events/engine/schedulers/event_manager.h"

namespace Events {

/// Draws what the neighbouring peoples do: they meet the player, deal with him and, the more of them hate
/// him, make war. One such event at a time.
class SocietyEventManager : public EventManager {
public:
    void Begin() override;
    void Step() override;

private:
    std::string_view GetNextEvent();

    std::string _currentEventId;

    BOOST_DESCRIBE_CLASS(SocietyEventManager, (EventManager), (), (), (_currentEventId))
};

/// Sends raids on the player.
class SocietyWarEventManager : public GameEvent {
public:
    void Begin() override;
    void Step() override;
    bool IsEnded() override { return false; }
    /// Draws without waiting for its turn.
    void ExecuteRandomEvent();

private:
    int _turnToActive = 0;
    std::string _currentEventId;

    BOOST_DESCRIBE_CLASS(SocietyWarEventManager, (GameEvent), (ExecuteRandomEvent), (),
                         (_turnToActive, _currentEventId))
};

}
