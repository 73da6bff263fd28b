#pragma once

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

/// The music of the program, as anybody may ask for it. Without a MusicPlayer the game is silent.
class MusicController {
public:
    static void SwitchMusic(std::string_view track);
    static void SwitchMusicToCurrentMap();
    /// A short event track; the music of the map comes back by itself.
    static void SwitchMusicToEffect(EventSoundType type);
    /// The event's dialog is gone: back to the map, unless another one comes.
    static void SwitchMusicFromEventToBG();
    /// Lower while a great moment is shown.
    static void DecreaseVolumeDuringWonder();
    /// The track that was asked for last.
    static std::string GetCurrentMusic();
};

/// The sounds of the program, in the same way, through a SoundPlayer.
class SoundController {
public:
    /// No sound is heard twice at once. With `stopCurrent` one that is still heard starts again.
    static void PlayImmediately(std::string_view name, bool stopCurrent = false);
    /// Heard when the effect queue gets there.
    static void Play(std::string name);

    /// What the player's hand does, such as "card_taken". Each cuts off the one before.
    static void PlayButton(std::string_view clip);
    static void ButtonClick() { PlayButton("ui_main_click"); }

    /// The ambience of the land under the camera. It changes once a second at most; wishes between are dropped.
    static void PlayBackground(std::string_view name);

    /// A noise that goes on, such as a storm, fades to that share of the chosen volume. At 0 it stops.
    static void FadeLoop(std::string_view clip, float loudness);

    static void PlayBattleSounds(float playerArmy);
    static void StopBattle();

    /// Some sounds are asked for by an older name.
    static std::string_view ModifySoundName(std::string_view name);
};

/// The sounds of events by their sort.
class SoundSystem {
public:
    /// For a step of the effect queue. With `switchMusic` the music changes too.
    static void PlayInQueue(EventSoundType type, bool switchMusic);
};
