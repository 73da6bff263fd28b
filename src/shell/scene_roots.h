#pragma once

#include "shell/common/fade_controller.h"
#include "shell/main_controller.h"

#include <functional>
#include <memory>
#include <vector>

/// What acts in a scene for as long as it is on screen.
class SceneRoot {
public:
    virtual ~SceneRoot() = default;
};

/// The first scene: it shows until the main menu is loaded.
class BootScene : public SceneRoot {
public:
    explicit BootScene(RoutineRunner& runner);

    float Progress() const { return _progress; }

private:
    static Routine StartLoader();

    std::shared_ptr<MainController::ProgressListener> _listener;
    float _progress = 0;
};

/// Between two scenes: passes on to the loading screen how far the next one is.
class LoadingSceneController : public SceneRoot {
public:
    LoadingSceneController();

private:
    std::shared_ptr<MainController::ProgressListener> _listener;
};

/// The makers' logos over the first main menu, once for each start of the program.
class StartLogoAnimation {
public:
    StartLogoAnimation(RoutineRunner& runner, int logoCount);
    ~StartLogoAnimation();

    bool IsActive() const { return _isActive; }
    /// The last logo has gone and only its ground is left.
    bool IsEnding() const { return _isEnding; }
    const std::vector<std::unique_ptr<FadeController>>& Logos() const { return _logos; }

    static inline bool WasPlayed = false;
    /// The music may begin.
    std::function<void()> OnLogoShown;

private:
    Routine Play();

    std::vector<std::unique_ptr<FadeController>> _logos;
    std::weak_ptr<RunningRoutine> _play;
    bool _isActive = true;
    bool _isEnding = false;
};
