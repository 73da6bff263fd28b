/*
 * Copies one saved game to a storage service and back, telling the outcome in the log. An upload
 * packs the slot's two stored texts into one JSON object and sends it as the body; a download goes
 * the other way through TakeDownload, which parses the text and leaves checking and writing to
 * StoreSave. Both directions pass IsSetUp first and take their headers from Headers.
 */
#include "publisher/services/saves_monitor.h"

#include "core/base/game_text.h"
#include "core/base/log.h"

#include <boost/json/serialize.hpp>

void SavesMonitor::UploadSelectedSave()
{
    const std::string name = SelectedSave();
    if (name.empty())
        return LogMessage("Save null");
    // The slot lies under two keys, a_save and a_game for the name "a"; a missing one is sent as
    // an empty text.
    const Preferences& store = Platform::Current().Preferences;
    const boost::json::object container{{"Save", store.GetString(name + "_save").value_or("")},
                                        {"GameModel", store.GetString(name + "_game").value_or("")}};
    UploadSaveFile(boost::json::serialize(container), name);
    LogMessage("DOne");
}

void SavesMonitor::UploadSaveFile(std::string data, const std::string& fileName)
{
    if (!IsSetUp())
        return;
    auto headers = Headers({{"path", "/" + fileName}, {"mode", "add"}, {"autorename", true}, {"mute", true}});
    headers.emplace_back("Content-Type", "application/octet-stream");
    _http.Send(HttpServices::POST(_settings.StorageHost + "/2/files/upload", std::move(headers), std::move(data)),
               [fileName](const HttpReply& reply) {
                   if (reply.Error.empty())
                       LogMessage("The game " + fileName + " is uploaded");
                   else
                       LogError("The game " + fileName + " cannot be uploaded: " + reply.Error);
               });
}

void SavesMonitor::DownloadSaveFile()
{
    if (IsSetUp())
        _http.Send(HttpServices::GET(_settings.StorageHost + "/2/files/download", Headers({{"path", "/this_one"}})),
                   [this](const HttpReply& reply) { TakeDownload(reply); });
}

void SavesMonitor::TakeDownload(const HttpReply& reply) const
{
    if (!reply.Error.empty())
        return LogError("No game was downloaded: " + reply.Error);
    // Parsing, conversion and StoreSave may throw on a bad game, and the catch keeps that from
    // escaping into the code that delivers the reply.
    try {
        if (StoreSave(FromJson<SaveContainer>(ParseGameText(reply.Body))))
            LogMessage("done");
    } catch (const std::exception& error) {
        LogError(std::string("The downloaded game is refused: ") + error.what());
    }
}

bool SavesMonitor::IsSetUp() const
{
    const bool isSetUp = !_settings.StorageHost.empty() && !_settings.StorageToken.empty();
    if (!isSetUp)
        LogWarning("No storage for saved games is set up");
    return isSetUp;
}

// The body of an upload is the game itself, so the arguments travel as JSON in a header.
HttpServices::Fields SavesMonitor::Headers(const boost::json::object& argument) const
{
    return {{"Authorization", "Bearer " + _settings.StorageToken},
            {"Dropbox-API-Arg", boost::json::serialize(argument)}};
}
