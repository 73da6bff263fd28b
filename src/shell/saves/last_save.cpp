#include "shell/saves/last_save.h"

#include "core/base/game_text.h"
#include "core/saved_game/game_model_provider.h"
#include "tasks/framework/effect_queue.h"

void LastSave::AwaitBeginning()
{
    _beginning = EffectQueue::Instance().QueueFinished.Subscribe([this] {
        Remember();
        _beginning = nullptr;
    });
}

/// Who only looks around changes nothing: neither where the camera stands counts, nor which notices he has read, nor
/// which events a screen has asked for their words. What an event does shows in the realm.
std::size_t LastSave::CurrentState()
{
    GameModel game = GameModelProvider::GetGameModel();
    game.UIState = nullptr;
    game.AllEvents = nullptr;
    game.NotificationIcons.clear();
    game.RandomState = {}; // only noted when the game is written
    return std::hash<std::string>()(ToGameText(game));
}
