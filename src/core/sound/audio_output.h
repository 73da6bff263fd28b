#pragma once

#include <string_view>

/// The speakers: clips and tracks by name. This one is silent, as is a name without a file.
class AudioOutput {
public:
    virtual ~AudioOutput() = default;

    /// From its beginning, also when it is still heard. Different clips sound together.
    virtual void PlaySound(std::string_view /*clip*/, float /*volume*/, bool /*loop*/) {}
    virtual void SetSoundVolume(std::string_view /*clip*/, float /*volume*/) {}
    virtual void StopSound(std::string_view /*clip*/) {}
    virtual bool IsSoundPlaying(std::string_view /*clip*/) const { return false; }

    /// One track at a time, over and over. Positions and lengths are seconds.
    virtual void PlayMusic(std::string_view /*track*/, double /*position*/) {}
    virtual void SetMusicVolume(float /*volume*/) {}
    virtual void StopMusic() {}
    virtual double MusicPosition() const { return 0; }
    /// 0 when the track is missing or the device has no sound.
    virtual double MusicLength(std::string_view /*track*/) const { return 0; }
};
