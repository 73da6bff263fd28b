/*
 * Builds and tears down the small game that the tests play in, and offers shortcuts for lines,
 * tasks and turns. Logged errors and warnings are gathered in one string shared by all worlds. The
 * destructor fails the test if something is left there, so a test that provokes a message has to
 * take it out first.
 */
#include "small_world.h"

#include "core/base/log.h"
#include "events/engine/game_event_controller.h"
#include "game_driver.h"

#include <gtest/gtest.h>

namespace {

std::string errors;

std::shared_ptr<Map> MakeMap(const GameModel& game, std::string_view name, std::initializer_list<const char*> ids)
{
    const auto map = MakeRecord<Map>();
    map->Name = name;
    for (const char* id : ids) {
        const auto cell = map->Cells.emplace_back(MakeRecord<Cell>());
        cell->ID = id;
        cell->LandTypeId = "e_savanna";
        cell->LandscapeId = "h_hills";
        cell->IsExplored = cell->IsVisible = true;
        cell->BaseCapacity = 5;
        // A cell gets an entry for each resource of the model, at zero, so the model must exist
        // before its maps are made.
        for (const auto& resource : game.Resources)
            cell->CellResources.push_back(MakeRecord<CellResource>(resource->ID, 0.0f));
    }
    return map;
}

}

SmallWorld::SmallWorld()
{
    GameDriver::Device().Values.clear();
    // Set before the game is made, so that messages from the setup are caught too.
    LogError = [](std::string_view message) { errors.append(message) += '\n'; };
    LogWarning = LogError;
    GameModelProvider::InstantiateNewGame(false);
    GameModel& game = GameModelProvider::GetGameModel();
    game.City = MakeMap(game, "city", {"MH01", "MH02", "MH03"});
    game.Varnu = MakeMap(game, "varnu", {"ED01", "ED02", "ED03"});
    game.Population = 10;
    // The maps and the population have to be in the model by now, since the contexts are set up
    // from it.
    Game().Init();
    GameEventController::Instance().Start();
}

SmallWorld::~SmallWorld()
{
    // Ended before the check, so that errors logged while closing count as well.
    GameSession::End();
    EXPECT_EQ(TakeErrors(), "");
}

std::shared_ptr<SourceContext> SmallWorld::AddLine(std::string_view resourceId, std::string_view typeId,
                                                   const Model& owner)
{
    const auto line = SourceContext::Create(owner, typeId);
    Resource(resourceId).AddSource(line);
    return line;
}

std::shared_ptr<CellTask> SmallWorld::MakeTask(std::string_view name, const Settings& settings)
{
    const auto task = MakeRecord<CellTask>();
    task->Name = name;
    task->Capacity = 5;
    task->Complexity = 3;
    task->WorkerRequired = true;
    task->SourceTypeId = "building";
    // Applied last, so a test can override the defaults above; calling an empty function would
    // throw.
    if (settings)
        settings(*task);
    return task;
}

CellContext::TaskPtr SmallWorld::Assign(CellContext& cell, std::string_view name, const Settings& settings)
{
    EXPECT_TRUE(cell.TryAssignTask(MakeTask(name, settings)));
    // Looked up by the given name, so settings must not change it.
    return cell.FindTask(name);
}

void SmallWorld::Turn()
{
    Context::BeginTurnMode();
    Game().NextTurn();
    Context::EndTurnMode();
}

bool SmallWorld::IsQueued(std::string_view eventId)
{
    return GameEventController::Instance().IsEventInQueue(eventId);
}

std::string SmallWorld::TakeErrors()
{
    return std::exchange(errors, {});
}
