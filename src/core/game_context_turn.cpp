/*
 * Plays one turn of the economy and carries the building in progress from start to end. NextTurn
 * collects resources, lets both maps and the building work, resets the resources and then looks
 * whether the building is done; the turn number and year move last. A building exists twice, as a
 * record in the model and as a context over it, and both are made and dropped together.
 */
#include "core/game_context.h"
#include "core/settings/global_config.h"
#include "core/settings/global_state.h"
#include "events/engine/interface/icons_context.h"
#include "events/engine/lazy_event_dictionary.h"
#include "publisher/publisher.h"

void GameContext::NextTurn()
{
    GlobalState& options = GlobalState::Instance();
    options.setInt("NextTurnCount", options.getInt("NextTurnCount") + 1);
    ResourcesContext.PreCollect();
    ResourcesContext.CollectResources();
    City->Turn();
    Varnu->Turn();
    TurnCurrentBuilding();
    // The check for a finished building follows the reset, so its production source stays
    // registered through the whole reckoning of the turn.
    ResourcesContext.ResetResources();
    CheckCurrentBuilding();
    _eventIcons->Turn();
    _notificationIcons->Turn();
    _gameModel->AllEvents->CollectDeadEvents();
    if (const Publisher* publisher = Publisher::Instance())
        publisher->Cards.materialConsumptionAdd(ResourcesContext);
    AddTurn(1);
}

void GameContext::AddTurn(int delta)
{
    _gameModel->Turn += delta;
    GlobalState::Instance().SetLastTurn(_gameModel->Turn);
    const auto& calendar = Calendar::Current();
    const auto year = calendar.find(_gameModel->Turn);
    // Without a calendar entry the year goes down by one: 120 becomes 119, while 1 becomes 0 and
    // is then moved on to -1.
    _gameModel->Year = year == calendar.end() ? _gameModel->Year - 1 : year->second;
    if (_gameModel->Year == 0) // there was none
        _gameModel->Year = -1;
    // Listeners find the new turn and year already set.
    OnTurn();
    NotifySubscribers();
}

void GameContext::StartBuilding(const BuildingLevel& level)
{
    // One building at a time: a second start changes nothing.
    if (_currentBuilding)
        return;
    _gameModel->CurrentBuilding = MakeRecord<BuildingTask>();
    _gameModel->CurrentBuilding->BuildingLevelId = level.ID;
    _currentBuilding = std::make_unique<BuildingTaskContext>(_gameModel->CurrentBuilding);
    ResourcesContext["production"].AddSource(_currentBuilding->Source());
    NotifySubscribers();
}

void GameContext::TurnCurrentBuilding()
{
    if (!_currentBuilding)
        return;
    _currentBuilding->Turn();
    NotifySubscribers();
}

void GameContext::CheckCurrentBuilding()
{
    // Progress equal to the complexity counts as done.
    if (!_currentBuilding || _currentBuilding->Progress() < _currentBuilding->Level().Complexity)
        return;
    BuildingContext& building = _currentBuilding->Building();
    BuildingLevel& level = _currentBuilding->Level();
    if (const auto event = RunEvent(level.EventId, level.Cells.empty() ? nullptr : FindCell(level.Cells.front())))
        for (const auto& [key, value] : building.InitializationMap())
            event->Set(key, value);
    level.Builded = true;
    building.NextLevel();
    ResourcesContext["production"].NotifySubscribers();
    // Comes last, as it destroys the context through which the building and level were reached.
    FinishCurrentBuilding();
}

void GameContext::CancelCurrentBuilding()
{
    if (_currentBuilding)
        FinishCurrentBuilding();
}

void GameContext::FinishCurrentBuilding()
{
    // The context must still exist here, as it knows the source's ID. Both callers check that
    // there is one.
    ResourcesContext["production"].RemoveSource(_currentBuilding->Source()->SourceID());
    _gameModel->CurrentBuilding = nullptr;
    _currentBuilding = nullptr;
    NotifySubscribers();
}
