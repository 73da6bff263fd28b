#pragma once

#include <string>

class GameContext;

// What must hold in every game. Both throw a sentence about the first thing that does not.
void CheckRealm(const GameContext& game);
/// The texts of one game before and after it was loaded.
void CheckSameSave(const std::string& before, const std::string& after);
