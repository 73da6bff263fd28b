#pragma once

#include <QQuickItem>

#include <filesystem>

/// Makes a picture of a card with a result, and keeps it among the player's pictures.
class ScreenshotTaker : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    /// The card may lie outside the window.
    Q_INVOKABLE void Share(QQuickItem* card);

    /// Deletes the pictures of results, and no others.
    static void Clear_SavedScreenShots();

signals:
    /// Also after a failure.
    void finished();

private:
    void Save(const QImage& picture);
};

/// Writes a picture in the format of its ending, with a number in its name when a file has that, and gives its path.
/// After a failure that is empty. Either way the player is told.
std::string SaveImageToFile(const QImage& picture, const std::filesystem::path& file);
/// The local time in that format.
QString PictureTime(QStringView format);
