#pragma once

#include "core/base/signal.h"

#include <cstddef>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

/// Everything that belongs to one running game. No rule keeps anything in a static: it is a
/// part of the session, so a new or loaded game starts clean and the old one ends whole.
class GameSession {
public:
    ~GameSession();

    static GameSession& Current();
    static bool IsRunning() { return _current; }
    /// The running game, or the one that takes its place with the next frame.
    static GameSession& Latest();

    /// Starts a fully built game. A running one ends with the next frame: its own button or
    /// routine may have asked for the change, and finishes in the game it belongs to.
    static void Start(std::unique_ptr<GameSession> next);
    static void End() { delete std::exchange(_current, nullptr); }
    static void RunFrame(double seconds);

    /// Raised while the game is still whole.
    Signal Ending;

    /// The session's object of class T, made at its first use.
    template <class T>
    T& Part()
    {
        static_assert(!std::is_copy_constructible_v<T>, "derive it from SessionPart");
        static const std::size_t slot = _slotCount++;
        if (slot >= _parts.size())
            _parts.resize(slot + 1);
        if (!_parts[slot]) {
            auto part = std::make_shared<T>();
            _parts[slot] = std::move(part);
            _madeSlots.push_back(slot);
        }
        return *static_cast<T*>(_parts[slot].get());
    }

    /// Makes a session current for a while, for instance to read a saved game into it.
    class Scope {
    public:
        explicit Scope(GameSession& session) : _previous(std::exchange(_current, &session)) {}
        ~Scope() { _current = _previous; }
        Scope(const Scope&) = delete;

    private:
        GameSession* _previous;
    };

private:
    static inline std::size_t _slotCount = 0;
    static inline GameSession* _current = nullptr;

    std::vector<std::shared_ptr<void>> _parts;
    std::vector<std::size_t> _madeSlots; // parts end in the reverse order
    std::unique_ptr<GameSession> _next;
};

/// Base of a class of which each game has one object.
template <class T>
class SessionPart {
public:
    static T& Instance() { return GameSession::Current().Part<T>(); }

    // Or `auto queue = EffectQueue::Instance()` would work on a copy.
    SessionPart(const SessionPart&) = delete;

protected:
    SessionPart() = default;
};
