#pragma once

#include "core/base/game_session.h"

#include <set>
#include <string>

/// What a new game is set going with. The player's has everything; one that is to show a single rule does without.
struct NewGameSetup : SessionPart<NewGameSetup> {
    /// Events that Init does not queue.
    std::set<std::string, std::less<>> LeftOut;
    /// Whether the map generator settles other peoples on the maps.
    bool HasNeighbours = true;
    /// Whether it gives the regions their wadis, curses and works, and in the mode of the mummies raises those.
    bool HasRegionFeatures = true, HasMummies = true;
};
