#include "shell/saves/game_at_rest.h"

#include "core/saved_game/game_model_provider.h"
#include "shell/saves/game_state_controller.h"
#include "tasks/framework/effect_queue.h"

void GameAtRest::Remember()
{
    if (EffectQueue::Instance().IsIdle())
        _text = GameStateController::IsWorthSaving() ? GameModelProvider::SerializeGameModel() : "";
}
