/*
 * Tests how a task on a cell reckons its yields and costs, when its abilities fire, and how it
 * gives way to other work or survives a load. The fixture opens a game, answers what is pending
 * and explores the start cell, on which the tests then put tasks made with TaskTemplate. The price
 * tests call UpdateProductivity and then read the food line; the ability tests end turns or press
 * orders and look at what was recorded.
 */
#include "events/engine/globals.h"
#include "game_driver.h"
#include "tasks/framework/generic_effects.h"
#include "tasks/framework/task_template.h"
#include "tasks/land/nature/cell_features.h"
#include "tasks/land/nature/vegetation.h"

#include <gtest/gtest.h>

namespace {

class CellTaskTest : public testing::Test {
protected:
    CellTaskTest()
    {
        game.AnswerAll();
        cell.SetIsExplored(true);
    }

    // Gives back the task as the cell holds it, found by name. The result of the search is
    // dereferenced, so the cell must have accepted the task.
    CellTaskContext& Put(const std::shared_ptr<CellTask>& task)
    {
        cell.AddTask(task);
        return *cell.FindTask(task->Name);
    }
    // The sign of the price decides the side of the line: the tests read a price below 0 as
    // consumption and one above 0 as production. What is passed as "more" can still change the
    // record while it is created.
    CellTaskContext& PutPriced(const char* name, const char* sourceType, float price,
                               const TaskTemplate::Initializer& more = {})
    {
        return Put(TaskTemplate()
                       .Name(name)
                       .Set(&CellTask::SourceTypeId, sourceType)
                       .Set(&CellTask::Prices, {{"food", price}})
                       .Create(more));
    }
    static const SourceContext& Line(const CellTaskContext& task) { return *task.Sources().Find("food"); }

    GameDriver game;
    // Bound from the game, so it must stay declared after it: members are initialised in the order
    // of their declaration.
    CellContext& cell = game.Cell(Global::StartCell());
};

}

// The base is price 2 times the workers, so 3 workers take 6 and none take 0. Houses under
// construction get the general discount, 6 * 0.8 = 4.8, and a temple gets both, 6 * 0.8 * 0.5 =
// 2.4. The wonder takes its price modifier in place of the discounts, 6 * 2.2 = 13.2. The modifier
// is set in every case but counts in that one alone.
TEST_F(CellTaskTest, ConsumesByWorkersAndDiscounts)
{
    Global::GlobalsEvent().ImprovementCostDiscount = 0.8f;
    Global::GlobalsEvent().TempleCostDiscount = 0.5f;
    const struct {
        const char *Name, *SourceType, *Target;
        int Workers;
        float Consumption;
    } cases[] = {
        {"task_any", "events", "", 3, 6},
        {"task_any", "events", "", 0, 0},
        {"task_improvement_progress_name", "building", "houses", 3, 4.8f},
        {"task_improvement_progress_name", "building", "temple", 3, 2.4f},
        {"task_wonder_progress_name", "building", "temple", 3, 13.2f},
    };
    for (const auto& [name, sourceType, target, workers, consumption] : cases) {
        CellTaskContext& task = PutPriced(name, sourceType, -2, [&](CellTask& record) {
            record.TargetImprovementId = target;
            record.PriceModifier = 2.2f;
        });
        task.UpdateProductivity(workers, 1, {});
        EXPECT_FLOAT_EQ(Line(task).Consumption(), consumption) << name << " " << target;
        // The names repeat from case to case, so the task has to go before the next one is put and
        // looked up by name.
        cell.CancelTask(cell.FindTask(name), false, true);
    }
}

TEST_F(CellTaskTest, YieldsByWorkersAndWhatOtherTasksDoToIt)
{
    CellTaskContext& task = PutPriced("task_any", "events", 1);
    CellTaskContext& helper = Put(TaskTemplate().Name("task_helper").Create());
    helper.AddModifierModifiers({{"food", {.MultiplyModifier = 1.2f}}}, {"events"});
    helper.AddModifierModifiers({{"food", {.MultiplyModifier = 1.5f, .AddModifier = 0.2f}}}, {"events"});

    task.UpdateProductivity(2, 1, cell.ModifierModifiersTasks());
    // Price 1 plus 0.2, times 1.5, times 2 workers makes 3.6. The 1.2 of the first call does not
    // come on top, which would give 4.32.
    EXPECT_FLOAT_EQ(Line(task).Production(), 1.5f * (1 + 0.2f) * 2);

    // The helper's modifiers are meant for "events". Under another source id they no longer count,
    // which leaves 1 * 2 workers * 0.5 = 1.
    task.SwitchSourceId("builds");
    task.UpdateProductivity(2, 0.5f, cell.ModifierModifiersTasks());
    EXPECT_FLOAT_EQ(Line(task).Production(), 1);
    // A locked resource yields nothing, whatever the workers and the price.
    cell.Resource("food").AddLock();
    task.UpdateProductivity(2, 1, {});
    EXPECT_FLOAT_EQ(Line(task).Production(), 0);
    // An amount below 0 comes back unchanged although resource and source type both match: the
    // modifiers raise yields, not costs.
    EXPECT_EQ(CellTaskContext::ApplyModifyModifiers(-3, "food", "events", cell.ModifierModifiersTasks()), -3);
}

TEST_F(CellTaskTest, DepositsYieldByLevelAndWhatBefallsTheirCell)
{
    Global::GlobalsEvent().InefficiencyModifier = 0.9f;
    CellTaskContext& deposit = PutPriced("copper", "dues", 2, [](CellTask& record) {
        record.IsStrategicResource = record.StrategicResourceExplored = true;
        record.DevelopmentLevel = 3;
    });
    // The line keeps the result of the last update, so every reading reckons anew first.
    const auto yield = [&] {
        deposit.UpdateProductivity(1, 1, {});
        return Line(deposit).Production();
    };
    // Price 2 times level 3 times 0.9 makes 5.4. The dried well then takes three tenths of it,
    // which leaves 3.78.
    EXPECT_FLOAT_EQ(yield(), 5.4f);
    Put(TaskTemplate().Name("task_varnu_dried_well_name").Create());
    EXPECT_FLOAT_EQ(yield(), 3.78f);
    for (const char* house : {"Sneferu_House_Small", "Sneferu_House_2", "Sneferu_House_TooLongToCount"})
        Put(TaskTemplate().Name(house).Create());
    // Three houses are put but the factor of 1.3 counts twice, so one of them adds nothing.
    EXPECT_FLOAT_EQ(yield(), 3.78f * 1.3f * 1.3f);
}

TEST_F(CellTaskTest, AbilitiesFireInTheirPhaseOnly)
{
    std::string fired;
    // The log is captured by reference and the word by value, as the effect runs long after this
    // call has returned.
    const auto note = [&](const char* what) {
        return ActionOnResolveEffect([&fired, what](CellContext&) { fired += what; });
    };
    const auto task = TaskTemplate()
                          .Name("task_any")
                          .Complexity(4)
                          .AssignRule({.WorkerRequired = false})
                          .TriggeredAbility({.Effect = note("completed ")})
                          .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = note("assigned ")})
                          .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(), .Effect = note("changed ")})
                          .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(), .Effect = note("turn ")})
                          .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(3), .Effect = note("third ")})
                          .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                                             .Condition = [](CellContext&) { return false; },
                                             .Effect = note("never ")})
                          .CancelRule({.Effect = note("cancelled ")})
                          .RemovedRule({.Effect = note("removed ")})
                          .Create();

    ASSERT_TRUE(cell.TryAssignTask(task));
    // The refused second attempt must fire nothing either: the log is read after both calls and
    // holds one "assigned" and one "changed".
    EXPECT_FALSE(cell.TryAssignTask(task));
    EXPECT_EQ(std::exchange(fired, ""), "assigned changed ");
    // Four turns for a complexity of 4, with no worker needed. The three-turn ability fires in the
    // third turn, and the last turn completes the task before it is removed. "cancelled" stays
    // out, since finishing is not cancelling.
    for (const char* expected : {"turn ", "turn ", "turn third ", "turn completed removed "}) {
        game.EndTurn();
        game.AnswerAll();
        EXPECT_EQ(std::exchange(fired, ""), expected);
    }
    EXPECT_FALSE(cell.HasTask("task_any"));
}

TEST_F(CellTaskTest, WhatHappensEveryTurnGoesOnWhenTheTurnsAreSetBack)
{
    int fired = 0;
    Put(TaskTemplate()
            .Name("task_any")
            .Complexity(9)
            .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                               .Effect = ActionOnResolveEffect([&](CellContext&) { ++fired; })})
            .Create());
    // The turn number jumps ahead and back between two ended turns. The ability must fire once for
    // each of them, so it cannot wait for a turn number reached before the jump back.
    game.Game().AddTurn(10);
    game.EndTurn();
    game.AnswerAll();
    game.Game().AddTurn(-10);
    game.EndTurn();
    EXPECT_EQ(fired, 2);
}

TEST_F(CellTaskTest, AFailingAbilityStopsNeitherItsTaskNorTheTurn)
{
    Put(TaskTemplate()
            .Name("task_faulty")
            .TriggeredAbility(
                {.TimingRule = DefaultExpiredEveryTurn(),
                 .Effect = ActionOnResolveEffect([](CellContext&) { throw std::runtime_error("it fails"); })})
            .Complexity(9)
            .Create());
    const int turn = game.Game().Turn();
    game.EndTurn();
    EXPECT_EQ(game.TakeErrors(), "task_faulty: it fails\n");
    // The ability threw, yet the task made its step of progress, and the turn below still advanced
    // by one.
    EXPECT_EQ(cell.FindTask("task_faulty")->Task().Progress, 1);
    EXPECT_EQ(game.Game().Turn(), turn + 1);
}

TEST_F(CellTaskTest, APressEndsOnlyTheWorkWhosePlaceItTakes)
{
    const auto work = [](std::string_view name) {
        return TaskTemplate()
            .Name(name)
            .AssignRule()
            .WithParameters({.CancelableWhenEmpty = true, .TaskIconId = "icon_axe"})
            .Complexity(9)
            .Create();
    };
    const ActionOnResolveEffect dig([&](CellContext& place) { place.TryAssignTask(work("task_dig")); });
    Put(TaskTemplate()
            .Name("task_menu")
            .ActivatedAbility({.Name = "ability_look"})
            .ActivatedAbility({.Name = "ability_dig", .Effect = dig})
            .Create());
    ASSERT_TRUE(cell.TryAssignTask(work("task_fell")));
    cell.SetWorkersCount(1);
    ASSERT_TRUE(game.Press(cell, "task_menu", "ability_look"));
    EXPECT_TRUE(cell.HasTask("task_fell"));

    ASSERT_TRUE(game.Press(cell, "task_menu", "ability_dig"));
    EXPECT_FALSE(cell.HasTask("task_fell"));
    // A mark to tell the tasks apart: a newly made one would start without this progress.
    cell.GetTask("task_dig")->Progress = 5;
    ASSERT_TRUE(game.Press(cell, "task_menu", "ability_dig"));
    EXPECT_EQ(cell.GetTask("task_dig")->Progress, 5) << "what is ordered again goes on";
}

TEST_F(CellTaskTest, TargetsAreTestedAnewAtEachWalk)
{
    // The two conditions are alternatives. Nothing here puts "task_other" on a cell, yet
    // neighbours pass at first because they lack "task_any".
    const EffectTargets targets =
        TargetSelector{
            .From = [&](CellContext& source) { return game.Game().GetNeighbours(source); },
            .ForEffect = {TargetSelector::NoTask("task_any"), TargetSelector::Task("task_other")},
        }
            .GenerateTargets(cell);
    const auto before = targets();
    // With a single target the list expected below would be empty and would prove little.
    ASSERT_GT(before.size(), 1u);
    before[0]->AddTask(TaskTemplate().Name("task_any").Create());
    EXPECT_EQ(targets(), std::vector(before.begin() + 1, before.end()));
    // A selector without a source of cells gives an empty function, not one that returns no cells.
    EXPECT_FALSE(TargetSelector().GenerateTargets(cell));
}

TEST_F(CellTaskTest, AKindThatIsUnknownLeavesItsTaskAsItWas)
{
    TaskTemplate::CreateTaskFrom<FlintTaskTemplate>(cell);
    std::string saved = game.Save();
    const std::string name = "FlintTaskTemplate", other = "NoSuchTaskTemplate";
    // Replaces the first mention of the class in the saved text. If the name were not there,
    // replace would throw and the test would fail.
    saved.replace(saved.find(name), name.size(), other);

    game.Load(saved);

    EXPECT_NE(game.TakeErrors().find(other), std::string::npos);
    // The cell is fetched again, since the load may have replaced the one the fixture refers to.
    // The unknown name must also be in the next save, so that loading and saving does not lose it.
    EXPECT_TRUE(game.Cell(Global::StartCell()).HasTask(FlintTaskTemplate::TaskName));
    EXPECT_NE(game.Save().find(other), std::string::npos);
}
