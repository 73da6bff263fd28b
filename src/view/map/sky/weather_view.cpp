/*
 * Turns the weather events of the rules into values that ease over time, a shaking camera and
 * looping sounds. The event handlers only set targets or the remaining time of a quake; Step,
 * called with the seconds passed, does the moving and announces changes.
 */
#include "view/map/sky/weather_view.h"

#include "core/base/random.h"
#include "core/map_view.h"
#include "core/sound/sound_system.h"

#include <numbers>

namespace {

constexpr auto SandstormSound = "weather_sandstorm", EarthquakeSound = "weather_earthquake";
constexpr float SandstormLoudness = 0.2f;
constexpr float RainSpeed = 1;          // of its intensity, in a second
constexpr float JoltInterval = 0.2f;    // seconds
constexpr float JoltAmplitude = 0.018f; // of the height of the screen

void Approach(float& value, float target, float step)
{
    value = std::clamp(target, value - step, value + step);
}

}

WeatherView::WeatherView(QObject* parent) : ContextView(parent)
{
    EffectController& weather = EffectController::Instance();
    On(weather.OnRain, [this](float intensity) { _rainTarget = std::clamp(intensity, 0.0f, 1.0f); });
    On(weather.OnSandstorm, [this](float strength) { SetSandstorm(strength); });
    On(weather.OnEarthquake, [this](float seconds) { RunEarthquake(seconds); });
}

WeatherView::~WeatherView()
{
    SoundController::FadeLoop(SandstormSound, 0);
    SoundController::FadeLoop(EarthquakeSound, 0);
}

void WeatherView::SetSandstorm(float strength)
{
    _sandTarget = std::clamp(strength, 0.0f, 1.0f);
    // The sound starts or ends at once while the sand still eases, and its loudness is the same
    // for any strength above 0.
    SoundController::FadeLoop(SandstormSound, strength > 0 ? SandstormLoudness : 0);
}

void WeatherView::RunEarthquake(float seconds)
{
    // A new quake replaces what is left of the old one; 0 ends it, silences the loop and puts the
    // camera back.
    _quakeLeft = seconds;
    SoundController::FadeLoop(EarthquakeSound, seconds > 0 ? 1 : 0);
    if (seconds <= 0)
        _camera->SetShake({});
}

void WeatherView::Step(double seconds)
{
    // Comes before the early return, so that the ground can also shake in clear weather.
    if (_quakeLeft > 0)
        Shake(float(seconds));
    // None of the four is ever below 0, so the sum is 0 only when nothing is in the air or on its
    // way.
    if (_rain + _rainTarget + _sand + _sandTarget == 0)
        return;
    Approach(_rain, _rainTarget, RainSpeed * float(seconds));
    // A full sandstorm takes three seconds to build up, as long as a speck needs to cross the
    // screen.
    Approach(_sand, _sandTarget, float(seconds) / SpeckSeconds());
    _time = _rain + _sand > 0 ? _time + seconds : 0;
    emit changed();
}

void WeatherView::Shake(float seconds)
{
    if ((_quakeLeft -= seconds) <= 0)
        return RunEarthquake(0);
    // Between jolts the camera keeps its last offset. Each new one has a random direction and a
    // length of 0.0072 to 0.018 screen heights.
    if ((_sinceJolt += seconds) <= JoltInterval)
        return;
    _sinceJolt = 0;
    RandomState& random = Random::Instance().Presentation;
    const float angle = random.Range(0.0f, 2 * std::numbers::pi_v<float>);
    _camera->SetShake(QPointF(std::cos(angle), std::sin(angle)) * JoltAmplitude * random.Range(0.4f, 1.0f));
}
