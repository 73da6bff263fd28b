#include "core/base/game_session.h"

#include "core/base/routine.h"

#include <stdexcept>

GameSession::~GameSession()
{
    // Parts may reach each other through Current while they are destroyed. Routines go first,
    // while all that their variables refer to is there.
    const Scope ending(*this);
    Ending();
    Part<RoutineRunner>().EndAll();
    while (!_madeSlots.empty()) {
        const std::size_t slot = _madeSlots.back();
        _madeSlots.pop_back();
        _parts[slot].reset();
    }
}

GameSession& GameSession::Current()
{
    if (!_current)
        throw std::logic_error("no game is running");
    return *_current;
}

GameSession& GameSession::Latest()
{
    return Current()._next ? *Current()._next : Current();
}

void GameSession::Start(std::unique_ptr<GameSession> next)
{
    if (_current)
        _current->_next = std::move(next);
    else
        _current = next.release();
}

void GameSession::RunFrame(double seconds)
{
    if (Current()._next)
        delete std::exchange(_current, _current->_next.release());
    RoutineRunner::Instance().RunFrame(seconds);
}
