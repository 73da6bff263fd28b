#pragma once

#include "core/context.h"
#include "events/engine/game_event.h"

/// Wraps an active event. Whoever holds one keeps its event from being unloaded.
class GameEventContext : public Context {
public:
    explicit GameEventContext(std::shared_ptr<GameEvent> event) : _event(std::move(event)) {}

    Guid ModelID() const override { return _event->ModelID(); }
    const std::shared_ptr<GameEvent>& Event() const { return _event; }

    // Each does to the event what it says, and notifies. An event that throws is logged.
    void Begin();
    void Update();
    void Step();
    void LaterStep();
    bool IsEnded();
    void End();
    std::vector<std::string> Next();
    void SafeCall(std::string_view method);

private:
    std::shared_ptr<GameEvent> _event;
};
