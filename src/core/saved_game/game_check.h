#pragma once

#include <string_view>

class GameModel;

/// All throw FormatError with one sentence that names the id at fault.

/// Every cell has its land, its landscape and its neighbours.
void CheckMaps(const GameModel& game);

/// A saved game is outside input: whatever the rules rely on must be there.
void CheckLoadedGame(const GameModel& game);
/// The same for a text, before it takes the place of one that loads.
void CheckGameText(std::string_view text);
