#pragma once

#include "core/sound/audio_output.h"

#include <QHash>
#include <QString>

#include <memory>
#include <optional>

class QAudioOutput;
class QMediaPlayer;
class QSoundEffect;

/// Music and sounds through the speakers. Nothing is loaded before the first one plays, and a
/// device without sound stays silent.
class AudioPlayer : public AudioOutput {
public:
    explicit AudioPlayer(const QString& dataFolder);
    ~AudioPlayer() override;

    void PlaySound(std::string_view clip, float volume, bool loop) override;
    void SetSoundVolume(std::string_view clip, float volume) override;
    void StopSound(std::string_view clip) override;
    bool IsSoundPlaying(std::string_view clip) const override;
    void PlayMusic(std::string_view track, double position) override;
    void SetMusicVolume(float volume) override;
    void StopMusic() override;
    double MusicPosition() const override;
    double MusicLength(std::string_view track) const override;

private:
    bool HasDevice();
    void StartMusicWhenLoaded();
    QString TrackFile(const QString& track) const { return _dataFolder + "/music/" + track + ".ogg"; }

    QString _dataFolder;
    std::unique_ptr<QAudioOutput> _output;
    std::unique_ptr<QMediaPlayer> _music;
    float _musicVolume = 0;
    std::optional<double> _startPosition; // of the track that is being loaded
    QHash<QString, std::shared_ptr<QSoundEffect>> _sounds;
    std::optional<bool> _hasDevice;
};
