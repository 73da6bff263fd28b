#pragma once

#include "core/base/platform.h"

#include <QString>

#include <map>
#include <set>
#include <variant>

/// Preferences in a folder of the player's. The text of each saved game is a file of its own,
/// so the options stay small. Every file is replaced whole: a crash loses nothing. Only what has
/// changed is written, so a second program on the same folder loses nothing either.
class StoredPreferences : public Preferences {
public:
    explicit StoredPreferences(const QString& folder);

    std::optional<int> GetInt(std::string_view key) const override { return Get<int>(key); }
    std::optional<float> GetFloat(std::string_view key) const override { return Get<float>(key); }
    std::optional<std::string> GetString(std::string_view key) const override;

    void SetInt(std::string_view key, int value) override { Set(key, value); }
    void SetFloat(std::string_view key, float value) override { Set(key, value); }
    void SetString(std::string_view key, std::string value) override;
    void Delete(std::string_view key) override;

    bool Save() override;

private:
    using Value = std::variant<int, float, std::string>;
    using Options = std::map<std::string, Value, std::less<>>;

    static bool IsGame(std::string_view key) { return key.ends_with("_game"); }
    QString OptionsFile() const { return _folder + "/options.json"; }
    QString GameFile(std::string_view key) const;
    std::optional<std::string> ReadGame(std::string_view key) const;
    /// The stored list of saved games, and after it those in the folder that it has lost.
    std::optional<std::string> Index() const;
    /// None when the file is missing or damaged.
    std::optional<Options> ReadOptions() const;
    bool DeleteGames();
    bool SaveGames();
    bool SaveOptions();

    template <class T>
    std::optional<T> Get(std::string_view key) const
    {
        const auto known = _options.find(key);
        const T* value = known == _options.end() ? nullptr : std::get_if<T>(&known->second);
        return value ? std::optional(*value) : std::nullopt;
    }
    void Set(std::string_view key, Value value);

    QString _folder;
    Options _options;
    std::set<std::string> _changedOptions;
    std::map<std::string, std::optional<std::string>, std::less<>> _changedGames; // none: deleted
};
