/*
 * Starts a fresh game for each choice and compares what the player then has: stocks, the length of
 * cults and the locked buttons.
 */
#include "events/engine/globals.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

/// What the realm owns as the game begins.
std::vector<float> StocksOf(const char* resettlement)
{
    GameDriver game({.Choices = {resettlement}});
    std::vector<float> stocks;
    for (const char* id : {"food", "production", "luxury", "army"})
        stocks.push_back(game.Game().ResourcesContext[id].Count());
    return stocks;
}

int CultDurationWith(const char* gods)
{
    // The bonus is read while this game still lives, as it belongs to the globals of the running
    // game.
    GameDriver game({.Choices = {gods}});
    return Global::GlobalsEvent().CultDurationBonus;
}

}

TEST(Init, BringsWhatThePlayerHasChosen)
{
    const auto organized = StocksOf("start_resettlement_organized"),
               surviving = StocksOf("start_resettlement_surviving");
    // Differences between the two starts, in the sequence of the ids in StocksOf: food,
    // production, luxury, army. Comparing differences leaves the common base of both starts out of
    // the test.
    const float more[] = {7.5f, 7.5f, 6, 8};
    for (int i = 0; i < 4; ++i)
        EXPECT_FLOAT_EQ(organized[i] - surviving[i], more[i]) << i;
    EXPECT_EQ(CultDurationWith("no_gods"), -1);
    EXPECT_EQ(CultDurationWith("almighty_gods"), 1);
}

TEST(Init, LocksWhatTheTutorialIsToTeach)
{
    for (const bool tutorial : {false, true}) {
        GameDriver game({.Tutorial = tutorial});
        const UIModel& buttons = game.Game().UIState().State();
        // The map is locked with the tutorial and without it; the other two buttons follow the
        // setting.
        EXPECT_TRUE(buttons.MapButtonLocked);
        EXPECT_EQ(buttons.TechsButtonLocked, tutorial);
        EXPECT_EQ(buttons.CultActionButtonsLocked, tutorial);
    }
}
