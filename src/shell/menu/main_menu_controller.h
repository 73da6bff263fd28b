#pragma once

#include "shell/scene_roots.h"
#include "shell/menu/start_bonus_controller.h"

#include <string>
#include <vector>

/// What the menu must tell the player before all else.
struct MenuNotice {
    struct Button {
        std::string Text;
        std::function<void()> Action;
    };

    std::string Header, Message;
    std::vector<Button> Buttons; // the last one goes on
};

/// The question whether to be taught although the start is a hard one.
class TutorialModeController {
public:
    enum class Panel { None, TutorialHardMode, TutorialConfirm };

    void ShowHardModeDialog() { _shown = Panel::TutorialHardMode; }
    /// Asks once more of a player who wants no lessons.
    void ShowConfrimDialog() { _shown = Panel::TutorialConfirm; }
    void Hide() { _shown = Panel::None; }
    Panel Shown() const { return _shown; }

private:
    Panel _shown = Panel::None;
};

/// The main menu: from here the player begins, goes on, or leaves.
class MainMenuController : public SceneRoot {
public:
    explicit MainMenuController(RoutineRunner& runner);
    ~MainMenuController() override;

    /// None outside the menu.
    static MainMenuController* Instance() { return _instance; }

    /// Makes a fresh game and lets the player set it up.
    void StartNewGame();
    StartBonusController& BonusController() { return _bonusController; }
    /// Goes on to the game, unless a newcomer has chosen a start that the lessons are not made for.
    void ShowTutorialQuestion();
    TutorialModeController& TutorialQuestion() { return _tutorialQuestion; }
    void TutorialAnswer(bool showTutorial);
    /// Back to the choices.
    void TutorialRestart();
    void ShowLoader();
    void GoToGame();

    /// A notice takes the place of the menu until the player goes on. Outside the menu it waits
    /// for the next one.
    static void ShowNotification(const std::string& message);
    static void HideNotification() { _notice = {}; }
    static const MenuNotice& Notice() { return _notice; }
    static void ShowNotSupportedAndroid();
    /// The store's form of it also leads to the store and to the makers.
    static void ShowNotSupportedIos();
    static void CheckRamAndClose();

    /// Load can be pressed only when a saved game exists.
    bool IsLoadInteractable() const { return _isLoadInteractable; }
    void UpdateButtons();
    bool IsContentShown() const { return _isContentShown; }
    const StartLogoAnimation& Logos() const { return _logos; }

private:
    static Routine HideLoader();
    void ShowChoices();

    static inline MainMenuController* _instance = nullptr;
    static inline MenuNotice _notice;

    StartLogoAnimation _logos;
    StartBonusController _bonusController;
    TutorialModeController _tutorialQuestion;
    std::weak_ptr<RunningRoutine> _hideLoader;
    std::shared_ptr<MainController::ProgressListener> _listener;
    bool _isContentShown = true;
    bool _isLoadInteractable = false;
};
