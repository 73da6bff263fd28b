/*
 * Checks under which conditions the two schedulers of society events count down, by ending a turn
 * and measuring how far the count has moved.
 */
#include "events/engine/globals.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

/// Ends a turn. The result is how many turns nearer the scheduler's next draw has come.
int CountDown(GameDriver& game, std::string_view scheduler)
{
    const auto event = game.Run(scheduler);
    // Far enough off that no draw comes due in the turn and resets the count: 99 afterwards gives
    // 1, an unchanged 100 gives 0.
    event->Set("_turnToActive", 100);
    game.EndTurn();
    game.AnswerAll();
    return 100 - event->Get<int>("_turnToActive");
}

}

TEST(SocietyEventManager, StandsStillWhileTheStoryForbidsNews)
{
    GameDriver game;
    game.AnswerAll();
    EXPECT_EQ(CountDown(game, "SocietyEventManager"), 1);
    Global::GlobalsEvent().RandomEventsBlocked = true;
    EXPECT_EQ(CountDown(game, "SocietyEventManager"), 0);
}

TEST(SocietyWarEventManager, LetsRaidsRestWhileMenesBuilds)
{
    GameDriver game;
    game.AnswerAll();
    auto& globals = Global::GlobalsEvent();
    EXPECT_EQ(CountDown(game, "SocietyWarEventManager"), 1);
    globals.is_hierakonpolis_united = true;
    EXPECT_EQ(CountDown(game, "SocietyWarEventManager"), 0);
    // The union alone stops the raids; once the projects are over they count down again, until the
    // civil war forbids them.
    game.Game().AddToWasEnded("MenesProjects");
    EXPECT_EQ(CountDown(game, "SocietyWarEventManager"), 1);
    globals.CivilWar_DisableWarActions = true;
    EXPECT_EQ(CountDown(game, "SocietyWarEventManager"), 0);
}
