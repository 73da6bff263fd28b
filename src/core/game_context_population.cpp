/*
 * Keeps the number of people, their limit and the workers at their posts in step. A new population
 * frees busy workers until no more work than live here, and more people than the limit raise
 * "GeneralOverpopulation", queued or run at once depending on the caller. Adding, killing and
 * pricing workers is handed to Events::Functions.
 */
#include "core/game_context.h"
#include "core/rules/global.h"
#include "core/base/math_utility.h"
#include "core/base/random.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"
#include "events/engine/functions.h"

void GameContext::SetPopulation(int value)
{
    // Compared before negative values are clamped to 0. A population equal to the limit raises
    // nothing.
    if (value > PopulationLimit())
        GameEventController::Instance().AddEventToQueueSingle("GeneralOverpopulation");
    _gameModel->Population = std::max(value, 0);
    // Busy workers are counted once and then counted down, so the loop ends even if
    // ReleaseOneWorker finds no cell to free. With 12 busy and a population of 10 it runs twice.
    for (int busy = BusyWorkers(); busy > Population(); --busy)
        ReleaseOneWorker();
    if (Population() > 50)
        Global::GlobalsEvent().RewardPopulationLimitFailed = true;
    NotifySubscribers();
}

void GameContext::SetPopulationLimit(int value)
{
    _gameModel->PopulationLimit = value;
    if (value < Population())
        RunEvent("GeneralOverpopulation");
    NotifySubscribers();
}

int GameContext::BusyWorkers() const
{
    // The building in progress employs workers too, besides those on the cells of both maps.
    int busy = _currentBuilding ? _currentBuilding->WorkersCount() : 0;
    for (const MapContext* map : {City.get(), Varnu.get()})
        for (const auto& cell : map->GetAllCells())
            busy += cell->WorkersCount();
    return busy;
}

int GameContext::Army() const
{
    return MathUtility::Floor(ResourcesContext["army"].Count());
}

void GameContext::ReleaseOneWorker()
{
    const auto cells = AllCells();
    const auto busy = std::ranges::find_if(cells, [](const CellContext* cell) { return cell->WorkersCount() > 0; });
    if (busy == cells.end())
        return;
    (*busy)->RemoveWorker();
    (*busy)->InvokeKilled();
}

void GameContext::CreateWorker()
{
    GetEvent<Events::Functions>()->AddWorker();
    if (PopulationLimit() < Population())
        RunEvent("GeneralOverpopulation");
    NotifySubscribers();
}

void GameContext::KillWorker()
{
    GetEvent<Events::Functions>()->KillWorker();
    NotifySubscribers();
}

void GameContext::DismissWorker()
{
    // The food is worked out and added before KillWorker, while the worker still counts.
    ResourcesContext["food"].Add(WorkerFoodFromKill());
    KillWorker();
}

void GameContext::PlayKillWorkerEffectAtRandomCells(int workersToKill)
{
    std::vector<CellContext*> cells = AllCells();
    std::erase_if(cells, [](const CellContext* cell) { return cell->WorkersCount() == 0; });
    for (; workersToKill > 0 && !cells.empty(); --workersToKill) {
        CellContext* cell = RandomElement(cells);
        cell->InvokeKilled();
        cell->RemoveWorker();
        // A chosen cell leaves the list, so it loses one worker at most: with 5 to kill and 3
        // staffed cells, three effects play.
        std::erase(cells, cell);
    }
}

float GameContext::WorkerFoodCost() const
{
    return GetEvent<Events::Functions>()->WorkerFoodCost();
}

float GameContext::WorkerLuxuryCost() const
{
    return GetEvent<Events::Functions>()->WorkerLuxuryCost();
}

float GameContext::WorkerFoodFromKill() const
{
    // Half the food cost, rounded down: a cost of 15 gives back 7.
    return std::floor(WorkerFoodCost() * 0.5f);
}

float GameContext::PopulationLimitModifierFromTeches() const
{
    return Global::GlobalsEvent().PopulationLimitModifierFromTeches;
}

int GameContext::GetTotalPopulationLimit(const Improvement& improvement) const
{
    // These two get nothing from teches. With a modifier of 5 and 1.5 from teches, others give 6
    // and these give 5.
    const bool isForWork = improvement.Id == "workshop" || improvement.Id == "barraks";
    const float fromTeches = isForWork ? 0 : PopulationLimitModifierFromTeches();
    return MathUtility::Floor(static_cast<float>(improvement.PopulationLimitModifier) + fromTeches);
}
