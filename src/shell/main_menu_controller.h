#pragma once

#include "shell/scene_roots.h"

#include <string>
#include <vector>

/// A saved game as the player sees it in the list.
struct SavedGame {
    std::string Filename;
    std::string Title;
};

/// The main menu: from here the player begins, goes on, or leaves.
class MainMenuController : public SceneRoot {
public:
    explicit MainMenuController(RoutineRunner& runner);
    ~MainMenuController() override;

    /// None outside the menu.
    static MainMenuController* Instance() { return _instance; }

    void StartNewGame();
    /// The saved games, the latest first.
    static std::vector<SavedGame> SavedGames();
    void ShowLoader();
    void GoToGame();

    /// A notice takes the place of the menu until the player goes on. Outside the menu it waits
    /// for the next one.
    static void ShowNotification(const std::string& message) { _notice = message; }
    static void HideNotification() { _notice.clear(); }
    static const std::string& Notice() { return _notice; }

    /// Load can be pressed only when a saved game exists.
    bool IsLoadInteractable() const { return _isLoadInteractable; }
    void UpdateButtons() { _isLoadInteractable = !SavedGames().empty(); }
    bool IsContentShown() const { return _isContentShown; }
    const StartLogoAnimation& Logos() const { return _logos; }

private:
    static Routine HideLoader();

    static inline MainMenuController* _instance = nullptr;
    static inline std::string _notice;

    StartLogoAnimation _logos;
    std::weak_ptr<RunningRoutine> _hideLoader;
    std::shared_ptr<MainController::ProgressListener> _listener;
    bool _isContentShown = true;
    bool _isLoadInteractable = false;
};
