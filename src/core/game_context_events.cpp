/*
 * Queues events through the GameEventController and keeps account of them. Active events live as
 * contexts in _activeEvents, while the game model holds the ids to be saved; adding and deleting
 * must keep the two in step and then notify the subscribers. What has run or ended is kept apart,
 * as ids without duplicates.
 */
#include "core/game_context.h"
#include "core/base/random.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/lazy_event_dictionary.h"

/// The lists of what has happened know each event by one spelling.
static std::string_view ListedId(std::string_view id)
{
    const std::string_view registered = RegisteredEventId(id);
    // An unregistered id is used as given. The result may then point into the argument, so it must
    // not outlive it.
    return registered.empty() ? id : registered;
}

std::shared_ptr<GameEvent> GameContext::RunEvent(std::string_view id, const CellContext* cell)
{
    auto& scheduler = GameEventController::Instance();
    return cell ? scheduler.AddEventToQueue(id, *cell) : scheduler.AddEventToQueue(id);
}

std::shared_ptr<GameEvent> GameContext::RunClonedEvent(std::string_view id, const CellContext* cell)
{
    return GameEventController::Instance().AddClonedEventToQueue(id, cell);
}

std::shared_ptr<GameEvent> GameContext::FindEvent(std::string_view id) const
{
    return _gameModel->AllEvents->Find(id);
}

// Only the very object that FindEvent returns for its ID enters the saved list; another object
// with the same ID, such as a clone, gets a context alone.
GameContext::EventContextPtr GameContext::AddActiveEvent(std::shared_ptr<GameEvent> event)
{
    // Further runs of a busy event are saved by themselves.
    if (event == FindEvent(event->ID))
        _gameModel->ActiveEvents.push_back(event->ID);
    // A copy of the pointer, so the context returned stays valid even if a subscriber removes the
    // event during the notification.
    auto context = _activeEvents.emplace_back(std::make_shared<GameEventContext>(std::move(event)));
    NotifySubscribers();
    return context;
}

void GameContext::DeleteActiveEvent(GameEventContext& event)
{
    const auto found = std::ranges::find(_activeEvents, &event, &EventContextPtr::get);
    // Deleting a context that is no longer listed does nothing and notifies nobody.
    if (found == _activeEvents.end())
        return;
    const EventContextPtr removed = *found; // it may die with its place
    auto& saved = _gameModel->ActiveEvents;
    const std::string& id = removed->Event()->ID;
    // Mirrors AddActiveEvent: the end of a clone must not take away the saved id of the original.
    // One entry goes per call.
    if (const auto place = std::ranges::find(saved, id); place != saved.end() && removed->Event() == FindEvent(id))
        saved.erase(place);
    _activeEvents.erase(found);
    NotifySubscribers();
}

GameContext::EventContextPtr GameContext::GetContextFor(const GameEvent& event) const
{
    // Compares objects, not ids, so runs of the same event are told apart.
    const auto found =
        std::ranges::find_if(_activeEvents, [&](const auto& active) { return active->Event().get() == &event; });
    return found == _activeEvents.end() ? nullptr : *found;
}

GameContext::EventContextPtr GameContext::GetContextFor(std::string_view eventId, std::string_view cellId) const
{
    // An empty or unknown cellId gives null here, and so matches an event that has no current
    // cell.
    const CellContext* cell = FindCell(cellId);
    const auto found = std::ranges::find_if(_activeEvents, [&](const auto& active) {
        return active->Event()->ID == eventId && active->Event()->CurrentCell() == cell;
    });
    return found == _activeEvents.end() ? nullptr : *found;
}

bool GameContext::WasEventRun(std::string_view id) const
{
    return std::ranges::find(_gameModel->WasRun, ListedId(id)) != _gameModel->WasRun.end();
}

bool GameContext::WasEventEnded(std::string_view id) const
{
    return std::ranges::find(_gameModel->WasEnded, ListedId(id)) != _gameModel->WasEnded.end();
}

void GameContext::AddToWasRun(std::string_view id)
{
    // Stored through ListedId just as WasEventRun searches, or an event added under one spelling
    // would not be found under another.
    AddUniq(_gameModel->WasRun, std::string(ListedId(id)));
}

void GameContext::AddToWasEnded(std::string_view id)
{
    AddUniq(_gameModel->WasEnded, std::string(ListedId(id)));
}
