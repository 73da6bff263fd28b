/*
 * Opens the menu within a game, works out which of its buttons can be used, and leads out again
 * after saving, for a restart or to leave. Those three ways hide the menu before they call
 * anything else.
 */
#include "shell/menu/game_menu_controller.h"

#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "events/engine/functions.h"
#include "shell/saves/game_state_controller.h"
#include "shell/common/qt_text.h"

void GameMenuController::Show()
{
    ModalView::Show();
    // What can be saved or loaded may have changed while the menu was closed.
    UpdateButtons();
}

void GameMenuController::UpdateButtons()
{
    // The lock bars loading and saving alike, whatever the two checks say.
    _canLoad = GameStateController::CanWeLoad() && !GameStateController::SaveLoadLocked;
    _canSave = GameStateController::CanWeSave() && !GameStateController::SaveLoadLocked;
    _saveTooltip = GameStateController::HasNoWayBack() ? ToQt(LM("ui_save_button_start_bonus_tooltip")) : QString();
    MarkDirty();
}

void GameMenuController::OnSaved()
{
    Hide();
    GameContext::Current().GetEvent<Events::Functions>()->QuickSaveDoneNotification();
}

void GameMenuController::ShowScoresWhenRestart()
{
    Hide();
    GameStateController::NewGameMenu();
}

void GameMenuController::ShowScoresWhenExit()
{
    Hide();
    GameStateController::ExitMenu();
}
