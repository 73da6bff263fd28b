#pragma once

#include "core/base/game_session.h"

#include <optional>
#include <string>

/// How the running game was when it was last saved, loaded or begun: whoever leaves it like that loses nothing, unless
/// he has deleted it since.
class LastSave : public SessionPart<LastSave> {
public:
    /// A game counts from the moment when its player can first do something.
    void AwaitBeginning();
    void Remember(std::string_view game = RunningGame());
    void Forget()
    {
        _beginning = nullptr;
        _state = 0;
    }
    bool IsOutdated() const;

    std::string Slot; // where that lies; empty for a game that has only begun

private:
    static std::string RunningGame();

    std::optional<std::size_t> _state;
    Subscription _beginning;
};
