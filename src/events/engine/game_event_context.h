#pragma once

#include "core/base/context.h"
#include "events/engine/game_event.h"

/// Wraps an active event. Whoever holds one keeps its event from being unloaded.
class GameEventContext : public Context {
public:
    explicit GameEventContext(std::shared_ptr<GameEvent> event) : _event(std::move(event)) { ++_event->RefsCount; }
    ~GameEventContext() override { --_event->RefsCount; }
    /// The context of a running event, or one of its own.
    static std::shared_ptr<GameEventContext> Of(const std::shared_ptr<GameEvent>& event);

    Guid ModelID() const override { return _event->ModelID(); }
    const std::shared_ptr<GameEvent>& Event() const { return _event; }

    // An event that throws is logged, and the others go on.
    void Begin();
    void Step();
    void LaterStep();
    void End();
    /// Its end has begun, or is over.
    bool IsLeaving() const { return _isLeaving; }
    void SafeCall(std::string_view method);
    // These come with every pass of the scheduler, so only the first thing to change tells anyone.
    void Update();
    bool IsEnded();
    std::vector<std::string> Next();

private:
    std::shared_ptr<GameEvent> _event;
    bool _isLeaving = false;
};
