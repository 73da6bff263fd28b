#pragma once

#include <chrono>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// Values that outlive the program: the player's options, counters, saved games.
class Preferences {
public:
    virtual ~Preferences() = default;

    /// None when the key is absent or holds another kind of value.
    virtual std::optional<int> GetInt(std::string_view key) const = 0;
    virtual std::optional<float> GetFloat(std::string_view key) const = 0;
    virtual std::optional<std::string> GetString(std::string_view key) const = 0;

    virtual void SetInt(std::string_view key, int value) = 0;
    virtual void SetFloat(std::string_view key, float value) = 0;
    virtual void SetString(std::string_view key, std::string value) = 0;
    virtual void Delete(std::string_view key) = 0;

    /// Writes what has changed; false when the device refused.
    virtual bool Save() = 0;
};

/// The files that come with the game, by path without an extension: "config/cults".
class PackagedResources {
public:
    virtual ~PackagedResources() = default;

    /// None when there is no such text.
    virtual std::optional<std::string> LoadText(std::string_view path) = 0;
    /// The same without blocking; `loaded` runs in a later frame, on the main thread.
    virtual void LoadTextInBackground(std::string path,
                                      std::function<void(std::optional<std::string> text)> loaded) = 0;
};

/// The date and time of the device. How long things take is told by RoutineRunner::Now.
class Clock {
public:
    virtual ~Clock() = default;
    virtual std::chrono::system_clock::time_point Now() const = 0;
};

/// Reports on how the game is played, as names with values.
class Analytics {
public:
    using Values = std::vector<std::pair<std::string, std::string>>;

    virtual ~Analytics() = default;
    virtual void Send(std::string_view event, const Values& values) = 0;
};

/// The achievement service of the device's platform.
class AchievementService {
public:
    virtual ~AchievementService() = default;
    virtual void Unlock(std::string_view id) = 0;
};

/// Plays clips and tracks by name. A name without a file stays silent.
class AudioOutput {
public:
    virtual ~AudioOutput() = default;
    virtual void PlaySound(std::string_view clip, float volume, bool loop) = 0;
    virtual void StopSound(std::string_view clip) = 0;
    virtual void PlayMusic(std::string_view track, float volume, bool loop) = 0;
    virtual void SetMusicVolume(float volume) = 0;
    virtual void StopMusic() = 0;
    /// 0 when the track is missing or the device has no sound.
    virtual double MusicLength(std::string_view track) const = 0;
};

/// Everything the game asks of the device it runs on. The program and the tests each bring
/// their own; all of it outlives every game.
struct Platform {
    ::Preferences& Preferences;
    PackagedResources& Resources;
    ::Clock& Clock;
    ::Analytics& Analytics;
    AchievementService& Achievements;
    AudioOutput& Audio;
    /// Touch screen and no keyboard.
    bool IsMobile = false;

    static Platform& Current();
    /// Must be set before anything of the game is used.
    static void Use(Platform& platform);
};
