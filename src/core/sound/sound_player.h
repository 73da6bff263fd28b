#pragma once

#include "core/sound/audio_output.h"
#include "core/base/routine.h"

#include <string>
#include <vector>

/// Plays all that is not music: effects, clicks, the noise of a battle and the ambience of the land.
/// The program has one for as long as it runs; SoundController leads to it.
class SoundPlayer {
public:
    /// Volume that the ambience gains or loses in a second.
    static constexpr float FadeSpeed = 0.8f;
    static constexpr float BGSoundModifier = 0.6f;

    explicit SoundPlayer(AudioOutput& output);
    ~SoundPlayer();
    static SoundPlayer* Instance() { return _instance; }

    void RunFrame(float seconds);

    void PlayImmediately(std::string_view name, bool stopCurrent);
    void PlayButton(std::string_view clip);
    void PlayBackground(std::string_view name);
    void FadeLoop(std::string_view clip, float loudness);
    void PlayBattleSounds(float playerArmy);
    void StopBattle();
    /// Birds, storms and battles do not follow the player into the menu or into another game.
    void LeaveMap();

private:
    struct Loop {
        std::string Clip;
        float Loudness, Volume;
    };

    void FadeLoops(float seconds);
    Routine ChangeBackground(std::string name);
    void SetBackgroundVolume(float volume);

    static inline SoundPlayer* _instance = nullptr;

    AudioOutput& _output;
    RoutineRunner _runner;
    std::string _buttonClip, _effectClip, _currentBattleSound, _backgroundClipName;
    std::vector<Loop> _loops;
    float _soundVolume = 0, _backgroundVolume = 0;
    float _bgChangeDelay = 0;
    float _frameTime = 0;
};
