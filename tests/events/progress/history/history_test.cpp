/*
 * Plays single history events through the game driver and checks what they leave on people,
 * regions, resources and technologies. Opening dialogs are answered first, so that what shows
 * afterwards comes from the event under test. Where an effect must last, the game is saved and
 * loaded before the check.
 */
#include "game_driver.h"

#include <gtest/gtest.h>

TEST(History, RefugeesMakeASmallPeopleFive)
{
    // The results fit the larger of five and one more than before: 1 and 4 both become 5, while 12
    // becomes 13.
    for (const auto& [before, after] : {std::pair{1, 5}, {4, 5}, {12, 13}}) {
        GameDriver game;
        game.AnswerAll();
        game.Game().SetPopulationLimit(20);
        game.Game().SetPopulation(before);
        game.Run("HistoryUpperVarnuWars");
        EXPECT_EQ(game.Game().Population(), after);
        EXPECT_TRUE(game.Dialog()) << "it opens by itself";
    }
}

TEST(History, ANoteWaitsBehindItsNoticeAndNamesItsRegionsAfterALoad)
{
    GameDriver game;
    game.AnswerAll();
    const float before = game.Cell("ED12").PopulationModifier();
    game.Run("HistoryLowerNubiaRaids");
    EXPECT_FALSE(game.Dialog());
    EXPECT_FLOAT_EQ(game.Cell("ED12").PopulationModifier(), before / 1.1f);
    game.SaveAndLoad();
    EXPECT_NE(game.Open("HistoryLowerNubiaRaids").find(LM("ed11_title") + ", " + LM("ed12_title")), std::string::npos);
}

TEST(History, WhatANoteChangesOutlastsIt)
{
    GameDriver game;
    game.AnswerAll();
    const auto fromEvents = [&](const char* id) { return game.Resource(id).GetProductivityForSource("events"); };
    const float luxury = fromEvents("luxury"), food = fromEvents("food");
    game.Run("HistoryHorusPath");
    game.Run("HistoryLargeAnimalsExtintion");
    game.Turns(1);
    game.SaveAndLoad();
    // A gain of a half is expected; the bound of 0.49 leaves room for float error.
    EXPECT_GT(fromEvents("luxury"), luxury + 0.49f);
    EXPECT_FLOAT_EQ(fromEvents("food"), food - 1);
}

TEST(History, ImhotepTeachesTheStepPyramidOrPaysForIt)
{
    GameDriver game;
    game.AnswerAll();
    const TechContext& tech = *FindIn(game.Game().Techs, "tech_step_pyramids");
    // With culture emptied, the second run's stock must equal the technology's price exactly.
    game.SetStock("culture", 0);
    game.Run("HistoryImhotep");
    game.AnswerAll();
    EXPECT_TRUE(tech.Explored());
    EXPECT_EQ(game.Stock("culture"), 0);
    EXPECT_FALSE(IsOneOf("TECH_STEP", game.Achievements));

    game.Run("HistoryImhotep");
    EXPECT_EQ(game.Stock("culture"), tech.Prices().begin()->second);
    EXPECT_TRUE(IsOneOf("TECH_STEP", game.Achievements));
}
