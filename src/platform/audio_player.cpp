#include "platform/audio_player.h"

#include "core/base/log.h"

#include <QAudioDevice>
#include <QAudioOutput>
#include <QFile>
#include <QMediaDevices>
#include <QMediaPlayer>
#include <QSoundEffect>
#include <QUrl>
#include <QtEndian>

static QString ToQString(std::string_view text)
{
    return QString::fromUtf8(text.data(), qsizetype(text.size()));
}

AudioPlayer::AudioPlayer(const QString& dataFolder) : _dataFolder(dataFolder)
{
}
AudioPlayer::~AudioPlayer() = default;

bool AudioPlayer::HasDevice()
{
    // A media player without a device crashes.
    if (!_hasDevice)
        _hasDevice = !QMediaDevices::audioOutputs().isEmpty();
    return *_hasDevice;
}

void AudioPlayer::PlaySound(std::string_view clip, float volume, bool loop)
{
    const QString name = ToQString(clip), file = _dataFolder + "/sounds/" + name + ".wav";
    if (!HasDevice())
        return;
    if (!QFile::exists(file))
        return LogWarning("No such sound: " + std::string(clip));
    auto& sound = _sounds[name];
    if (!sound) {
        sound = std::make_shared<QSoundEffect>();
        sound->setSource(QUrl::fromLocalFile(file));
    }
    sound->setVolume(volume);
    sound->setLoopCount(loop ? QSoundEffect::Infinite : 1);
    sound->play();
}

void AudioPlayer::StopSound(std::string_view clip)
{
    if (const auto sound = _sounds.value(ToQString(clip)))
        sound->stop();
}

void AudioPlayer::SetSoundVolume(std::string_view clip, float volume)
{
    if (const auto sound = _sounds.value(ToQString(clip)))
        sound->setVolume(volume);
}

bool AudioPlayer::IsSoundPlaying(std::string_view clip) const
{
    const auto sound = _sounds.value(ToQString(clip));
    return sound && sound->isPlaying();
}

void AudioPlayer::PlayMusic(std::string_view track, double position)
{
    const QString name = ToQString(track);
    StopMusic();
    if (!HasDevice())
        return;
    if (!QFile::exists(TrackFile(name)))
        return LogWarning("No such music: " + std::string(track));
    if (!_music) {
        _output = std::make_unique<QAudioOutput>();
        _music = std::make_unique<QMediaPlayer>();
        _music->setAudioOutput(_output.get());
        // Queued: the player does not heed what it is told while it reports.
        QObject::connect(
            _music.get(), &QMediaPlayer::mediaStatusChanged, _music.get(), [this] { StartMusicWhenLoaded(); },
            Qt::QueuedConnection);
    }
    _output->setVolume(_musicVolume);
    _music->setSource(QUrl::fromLocalFile(TrackFile(name)));
    _music->setLoops(QMediaPlayer::Infinite);
    _startPosition = position;
    StartMusicWhenLoaded();
}

void AudioPlayer::StartMusicWhenLoaded()
{
    // A position given earlier is lost.
    if (!_startPosition || _music->mediaStatus() == QMediaPlayer::LoadingMedia)
        return;
    _music->setPosition(qint64(*std::exchange(_startPosition, {}) * 1000));
    _music->play();
}

void AudioPlayer::SetMusicVolume(float volume)
{
    _musicVolume = volume;
    if (_output)
        _output->setVolume(volume);
}

void AudioPlayer::StopMusic()
{
    _startPosition.reset();
    if (_music)
        _music->stop();
}

double AudioPlayer::MusicPosition() const
{
    return _startPosition.value_or(_music ? double(_music->position()) / 1000 : 0);
}

double AudioPlayer::MusicLength(std::string_view track) const
{
    // An Ogg file tells its length at once: the last page counts the samples, the first page
    // gives their rate. A media player would need several frames to say it.
    QFile file(TrackFile(ToQString(track)));
    if (!_hasDevice.value_or(true) || !file.open(QFile::ReadOnly))
        return 0;
    const QByteArray head = file.read(64);
    file.seek(std::max<qint64>(0, file.size() - 65536));
    const QByteArray tail = file.readAll();
    const qsizetype page = tail.lastIndexOf("OggS");
    if (head.size() < 64 || page < 0 || page + 14 > tail.size())
        return 0;
    const auto rate = qFromLittleEndian<quint32>(head.constData() + 40);
    const auto samples = qFromLittleEndian<quint64>(tail.constData() + page + 6);
    return rate ? double(samples) / rate : 0;
}
