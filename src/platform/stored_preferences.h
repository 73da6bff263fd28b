#pragma once

#include "core/base/platform.h"

#include <QString>

#include <map>
#include <variant>

/// Preferences in a folder of the player's. The text of each saved game is a file of its own,
/// so the options stay small. Every file is replaced whole: a crash loses nothing.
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

    static bool IsGame(std::string_view key) { return key.ends_with("_game"); }
    QString OptionsFile() const { return _folder + "/options.json"; }
    QString GameFile(std::string_view key) const;
    void Read();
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
    std::map<std::string, Value, std::less<>> _options;
    std::map<std::string, std::optional<std::string>, std::less<>> _changedGames; // none: deleted
    bool _isChanged = false;
};
