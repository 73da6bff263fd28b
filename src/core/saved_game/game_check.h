#pragma once

class GameModel;

/// Both throw FormatError with one sentence that names the id at fault.

/// Every cell has its land, its landscape and its neighbours.
void CheckMaps(const GameModel& game);

/// A saved game is outside input: whatever the rules rely on must be there.
void CheckLoadedGame(const GameModel& game);
