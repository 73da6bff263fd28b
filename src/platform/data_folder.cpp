/*
 * Finds the folder of game files and reads texts from it, either at once or on a pool thread that
 * passes the result back.
 */
#include "platform/data_folder.h"

#include <QCoreApplication>
#include <QFile>
#include <QFileInfo>
#include <QThreadPool>

QString DataFolder::Find()
{
    const QString program = QCoreApplication::applicationDirPath();
    for (const QString& folder : {program + "/data", program + "/../share/varnu/data", QString(SOURCE_DATA_FOLDER)})
        if (QFileInfo(folder).isDir())
            return folder;
    // Given even though it is no folder; LoadText then finds nothing there.
    return program + "/data";
}

std::optional<std::string> DataFolder::LoadText(std::string_view path)
{
    const QString name = _path + '/' + QString::fromUtf8(path.data(), qsizetype(path.size()));
    // The exact name goes first, and the first file that opens is taken.
    for (const char* ending : {"", ".json", ".xml", ".bytes"})
        if (QFile file(name + ending); file.open(QFile::ReadOnly))
            return file.readAll().toStdString();
    return {};
}

void DataFolder::LoadTextInBackground(std::string path, std::function<void(std::optional<std::string>)> loaded)
{
    // A copy, as the program may quit meanwhile.
    QThreadPool::globalInstance()->start(
        [folder = *this, path = std::move(path), loaded = std::move(loaded)]() mutable {
            // Queued, so that the callback runs in the thread of qApp and not in the pool.
            QMetaObject::invokeMethod(
                qApp, [loaded, text = folder.LoadText(path)] { loaded(text); }, Qt::QueuedConnection);
        });
}
