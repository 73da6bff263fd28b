/*
 * Follows tasks on a cell from their assignment through the turns to completion, failure or
 * removal, and checks which of them shows as the cell's effect. Storyteller builds a task whose
 * rules and abilities each append a word to one shared string, and TakeStory reads and empties it,
 * so that the order of the steps can be compared as plain text. Because the string outlives a
 * test, it has to be emptied before a story that matters begins. The other tests set flags on
 * simple tasks and look at the cell itself.
 */
#include "small_world.h"

#include "core/base/describe.h"
#include "events/engine/game_event.h"
#include "tasks/framework/task_template.h"

#include <gtest/gtest.h>

namespace Events {

/// What the end of a test's task calls for.
struct FieldIsDone : GameEvent {
    BOOST_DESCRIBE_CLASS(FieldIsDone, (GameEvent), (), (), ())
};
struct FieldIsLost : GameEvent {
    BOOST_DESCRIBE_CLASS(FieldIsLost, (GameEvent), (), (), ())
};

}

static constexpr ClassGetter fieldEvents[] = {ClassOf<Events::FieldIsDone>, ClassOf<Events::FieldIsLost>};
// The reference matters for its initialiser, which adds both events to the list of all classes
// before the tests run. The tasks below name these events only by text.
static const ClassList& fieldList = AllClassLists().emplace_back(fieldEvents);

namespace {

/// Tasks that write down what happens to them.
std::string story;

Effect::Create Tell(std::string what)
{
    // The word is captured by value, since the effect runs long after this call has returned.
    return ActionOnResolveEffect([what](CellContext&) { story += what + ' '; });
}

// Hands over the story and leaves an empty one, so that each comparison sees only what happened
// since the last call.
std::string TakeStory()
{
    return std::exchange(story, {});
}

// Builds a task that tells of each stage of its life. The ability without a timing rule is the one
// that speaks at completion. The final and the cancel event have different names, so a test can
// tell from the queue how the task ended.
std::shared_ptr<CellTask> Storyteller(std::string_view name, int complexity = 3)
{
    return TaskTemplate()
        .Name(name)
        .Complexity(complexity)
        .AssignRule({})
        .CancelRule({.Effect = Tell("cancelled")})
        .RemovedRule({.Effect = Tell("removed")})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = Tell("assigned")})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(), .Effect = Tell("turn")})
        .TriggeredAbility({.Effect = Tell("completed")})
        .Set(&CellTask::FinalEventId, "FieldIsDone")
        .Set(&CellTask::CancelEventId, "FieldIsLost")
        .Create();
}

}

TEST(CellTasks, LiveFromTheirAssignmentToTheirEnd)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    TakeStory();
    ASSERT_TRUE(cell.TryAssignTask(Storyteller("field", 2)));
    EXPECT_EQ(TakeStory(), "assigned ");
    // The refusal comes before any rule has an effect: not even "assigned" may be told a second
    // time.
    EXPECT_FALSE(cell.TryAssignTask(Storyteller("field"))) << "there is one of that name";
    EXPECT_EQ(TakeStory(), "");

    world.Turn();
    EXPECT_EQ(TakeStory(), "turn ");
    EXPECT_EQ(cell.FindTask("field")->Task().Progress, 0) << "nobody works";

    cell.SetWorkersCount(1);
    world.Turn();
    world.Turn();
    // A complexity of 2 takes one worker two turns. In the second the turn's own ability still
    // runs first, then completion, then removal.
    EXPECT_EQ(TakeStory(), "turn turn completed removed ");
    EXPECT_FALSE(cell.HasTask("field"));
    EXPECT_TRUE(world.IsQueued("FieldIsDone"));
    EXPECT_FALSE(world.IsQueued("FieldIsLost"));
}

TEST(CellTasks, FinishOnceAlsoOutsideATurn)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    ASSERT_TRUE(cell.TryAssignTask(Storyteller("field", 3)));
    cell.SetWorkersCount(2);
    world.Turn();
    TakeStory();

    // The turn before has made at least one step, so lowering the goal to 1 completes the task on
    // the spot, with no turn to carry it.
    cell.FindTask("field")->SetComplexity(1);
    EXPECT_EQ(TakeStory(), "completed ");
    EXPECT_TRUE(cell.HasTask("field")) << "it leaves with the turn";
    cell.AddWorker();
    EXPECT_EQ(TakeStory(), "");

    // The new context is built from the same model. That the task was completed must therefore be
    // kept in the model, or the next turn would tell "completed" again.
    world.Game().City = std::make_shared<MapContext>(world.Game().Model().City); // as a load does
    world.Turn();
    EXPECT_EQ(TakeStory(), "turn removed ");
}

TEST(CellTasks, FailAtTheirDeadline)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    const auto task = Storyteller("field", 9);
    // The first turn only reaches the deadline and the second fails the task. A complexity of 9
    // keeps it from being completed before that.
    task->DeadlineTurn = world.Game().Turn() + 1;
    ASSERT_TRUE(cell.TryAssignTask(task));
    cell.SetWorkersCount(1);
    world.Turn();
    EXPECT_TRUE(cell.HasTask("field"));
    TakeStory();
    world.Turn();
    EXPECT_EQ(TakeStory(), "turn cancelled removed ");
    EXPECT_TRUE(world.IsQueued("FieldIsLost"));
    EXPECT_EQ(cell.WorkersCount(), 0);
}

TEST(CellTasks, AreRefusedByTheirRules)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    const auto never = [](CellTask&, CellContext&) { return false; };
    const auto task = TaskTemplate()
                          .Name("field")
                          .AssignRule({.Effect = Tell("first")})
                          .AssignRule({.Condition = never, .Effect = Tell("second")})
                          .AssignRule({.Effect = Tell("third")})
                          .Create();
    TakeStory();
    EXPECT_FALSE(cell.TryAssignTask(task));
    // Rules run in order, each with its effect, until a condition fails. What the first one did is
    // not taken back, and the third is never reached.
    EXPECT_EQ(TakeStory(), "first ");
    EXPECT_FALSE(cell.HasTask("field"));
}

TEST(CellTasks, LeaveAlsoWhenTheirRulesFail)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    // The cell has no gold, so this cancel rule fails while it runs. The error is reported under
    // the task's name, and the task must leave all the same.
    const auto task =
        TaskTemplate()
            .Name("field")
            .Complexity(3)
            .CancelRule({.Effect = ActionOnResolveEffect([](CellContext& cell) { cell.Resource("gold"); })})
            .Create();
    ASSERT_TRUE(cell.TryAssignTask(task));
    cell.CancelTask(cell.FindTask("field"), true, true);
    EXPECT_FALSE(cell.HasTask("field"));
    EXPECT_EQ(world.TakeErrors(), "field: the cell MH01 has no resource \"gold\"\n");
}

TEST(CellTasks, MakeWayForABuilding)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    const auto herd = Storyteller("herd");
    herd->CancelableByImprovement = true;
    ASSERT_TRUE(cell.TryAssignTask(herd));
    world.Turn();
    EXPECT_TRUE(cell.HasTask("herd"));
    // The building does not drive the herd out at once; that happens in the next turn, which is
    // why the story is emptied in between.
    world.Assign(cell, "task_improvement_progress_name");
    TakeStory();
    world.Turn();
    EXPECT_EQ(TakeStory(), "turn cancelled removed ");
    EXPECT_TRUE(cell.HasTask("task_improvement_progress_name"));
}

TEST(CellTasks, ThatAreNotActiveWaitForTheirNextTurn)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    const auto task = world.Assign(cell, "field", [](CellTask& task) {
        task.Active = false;
        task.WorkerRequired = false;
        task.DurationModifier = 1.9f;
    });
    world.Turn();
    EXPECT_EQ(task->Task().Progress, 0);
    world.Turn();
    // The first turn went by without a step. The second makes a single one, even with a duration
    // modifier of 1.9.
    EXPECT_EQ(task->Task().Progress, 1);
}

TEST(CellTasks, TheNewestEffectIsTheOneThatShows)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    const auto effect = [](CellTask& task) {
        task.TaskIconId = "icon";
        task.CancelableWhenEmpty = true;
    };
    const auto first = world.Assign(cell, "first", effect);
    EXPECT_EQ(cell.ActiveEffectTask(), first);
    const auto hazard = world.Assign(cell, "hazard", [](CellTask& task) {
        task.TaskIconId = "icon";
        task.Endless = true;
    });
    EXPECT_EQ(cell.ActiveEffectTask(), first) << "a hazard stands in the list";

    cell.SetWorkersCount(1);
    const auto second = world.Assign(cell, "second", effect);
    EXPECT_EQ(cell.ActiveEffectTask(), second);
    EXPECT_FALSE(cell.HasTask("first"));
    EXPECT_EQ(cell.WorkersCount(), 1);

    cell.CancelTask(second, false, true);
    // The hazard was never cancelled, yet it does not move up into the empty place.
    EXPECT_EQ(cell.ActiveEffectTask(), nullptr);
}

TEST(CellTasks, WhatAnEffectLeavesBehindDoesNotDriveTheNewOneOut)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    const auto effect = [](CellTask& task) {
        task.TaskIconId = "icon";
        task.CancelableWhenEmpty = true;
    };
    world.Assign(cell, "harvest", [&](CellTask& task) {
        effect(task);
        // Cancelling the harvest assigns another effect in the middle of assigning the hunt. That
        // late arrival must not count as newer than the hunt and push it out.
        task.CancelRules.push_back(std::make_shared<TaskCancelRule>(TaskCancelRule::Parameters{
            .Effect = ActionOnResolveEffect([&](CellContext&) { world.Assign(cell, "gleaning", effect); })}));
    });
    const auto hunt = world.Assign(cell, "hunt", effect);
    EXPECT_FALSE(cell.HasTask("harvest"));
    EXPECT_TRUE(hunt);
    EXPECT_EQ(cell.ActiveEffectTask(), hunt);
}

TEST(CellTasks, AnUnexploredCellShowsItsEffectWhenItIsReached)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    cell.SetIsExplored(false);
    const auto effect = world.Assign(cell, "effect", [](CellTask& task) {
        task.TaskIconId = "icon";
        task.CancelableWhenEmpty = true;
    });
    EXPECT_EQ(cell.ActiveEffectTask(), nullptr);
    // The effect was assigned while the cell was unexplored; exploring must bring it up without a
    // second assignment.
    cell.Explore();
    EXPECT_EQ(cell.ActiveEffectTask(), effect);
}

TEST(CellTasks, AnAttackFindsSomebodyAtHome)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    world.Assign(cell, "field");
    EXPECT_EQ(cell.NpcAmount(), 0);
    world.Assign(cell, "task_cell_under_society_attack_name");
    EXPECT_EQ(cell.NpcAmount(), 1);
    EXPECT_TRUE(cell.IsCellAttacked());
}
