/*
 * Ends the game through an event, raises the population limit, cancels the order on a cell or sets
 * a characteristic on the cell's tasks, each in a single step.
 */
#include "tasks/framework/further_effects.h"

#include "core/game_context.h"
#include "events/engine/interface/user_interface_provider.h"

void GameoverEffect::ResolveEffect()
{
    GameContext::Current().RunEvent("GeneralGameoverEnd");
}

void PopulationWorkEffect::ResolveEffect()
{
    GameContext& game = GameContext::Current();
    game.SetPopulationLimit(game.PopulationLimit() + _amount);
}

void RemoveActiveTaskEffect::ResolveEffect()
{
    CellContext& cell = Cell();
    const auto tasks = cell.AssignedTasks();
    // The first assigned task with TaskEffect set counts as the order; tasks without it are passed
    // over.
    const auto order = std::ranges::find_if(tasks, [](const auto& task) { return task->Task().TaskEffect; });
    if (order != tasks.end()) {
        cell.CancelTask(*order, false, _immediately);
        if (_onCompleted)
            _onCompleted(cell);
        // Told last, so that subscribers also see what the callback changed.
        GameContext::Current().NotifySubscribers();
    }
    if (const auto& [text, iconId, backgroundId] = _notification; !text.empty() && !iconId.empty())
        UserInterfaceProvider::AddNotification(cell, iconId, backgroundId, text);
}

void SetCharacteristicEffect::ResolveEffect()
{
    for (const auto& task : Cell().AssignedTasks())
        task->SetCharacteristic(_characteristicType, _amount);
}
