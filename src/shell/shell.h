#pragma once

#include "core/sound/music_player.h"
#include "core/sound/sound_player.h"
#include "shell/loader_controller.h"
#include "shell/main_controller.h"
#include "shell/scene_roots.h"

class Publisher;

/// The program around the games: its clock, its sound, its scenes and the loading screen between them.
/// It outlives every game.
class Shell {
public:
    explicit Shell(SceneHost& host);
    ~Shell();

    /// Starts from the first scene; in the next frame when the program runs already.
    void ReloadMainMenu() { _mustBoot = true; }
    void RunFrame(float seconds);
    /// The host calls this when a scene has come up.
    void EnterScene(const std::string& name);

    RoutineRunner& Runner() { return _runner; }
    LoaderController& Loader() { return _loader; }
    SceneRoot* Scene() const { return _scene.get(); }

private:
    void Boot();

    SceneHost& _host;
    MusicPlayer _music{Platform::Current().Audio};
    SoundPlayer _sounds{Platform::Current().Audio};
    RoutineRunner _runner;
    std::unique_ptr<Publisher> _publisher;
    LoaderController _loader{_runner};
    std::unique_ptr<MainController> _main;
    std::unique_ptr<SceneRoot> _scene;
    bool _mustBoot = true;
};
