#pragma once

#include "core/base/game_session.h"

#include <string>

/// The running game as it was when last nothing was pending in it. Whoever saves or leaves in the middle of something
/// comes back there.
class GameAtRest : public SessionPart<GameAtRest> {
public:
    /// Follows the game, unless something is pending in it now.
    void Remember();
    /// What was remembered last. Empty until the game first comes to rest, and when its player has lost it.
    const std::string& Text() const { return _text; }

private:
    std::string _text;
};
