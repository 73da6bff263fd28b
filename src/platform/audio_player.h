#pragma once

#include "core/sound/audio_output.h"

#include <QString>
#include <SDL_mixer.h>

#include <future>
#include <map>
#include <memory>
#include <optional>
#include <string>

/// Music and sounds through the speakers. The device is opened and files are read when they are first needed, and a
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
    using Samples = std::shared_ptr<Mix_Chunk>;
    struct Sound {
        int Channel; // no other clip plays there
        std::shared_future<Samples> Loaded;
    };

    bool OpenDevice() const;
    const Sound* FindSound(std::string_view clip) const;
    std::shared_ptr<Mix_Music> LoadMusic(std::string_view track) const;

    std::string _dataFolder;
    mutable std::optional<bool> _hasDevice;
    std::map<std::string, Sound, std::less<>> _sounds;
    std::shared_ptr<Mix_Music> _music;
    float _musicVolume = 0;
};
