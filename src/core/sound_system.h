#pragma once

#include <functional>
#include <string>
#include <string_view>

enum class EventSoundType {
    Positive = 1,
    Negative,
    Neutral,
    Popup,
    TaskPositive,
    TaskNegative,
    BattleWin,
    BattleStart
};

/// The music of the program. A player takes the calls over; without one the game is silent.
class MusicController {
public:
    static void SwitchMusic(std::string_view track);
    /// A short event track; the music of the map comes back by itself.
    static void SwitchMusicToEffect(EventSoundType type);
    /// The event's dialog is gone: back to the map, unless another one comes.
    static void SwitchMusicFromEventToBG();
    /// Lower while a great moment is shown.
    static void DecreaseVolumeDuringWonder();

    static inline std::function<void()> OnSwitchMusicFromEventToBG, OnDecreaseVolumeDuringWonder;
    static inline std::function<void(std::string_view track)> OnSwitchMusic;
    static inline std::function<void(EventSoundType type)> OnSwitchMusicToEffect;
};

/// The sounds of the program, in the same way.
class SoundController {
public:
    /// With `stopCurrent` a sound that is still heard starts again.
    static void PlayImmediately(std::string_view name, bool stopCurrent = false);
    /// Heard when the effect queue gets there.
    static void Play(std::string name);

    static inline std::function<void(std::string_view name, bool stopCurrent)> OnPlay;
};

/// The sounds of events by their sort.
class SoundSystem {
public:
    /// For a step of the effect queue. With `switchMusic` the music changes too.
    static void PlayInQueue(EventSoundType type, bool switchMusic);
};
