#pragma once

#include <string>

class GameContext;
struct EventDialog;

// What must hold in every game. They throw a sentence about the first thing that does not.
void Require(bool holds, const std::string& otherwise);
void CheckLog();
void CheckRealm(const GameContext& game);
/// The room for people that no building gives. It never shrinks.
int RoomBesideBuildings(const GameContext& game);
/// A misspelt choice would play the usual game unnoticed.
void CheckChosen(const GameContext& game, const std::string& choiceId);
/// The texts of one game before and after it was loaded.
void CheckSameSave(const std::string& before, const std::string& after);

// Nothing that the player reads holds a bare key, an unfilled {0} or a number that is none.
void CheckText(const std::string& text, const std::string& place);
void CheckDialog(const EventDialog& dialog);
/// The buttons, the icons at the side and all that the cells of both maps tell.
void CheckScreen(const GameContext& game);
