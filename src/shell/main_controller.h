#pragma once

#include "core/base/platform.h"
#include "core/base/routine.h"

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

/// A scene that is being loaded behind the present one.
struct SceneLoadTask {
    float Progress = 0; // at most 0.9 while the scene is held back, then 1
    bool IsDone = false;
    bool AllowSceneActivation = false;
};

/// What the scene machine moves: the scenes on screen and the memory they take.
class SceneHost {
public:
    virtual ~SceneHost() = default;

    /// Both replace the scene on screen: one at once, the other when it is loaded and allowed.
    virtual void LoadScene(const std::string& name) = 0;
    virtual std::shared_ptr<SceneLoadTask> LoadSceneAsync(const std::string& name) = 0;

    virtual void UnloadUnusedAssets() {}
    virtual void CollectMemory() {}
};

/// The scene machine: it leads from one scene to the next, one state a frame.
///
/// | Reset        | SwitchScene has named another scene |
/// | LoadingScene | the loading screen covers the old scene |
/// | Preload      | SwitchSceneImmediately begins here, without the loading screen |
/// | Load         | the next scene is read, and waits until CanActivate lets it in |
/// | Unload       | the old scene's memory goes, in two frames |
/// | Postload     | the next scene is the current one; the program begins here |
/// | Ready        | memory goes once more |
/// | Run          | until another scene is named |
class MainController {
public:
    enum SceneState { Reset, LoadingScene, Preload, Load, Unload, Postload, Ready, Run, Count };
    using ProgressListener = std::function<void(float)>;

    /// The first one stays until the main menu is reloaded or the program ends.
    MainController(SceneHost& host, RoutineRunner& runner);
    ~MainController();
    MainController(const MainController&) = delete;

    // These do nothing while no scene machine runs.
    static std::string CurrentScene();
    static void SwitchScene(const std::string& name);
    static void SwitchSceneImmediately(const std::string& name);
    static void CanActivate();
    static bool HideLoader();
    /// The listener is called while the returned subscription lives.
    [[nodiscard]] static std::shared_ptr<ProgressListener> AddLoadingListener(ProgressListener listener);

    void RunFrame();
    SceneState State() const { return _state; }
    /// Tells the makers how long the program ran.
    void ReportQuit() const;

    /// A loading screen that is made anew goes on where the last one was.
    static inline bool KeepProgress = false;
    static inline float PreloadingProgress = 0;
    /// The next load first reads the two maps of the new game.
    static inline bool LoadMapAsync = false;
    static inline std::function<Routine()> MapLoader;
    static inline std::function<int()> LoadedMaps;
    /// Tells the player that the maps could not be read; the menu comes up instead.
    static inline std::function<void()> MapsFailed;

private:
    void RunReset() { _state = LoadingScene; }
    void RunLoadingScene();
    void RunPreload();
    void RunLoad();
    void RunUnload();
    void RunPostload();
    void RunReady();
    void RunRun();
    Routine LoadNextScene();
    Routine LoadMaps();

    static inline MainController* _instance = nullptr;
    static const std::array<void (MainController::*)(), Count> _updateDelegates;

    SceneHost& _host;
    RoutineRunner& _runner;
    const std::chrono::system_clock::time_point _sessionStartTime = Platform::Current().Clock.Now();
    std::string _currentSceneName, _nextSceneName;
    std::shared_ptr<SceneLoadTask> _sceneLoadTask;
    std::vector<std::weak_ptr<ProgressListener>> _listeners;
    std::weak_ptr<RunningRoutine> _loading;
    SceneState _state = Postload;
    bool _isSwitchAsked = false; // since the last load began
    bool _isUnloading = false;
    bool _isLoaded = false;
    int _frame = 0;
};
