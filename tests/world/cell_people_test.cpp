/*
 * Checks who may work on a cell, what they yield there and when they leave. The tests build a
 * SmallWorld, give a cell a yield or a task, change its workers and then read counts, tasks or the
 * production of its source. On MH01 a yield or a task has to come before the workers, because a
 * cell with nothing to do sends them away again. Later tests follow the yield itself through its
 * modifiers and a change of source, and end with the exploring of a cell.
 */
#include "small_world.h"

#include "events/engine/globals.h"
#include "core/rules/global.h"

#include <gtest/gtest.h>

TEST(CellPeople, ComeAsFarAsThereIsRoomAndSomebodyFree)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    cell.Resource("food").SetProductivity(1);
    world.Cell("ED01").Resource("food").SetProductivity(1);
    // These five count as busy for the whole realm, which is what leaves so few people free
    // further down.
    world.Cell("ED01").SetWorkersCount(5);

    cell.SetWorkersCount(9);
    EXPECT_EQ(cell.WorkersCount(), 5) << "no more than the cell holds";
    cell.SetWorkersCount(-3);
    EXPECT_EQ(cell.WorkersCount(), 0);

    world.Game().Model().Population = 7;
    int notices = 0;
    const Subscription view = cell.SubscribeView([&] { ++notices; });
    // Seven people less the five at ED01 leave two. A request beyond that is refused as a whole,
    // not cut to two as the room in the cell cuts it, and no view is told.
    cell.SetWorkersCount(3);
    EXPECT_EQ(cell.WorkersCount(), 0) << "only two are free";
    EXPECT_EQ(notices, 0);
    cell.SetWorkersCount(2);
    EXPECT_EQ(cell.WorkersCount(), 2);
}

TEST(CellPeople, AreSelectedAsTheyComeAndGo)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    cell.Resource("food").SetProductivity(1);
    cell.SetBaseCapacity(1);

    EXPECT_TRUE(cell.AddWorker());
    EXPECT_EQ(world.Game().SelectedCell(), &cell);
    EXPECT_FALSE(cell.AddWorker()) << "the cell is full";
    EXPECT_TRUE(cell.RemoveWorker());
    EXPECT_EQ(world.Game().SelectedCell(), nullptr);
    EXPECT_FALSE(cell.RemoveWorker());
}

TEST(CellPeople, LeaveWhereThereIsNothingToDo)
{
    SmallWorld world;
    world.Cell("MH01").SetWorkersCount(2);
    world.Cell("ED03").SetWorkersCount(2);
    EXPECT_EQ(world.Cell("MH01").WorkersCount(), 0);
    EXPECT_EQ(world.Cell("ED03").WorkersCount(), 2) << "the capital's region keeps them";
}

TEST(CellPeople, TheLastOneEndsWhatNeedsSomebody)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    // Only this task is marked to end with the last worker; the field beside it shows that the
    // others stay.
    world.Assign(cell, "watch", [](CellTask& task) { task.CancelableWhenEmpty = true; });
    world.Assign(cell, "field");
    cell.SetWorkersCount(2);

    cell.RemoveWorker();
    EXPECT_TRUE(cell.HasTask("watch"));
    cell.RemoveWorker();
    EXPECT_FALSE(cell.HasTask("watch"));
    EXPECT_TRUE(cell.HasTask("field"));
}

TEST(CellPeople, YieldByTheSquareOfTheirNumber)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    CellResourceContext& food = cell.Resource("food");
    food.SetProductivity(1);
    cell.SetWorkersCount(3);
    // Each of the three finds 1 × 3, so together they bring in 1 × 3 × 3 = 9.
    EXPECT_FLOAT_EQ(food.Source().Production(), 9);

    // A grove adds to what each of them finds.
    world.Assign(cell, "grove", [](CellTask& task) {
        task.ModifierModifiers = std::make_shared<ModifierModifiers>();
        task.ModifierModifiers->SourceTypeIds = {"cells"};
        // A list of factors, then an addition. The addition goes in before the factor: 1.5 × (2 +
        // 3) × 3 = 22.5.
        task.ModifierModifiers->Modifiers["food"] = {{1.5f}, 2};
    });
    cell.UpdateProductivity();
    EXPECT_FLOAT_EQ(food.Source().Production(), 1.5f * (2 + 3) * 3);

    food.AddLock();
    cell.UpdateProductivity();
    EXPECT_FLOAT_EQ(food.Source().Production(), 0);
}

TEST(CellPeople, MummiesAreCountedByTheirStrengthAndKilledByTheirNumber)
{
    struct Case {
        int Stored;
        float Factor;
        int Shown, Killed, Left;
    };
    // 5 × 0.5 is shown as 2, and one killed at that strength takes 2 from the stored number,
    // leaving 3. At 1.5 the stored 3 are shown as 4: killing 3 costs 2, and killing all 4 must
    // leave nobody.
    for (const auto& [stored, factor, shown, killed, left] :
         {Case{5, 0.5f, 2, 1, 3}, Case{3, 1.5f, 4, 3, 1}, Case{3, 1.5f, 4, 4, 0}, Case{4, 1, 4, 0, 4}}) {
        SmallWorld world;
        Global::GlobalsEvent().LibyanArmyModifier = factor;
        CellContext& cell = world.Cell("MH01");
        cell.SetMummiesCount(stored);
        EXPECT_EQ(cell.MummiesCount(), shown);
        cell.KillMummies(killed);
        EXPECT_EQ(cell.Record().MummiesCount, left) << stored << " by " << factor << " less " << killed;
    }
}

TEST(CellYield, IsCutToTenthsAfterAllFactors)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    CellResourceContext& food = cell.Resource("food");
    food.SetProductivity(0.35f);
    EXPECT_FLOAT_EQ(food.Productivity(), 0.3f);
    food.SetProductivity(2);
    cell.AddProductivityModifier(33);
    // 2 × 1.33 = 2.66 is cut to 2.6, where rounding would give 2.7.
    EXPECT_FLOAT_EQ(food.Productivity(), 2.6f);
    cell.AddProductivityModifier(-33);

    food.AddProductivityModifier(std::make_shared<FloatIncrement>([] { return 0.5f; }));
    food.AddProductivityModifier(std::make_shared<Percetnage>([] { return 2.0f; }));
    // The increment goes in before the percentage: (2 + 0.5) × 2 = 5, not 4.5.
    EXPECT_FLOAT_EQ(food.Productivity(), 5);
    food.AddProductivityModifier(std::make_shared<FloatIncrement>([] { return -9.0f; }));
    EXPECT_FLOAT_EQ(food.Productivity(), 0) << "no modifier turns a yield into a loss";
}

TEST(CellYield, GoesToAnotherSourceWithItsOwner)
{
    SmallWorld world;
    CellResourceContext& food = world.Cell("MH01").Resource("food");
    EXPECT_FALSE(food.SwitchSourceId("cells"));
    EXPECT_FALSE(food.SwitchSourceId(""));
    EXPECT_TRUE(food.SwitchSourceId("dues"));
    // The line is looked up by the ID of its owner, so the same ID must now lead to a line of the
    // new type.
    EXPECT_EQ(world.Resource("food").GetSourceById(food.ModelID())->SourceType()->ID, "dues");
}

TEST(CellExploration, RevealsTheCellAndEndsTheExpedition)
{
    SmallWorld world;
    CellContext& cell = world.Cell("MH01");
    cell.SetIsExplored(false);
    cell.SetIsVisible(false);
    world.Assign(cell, "task_explore", [](CellTask& task) { task.TaskIconId = "icon_explore"; });
    cell.SetWorkersCount(1);

    cell.Explore();
    EXPECT_TRUE(cell.IsExplored() && cell.IsVisible());
    EXPECT_FALSE(cell.HasTask("task_explore"));
    EXPECT_EQ(cell.WorkersCount(), 0);
    EXPECT_FALSE(cell.AnimateExploring) << "nobody watches";
}
