#pragma once

#include "events/engine/interface/scores_dialog.h"

class UIProxy;

/// What the events that end a game share.
namespace Events::Ending {

// The values of `Globals::ExitType`
constexpr std::string_view ByRestart = "ShowScoresRestart", ByExit = "ShowScoresExit", ByDeath = "ShowScoresFail",
                           ByDefeat = "ScoresFinalFail", ByVictory = "ShowScoresWin";

/// What a player of all four hardest start choices is promised.
constexpr int ChallengeScores = 2;

/// The campaign has been won or lost, and its scores were shown.
bool IsDecided();
/// Nobody can play on, whether or not the player has seen how it ended.
bool IsOver();
/// Not in the endless mode, nor in games without trials.
bool HasScores();
/// A game without scores may be played on after an early end, unless it was decided.
bool MayPlayOn();

int StartScores();
int MedalScores();
/// From 1, a child, to 10, a god.
int RankOf(int total);
/// The game as it stands.
Scores CountScores();

/// The last words, which cannot be closed without an answer.
EventDialog Farewell(std::vector<DialogButton> answers);
/// The same sheet for a player who leaves a running game.
EventDialog Leaving(std::vector<DialogButton> answers);
/// Whoever stays can only look.
void StopTheTurns(UIProxy ui);

}
