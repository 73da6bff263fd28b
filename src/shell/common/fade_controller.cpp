/*
 * Drives opacity and visibility, at once or through a routine that runs frame by frame. Each
 * command first stops the routine before it, or two fades would write the opacity in turn.
 */
#include "shell/common/fade_controller.h"

#include <algorithm>

void FadeController::Show()
{
    StopFade();
    SetAlpha(1);
    SetActive(true);
}

void FadeController::Hide()
{
    StopFade();
    if (!_isActive)
        return;
    SetAlpha(0);
    SetActive(false);
}

void FadeController::FadeIn(float duration, std::function<void()> callback)
{
    StopFade();
    SetAlpha(0);
    SetActive(true);
    _fade = _runner.Start(RunFadeIn(duration, std::move(callback)));
}

void FadeController::FadeOut(float duration)
{
    StopFade();
    if (_isActive)
        _fade = _runner.Start(RunFadeOut(duration));
}

void FadeController::SetAlpha(float alpha)
{
    _alpha = std::clamp(alpha, 0.f, 1.f);
    OnChanged();
}

void FadeController::SetActive(bool active)
{
    _isActive = active;
    OnChanged();
}

void FadeController::StopFade()
{
    // The pointer is weak: a fade that has ended and gone leaves nothing to stop.
    if (const auto fade = _fade.lock())
        fade->Stop();
}

Routine FadeController::RunFadeIn(float duration, std::function<void()> callback)
{
    const double start = _runner.Now();
    for (float passed = 0; passed < duration;) {
        co_await NextFrame{};
        passed = float(_runner.Now() - start);
        // With a duration of 2, half a second gives 0.25. A late frame at 2.3 gives 1.15, which
        // SetAlpha cuts to 1.
        SetAlpha(passed / duration);
    }
    // Full opacity lasts one more frame before the callback goes on.
    if (duration > 0)
        co_await NextFrame{};
    if (callback)
        callback();
}

Routine FadeController::RunFadeOut(float duration)
{
    const double start = _runner.Now();
    for (float passed = 0; passed < duration;) {
        co_await NextFrame{};
        passed = float(_runner.Now() - start);
        SetAlpha(1 - passed / duration);
    }
    SetActive(false);
}
