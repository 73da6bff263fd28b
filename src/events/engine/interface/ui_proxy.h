#pragma once

#include "events/engine/interface/event_dialog.h"
#include "events/engine/interface/user_interface_provider.h"
#include "tasks/framework/effect_queue.h"

class CellTask;

/// The only way from a scripted event to the interface. Most of it is queued under the event, so that the
/// player sees it in the order in which the event asked for it.
class UIProxy {
public:
    explicit UIProxy(std::shared_ptr<GameEvent> event) : _event(std::move(event)) {}

    // Dialogs
    void ShowDialog(EventDialog dialog);
    void HideDialog();
    /// This event's dialog is on screen.
    bool IsShowedLayoutShown() const;
    /// A picture over the whole screen.
    void ShowFullScreen(std::string image, std::string text, std::string color = {});

    // Icons at the side of the screen
    void AddEffect(SideIcon icon);
    void DeleteEffect() { UserInterfaceProvider::DeleteEffect(_event); }
    void HideTooltipForEffect() { UserInterfaceProvider::HideTooltipForEffect(_event); }
    void UpdateTooltipForEffect() { UserInterfaceProvider::UpdateTooltipForEffect(_event); }
    void AddNotification(SideIcon icon);
    void DeleteNotification() { UserInterfaceProvider::DeleteNotification(_event); }

    // The map
    void MoveCameraTo(const CellContext& cell, float scale = 1, std::function<void()> onStartMove = {});
    /// In a group of its own.
    void MoveCameraToAsync(const CellContext& cell, float scale = 1);
    /// Activates the task and waits until its icon is there.
    void FadeInTaskIcon(const CellContext& cell, std::shared_ptr<CellTask> task);
    void SwitchToVarnu();
    void SwitchToCity();

    // Steps of the event's own
    void ExecuteInQueue(std::function<void()> action);
    void ExecuteInQueue(std::string methodName);

    // Buttons by the ids that UIContext knows
    void SetTooltip(std::string_view id, std::string text);
    void SetTooltipLocked(std::string_view id, bool locked);
    void SetButtonLocked(std::string_view id, bool locked);
    void LockButton(std::string_view id) { SetButtonLocked(id, true); }
    void UnlockButton(std::string_view id) { SetButtonLocked(id, false); }
    void SetTurnButtonLocked(bool locked) { SetButtonLocked("turn", locked); }
    void SetTurnButtonTooltip(std::string text) { SetTooltip("turn", std::move(text)); }
    void SetTurnButtonTextKey(std::string key);

    // Other screens. One that the interface lacks stays closed.
    void OpenTechs() { Open("techs"); }
    void CloseTechs() { Close("techs"); }
    void OpenBuildings() { Open("buildings"); }
    void CloseBuildings() { Close("buildings"); }
    void OpenCults() { Open("cults"); }
    void CloseCults() { Close("cults"); }
    void OpenPauseMenu() { Open("menu"); }
    void ClosePauseMenu() { Close("menu"); }
    /// The quiz about the history of the land.
    void StartQuiz(std::function<void()> finalAction);
    void NewGame();
    void BackToMainMenu();
    void OpenURL(const std::string& url);
    void SetRated();

private:
    void Open(std::string_view screen);
    void Close(std::string_view screen);
    void CheckMethod(const std::string& name) const;

    std::shared_ptr<GameEvent> _event;
};
