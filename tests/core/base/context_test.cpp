/*
 * Checks who hears of a change in a Context and when. A change goes to views by tag, to contexts
 * added as dependent, and to the subscribers of OnChanged. Between BeginTurnMode and EndTurnMode
 * the views wait, and several changes reach them as one call.
 */
#include "core/base/context.h"

#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

class Thing : public Context {
public:
    Guid ModelID() const override { return {}; }
    int Hooked = 0;

protected:
    void OnDependencyChanded() override { ++Hooked; }
};

/// Counts how often it is told of a change.
struct View {
    // The callback keeps the address of this View, so a View must stay where it was built.
    View(Context& context, std::string_view tag = Context::DEFAULT)
        : Link(context.SubscribeView([this] { ++Count; }, tag))
    {
    }
    int Count = 0;
    Subscription Link;
};

class ContextTest : public testing::Test {
    GameDriver _game;
};

}

TEST_F(ContextTest, TellsTheViewsOfATagAndThoseOfEverything)
{
    Thing resource;
    View all(resource), unlocked(resource, "IsUnlocked");
    resource.NotifySubscribers();
    EXPECT_EQ(unlocked.Count, 0);
    resource.NotifySubscribers("IsUnlocked");
    EXPECT_EQ(unlocked.Count, 1);
    // The view without a tag of its own heard both the plain change and the tagged one.
    EXPECT_EQ(all.Count, 2);
    all.Link.reset();
    resource.NotifySubscribers();
    EXPECT_EQ(all.Count, 2);
}

TEST_F(ContextTest, HoldsItsChangesBackDuringTheTurn)
{
    Thing cell, task;
    task.AddDependecy(cell);
    View ofCell(cell), ofTask(task);
    int changes = 0;
    const auto changed = task.OnChanged.Subscribe([&] { ++changes; });

    Context::BeginTurnMode();
    for (int i = 0; i < 3; ++i)
        task.NotifySubscribers();
    // OnChanged and the hook of the dependent cell run at once, even in turn mode; only the views
    // wait.
    EXPECT_EQ(changes, 3);
    EXPECT_EQ(cell.Hooked, 3);
    EXPECT_EQ(ofTask.Count, 0);
    Context::EndTurnMode();

    // The end of the turn raises OnChanged once more, 3 + 1 = 4, and calls each view once for the
    // three changes.
    EXPECT_EQ(changes, 4);
    EXPECT_EQ(ofTask.Count, 1);
    EXPECT_EQ(ofCell.Count, 1);
}

TEST_F(ContextTest, ForgetsWhoIsGone)
{
    Thing task;
    {
        Thing cell;
        task.AddDependecy(cell);
        // The cell is added twice and then dies, so both entries must go before task tells of its
        // change.
        task.AddDependecy(cell);
    }
    auto doomed = std::make_unique<Thing>();
    Thing next;
    View first(task), last(next);
    // This destroys a context while another one is telling its subscribers, which must not keep
    // next from reaching its view.
    const auto kills = task.OnChanged.Subscribe([&] { doomed.reset(); });
    Context::BeginTurnMode();
    next.NotifySubscribers();
    task.NotifySubscribers();
    Context::EndTurnMode();
    EXPECT_EQ(first.Count, 1);
    EXPECT_EQ(last.Count, 1);
}
