#pragma once

#include "shell/scene_roots.h"

/// The main menu: from here the player begins, goes on, or leaves.
class MainMenuController : public SceneRoot {
public:
    explicit MainMenuController(RoutineRunner& runner);
    ~MainMenuController() override;

    /// None outside the menu.
    static MainMenuController* Instance() { return _instance; }

    void StartNewGame();
    void ShowLoader();
    void GoToGame();

    /// Whether a saved game exists.
    static bool CanWeLoad();
    /// Load can be pressed only when a saved game exists.
    bool IsLoadInteractable() const { return _isLoadInteractable; }
    void UpdateButtons() { _isLoadInteractable = CanWeLoad(); }
    bool IsContentShown() const { return _isContentShown; }
    const StartLogoAnimation& Logos() const { return _logos; }

private:
    static Routine HideLoader();

    static inline MainMenuController* _instance = nullptr;

    StartLogoAnimation _logos;
    std::shared_ptr<MainController::ProgressListener> _listener;
    bool _isContentShown = true;
    bool _isLoadInteractable = false;
};
