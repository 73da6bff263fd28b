#pragma once

#include "events/campaign/wonders/wonder_quest.h"
#include "game_driver.h"
#include "tasks/improvements/wonders/wonder_construction.h"
#include "tasks/improvements/wonders/wonder_project.h"

/// A realm that can afford wonders and is not troubled by anything else.
struct WonderGame : GameDriver {
    explicit WonderGame(const GameStart& start = {}) : GameDriver(start)
    {
        AnswerAll();
        ClearLand();
        Game().SetPopulationLimit(10);
        Game().SetPopulation(6);
        FillStores(5000);
    }

    /// Fails where the player could not.
    bool Order(std::string_view cellId, std::string_view ability)
    {
        CellContext& cell = Cell(cellId);
        cell.SetIsExplored(true);
        cell.SetWorkersCount(1);
        return Press(cell, CreateWonderTaskTemplate::TaskName, ability);
    }
    bool BeginTomb(std::string_view cellId) { return Order(cellId, "ability_build_wonder_pyramids"); }
    /// The quest has begun, and the player has read its dialog.
    std::shared_ptr<Events::WonderQuest> Commission(std::string_view questId)
    {
        Run(questId);
        AnswerAll();
        return Quest(questId);
    }
    std::shared_ptr<Events::WonderQuest> Quest(std::string_view questId)
    {
        return std::dynamic_pointer_cast<Events::WonderQuest>(Events().GetEvent(questId));
    }
    std::shared_ptr<CellTask> Work(std::string_view cellId) { return Cell(cellId).GetTask(TaskNames::WonderProgress); }
    bool HasSite(std::string_view cellId) { return Cell(cellId).HasTask(CreateWonderTaskTemplate::TaskName); }
    /// One turn finishes it. What is asked then waits for its answer.
    void Finish(std::string_view cellId)
    {
        Work(cellId)->Progress = Work(cellId)->Complexity - 1;
        EndTurn();
    }
};
