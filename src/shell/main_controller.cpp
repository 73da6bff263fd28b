/*
 * Moves the program from scene to scene as a state machine: RunFrame calls the method that the
 * present state selects, and that method may set the state for the next frame. Loading takes many
 * frames, so RunLoad starts it as a routine beside the machine, and LoadNextScene sets Unload when
 * the scene is in. The static methods reach the machine through _instance; SwitchScene just leaves
 * names behind, and RunRun sees from their difference that a change is due.
 */
#include "shell/main_controller.h"

#include "core/settings/global_state.h"
#include "core/base/log.h"
#include "core/base/platform.h"

#include <stdexcept>
#include <string>

// Indexed by SceneState, so the entries must stand in the order of the enum.
const std::array<void (MainController::*)(), MainController::Count> MainController::_updateDelegates{
    &MainController::RunReset,  &MainController::RunLoadingScene, &MainController::RunPreload, &MainController::RunLoad,
    &MainController::RunUnload, &MainController::RunPostload,     &MainController::RunReady,   &MainController::RunRun,
};

MainController::MainController(SceneHost& host, RoutineRunner& runner) : _host(host), _runner(runner)
{
    // The static calls can reach one machine at a time. A constructor that throws runs no
    // destructor, so the first machine keeps its place in _instance.
    if (_instance)
        throw std::logic_error("a scene machine runs already");
    _instance = this;
    // The flag is static and could still be set from an earlier machine.
    LoadMapAsync = false;
}

MainController::~MainController()
{
    // The routine works on this object's fields and must not resume after it is gone. The pointer
    // is weak, since the routine may have ended long ago.
    if (const auto loading = _loading.lock())
        loading->Stop();
    _instance = nullptr;
}

std::string MainController::CurrentScene()
{
    return _instance ? _instance->_currentSceneName : "";
}

void MainController::SwitchScene(const std::string& name)
{
    if (!_instance)
        return;
    _instance->_currentSceneName.clear(); // so that the scene on screen can be loaded anew
    _instance->_nextSceneName = name;
    // A request during a load is not lost: the current name stays empty, so RunRun finds the names
    // different and begins again.
    _instance->_isSwitchAsked = true;
}

void MainController::SwitchSceneImmediately(const std::string& name)
{
    if (!_instance || _instance->_currentSceneName == name)
        return;
    // The state is set directly, so Reset and LoadingScene are passed over.
    _instance->_nextSceneName = name;
    _instance->_state = Preload;
}

void MainController::CanActivate()
{
    if (_instance && _instance->_sceneLoadTask)
        _instance->_sceneLoadTask->AllowSceneActivation = true;
}

bool MainController::HideLoader()
{
    // Without a machine or a load the task is null, and the answer then depends on LoadMapAsync
    // alone.
    const auto task = _instance ? _instance->_sceneLoadTask : nullptr;
    return !LoadMapAsync && (!task || (task->AllowSceneActivation && task->IsDone));
}

std::shared_ptr<MainController::ProgressListener> MainController::AddLoadingListener(ProgressListener listener)
{
    // The list keeps a weak pointer, so the caller ends the subscription by dropping the returned
    // one.
    auto subscription = std::make_shared<ProgressListener>(std::move(listener));
    if (_instance)
        _instance->_listeners.push_back(subscription);
    return subscription;
}

void MainController::RunFrame()
{
    (this->*_updateDelegates[_state])();
    if (++_frame % 30 == 0)
        _host.CollectMemory();
}

void MainController::RunLoadingScene()
{
    _host.LoadScene("Loading Scene");
    _host.CollectMemory();
    _host.UnloadUnusedAssets();
    _state = Preload;
}

void MainController::RunPreload()
{
    _isLoaded = false;
    KeepProgress = false;
    _state = Load;
}

void MainController::RunLoad()
{
    // This runs each frame while the state is Load, but the routine must start once. RunPreload
    // clears the flag for the next load.
    if (std::exchange(_isLoaded, true))
        return;
    _loading = _runner.Start(LoadNextScene());
}

void MainController::RunUnload()
{
    // The first frame finds false, sets true and frees the assets; the second finds true, sets
    // false again for the next change and moves on.
    if (std::exchange(_isUnloading, !_isUnloading))
        _state = Postload;
    else
        _host.UnloadUnusedAssets();
}

void MainController::RunPostload()
{
    // The player may have gone on already, as soon as he saw the new scene.
    if (!_isSwitchAsked)
        _currentSceneName = _nextSceneName;
    _host.UnloadUnusedAssets();
    _state = Ready;
}

void MainController::RunReady()
{
    _host.UnloadUnusedAssets();
    _state = Run;
}

void MainController::RunRun()
{
    if (_currentSceneName != _nextSceneName)
        _state = Reset;
}

Routine MainController::LoadNextScene()
{
    if (LoadMapAsync) {
        bool isLoaded = false;
        try {
            co_await LoadMaps();
            isLoaded = true;
        } catch (const std::exception& error) {
            LogError(error.what());
        }
        // Cleared after success and failure alike, because HideLoader answers false while it is
        // set.
        LoadMapAsync = false;
        if (!isLoaded) {
            // A failure changes just the target; the load below then runs as for any other scene.
            _nextSceneName = "Menu Scene";
            if (MapsFailed)
                MapsFailed();
        }
    }

    // Cleared right before the name is read: a later request can no longer change this load, and
    // RunPostload must hear of it.
    _isSwitchAsked = false;
    _sceneLoadTask = _host.LoadSceneAsync(_nextSceneName);
    while (!_sceneLoadTask->IsDone) {
        std::erase_if(_listeners, [](const auto& listener) { return listener.expired(); });
        // The loop runs over a copy, since a listener may add another and so move the list. The
        // lock keeps a listener alive during its own call.
        for (const auto& known : std::vector(_listeners))
            if (const auto listener = known.lock())
                (*listener)(_sceneLoadTask->Progress);
        co_await NextFrame{};
    }
    _state = Unload;
    co_await NextFrame{};
}

Routine MainController::LoadMaps()
{
    LogMessage("Loading maps...");
    co_await MapLoader();
    // The try block in LoadNextScene turns this into a return to the menu.
    if (LoadedMaps() < 2)
        throw std::runtime_error("the maps of a new game are missing");
    LogMessage("Maps loaded: " + std::to_string(LoadedMaps()));
    co_await NextFrame{};
}

void MainController::ReportQuit() const
{
    const Platform& platform = Platform::Current();
    const GlobalState& options = GlobalState::Instance();
    // Whole seconds, cut off and not rounded: 59.9 becomes 59.
    const auto time = std::chrono::duration_cast<std::chrono::seconds>(platform.Clock.Now() - _sessionStartTime);
    platform.Analytics.Send("Game quit", {{"time", std::to_string(time.count())},
                                          {"session", std::to_string(options.SessionNumber())},
                                          {"lastTurn", std::to_string(options.LastTurn())},
                                          {"lastSeenEvent", options.LastSeenEvent()}});
}
