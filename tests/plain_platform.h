/*
 * Stands in for the device by implementing its six services in one object. Constructing it makes
 * it the platform in use, and Use can bring it back after another has taken over. Tests fill or
 * read the public fields directly, and the overrides work on those same fields.
 */
#pragma once

#include "core/sound/audio_output.h"
#include "core/base/platform.h"

#include <map>
#include <variant>

/// A device for tests: it keeps everything in memory, stays silent, and its time stands still.
class PlainPlatform : public Preferences,
                      public PackagedResources,
                      public Clock,
                      public Analytics,
                      public AchievementService,
                      public AudioOutput {
public:
    PlainPlatform() { Use(); }
    /// The game runs on this device from now on.
    void Use() { Platform::Use(_platform); }

    // The transparent comparison lets a string_view be looked up without building a string.
    std::map<std::string, std::string, std::less<>> Files;
    // A key holds one value of one kind; setting it again with another kind replaces both.
    std::map<std::string, std::variant<int, float, std::string>, std::less<>> Values;
    // Begins at the clock's epoch and moves when a test sets it.
    std::chrono::system_clock::time_point Time{};
    // In the order of unlocking, with repeats kept.
    std::vector<std::string> Achievements;

    std::optional<int> GetInt(std::string_view key) const override { return Get<int>(key); }
    std::optional<float> GetFloat(std::string_view key) const override { return Get<float>(key); }
    std::optional<std::string> GetString(std::string_view key) const override { return Get<std::string>(key); }
    void SetInt(std::string_view key, int value) override { Values.insert_or_assign(std::string(key), value); }
    void SetFloat(std::string_view key, float value) override { Values.insert_or_assign(std::string(key), value); }
    void SetString(std::string_view key, std::string value) override
    {
        Values.insert_or_assign(std::string(key), std::move(value));
    }
    // Deleting an unknown key does nothing.
    void Delete(std::string_view key) override { Values.erase(std::string(key)); }
    bool Save() override { return true; }

    std::optional<std::string> LoadText(std::string_view path) override
    {
        const auto file = Files.find(path);
        return file == Files.end() ? std::nullopt : std::optional(file->second);
    }
    // Calls back before it returns, so a test has nothing to wait for.
    void LoadTextInBackground(std::string path, std::function<void(std::optional<std::string>)> loaded) override
    {
        loaded(LoadText(path));
    }

    std::chrono::system_clock::time_point Now() const override { return Time; }
    void Send(std::string_view, const Analytics::Values&) override {}
    void Unlock(std::string_view id) override { Achievements.emplace_back(id); }

private:
    // Answers nothing both for an unknown key and for a value of another kind: after SetInt,
    // GetFloat on the same key finds nothing, as no conversion is made.
    template <class T>
    std::optional<T> Get(std::string_view key) const
    {
        const auto known = Values.find(key);
        const T* value = known == Values.end() ? nullptr : std::get_if<T>(&known->second);
        return value ? std::optional(*value) : std::nullopt;
    }

    // The same object is handed over six times, once for each service.
    Platform _platform{*this, *this, *this, *this, *this, *this};
};
