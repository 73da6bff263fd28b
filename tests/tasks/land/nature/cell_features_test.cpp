/*
 * Checks how natural features change the production of a single cell in a full game. BareCell
 * prepares a cell whose production is exactly 1, so that each value read by Production is the
 * product of the features on it. One test stacks features and lets one run out, and the other
 * follows acacias from planting through felling to the payment.
 */
#include "game_driver.h"
#include "tasks/framework/task_template.h"
#include "tasks/land/nature/cell_features.h"
#include "tasks/land/nature/vegetation.h"

#include <gtest/gtest.h>

namespace {

/// A cell of that landscape, explored, with nothing on it and one worker.
CellContext& BareCell(GameDriver& game, std::string_view landscape)
{
    for (const auto& cell : game.Game().City->GetAllCells())
        if (cell->LandscapeId() == landscape && !cell->HasSociety() && cell->ID() != Global::StartCell()) {
            for (const auto& task : cell->AssignedTasks())
                cell->RemoveTask(*task);
            cell->SetIsExplored(true);
            cell->Resource("production").SetProductivity(1);
            // Raising the population to one above the busy workers leaves one person free, whom
            // the next line puts on the cell. The order matters, since the worker has to exist
            // first.
            game.Game().SetPopulation(game.Game().BusyWorkers() + 1);
            cell->SetWorkersCount(1);
            return *cell;
        }
    throw std::logic_error("no such cell");
}

float Production(const CellContext& cell)
{
    return cell.Resource("production").Source().Production();
}

}

TEST(CellFeatures, MultiplyTheYieldsOfTheirCell)
{
    GameDriver game;
    game.AnswerAll();
    CellContext& cell = BareCell(game, "h_hills");
    ASSERT_FLOAT_EQ(Production(cell), 1);

    TaskTemplate::CreateTaskFrom<FlintTaskTemplate>(cell);
    EXPECT_FLOAT_EQ(Production(cell), 1.2f);
    TaskTemplate::CreateTaskFrom<GoodClayTaskTemplate>(cell);
    EXPECT_FLOAT_EQ(Production(cell), 1.2f * 1.5f);
    // A complexity of 2 makes this feature last two turns, so it is gone after the loop below. Its
    // factor multiplies the others: 1.2 * 1.5 * 1.4 = 2.52, where adding the bonuses would give
    // 2.1.
    TaskTemplate::CreateTaskFrom<HapiTaskTemplate>(cell, [](CellTask& task) { task.Complexity = 2; });
    EXPECT_FLOAT_EQ(Production(cell), 1.2f * 1.5f * 1.4f);

    for (int turn = 0; turn < 2; ++turn) {
        game.EndTurn();
        game.AnswerAll();
    }
    EXPECT_FALSE(cell.HasTask(HapiTaskTemplate::TaskName));
    EXPECT_FLOAT_EQ(Production(cell), 1.2f * 1.5f);
}

TEST(Vegetation, AcaciasAddToTheWorkUntilTheyAreFelled)
{
    GameDriver game;
    game.AnswerAll();
    EXPECT_FALSE(TaskTemplate::CreateTaskFrom<AcaciaTaskTemplate>(BareCell(game, "h_shore")));
    // The id is kept instead of the cell, because the game is saved and loaded further down and
    // the cell is looked up anew each time.
    const std::string id = BareCell(game, "h_hills").ID();
    EXPECT_TRUE(TaskTemplate::CreateTaskFrom<AcaciaTaskTemplate>(game.Cell(id)));
    EXPECT_FLOAT_EQ(Production(game.Cell(id)), 1.2f);

    EXPECT_TRUE(game.Press(game.Cell(id), AcaciaTaskTemplate::TaskName, "ability_exterminate_acacia_name"));
    EXPECT_EQ(Production(game.Cell(id)), 0);
    game.EndTurn();
    game.AnswerAll();
    game.SaveAndLoad();

    const auto felling = game.Cell(id).FindTask("task_exterminate_acacia_name");
    ASSERT_TRUE(felling);
    EXPECT_EQ(felling->TurnsLeft(), AcaciaTaskTemplate::TaskDuration - 1);
    EXPECT_NE(felling->DynamicText().find("12"), std::string::npos);
    // With the turn before the save this makes three, and the acacias still stand. The fourth turn
    // fells them.
    for (int turn = 0; turn < 2; ++turn) {
        game.EndTurn();
        game.AnswerAll();
    }
    EXPECT_TRUE(game.Cell(id).HasTask(AcaciaTaskTemplate::TaskName));
    const ResourceContext& production = game.Game().ResourcesContext["production"];
    // Includes the income expected for the coming turn, so that whatever arrives beyond it is the
    // bonus for the felling.
    const float before = production.Count() + production.Production();
    game.EndTurn();
    EXPECT_GE(production.Count(), before + AcaciaTaskTemplate::ProductBonus - 0.1f);
    EXPECT_FALSE(game.Cell(id).HasTask(AcaciaTaskTemplate::TaskName));
    EXPECT_FLOAT_EQ(Production(game.Cell(id)), 1);
}
