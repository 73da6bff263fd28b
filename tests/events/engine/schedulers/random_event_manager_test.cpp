/*
 * Tests when misfortune may be drawn, with the omen left as the one event to draw. Most tests call
 * Draw() and look whether the omen is active; the others step the manager or end turns to check
 * its countdown. The kind of the last event, Seth's protection and the block by the story are
 * globals, which the tests set before a draw.
 */
#include "events/engine/globals.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

/// A game in which an ill omen is the only news that can come.
class RandomEventManager : public testing::Test {
protected:
    GameDriver game;
    // Declared after the game, because members are built in this sequence and the manager comes
    // out of that game.
    std::shared_ptr<GameEvent> manager = game.Run("RandomEventManager");

    RandomEventManager()
    {
        game.AnswerAll();
        for (const ClassInfo* type : ClassesDerivedFrom(ClassOf<GameEvent>()))
            if (const std::string_view id = RegisteredEventId(type->Name);
                id.starts_with("Random") && !id.starts_with("RandomEventManager") && id != "RandomBadOmen")
                game.Events().GetEvent(id)->State = EventState::Waiting; // what waits is not drawn
        const auto houses = MakeRecord<CellTask>();
        houses->Name = "houses";
        houses->Endless = true;
        game.Cell(Global::StartCell()).AddTask(houses);
        // Bad news does not follow bad news here, so a test starts as if the last had been good.
        Global::GlobalsEvent().WasLastEventGood = true;
    }

    // Goes by the proxy and so draws at once, whatever the countdown says.
    void Draw() { game.Run("RandomEventManagerProxy"); }
    bool IsOmenActive() { return game.Events().IsEventActive("RandomBadOmen"); }
};

}

TEST_F(RandomEventManager, LetsNoBadNewsFollowBadNewsInAKindLand)
{
    Draw();
    EXPECT_TRUE(IsOmenActive());
    EXPECT_FALSE(Global::GlobalsEvent().WasLastEventGood);
    game.AnswerAll();
    ASSERT_FALSE(IsOmenActive()) << "the people have prayed";

    Draw();
    EXPECT_FALSE(IsOmenActive());
    // Another last event is put in, to show that the omen is held back by the bad news before it
    // and not because it would repeat itself.
    manager->Set("_lastEventId", "RandomCaravan");
    Draw();
    EXPECT_FALSE(IsOmenActive());
    Global::GlobalsEvent().WasLastEventGood = true;
    Draw();
    EXPECT_TRUE(IsOmenActive());
}

TEST_F(RandomEventManager, SethTakesOneMisfortuneUponHimself)
{
    Global::GlobalsEvent().SethProtectAmount = 1;
    Draw();
    EXPECT_FALSE(IsOmenActive());
    EXPECT_EQ(game.ShownDialog(), LM("cult_seth_event_protect_activated_title"));
    EXPECT_TRUE(game.Dialog()->Message().ends_with("Protections left: 0"));
    EXPECT_EQ(Global::GlobalsEvent().SethProtectAmount, 0);
    game.AnswerAll();
    Draw();
    EXPECT_TRUE(IsOmenActive());
}

TEST_F(RandomEventManager, SethTakesNoSecondOneOfTheSameTurnForNothing)
{
    Global::GlobalsEvent().SethProtectAmount = 1;
    for (int misfortune = 0; misfortune < 2; ++misfortune) {
        // The manager is stepped twice before the queue is settled, so the second misfortune
        // arrives while the first is still being dealt with. One protection must not cover both.
        manager->Set("_turnToActive", 1);
        manager->Step();
    }
    game.Settle();
    game.AnswerAll();
    EXPECT_EQ(Global::GlobalsEvent().SethProtectAmount, 0);
    EXPECT_FALSE(Global::GlobalsEvent().WasLastEventGood) << "the second has come";
}

TEST_F(RandomEventManager, CountsItsTurnsUnlessTheStoryForbids)
{
    const int interval = manager->Get<int>("_turnToActive");
    EXPECT_TRUE(interval >= 5 && interval <= 8) << interval;
    manager->Set("_turnToActive", 2);
    Global::GlobalsEvent().RandomEventsBlocked = true;
    game.EndTurn();
    EXPECT_GE(manager->Get<int>("_turnToActive"), 6) << "after the pause a whole interval passes";

    Global::GlobalsEvent().RandomEventsBlocked = false;
    // The first turn brings the count from 2 to 1 and nothing happens; the second brings the draw.
    manager->Set("_turnToActive", 2);
    game.EndTurn();
    EXPECT_FALSE(IsOmenActive());
    game.EndTurn();
    EXPECT_TRUE(IsOmenActive());

    // Wild chances force misfortune on any turn and leave the interval alone.
    game.AnswerAll();
    manager->Set("_lastEventId", "");
    manager->Set("_turnToActive", 5);
    Global::GlobalsEvent().WasLastEventGood = true;
    // A chance above 1 is certain to succeed, so the result does not hang on luck. The count goes
    // from 5 to 4 as on an ordinary turn.
    Global::GlobalsEvent().ExtraChanceToRunEvilEvents = 1.5f;
    game.EndTurn();
    EXPECT_TRUE(IsOmenActive());
    EXPECT_EQ(manager->Get<int>("_turnToActive"), 4);
}
