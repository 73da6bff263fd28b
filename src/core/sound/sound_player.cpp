/*
 * Turns requests for clips into orders to an AudioOutput and remembers what is heard. Clicks,
 * effects and battle noise start at the chosen volume at once, while loops and the background
 * creep toward theirs in RunFrame. It must therefore be called with the seconds passed: without it
 * no fade moves on and PlayBackground keeps refusing.
 */
#include "core/sound/sound_player.h"

#include "core/settings/global_state.h"

#include <boost/algorithm/string/predicate.hpp>

static float ChosenSoundsVolume()
{
    return GlobalState::Instance().SoundsVolume();
}

SoundPlayer::SoundPlayer(AudioOutput& output) : _output(output)
{
    _instance = this;
}

SoundPlayer::~SoundPlayer()
{
    _instance = nullptr;
}

void SoundPlayer::RunFrame(float seconds)
{
    const float volume = ChosenSoundsVolume();
    // Stored before FadeLoops runs, which scales its loops by _soundVolume.
    if (std::exchange(_soundVolume, volume) != volume)
        for (const std::string& clip : {_buttonClip, _effectClip, _currentBattleSound})
            _output.SetSoundVolume(clip, volume);
    FadeLoops(seconds);
    // ChangeBackground reads _frameTime and _bgChangeDelay when the runner resumes it, so both are
    // brought up to date first.
    _frameTime = seconds;
    _bgChangeDelay -= seconds;
    _runner.RunFrame(seconds);
    if (_bgChangeDelay < 0)
        SetBackgroundVolume(volume * BGSoundModifier);
}

void SoundPlayer::PlayImmediately(std::string_view name, bool stopCurrent)
{
    if (_output.IsSoundPlaying(name) && !(stopCurrent && name == _effectClip))
        return;
    // The name is kept as long as its clip is heard. Another effect started meanwhile plays beside
    // it, and stopCurrent does not restart that one.
    if (!_output.IsSoundPlaying(_effectClip))
        _effectClip = name;
    _output.PlaySound(name, ChosenSoundsVolume(), false);
}

void SoundPlayer::PlayButton(std::string_view clip)
{
    _output.StopSound(std::exchange(_buttonClip, clip));
    _output.PlaySound(clip, ChosenSoundsVolume(), false);
}

void SoundPlayer::FadeLoop(std::string_view clip, float loudness)
{
    if (const auto heard = std::ranges::find(_loops, clip, &Loop::Clip); heard != _loops.end()) {
        heard->Loudness = loudness;
    } else if (loudness > 0) {
        _loops.push_back({std::string(clip), loudness, 0});
        _output.PlaySound(clip, 0, true);
    }
}

void SoundPlayer::FadeLoops(float seconds)
{
    // Loudness counts too: with the chosen volume at 0 a wanted loop is at Volume 0 but has to
    // stay.
    const auto isOver = [](const Loop& loop) { return loop.Loudness == 0 && loop.Volume == 0; };
    for (Loop& loop : _loops) {
        // Moves by at most 1 a second: from 0 toward 0.5 * 0.8 = 0.4, a frame of 0.1 s gives 0.1.
        const float volume = std::clamp(loop.Loudness * _soundVolume, loop.Volume - seconds, loop.Volume + seconds);
        if (std::exchange(loop.Volume, volume) != volume)
            _output.SetSoundVolume(loop.Clip, volume);
        if (isOver(loop))
            _output.StopSound(loop.Clip);
    }
    std::erase_if(_loops, isOver);
}

void SoundPlayer::PlayBattleSounds(float playerArmy)
{
    if (!_currentBattleSound.empty())
        return;
    _currentBattleSound = playerArmy > 100 ? "battle/Battle5" : "battle/Battle6";
    _output.PlaySound(_currentBattleSound, ChosenSoundsVolume(), true);
}

void SoundPlayer::StopBattle()
{
    _output.StopSound(std::exchange(_currentBattleSound, {}));
}

void SoundPlayer::PlayBackground(std::string_view name)
{
    if (_bgChangeDelay >= 0 || boost::iequals(name, _backgroundClipName))
        return;
    _bgChangeDelay = 1;
    _runner.EndAll();
    _runner.Start(ChangeBackground(std::string(name)));
}

// The name is taken by value, as a view could dangle while the routine waits.
Routine SoundPlayer::ChangeBackground(std::string name)
{
    // From 0.6 the fade-out takes 0.75 s, which leaves the new clip 0.25 s to rise before RunFrame
    // sets the full level.
    for (float volume = _backgroundClipName.empty() ? 0 : _backgroundVolume; volume > 0;) {
        co_await NextFrame{};
        volume -= FadeSpeed * _frameTime;
        SetBackgroundVolume(std::max(volume, 0.f));
    }
    _output.StopSound(std::exchange(_backgroundClipName, name));
    _backgroundVolume = 0;
    _output.PlaySound(name, 0, true);
    while (_bgChangeDelay >= 0) {
        co_await NextFrame{};
        SetBackgroundVolume(
            std::min(_backgroundVolume + FadeSpeed * _frameTime, ChosenSoundsVolume() * BGSoundModifier));
    }
}

void SoundPlayer::SetBackgroundVolume(float volume)
{
    if (std::exchange(_backgroundVolume, volume) != volume)
        _output.SetSoundVolume(_backgroundClipName, volume);
}

void SoundPlayer::LeaveMap()
{
    // Comes first, or a waiting ChangeBackground could still start its clip.
    _runner.EndAll();
    _output.StopSound(std::exchange(_backgroundClipName, {}));
    for (const Loop& loop : std::exchange(_loops, {}))
        _output.StopSound(loop.Clip);
    StopBattle();
}
