#include "platform/audio_player.h"

#include "core/log.h"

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

void AudioPlayer::PlayMusic(std::string_view track, float volume, bool loop)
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
    }
    _track = name;
    _output->setVolume(volume);
    _music->setSource(QUrl::fromLocalFile(TrackFile(name)));
    _music->setLoops(loop ? QMediaPlayer::Infinite : 1);
    _music->play();
    _music->setPosition(_positions.value(name));
}

void AudioPlayer::SetMusicVolume(float volume)
{
    if (_output)
        _output->setVolume(volume);
}

void AudioPlayer::StopMusic()
{
    if (!_music || _track.isEmpty())
        return;
    const bool isOver = _music->mediaStatus() == QMediaPlayer::EndOfMedia;
    _positions[_track] = isOver ? 0 : _music->position();
    _music->stop();
    _track.clear();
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
