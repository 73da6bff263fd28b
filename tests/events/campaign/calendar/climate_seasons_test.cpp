/*
 * Checks the order of the climate seasons and their factors on food, authority and population.
 * Finish shortens a season to one turn and plays it, and Factor reads what events do to a
 * resource, so a test can walk from season to season.
 */
#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

/// Lets the season's last turn pass.
void Finish(GameDriver& game, std::string_view season)
{
    // A failed assertion leaves only this helper, and the test goes on.
    ASSERT_TRUE(game.Events().IsEventActive(season)) << season;
    game.Events().GetEvent(season)->Set("_duration", 1);
    game.EndTurn();
    game.AnswerAll();
}

/// The factor of the land's seasons on a resource.
float Factor(GameDriver& game, std::string_view resourceId)
{
    return game.Game().ResourcesContext[resourceId].GetSourceMap()[SourceType::GetByID("events")->Index].GlobalProdBuff;
}

}

TEST(ClimateSeasons, FollowOneAnotherWithTheTrials)
{
    GameDriver game;
    game.AnswerAll();
    EXPECT_FLOAT_EQ(Factor(game, "food"), 0.9f);
    Finish(game, "FirstDroughtSeason");
    EXPECT_FLOAT_EQ(Factor(game, "food"), 1.05f);
    EXPECT_FLOAT_EQ(Factor(game, "authority"), 1.05f);
    Finish(game, "FirstWetSeason");
    EXPECT_FLOAT_EQ(Factor(game, "food"), 0.9f);
    EXPECT_FLOAT_EQ(Factor(game, "authority"), 1);

    Finish(game, "SecondDroughtSeason");
    game.SaveAndLoad();
    EXPECT_TRUE(game.Events().IsEventActive("SecondDroughtSeason")) << "the civil war is still to come";
    // The season has run out and yet stays: the next one waits for the result of the fifth trial.
    Global::GlobalsEvent().trial_finish_5 = "silver";
    game.Settle();
    game.AnswerAll();
    EXPECT_TRUE(game.Events().IsEventActive("SecondWetSeason"));
}

TEST(ClimateSeasons, TakeTurnsForEverInASandbox)
{
    GameDriver game({.Choices = {"company_sandbox"}});
    game.AnswerAll();
    const CellContext& region = game.Cell("ED05");
    // The percent may be anything from 4 to 12, so it is read from the event: 8 would give food
    // 1.08 and people 1.24.
    const int percent = game.Events().GetEvent("WetSeasonEndless")->Get<int>("_percent");
    EXPECT_FLOAT_EQ(Factor(game, "food"), 1 + percent / 100.0f);
    EXPECT_FLOAT_EQ(region.PopulationModifier(), 1 + 3 * percent / 100.0f);
    EXPECT_TRUE(percent >= 4 && percent <= 12);

    game.SaveAndLoad();
    Finish(game, "WetSeasonEndless");

    // Looked up anew, since region was taken before the game was loaded.
    EXPECT_LT(game.Cell("ED05").PopulationModifier(), 1);
    Finish(game, "DroughtSeasonEndless");
    EXPECT_TRUE(game.Events().IsEventActive("WetSeasonEndless"));
}

TEST(ClimateSeasons, TheLandDriesForGood)
{
    GameDriver game;
    game.AnswerAll();
    const auto lost = [&] {
        return game.Resource("food").GetConsumptionForSourceBrutto(*SourceType::GetByID("events"));
    };
    const float before = lost();
    game.Run("Drying");
    game.AnswerAll();
    game.EndTurn();
    EXPECT_FALSE(game.Events().IsEventActive("Drying"));
    // The event is over, but the 3 it added stay.
    EXPECT_FLOAT_EQ(lost(), before + 3);
}
