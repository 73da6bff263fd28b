#pragma once

#include "core/rules/global.h"
#include "core/base/routine.h"

#include <functional>
#include <string>

/// The loading screen: a bar that never falls back, a hint, and in the game the button to begin.
class LoaderController {
public:
    explicit LoaderController(RoutineRunner& runner);
    ~LoaderController() { _instance = nullptr; }
    LoaderController(const LoaderController&) = delete;

    /// None once the program quits.
    static LoaderController* Instance() { return _instance; }

    void SetActive(bool active);
    bool IsActive() const { return _isActive; }
    /// Covers a scene that is not ready yet.
    bool IsLoading() const { return _isActive && !_isButtonInteractable; }

    void OnLoadProgress(float progress) { _lastProgress = progress; }
    void SetProgress(float progress) { _lastProgress = _sliderValue = progress; }
    /// Moves the bar on and lets the loaded scene come up.
    void RunFrame(float seconds);
    void Begin();

    float SliderValue() const { return _sliderValue; }
    const std::string& Label() const { return _label; }
    const Global::LoaderHint& Hint() const { return _hint; }
    bool IsButtonInteractable() const { return _isButtonInteractable; }

    /// While set, the screen only draws its bar.
    bool ExternalControl = false;
    float MinimalSpeed = 0.005f;
    /// A screen without the button begins as soon as the bar is full.
    bool HasButton = true;
    /// Frees the memory that nothing refers to.
    std::function<void()> UnloadUnusedAssets;

    /// The map that the player waits for; without one there is nothing to wait for.
    static inline std::function<void()> UpdateTerrain;
    static inline std::function<bool()> IsMapViewLoaded;

private:
    void Pause();
    void DrawLabel();
    Routine WaitForTerrain();

    static inline LoaderController* _instance = nullptr;

    RoutineRunner& _runner;
    std::weak_ptr<RunningRoutine> _terrainWait;
    float _lastProgress = 0, _sliderValue = 0;
    float _time = 0; // since memory was last freed
    std::string _label = "0%";
    Global::LoaderHint _hint;
    bool _isActive = false;
    bool _isPaused = false;
    bool _isButtonInteractable = false;
};
