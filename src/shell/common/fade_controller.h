#pragma once

#include "core/base/routine.h"
#include "core/base/signal.h"

#include <functional>

/// Shows, hides and fades one thing on screen with everything in it. It fades on while the
/// thing is hidden, and each command ends the fade before it.
class FadeController {
public:
    explicit FadeController(RoutineRunner& runner) : _runner(runner) {}
    ~FadeController() { StopFade(); }
    FadeController(const FadeController&) = delete;

    void Show();
    void Hide();
    void FadeIn(float duration, std::function<void()> callback = {});
    void FadeOut(float duration);

    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha);
    bool IsActive() const { return _isActive; }

    Signal OnChanged;

private:
    void StopFade();
    void SetActive(bool active);
    Routine RunFadeIn(float duration, std::function<void()> callback);
    Routine RunFadeOut(float duration);

    RoutineRunner& _runner;
    std::weak_ptr<RunningRoutine> _fade;
    float _alpha = 1;
    bool _isActive = true;
};
