#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// Base of the events that may end the campaign: it knows the scores, the farewell and the offer to play on.
class GameEventWithUtils : public GameEvent {
public:
    /// Whether the last button of the final scores starts a new game, or leads to the main menu.
    bool isRestart = false;

    /// What the choices of the start are worth, less what forgotten ancestors cost.
    int GetStartScores() const;
    /// What the medals of the eight trials are worth.
    int GetFinalScores() const;

    // The scores, by the way in which the game ends
    void ShowScoresRestart();
    void ShowScoresExit();
    /// Nobody is left.
    void ShowScoresFail();
    void ShowScoresFinalFail();
    void ShowScoresWin();
    /// The same as last time. Games without scores go straight to the farewell.
    void ShowScores();
    /// The farewell of an endless game.
    void BeginGeneralGameOver();

    // What the player may answer
    void Observe();
    void Exam();
    void GameOverExam();
    void EndGame();
    void Restart() { UI().NewGame(); }
    void Exit() { UI().BackToMainMenu(); }
    void BackToGame() { UI().HideDialog(); }
    /// Offers the endless mode …
    void AfterPlay();
    /// … and turns it on.
    void AfterPlay2();

private:
    void ShowScoresOf(std::string_view exitType, bool restart);
    void RewardWin();

    BOOST_DESCRIBE_CLASS(GameEventWithUtils, (GameEvent),
                         (isRestart, GetStartScores, GetFinalScores, ShowScoresRestart, ShowScoresExit, ShowScoresFail,
                          ShowScoresFinalFail, ShowScoresWin, ShowScores, BeginGeneralGameOver, Observe, Exam,
                          GameOverExam, EndGame, Restart, Exit, BackToGame, AfterPlay, AfterPlay2),
                         (), ())
};

}
