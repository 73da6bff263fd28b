#pragma once

#include <string>

class GameContext;

// What must hold in every game. They throw a sentence about the first thing that does not.
void CheckRealm(const GameContext& game);
/// A misspelt choice would play the usual game unnoticed.
void CheckChosen(const GameContext& game, const std::string& choiceId);
/// The texts of one game before and after it was loaded.
void CheckSameSave(const std::string& before, const std::string& after);
