#include "platform/desktop_platform.h"

#include "core/base/log.h"
#include "core/base/player_folder.h"
#include "platform/audio_player.h"
#include "platform/data_folder.h"
#include "platform/stored_preferences.h"

#include <QDesktopServices>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QUrl>

#include <malloc.h>
#include <unistd.h>

namespace {

constexpr qint64 LargestReply = 32 << 20; // many saved games

class SystemClock : public Clock {
public:
    std::chrono::system_clock::time_point Now() const override { return std::chrono::system_clock::now(); }
};

class LoggedAnalytics : public Analytics {
public:
    void Send(std::string_view event, const Values& values) override
    {
        std::string line(event);
        for (const auto& [name, value] : values)
            line += "; " + name + " " + value;
        LogMessage(line);
    }
};

class LoggedAchievements : public AchievementService {
public:
    void Unlock(std::string_view id) override { LogMessage("Achievement: " + std::string(id)); }
};

int InstalledMegabytes()
{
    return int(qint64(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGE_SIZE) / (1024 * 1024));
}

void OpenPage(const std::string& url)
{
    // Addresses may come from outside, and other schemes would open files and programs.
    const QUrl page(QString::fromStdString(url));
    if (page.scheme() == "https" || page.scheme() == "http")
        QDesktopServices::openUrl(page);
    else
        LogError("Not a page: " + url);
}

}

struct DesktopPlatform::Parts {
    Parts(const QString& playerFolder, const QString& dataFolder, ::Clock* clock)
        : Preferences(playerFolder), Resources(dataFolder),
          Audio(dataFolder), Platform{Preferences, Resources, clock ? *clock : Clock, Analytics, Achievements, Audio}
    {
        Platform.MemoryMegabytes = InstalledMegabytes();
        Platform.OpenUrl = OpenPage;
        Platform.SendRequest = [this](const HttpRequest& request, auto reply) { Send(request, std::move(reply)); };
        Platform.CallActivity = nullptr;
        PlayerFolder::Path = PlayerFolder::Pictures = playerFolder.toStdString();
        Platform::Use(Platform);
    }

    void Send(const HttpRequest& request, std::function<void(const HttpReply&)> answer)
    {
        if (!Network) // made late: it costs the start some time
            Network = std::make_unique<QNetworkAccessManager>();
        QNetworkRequest sent(QUrl(QString::fromStdString(request.Url)));
        sent.setTransferTimeout();
        // The headers may hold a token, which is for this host alone.
        sent.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::SameOriginRedirectPolicy);
        for (const auto& [name, value] : request.Headers)
            sent.setRawHeader(QByteArray::fromStdString(name), QByteArray::fromStdString(value));
        QNetworkReply* reply =
            request.IsPost ? Network->post(sent, QByteArray::fromStdString(request.Body)) : Network->get(sent);
        QObject::connect(reply, &QNetworkReply::readyRead, reply, [reply] {
            if (reply->bytesAvailable() > LargestReply)
                reply->abort();
        });
        QObject::connect(reply, &QNetworkReply::finished, reply, [reply, answer = std::move(answer)] {
            reply->deleteLater();
            const int status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
            const bool isGood = reply->error() == QNetworkReply::NoError;
            answer({status, reply->isOpen() ? reply->readAll().toStdString() : "",
                    isGood ? "" : reply->errorString().toStdString()});
        });
    }

    StoredPreferences Preferences;
    DataFolder Resources;
    SystemClock Clock;
    LoggedAnalytics Analytics;
    LoggedAchievements Achievements;
    AudioPlayer Audio;
    std::unique_ptr<QNetworkAccessManager> Network;
    ::Platform Platform;
};

DesktopPlatform::DesktopPlatform(const QString& playerFolder, const QString& dataFolder, Clock* clock)
    : _parts(std::make_unique<Parts>(playerFolder, dataFolder, clock))
{
#ifdef __GLIBC__
    // Left to itself the heap keeps large blocks once they are freed: 70 MB after the terrain has been read.
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    // A little it may keep. Drawing without a graphics card takes memory for each picture and lets it go, and the
    // system would clear it anew every time. Eight times as much would zoom a little faster, for 25 MB.
    mallopt(M_TRIM_THRESHOLD, 1 << 20);
#endif
}

DesktopPlatform::~DesktopPlatform() = default;
