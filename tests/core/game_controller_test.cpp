/*
 * Checks the pace of turns, the automatic saves and the change of maps. The tests drive the
 * controller through GameDriver, which ends turns, answers dialogs and lets the game settle.
 */
#include "core/game_controller.h"

#include "core/rules/global.h"
#include "core/settings/global_state.h"
#include "game_driver.h"

#include <gtest/gtest.h>

TEST(GameController, TakesOneTurnInThreeSeconds)
{
    GameDriver game;
    auto& controller = GameController::Instance();
    const int turn = game.Game().Turn();
    game.EndTurn();
    EXPECT_FALSE(controller.Turn());
    GameSession::RunFrame(1);
    EXPECT_FALSE(controller.Turn());
    game.EndTurn();
    // The two refused calls add nothing; only the two EndTurn calls of the driver count.
    EXPECT_EQ(game.Game().Turn(), turn + 2);
}

TEST(GameController, SavesByItselfOnceTheTurnHasPlayed)
{
    struct Habit {
        std::string Bonus;
        int Frequency;
        std::vector<int> Turns;
    };
    // With start_random_freewill the frequencies 3 and 9 both save on turns 5 and 10, and 0 saves
    // on none. With start_random_predetermination even a frequency of 1 leaves only turn 10.
    for (const auto& [bonus, frequency, turns] : {Habit{"start_random_freewill", 3, {5, 10}},
                                                  {"start_random_freewill", 0, {}},
                                                  {"start_random_freewill", 9, {5, 10}},
                                                  {"start_random_predetermination", 1, {10}}}) {
        GameDriver game({.Choices = {bonus}});
        GlobalState::Instance().SetAutosaveFrequency(frequency);
        std::vector<int> saved;
        GameController::OnAutosave = [&] {
            EXPECT_TRUE(EffectQueue::Instance().IsIdle());
            saved.push_back(game.Game().Turn());
        };
        while (game.Game().Turn() < 11) {
            game.AnswerAll();
            game.EndTurn();
        }
        game.AnswerAll();
        EXPECT_EQ(saved, turns);
        // The callback refers to locals of this loop and is reachable from outside it, so it must
        // be cleared before they go.
        GameController::OnAutosave = nullptr;
    }
}

TEST(GameController, ShowsTheOtherMap)
{
    GameDriver game;
    GameController::Instance().SwitchMap();
    // The map shown changes only once the game has settled, in both directions.
    EXPECT_TRUE(game.Game().IsCurrentContextCityMap());
    game.Settle();
    EXPECT_FALSE(game.Game().IsCurrentContextCityMap());
    GameController::Instance().SwitchMap();
    game.Settle();
    EXPECT_TRUE(game.Game().IsCurrentContextCityMap());
}
