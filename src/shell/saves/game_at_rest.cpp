/*
 * Replaces the remembered text only at rest, with an empty one if the game is not worth saving.
 */
#include "shell/saves/game_at_rest.h"

#include "core/game_controller.h"
#include "core/saved_game/game_model_provider.h"
#include "shell/saves/game_state_controller.h"

void GameAtRest::Remember()
{
    if (GameController::IsAtRest())
        _text = GameStateController::IsWorthSaving() ? GameModelProvider::SerializeGameModel() : "";
}
