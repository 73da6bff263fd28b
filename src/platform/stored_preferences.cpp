/*
 * Holds preferences in memory and puts them on disk when Save is called. Keys that end in "_game"
 * wait in _changedGames; the others go into _options, with their names noted in _changedOptions.
 * Reading a game looks first at the waiting changes and then at its file. Save deletes games,
 * writes games, and then merges the changed options into the file as it now stands. What could not
 * be written stays marked and is tried again at the next Save.
 */
#include "platform/stored_preferences.h"

#include "core/base/log.h"

#include <QDir>
#include <QFile>
#include <QSaveFile>
#include <QUrl>

#include <boost/json.hpp>

namespace {

constexpr std::string_view IndexKey = "save_map";

// QSaveFile writes to a temporary file that commit moves over the old one. When a step before that
// fails, the old text stays as it was.
bool Replace(const QString& path, std::string_view text)
{
    QSaveFile file(path);
    // Left to commit, a refused flush passes for success and leaves an empty file.
    if (QDir().mkpath(QFileInfo(path).path()) && file.open(QFile::WriteOnly)
        && file.write(text.data(), qint64(text.size())) == qint64(text.size()) && file.flush() && file.commit())
        return true;
    const QString reason = qt_error_string(); // the file's own is often "Unknown error"
    LogError("Cannot write " + path.toStdString() + ": " + reason.toStdString());
    return false;
}

// A file that is not there counts as deleted, as for a game that was set and deleted before it was
// ever saved.
bool Remove(const QString& path)
{
    QFile file(path);
    if (!file.exists() || file.remove())
        return true;
    LogError("Cannot delete " + path.toStdString() + ": " + file.errorString().toStdString());
    return false;
}

}

// ReadOptions needs _folder, which is declared before _options and so is set first.
StoredPreferences::StoredPreferences(const QString& folder)
    : _folder(folder), _options(ReadOptions().value_or(Options()))
{
}

std::optional<StoredPreferences::Options> StoredPreferences::ReadOptions() const
{
    QFile file(OptionsFile());
    if (!file.open(QFile::ReadOnly))
        return std::nullopt;
    try {
        const boost::json::value stored = boost::json::parse(file.readAll().toStdString());
        Options options;
        // Values of other kinds, such as true or null, are left out and vanish from the file at
        // the next write.
        for (const auto& [key, value] : stored.as_object())
            if (value.is_int64())
                options.emplace(key, int(value.get_int64()));
            else if (value.is_double())
                options.emplace(key, float(value.get_double()));
            else if (value.is_string())
                options.emplace(key, std::string(value.get_string()));
        return options;
    } catch (const std::exception& error) {
        // QFile::rename does not overwrite, so an earlier damaged copy has to go first.
        QFile::remove(OptionsFile() + ".damaged");
        file.rename(OptionsFile() + ".damaged");
        LogError("The options cannot be read and start anew: " + std::string(error.what()));
        return std::nullopt;
    }
}

QString StoredPreferences::GameFile(std::string_view key) const
{
    const QString name = QString::fromUtf8(key.data(), qsizetype(key.size()));
    // Dots are encoded as well as slashes, so the key stays a single file name: "../a_game"
    // becomes "%2E%2E%2Fa_game.json".
    return _folder + "/games/" + QUrl::toPercentEncoding(name, {}, ".") + ".json";
}

std::optional<std::string> StoredPreferences::ReadGame(std::string_view key) const
{
    QFile file(GameFile(key));
    return file.open(QFile::ReadOnly) ? std::optional(file.readAll().toStdString()) : std::nullopt;
}

std::optional<std::string> StoredPreferences::Index() const
{
    const QString ending = "_game.json";
    auto index = Get<std::string>(IndexKey);
    for (const QString& file : QDir(_folder + "/games").entryList({'*' + ending}, QDir::Files)) {
        const std::string entry = QUrl::fromPercentEncoding(file.chopped(ending.size()).toUtf8()).toStdString() + ';';
        // The semicolons on both sides make whole names match: with "AB;" stored, a file for B
        // still counts as lost and gives "AB;B;".
        if ((';' + index.value_or("")).find(';' + entry) == std::string::npos)
            index = index.value_or("") + entry;
    }
    return index;
}

std::optional<std::string> StoredPreferences::GetString(std::string_view key) const
{
    if (!IsGame(key))
        return key == IndexKey ? Index() : Get<std::string>(key);
    const auto changed = _changedGames.find(key);
    // A waiting deletion gives none here, even while the file still exists.
    return changed == _changedGames.end() ? ReadGame(key) : changed->second;
}

void StoredPreferences::SetString(std::string_view key, std::string value)
{
    if (IsGame(key))
        _changedGames.insert_or_assign(std::string(key), std::move(value));
    else
        Set(key, std::move(value));
}

void StoredPreferences::Set(std::string_view key, Value value)
{
    _options.insert_or_assign(std::string(key), std::move(value));
    _changedOptions.emplace(key);
}

void StoredPreferences::Delete(std::string_view key)
{
    if (IsGame(key))
        _changedGames.insert_or_assign(std::string(key), std::nullopt);
    else if (const auto known = _options.find(key); known != _options.end()) {
        _options.erase(known);
        // The name is marked though the value is gone: that is how SaveOptions learns to drop it
        // from the file.
        _changedOptions.emplace(key);
    }
}

bool StoredPreferences::Save()
{
    // Deleting makes room. Then the games: their list must not name one that was never written.
    const bool areDeleted = DeleteGames();
    // A failed deletion does not stop the writing, but still makes Save answer false.
    return SaveGames() && SaveOptions() && areDeleted;
}

/// A game that will not go is not tried again: it is there, and can be loaded.
bool StoredPreferences::DeleteGames()
{
    bool areDeleted = true;
    // Drops each deletion, done or not, so that SaveGames finds only entries with a text to
    // dereference.
    std::erase_if(_changedGames, [&](const auto& game) {
        areDeleted &= game.second || Remove(GameFile(game.first));
        return !game.second;
    });
    return areDeleted;
}

// A game that is written leaves the map. One that is refused stays for the next Save, and the
// others are still tried.
bool StoredPreferences::SaveGames()
{
    // The text that is put back after a refusal is still there, and needs no room.
    std::erase_if(_changedGames, [this](const auto& game) {
        return ReadGame(game.first) == game.second || Replace(GameFile(game.first), *game.second);
    });
    return _changedGames.empty();
}

bool StoredPreferences::SaveOptions()
{
    if (_changedOptions.empty())
        return true;
    if (auto stored = ReadOptions()) {
        for (const std::string& key : _changedOptions) {
            stored->erase(key);
            // For a deleted key extract gives an empty node, and inserting that does nothing, so
            // the key stays erased.
            stored->insert(_options.extract(key));
        }
        _options = std::move(*stored);
    }
    boost::json::object options;
    for (const auto& [key, value] : _options)
        std::visit([&, &name = key](const auto& typed) { options[name] = typed; }, value);
    // On failure the marks stay, and _options already holds the merged values for the next try.
    if (!Replace(OptionsFile(), boost::json::serialize(options)))
        return false;
    _changedOptions.clear();
    return true;
}
