/*
 * Asks for the restart three times in a row and expects a single dialog, then repeats this after
 * it was read.
 */
#include "game_driver.h"

#include <gtest/gtest.h>

TEST(RestartRequired, IsToldOnceUntilThePlayerHasReadIt)
{
    GameDriver game;
    game.AnswerAll();
    for (int round = 0; round < 2; ++round) {
        for (int change = 0; change < 3; ++change)
            game.Run("RestartRequired");
        EXPECT_EQ(game.ShownDialog(), LM("settings_restart_1"));
        game.CloseDialog();
        EXPECT_FALSE(game.Dialog());
    }
}
