#include "platform/stored_preferences.h"

#include "core/base/log.h"

#include <QDir>
#include <QFile>
#include <QSaveFile>
#include <QUrl>

#include <boost/json.hpp>

namespace {

bool Replace(const QString& path, std::string_view text)
{
    QSaveFile file(path);
    if (QDir().mkpath(QFileInfo(path).path()) && file.open(QFile::WriteOnly)
        && file.write(text.data(), qint64(text.size())) == qint64(text.size()) && file.commit())
        return true;
    LogError("Cannot write " + path.toStdString() + ": " + file.errorString().toStdString());
    return false;
}

}

StoredPreferences::StoredPreferences(const QString& folder) : _folder(folder)
{
    Read();
}

void StoredPreferences::Read()
{
    QFile file(OptionsFile());
    if (!file.open(QFile::ReadOnly))
        return;
    const std::string text = file.readAll().toStdString();
    try {
        const boost::json::value options = boost::json::parse(text);
        for (const auto& [key, value] : options.as_object())
            if (value.is_int64())
                _options.emplace(key, int(value.get_int64()));
            else if (value.is_double())
                _options.emplace(key, float(value.get_double()));
            else if (value.is_string())
                _options.emplace(key, std::string(value.get_string()));
    } catch (const std::exception& error) {
        // Kept aside: it also names the saved games.
        QFile::remove(OptionsFile() + ".damaged");
        file.rename(OptionsFile() + ".damaged");
        LogError("The options cannot be read and start anew: " + std::string(error.what()));
    }
}

QString StoredPreferences::GameFile(std::string_view key) const
{
    const QString name = QString::fromUtf8(key.data(), qsizetype(key.size()));
    return _folder + "/games/" + QUrl::toPercentEncoding(name, {}, ".") + ".json";
}

std::optional<std::string> StoredPreferences::GetString(std::string_view key) const
{
    if (!IsGame(key))
        return Get<std::string>(key);
    if (const auto changed = _changedGames.find(key); changed != _changedGames.end())
        return changed->second;
    QFile file(GameFile(key));
    return file.open(QFile::ReadOnly) ? std::optional(file.readAll().toStdString()) : std::nullopt;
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
    _isChanged = true;
}

void StoredPreferences::Delete(std::string_view key)
{
    if (IsGame(key))
        _changedGames.insert_or_assign(std::string(key), std::nullopt);
    else if (const auto known = _options.find(key); known != _options.end()) {
        _options.erase(known);
        _isChanged = true;
    }
}

bool StoredPreferences::Save()
{
    // Games first: the list of saved games must not name one that was never written.
    return SaveGames() && SaveOptions();
}

bool StoredPreferences::SaveGames()
{
    while (!_changedGames.empty()) {
        const auto& [key, text] = *_changedGames.begin();
        if (text ? !Replace(GameFile(key), *text) : QFile::exists(GameFile(key)) && !QFile::remove(GameFile(key)))
            return false;
        _changedGames.erase(_changedGames.begin());
    }
    return true;
}

bool StoredPreferences::SaveOptions()
{
    if (!_isChanged)
        return true;
    boost::json::object options;
    for (const auto& [key, value] : _options)
        std::visit([&, &name = key](const auto& typed) { options[name] = typed; }, value);
    _isChanged = !Replace(OptionsFile(), boost::json::serialize(options));
    return !_isChanged;
}
