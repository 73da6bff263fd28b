/*
 * Puts deposits of strategic resources through their work. Two scenes show a plain deposit and one
 * being developed, and the test reads the yield of a limestone deposit before and after two rounds
 * of development. Develop() stands in for the player's click.
 */
#include "events/engine/globals.h"
#include "scenes.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/strategic/strategic_resources.h"

#include <gtest/gtest.h>

namespace {

/// Presses a button of the deposit that develops it.
void Develop(CellContext& cell, const std::string& resourceId)
{
    // Initialize ties the button to the cell and the deposit's own task, so it has to run before
    // Activate.
    const auto button =
        std::make_shared<ActivatedAbility>(ActivatedAbilityParameters{.Effect = DevelopResourceEffect(resourceId)});
    button->Initialize(cell, cell.GetTask(resourceId));
    button->Activate();
}

}

KIND_SCENE("StrategicResourceTaskTemplate")
{
    return game.Cell("ES02").FindTask("copper");
}

KIND_SCENE("DevelopmentResourceTaskTemplate")
{
    Develop(game.Cell("EZ13"), "gneiss");
    return game.Cell("EZ13").FindTask(DevelopmentResourceTaskTemplate::TaskName);
}

TEST(Deposit, YieldsTwiceAsMuchAfterFourTurnsOfWork)
{
    GameDriver game;
    game.Grow();
    CellContext& cell = game.Cell("ED03");
    const auto deposit = cell.FindTask("master_limestone");
    const auto [resourceId, amount] = FindIn(game.Game().StrategicResources, "master_limestone")->Bonus.front();
    // The modifier goes back to 1 on each call, or turns played in between could scale the yield.
    const auto yield = [&, id = resourceId] {
        Global::GlobalsEvent().InefficiencyModifier = 1;
        cell.UpdateProductivity();
        return deposit->Sources().Find(id)->Production();
    };
    cell.Resource("production").SetProductivity(2);
    EXPECT_EQ(yield(), 0);
    cell.SetWorkersCount(1);
    EXPECT_FLOAT_EQ(yield(), amount);

    // Turns 2 and 4 end at levels 1 and 2. The cell's production of 2 stays at 0 until the worker
    // leaves.
    for (const int turns : {2, 4}) {
        cell.SetWorkersCount(1);
        Develop(cell, "master_limestone");
        EXPECT_EQ(cell.Resource("production").Productivity(), 0);
        EXPECT_EQ(cell.ActiveTask()->Sources().Find("production")->Consumption(), 5);
        game.Turns(turns);
        cell.RemoveWorker();
        EXPECT_EQ(cell.Resource("production").Productivity(), 2);
        EXPECT_EQ(deposit->Task().DevelopmentLevel, turns / 2);
    }
    cell.SetWorkersCount(1);
    EXPECT_FLOAT_EQ(yield(), 2 * amount);
}
