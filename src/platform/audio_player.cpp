#include "platform/audio_player.h"

#include "core/base/log.h"

#include <SDL.h>

#include <cmath>

static int ToMixerVolume(float volume)
{
    return int(std::lround(volume * MIX_MAX_VOLUME));
}

static std::shared_ptr<Mix_Chunk> LoadSound(const std::string& file)
{
    const std::shared_ptr<Mix_Chunk> samples(Mix_LoadWAV(file.c_str()), Mix_FreeChunk);
    if (!samples)
        LogWarning("No such sound: " + file);
    // Their conversion for the device took several times the room that they need.
    else if (void* const fitting = SDL_realloc(samples->abuf, samples->alen))
        samples->abuf = static_cast<Uint8*>(fitting);
    return samples;
}

AudioPlayer::AudioPlayer(const QString& dataFolder) : _dataFolder(dataFolder.toStdString())
{
}

AudioPlayer::~AudioPlayer()
{
    _sounds.clear(); // waits for those that are still loading
    _music.reset();
    Mix_CloseAudio();
    SDL_Quit();
}

bool AudioPlayer::OpenDevice() const
{
    if (!_hasDevice) {
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"); // they belong to the program
        // Asked first: where there is none, an attempt would fill the terminal with complaints.
        _hasDevice = SDL_Init(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(0) != 0
                     && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 2048) == 0;
    }
    return *_hasDevice;
}

const AudioPlayer::Sound* AudioPlayer::FindSound(std::string_view clip) const
{
    const auto sound = _sounds.find(clip);
    return sound == _sounds.end() ? nullptr : &sound->second;
}

void AudioPlayer::PlaySound(std::string_view clip, float volume, bool loop)
{
    if (!OpenDevice())
        return;
    const int repeats = loop ? -1 : 0;
    if (const Sound* sound = FindSound(clip)) {
        Mix_Volume(sound->Channel, ToMixerVolume(volume));
        Mix_PlayChannel(sound->Channel, sound->Loaded.get().get(), repeats);
        return;
    }
    const int channel = int(_sounds.size());
    Mix_AllocateChannels(channel + 1);
    Mix_Volume(channel, ToMixerVolume(volume));
    // Beside the game's thread: a long clip would hold the picture up.
    const auto loadAndPlay = [channel, repeats, file = _dataFolder + "/sounds/" + std::string(clip) + ".wav"] {
        Samples samples = LoadSound(file);
        Mix_PlayChannel(channel, samples.get(), repeats);
        return samples;
    };
    _sounds.emplace(clip, Sound{channel, std::async(std::launch::async, loadAndPlay)});
}

void AudioPlayer::SetSoundVolume(std::string_view clip, float volume)
{
    if (const Sound* sound = FindSound(clip))
        Mix_Volume(sound->Channel, ToMixerVolume(volume));
}

void AudioPlayer::StopSound(std::string_view clip)
{
    if (const Sound* sound = FindSound(clip)) {
        sound->Loaded.wait(); // or it would begin after its end
        Mix_HaltChannel(sound->Channel);
    }
}

bool AudioPlayer::IsSoundPlaying(std::string_view clip) const
{
    const Sound* sound = FindSound(clip);
    return sound
           && (sound->Loaded.wait_for(std::chrono::seconds(0)) == std::future_status::timeout
               || Mix_Playing(sound->Channel));
}

std::shared_ptr<Mix_Music> AudioPlayer::LoadMusic(std::string_view track) const
{
    if (!OpenDevice())
        return nullptr;
    const std::string file = _dataFolder + "/music/" + std::string(track) + ".ogg";
    const std::shared_ptr<Mix_Music> music(Mix_LoadMUS(file.c_str()), Mix_FreeMusic);
    if (!music)
        LogWarning("No such music: " + file);
    return music;
}

void AudioPlayer::PlayMusic(std::string_view track, double position)
{
    _music = LoadMusic(track);
    if (!_music)
        return;
    SetMusicVolume(_musicVolume);
    // A track that was left at its very end begins anew: there is nothing to play from there.
    Mix_FadeInMusicPos(_music.get(), -1, 0, std::fmod(position, Mix_MusicDuration(_music.get())));
}

void AudioPlayer::SetMusicVolume(float volume)
{
    _musicVolume = volume;
    Mix_VolumeMusic(ToMixerVolume(volume));
}

void AudioPlayer::StopMusic()
{
    _music.reset();
}

double AudioPlayer::MusicPosition() const
{
    return _music ? Mix_GetMusicPosition(_music.get()) : 0;
}

double AudioPlayer::MusicLength(std::string_view track) const
{
    const auto music = LoadMusic(track);
    return music ? Mix_MusicDuration(music.get()) : 0;
}
