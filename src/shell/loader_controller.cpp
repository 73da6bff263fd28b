/*
 * Drives the loading screen from frame to frame. _lastProgress is what was reported and
 * _sliderValue what is shown; once the bar is full and MainController agrees, Pause either begins
 * at once or waits for the map and then frees the button.
 */
#include "shell/loader_controller.h"

#include "shell/common/cursor_controller.h"
#include "shell/main_controller.h"

#include <algorithm>
#include <cmath>

LoaderController::LoaderController(RoutineRunner& runner) : _runner(runner)
{
    _instance = this;
    if (!MainController::KeepProgress)
        return;
    SetProgress(MainController::PreloadingProgress);
    DrawLabel();
}

void LoaderController::SetActive(bool active)
{
    if (_isActive == active)
        return;
    _isActive = active;
    _isPaused = false;
    _isButtonInteractable = false;
    // A wait left from an earlier showing would enable the button on the new one.
    if (const auto wait = _terrainWait.lock())
        wait->Stop();
    if (active)
        _hint = Global::CurrentLoaderHint();
    else
        CursorController::Ignored = false;
}

void LoaderController::RunFrame(float seconds)
{
    if (!_isActive || _isPaused)
        return;
    const float crept = _sliderValue + MinimalSpeed * seconds;
    // The bar creeps on between reports but stops at 99% until 1 is reported. At the default
    // speed, 0.5 becomes 0.55 after ten seconds.
    const float limit = _lastProgress < 1 ? 0.99f : 1;
    _sliderValue = std::max(_lastProgress, std::min(crept, limit));
    DrawLabel();

    _time += seconds;
    if (_time > 5 && _lastProgress < 0.9f) {
        _time = 0;
        if (UnloadUnusedAssets)
            UnloadUnusedAssets();
    }
    if (ExternalControl)
        return;
    if (_lastProgress >= 0.9f)
        MainController::CanActivate();
    // When HideLoader refuses, the bar stays full and the next frame asks again.
    if (_sliderValue >= 1 && MainController::HideLoader())
        Pause();
    if (MainController::KeepProgress)
        MainController::PreloadingProgress = _sliderValue;
}

void LoaderController::DrawLabel()
{
    _label = std::to_string(std::lrint(_sliderValue * 100)) + "%"; // halves to even
}

void LoaderController::Pause()
{
    if (!HasButton)
        return Begin();
    _isPaused = true;
    _terrainWait = _runner.Start(WaitForTerrain());
}

Routine LoaderController::WaitForTerrain()
{
    _label = "99%";
    if (UpdateTerrain)
        UpdateTerrain();
    co_await NextFrame{};
    while (IsMapViewLoaded && !IsMapViewLoaded())
        co_await NextFrame{};
    co_await NextFrame{}; // with it the map is painted for the first time, behind this screen
    _label = "100%";
    CursorController::Ignored = true;
    _isButtonInteractable = true;
}

void LoaderController::Begin()
{
    SetProgress(0);
    _label = "0%";
    SetActive(false);
}
