#pragma once

#include "core/base/platform.h"

#include <QString>

/// The folder of files that come with the game.
class DataFolder : public PackagedResources {
public:
    explicit DataFolder(const QString& path) : _path(path) {}

    /// Where the data lies: beside the program, where it was installed, or in the sources.
    static QString Find();

    std::optional<std::string> LoadText(std::string_view path) override;
    void LoadTextInBackground(std::string path, std::function<void(std::optional<std::string>)> loaded) override;

private:
    QString _path;
};
