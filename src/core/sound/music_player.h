#pragma once

#include "core/sound/audio_output.h"
#include "core/base/routine.h"
#include "core/sound/sound_system.h"

#include <map>

/// Plays one track at a time and fades from each into the next. Left alone, it follows the map on screen.
/// The program has one for as long as it runs; MusicController leads to it.
class MusicPlayer {
public:
    static constexpr std::string_view MenuTrack = "Menu_Theme_dlc";
    /// Of a fade, in a second.
    static constexpr float FadeSpeed = 0.8f;

    explicit MusicPlayer(AudioOutput& output);
    ~MusicPlayer();
    static MusicPlayer* Instance() { return _instance; }

    void RunFrame(float seconds);
    /// The first menu is there, and its track begins.
    void OnLogoShown();

    void SwitchMusic(std::string_view track);
    void SwitchMusicToCurrentMap();
    void SwitchMusicToEffect(EventSoundType type);
    void SwitchMusicFromEventToBG();
    void DecreaseVolumeDuringWonder();

    const std::string& GetCurrentMusic() const { return _currentClip; }
    /// Empty while no game runs.
    static std::string_view GetCurrentMapMusic();
    static std::string_view GetMusic(EventSoundType type);

private:
    void StartChange(std::string_view track);
    Routine Change(std::string track);
    Routine Fade(float from, float to, float speed);
    Routine ReturnToMap();
    Routine Dip();
    void PauseMusic(bool pause);
    void SetVolume(float volume);
    void CheckPlaylist();
    void CheckMap();
    double TimeLeft() const;

    static inline MusicPlayer* _instance = nullptr;

    AudioOutput& _output;
    RoutineRunner _runner;
    std::weak_ptr<RunningRoutine> _change, _dip;
    std::string _currentClip{MenuTrack};     // asked for
    std::string _channelClip{MenuTrack};     // heard; another one until a change is half done
    std::map<std::string, double> _clipTime; // where each track was left
    bool _isPlaying = false;
    float _volume = 0;
    float _frameTime = 0;
    float _checkMusicPeriod = 0;
    double _timeToCheckBG = 0;
};
