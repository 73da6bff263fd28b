#include "shell/saves/last_save.h"

#include "core/base/game_text.h"
#include "core/saved_game/game_model_provider.h"
#include "tasks/framework/effect_queue.h"

#include <boost/json.hpp>

void LastSave::AwaitBeginning()
{
    _beginning = EffectQueue::Instance().QueueFinished.Subscribe([this] {
        Remember();
        _beginning = nullptr;
    });
}

/// Who only looks around changes nothing: neither where the camera stands counts, nor which notices he has read, nor
/// which events a screen has asked for their words. What an event does shows in the realm.
static std::string RealmIn(std::string_view game)
{
    boost::json::monotonic_resource memory;
    Json fields = ParseGameText(game, &memory);
    for (const char* passing : {"UIState", "AllEvents", "NotificationIcons", "RandomState"})
        fields.as_object().erase(passing);
    return boost::json::serialize(fields);
}

bool LastSave::IsOutdated() const
{
    return _game && (_game->empty() || RealmIn(*_game) != RealmIn(RunningGame()));
}

std::string LastSave::RunningGame()
{
    GameModel game = GameModelProvider::GetGameModel();
    game.AllEvents = nullptr; // much to write
    return ToGameText(game);
}
