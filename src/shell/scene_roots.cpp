/*
 * Drives what the boot scene, the loading scene and the logos do over time. The two scenes listen
 * to the loading progress; the logos run as a routine that their owner stops when it goes.
 */
#include "shell/scene_roots.h"

#include "shell/loader_controller.h"

#include <utility>

BootScene::BootScene(RoutineRunner& runner)
{
    _listener = MainController::AddLoadingListener([this](float progress) {
        _progress = progress;
        MainController::CanActivate();
    });
    runner.Start(StartLoader());
}

Routine BootScene::StartLoader()
{
    co_await NextFrame{};
    MainController::SwitchSceneImmediately("Menu Scene");
}

LoadingSceneController::LoadingSceneController()
    : _listener(MainController::AddLoadingListener([](float progress) {
          if (LoaderController* loader = LoaderController::Instance())
              loader->OnLoadProgress(progress);
      }))
{
}

StartLogoAnimation::StartLogoAnimation(RoutineRunner& runner, int logoCount) : _isActive(!WasPlayed)
{
    for (int i = 0; i < logoCount; ++i)
        _logos.emplace_back(std::make_unique<FadeController>(runner))->Hide();
    if (_isActive)
        _play = runner.Start(Play());
}

StartLogoAnimation::~StartLogoAnimation()
{
    // Play works on members of this object, so it must not outlive it.
    if (const auto play = _play.lock())
        play->Stop();
}

Routine StartLogoAnimation::Play()
{
    // Set at the start, so that logos broken off midway do not come again.
    WasPlayed = true;
    // Each logo takes four seconds. With two, OnLogoShown runs after 4, _isEnding is set at 7 and
    // all ends at 8.
    for (const auto& logo : _logos) {
        logo->FadeIn(1);
        co_await Seconds{2};
        logo->FadeOut(1);
        co_await Seconds{1};
        _isEnding = logo == _logos.back();
        co_await Seconds{1};
        if (const auto shown = std::exchange(OnLogoShown, nullptr))
            shown();
    }
    _isActive = false;
}
