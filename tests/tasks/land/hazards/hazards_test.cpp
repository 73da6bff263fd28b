/*
 * Puts one hazard at a time, or two crimes together, on the land of a Wilderness game and checks
 * what it takes from the cell and what comes back when it ends. Mummies keep their number on the
 * cell and are fought down by the army, while crimes, dried wells, drought and locusts work
 * through the cell's yields. Most tests press the hazard's own button, pass turns and compare
 * stocks, yields and notices, some with a save in the middle to show that the state is kept.
 */
#include "tasks/land/hazards/crimes.h"
#include "tasks/land/hazards/locusts.h"
#include "tasks/land/hazards/mummies.h"
#include "tasks/land/hazards/thirst.h"
#include "tasks/land/wilderness.h"

namespace {

constexpr auto Mummies = MummyTaskTemplate::TaskName, WarOnMummies = MummyAttackTaskTemplate::TaskName;

// The number belongs to the cell and not to the task, so it is set before the task is put on.
void RaiseMummies(CellContext& cell, int count)
{
    cell.SetMummiesCount(count);
    MummyTaskTemplate::PutOn(cell);
}

}

TEST(Mummies, CostTheArmyATenthOfTheirNumber)
{
    // A tenth is rounded with halves going to the even number, and is at least 1: 15 gives 1.5 and
    // so 2, 25 gives 2.5 and also 2, 35 gives 3.5 and so 4. A single mummy still costs 1.
    for (const auto& [count, losses] : {std::pair{1, 1}, {14, 1}, {15, 2}, {25, 2}, {35, 4}})
        EXPECT_EQ(MummyTaskTemplate::GetArmyLostsPerTurn(count), losses) << count;
}

TEST(Mummies, HoldTheCellUntilTheLastFallsAndLeaveGraveGoods)
{
    Wilderness game;
    const auto goods = [&] { return game.Stock("production") + game.Stock("authority") + game.Stock("luxury"); };
    RaiseMummies(game.Land(), 3);
    game.SetStock("army", 5);
    ASSERT_TRUE(game.Press(game.Land(), Mummies, "ability_attack_mummy_name"));
    EXPECT_EQ(game.Land().NpcAmount(), 1);
    // Three mummies take three turns. After two of them the cell still yields no food, and the
    // save falls between the second turn and the last.
    game.Pass(2);
    game.SaveAndLoad();
    EXPECT_EQ(game.Yield("food"), 0);

    const float before = goods();
    game.Pass(1);
    EXPECT_FALSE(game.Land().HasTask(Mummies) || game.Land().HasTask(WarOnMummies));
    EXPECT_EQ(game.Yield("food"), 1);
    EXPECT_EQ(game.Land().NpcAmount(), 0);
    // The grave goods are summed over three resources, so it does not matter how they are split.
    // The bounds allow 2 to 8 with a little room for float error.
    EXPECT_TRUE(goods() - before > 1.9f && goods() - before < 8.1f) << goods() - before;
    EXPECT_EQ(game.TakeNotices().size(), 1);
    EXPECT_EQ(Global::GlobalsEvent().LastMummyKilledCell, game.Land().ID());
}

TEST(Mummies, AreGoneForGoodWhenABlessingHidesTheLastOfThem)
{
    Wilderness game;
    RaiseMummies(game.Land(), 3);
    Global::GlobalsEvent().LibyanArmyModifier = 0.1f;
    game.Pass(1);
    EXPECT_FALSE(game.Land().HasTask(Mummies));
    game.SaveAndLoad();
    // With the modifier back at 1, a count that had merely been scaled down would show again. It
    // stays 0, so the mummies themselves are gone.
    Global::GlobalsEvent().LibyanArmyModifier = 1;
    EXPECT_EQ(game.Land().MummiesCount(), 0);
}

TEST(Mummies, DriveOffAnArmyThatCannotBearTheLosses)
{
    Wilderness game;
    RaiseMummies(game.Land(), 20);
    game.SetStock("army", 2);
    ASSERT_TRUE(game.Press(game.Land(), Mummies, "ability_attack_mummy_name"));
    // Twenty mummies cost 2 army a turn. A stock of 2 lets the attack begin, and dropping it to 1
    // makes the next turn unaffordable, so the attack ends with no mummy killed and the worker
    // gone.
    game.SetStock("army", 1);
    game.Pass(1);
    EXPECT_EQ(game.Land().MummiesCount(), 20);
    EXPECT_EQ(game.Land().WorkersCount(), 0);
    EXPECT_EQ(game.TakeNotices(), Wilderness::Texts{LM("task_mummy_not_enough_army_notification")});
    EXPECT_FALSE(game.Press(game.Land(), Mummies, "ability_attack_mummy_name"));
}

TEST(Crimes, EachGiveBackTheirOwnHalfHoweverTheyLeave)
{
    Wilderness game;
    const auto rob = [&] {
        const DespoiledTaskTemplate::Repair::Costs costs{{"production", 12.57f}};
        TaskTemplate::CreateTaskFrom(std::make_shared<DespoiledTaskTemplate>(costs, "houses", "Houses", 0, 2),
                                     game.Land());
    };
    const auto repair = [&] {
        return game.Press(game.Land(), DespoiledTaskTemplate::TaskName, "ability_despoiled_repair_name");
    };
    rob();
    TaskTemplate::CreateTaskFrom(std::make_shared<CorruptionTaskTemplate>(0, 3), game.Land());
    game.SaveAndLoad();
    // Each crime takes 0.5 off the modifier, so two give 1 - 0.5 - 0.5 = 0. If they multiplied,
    // 0.25 would remain and giving back a half would not restore 1.
    EXPECT_EQ(game.Land().ProductivityModifier(), 0);

    ASSERT_TRUE(game.Press(game.Land(), CorruptionTaskTemplate::TaskName, "ability_corruption_execute_name"));
    game.AnswerAll();
    EXPECT_EQ(game.Land().ProductivityModifier(), 0.5f);
    EXPECT_FLOAT_EQ(game.Resource("authority").GetProductivityForSource("events"), -3);

    // The repair costs 12.57, so a stock of 12.5 must be refused even though it is short by just
    // 0.07.
    game.SetStock("production", 12.5f);
    EXPECT_FALSE(repair());
    game.SetStock("production", 100);
    ASSERT_TRUE(repair());
    game.Pass(2);
    EXPECT_EQ(game.Land().ProductivityModifier(), 1);

    rob();
    // Takes the task away without a repair, and its half must come back on this path too.
    game.Use(RemoveTaskEffect(DespoiledTaskTemplate::TaskName));
    EXPECT_EQ(game.Land().ProductivityModifier(), 1);
}

TEST(DriedWell, IsDugUntilWaterComes)
{
    Wilderness game;
    const auto dig = [&] { return game.Press(game.Land(), DriedWellTaskTemplate::TaskName, "ability_dried_well_fix"); };
    TaskTemplate::CreateTaskFrom<DriedWellTaskTemplate>(game.Land());
    game.Land().SetThreatLevel(23); // no chance for four turns
    ASSERT_TRUE(dig());
    game.Pass(4);
    EXPECT_EQ(game.Yield("food"), 0);
    EXPECT_TRUE(Tells(game.Land().FindTask(DriedWellFixingTaskTemplate::TaskName)->DynamicText(),
                      LM("ability_dried_well_fix_effect", 1, 1)));

    // The turn in which water comes is left to chance, so the test waits far longer than needed
    // and checks the end: no task left, the full yield and exactly one notice.
    game.Pass(100);
    EXPECT_EQ(game.Land().TasksCount(), 0);
    EXPECT_EQ(game.Yield("food"), 1);
    EXPECT_EQ(game.TakeNotices(), Wilderness::Texts{LM("task_varnu_dried_well_fixing_completed")});
}

TEST(DroughtOfACell, TakesItsShareOfTheFoodForATurn)
{
    Wilderness game;
    TaskTemplate::CreateTaskFrom(std::make_shared<DroughtTaskTemplate>(0.3f), game.Land());
    EXPECT_FLOAT_EQ(game.Yield("food"), 0.7f);
    game.Pass(1);
    EXPECT_EQ(game.Yield("food"), 1);
}

TEST(LocustsOfACell, LeaveHalfOfTheHarvestToWhoDrivesThemOff)
{
    Wilderness game;
    EXPECT_FALSE(TaskTemplate::CreateTaskFrom<LocustTaskTemplate>(game.FindLand("h_river")));
    game.Land().SetCellLandType(*FindIn(game.Game().CellLandTypes, "e_grassland"));
    TaskTemplate::CreateTaskFrom<LocustTaskTemplate>(game.Land());
    EXPECT_EQ(game.Yield("food"), 0);
    ASSERT_TRUE(game.Press(game.Land(), LocustTaskTemplate::TaskName, "ability_icon_fly_name"));
    game.Pass(1);
    // The half in 50.5 is the part of the cell's normal yield of 1 that is saved in the turn the
    // locusts are driven off.
    EXPECT_EQ(game.Stock("food"), 50.5f);
    EXPECT_EQ(game.Yield("food"), 1);
}
