#pragma once

#include "publisher/publisher_settings.h"
#include "publisher/services/http_services.h"

/// A slot on its way: the two texts as they are stored.
struct SaveContainer {
    std::string Save, GameModel;

    BOOST_DESCRIBE_CLASS(SaveContainer, (), (Save, GameModel), (), ())
};

/// A tool for support: moves a saved game between the device and a storage service, and tells only the log.
class SavesMonitor {
public:
    explicit SavesMonitor(const PublisherSettings& settings) : _settings(settings) {}

    void UploadSelectedSave();
    void UploadSaveFile(std::string data, const std::string& fileName);
    void DownloadSaveFile();

    /// The file name of the slot that is selected on the save screen; empty when none is.
    std::function<std::string()> SelectedSave = [] { return std::string(); };
    /// Checks a slot and writes it. Throws FormatError when it is not sound; false when the device refuses.
    std::function<bool(const SaveContainer&)> StoreSave = [](const auto&) { return false; };

private:
    bool IsSetUp() const;
    HttpServices::Fields Headers(const boost::json::object& argument) const;
    void TakeDownload(const HttpReply& reply) const;

    const PublisherSettings& _settings;
    HttpServices _http;
};
