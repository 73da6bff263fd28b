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
    void Remember(std::string game = RunningGame()) { _game = std::move(game); }
    void Forget()
    {
        _beginning = nullptr;
        _game = "";
    }
    bool IsOutdated() const;

    std::string Slot; // where that lies; empty for a game that has only begun

private:
    static std::string RunningGame();

    std::optional<std::string> _game; // parsed only when its player leaves; empty once he has deleted it
    Subscription _beginning;
};
