#pragma once

#include <chrono>
#include <functional>
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class AudioOutput;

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

struct HttpRequest {
    std::string Url;
    std::vector<std::pair<std::string, std::string>> Headers;
    bool IsPost = false;
    std::string Body;
};

struct HttpReply {
    int Status = 0; // 0: nobody answered
    std::string Body;
    std::string Error; // empty when all went well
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
    int MemoryMegabytes = std::numeric_limits<int>::max();

    /// Opens a page in the player's browser.
    std::function<void(const std::string& url)> OpenUrl = [](const auto&) {};
    /// The reply comes once, in a later frame.
    std::function<void(const HttpRequest& request, std::function<void(const HttpReply&)> reply)> SendRequest =
        [](const auto&, const auto&) {};
    /// Calls the Android activity around the game. It answers later, or never, with a text for
    /// one of the handlers.
    std::function<void(const std::string& method)> CallActivity = [](const auto&) {};
    std::map<std::string, std::function<void(const std::string& answer)>> ActivityHandlers{};

    static Platform& Current();
    /// Must be set before anything of the game is used.
    static void Use(Platform& platform);
};
