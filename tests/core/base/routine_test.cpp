/*
 * Checks when routines run on and when they end. Start runs a routine to its first wait, RunFrame
 * moves it on, and an awaited routine finishes before its caller continues. Stopping a routine or
 * replacing its game must also free what it holds.
 */
#include "core/base/routine.h"

#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

// The pointer is taken by value, so the coroutine keeps its share across the waits.
Routine WaitAndNote(std::string* notes, std::shared_ptr<int> held)
{
    *notes += 'a';
    co_await EndOfFrame{};
    *notes += 'b';
    co_await Seconds{1};
    *notes += std::to_string(*held);
}

Routine Nothing()
{
    co_return;
}

Routine NoteAround(std::string* notes, std::shared_ptr<int> held)
{
    *notes += '(';
    co_await WaitAndNote(notes, held);
    *notes += ')';
    co_await NextFrame{};
    GameModelProvider::IstantiateWith(GameModelProvider::SerializeGameModel());
    GameContext::Current().AddTurn(1); // still the game that the routine belongs to
    *notes += '!';
    co_await NextFrame{};
    *notes += "never reached";
}

}

TEST(Routine, FollowsTheClockAndEndsWithItsGame)
{
    GameDriver game;
    std::string notes;
    const auto held = std::make_shared<int>(7);
    auto& runner = RoutineRunner::Instance();

    runner.Start(NoteAround(&notes, held));
    const auto stopped = runner.Start(NoteAround(&notes, held));
    EXPECT_EQ(notes, "(a(a");
    stopped.lock()->Stop();
    GameSession::RunFrame(0.5);
    // The second starts to count after the first frame: 0.75 is too short, and the next 0.25
    // completes it.
    GameSession::RunFrame(0.75);
    EXPECT_EQ(notes, "(a(ab");
    GameSession::RunFrame(0.25);
    EXPECT_EQ(notes, "(a(ab7)");

    GameSession::RunFrame(0);
    GameSession::RunFrame(0);
    EXPECT_EQ(notes, "(a(ab7)!");
    // Only the test's own share is left, so the stopped and the ended routine have both let go.
    EXPECT_EQ(held.use_count(), 1);
    EXPECT_EQ(game.Game().Model().Turn, 1);
}

TEST(Routine, KeepsItsCapturesAndRunsLongRowsOfOthers)
{
    GameDriver game;
    std::string notes;
    // The lambda is a temporary that is gone after this statement, yet the routine reads its
    // capture a frame later.
    RoutineRunner::Instance().Start([&notes, text = std::string("a text that needs the heap")]() -> Routine {
        // So many awaits in a row must not each leave something on the stack.
        for (int i = 0; i < 200000; ++i)
            co_await Nothing();
        co_await NextFrame{};
        notes = text;
    });
    game.Settle();
    EXPECT_EQ(notes, "a text that needs the heap");
}
