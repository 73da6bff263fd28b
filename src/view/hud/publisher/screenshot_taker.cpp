/*
 * Takes a picture of a QML item and stores it in the player's folder of pictures. Share only
 * starts the grab; Save runs when the picture is ready, or at once with an empty one if the grab
 * could not start. Either way finished is emitted, so a caller need not wait in vain.
 * SaveImageToFile tells the player how it went and returns an empty path on failure.
 */
#include "view/hud/publisher/screenshot_taker.h"

#include "core/base/log.h"
#include "core/base/player_folder.h"
#include "core/settings/localization_manager.h"
#include "publisher/publisher.h"
#include "shell/common/qt_text.h"

#include <QBuffer>
#include <QDateTime>
#include <QDir>
#include <QQuickItemGrabResult>
#include <QRegularExpression>

QString PictureTime(QStringView format)
{
    const auto now = std::chrono::system_clock::to_time_t(Platform::Current().Clock.Now());
    return QDateTime::fromSecsSinceEpoch(now).toString(format);
}

std::string SaveImageToFile(const QImage& picture, const std::filesystem::path& file)
{
    const auto path = PlayerFolder::Unused(file);
    // Encoding goes to memory first, so a picture that cannot be encoded never reaches the file.
    QBuffer bytes;
    const bool isEncoded = picture.save(&bytes, path.extension() == ".png" ? "PNG" : "JPG");
    if (!isEncoded)
        LogError("There is no picture for " + path.string());
    const bool isSaved = isEncoded && PlayerFolder::Replace(path, bytes.data().toStdString());
    if (!isSaved) {
        Publisher::Instance()->Tips.ShowTips(LM("share_failed"));
        return {};
    }
    LogMessage("Screenshot saved [ " + path.string() + " ]");
    Publisher::Instance()->Tips.ShowTips(LM("share_saved", path.string()));
    return path.string();
}

void ScreenshotTaker::Share(QQuickItem* card)
{
    const auto grab = card->grabToImage(QSize(int(card->width()), int(card->height())));
    if (!grab)
        return Save({});
    // The lambda keeps the grab alive until it is ready. As the connection belongs to the grab
    // itself, it must end after one signal, or the two would hold each other for good.
    connect(
        grab.get(), &QQuickItemGrabResult::ready, this, [this, grab] { Save(grab->image()); },
        Qt::ConnectionType(Qt::QueuedConnection | Qt::SingleShotConnection));
}

void ScreenshotTaker::Save(const QImage& picture)
{
    // Clear_SavedScreenShots knows the files by this form of name, so the two must change
    // together.
    const QString name = PictureTime(u"ddMMyyyy_HH_mm_ss") + "_screenshot.jpg";
    const std::string path =
        SaveImageToFile(picture.convertToFormat(QImage::Format_RGB888), PlayerFolder::Pictures / name.toStdString());
    if (!path.empty())
        LogMessage("Started sharing");
    emit finished();
}

void ScreenshotTaker::Clear_SavedScreenShots()
{
    QDir folder(ToQt(PlayerFolder::Pictures.string()));
    // Eight digits, three pairs of digits and the fixed ending, with an optional number such as -2
    // before the extension. Other files in the folder stay.
    const QRegularExpression ownName(R"(^\d{8}(_\d\d){3}_screenshot(-\d+)?\.jpg$)");
    for (const QString& file : folder.entryList(QDir::Files).filter(ownName))
        folder.remove(file);
}
