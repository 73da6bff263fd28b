/*
 * Plays the game's music, driven by RunFrame, whose seconds the fades count. A request sets
 * _currentClip and starts Change, which fades out the track in _channelClip, swaps it and fades in
 * again; a newer request stops the change before it. While a change or a dip runs, the volume is
 * left to them and the playlist and map checks wait. A track goes on from where it was left.
 */
#include "core/sound/music_player.h"

#include "core/game_controller.h"
#include "core/settings/global_state.h"
#include "events/engine/interface/modal_screens.h"

#include <algorithm>
#include <array>

namespace {

constexpr std::array<std::string_view, 2> VarnuMapClips{"varnu", "varnu2"};

bool IsInPlaylist(std::string_view track)
{
    return std::ranges::find(VarnuMapClips, track) != VarnuMapClips.end();
}

bool StillRuns(const std::weak_ptr<RunningRoutine>& routine)
{
    const auto running = routine.lock();
    return running && !running->IsOver();
}

float ChosenMusicVolume()
{
    return GlobalState::Instance().MusicVolume();
}

}

MusicPlayer::MusicPlayer(AudioOutput& output) : _output(output)
{
    _instance = this;
}

MusicPlayer::~MusicPlayer()
{
    _instance = nullptr;
}

void MusicPlayer::RunFrame(float seconds)
{
    // Set first, because the routines that the runner wakes add it to their own clocks.
    _frameTime = seconds;
    _runner.RunFrame(seconds);
    if (StillRuns(_change) || StillRuns(_dip))
        return;
    SetVolume(ChosenMusicVolume());
    CheckPlaylist();
    CheckMap();
}

void MusicPlayer::OnLogoShown()
{
    // SwitchMusic would do nothing here, since _currentClip is the menu track from the start.
    if (!_isPlaying)
        PauseMusic(false);
}

std::string_view MusicPlayer::GetCurrentMapMusic()
{
    if (!GameSession::IsRunning() || !GameController::Instance().Initialized())
        return {};
    return GameContext::Current().IsCurrentContextCityMap() ? "city" : VarnuMapClips.front();
}

std::string_view MusicPlayer::GetMusic(EventSoundType type)
{
    switch (type) {
    case EventSoundType::Negative:
        return "event/event_music_loop4active_negative";
    case EventSoundType::TaskNegative:
        return "event_music_loop2";
    case EventSoundType::BattleStart:
        return "battle";
    default:
        return "event_music_loop";
    }
}

void MusicPlayer::SwitchMusic(std::string_view track)
{
    if (track == _currentClip)
        return;
    if (track == MenuTrack)
        _runner.EndAll(); // nothing of the game may bring its music back
    StartChange(track);
}

void MusicPlayer::SwitchMusicToCurrentMap()
{
    if (const std::string_view track = GetCurrentMapMusic(); !track.empty())
        SwitchMusic(track);
}

void MusicPlayer::SwitchMusicToEffect(EventSoundType type)
{
    StartChange(GetMusic(type));
}

void MusicPlayer::SwitchMusicFromEventToBG()
{
    _runner.Start(ReturnToMap());
}

Routine MusicPlayer::ReturnToMap()
{
    // A dialog that opens within these 0.2 seconds calls the return off, so a chain of events
    // keeps its music.
    for (float waited = 0; waited < 0.2f; waited += _frameTime) {
        co_await NextFrame{};
        if (GameSession::IsRunning() && DialogCoroutine::isDialogShown())
            co_return;
    }
    if (const std::string_view track = GetCurrentMapMusic(); !track.empty())
        StartChange(track);
}

void MusicPlayer::DecreaseVolumeDuringWonder()
{
    if (!StillRuns(_dip))
        _dip = _runner.Start(Dip());
}

Routine MusicPlayer::Dip()
{
    constexpr float Lower = 0.1f;
    // Shares, not volumes: a chosen volume of 0.5 sinks to 0.05 within a second.
    co_await Fade(1, Lower, 1);
    while (GameSession::IsRunning() && MapViewController::Instance().WonderAnimationActive)
        co_await NextFrame{};
    co_await Seconds{2};
    while (GameSession::IsRunning() && FullScreenController::Instance().Shown())
        co_await NextFrame{};
    co_await Fade(Lower, 1, 1);
}

void MusicPlayer::StartChange(std::string_view track)
{
    _currentClip = track;
    // Two changes at once would fight over the volume and the track.
    if (const auto change = _change.lock())
        change->Stop();
    _change = _runner.Start(Change(_currentClip));
}

Routine MusicPlayer::Change(std::string track)
{
    // The track asked for is still heard, as when a change is taken back before its middle;
    // RunFrame then restores the volume.
    if (track == _channelClip)
        co_return;
    // Starts from the share heard now, so a change that breaks into a fade makes no jump: 0.4 of a
    // chosen 0.8 is 0.5. The test avoids a division by zero when the chosen volume is 0.
    co_await Fade(ChosenMusicVolume() > 0 ? _volume / ChosenMusicVolume() : 0, 0, FadeSpeed);
    // Stores the old track's position under _channelClip, so this has to come before the new name.
    PauseMusic(true);
    _channelClip = track;
    PauseMusic(false);
    if (IsInPlaylist(track))
        _timeToCheckBG = TimeLeft();
    co_await Fade(0, 1, FadeSpeed);
}

/// Between two shares of the volume that the player has chosen.
Routine MusicPlayer::Fade(float from, float to, float speed)
{
    for (float t = 0; t < 1; t += _frameTime * speed) {
        // The cap matters when the player has turned the volume down since, which makes from
        // greater than 1.
        SetVolume(ChosenMusicVolume() * std::min(std::lerp(from, to, t), 1.f));
        co_await NextFrame{};
    }
    SetVolume(ChosenMusicVolume() * to);
}

void MusicPlayer::PauseMusic(bool pause)
{
    if (!pause) {
        // A track not played yet gets 0 from the map and begins at its start.
        _output.PlayMusic(_channelClip, _clipTime[_channelClip]);
    } else if (_isPlaying) {
        _clipTime[_channelClip] = _output.MusicPosition();
        _output.StopMusic();
    }
    _isPlaying = !pause;
}

void MusicPlayer::SetVolume(float volume)
{
    if (std::exchange(_volume, volume) != volume)
        _output.SetMusicVolume(volume);
}

double MusicPlayer::TimeLeft() const
{
    return _output.MusicLength(_channelClip) - _output.MusicPosition();
}

void MusicPlayer::CheckPlaylist()
{
    if (!IsInPlaylist(_currentClip))
        return;
    _timeToCheckBG -= _frameTime;
    if (_timeToCheckBG > 0)
        return;
    // A track that cannot be heard would be over as soon as it begins.
    const std::size_t current = std::ranges::find(VarnuMapClips, _currentClip) - VarnuMapClips.begin();
    for (std::size_t step = 1; step < VarnuMapClips.size(); ++step)
        if (const auto next = VarnuMapClips[(current + step) % VarnuMapClips.size()]; _output.MusicLength(next) > 0)
            return SwitchMusic(next);
    // Nothing else can be played: the check rests until a change sets the time again.
    _timeToCheckBG = std::numeric_limits<double>::infinity();
}

void MusicPlayer::CheckMap()
{
    _checkMusicPeriod += _frameTime;
    if (_checkMusicPeriod < 1)
        return;
    _checkMusicPeriod = 0;
    const std::string_view ofMap = GetCurrentMapMusic();
    // varnu2 is as right as varnu on its map, so the playlist is not pulled back to its first
    // track each second.
    if (ofMap.empty() || _currentClip == MenuTrack || (IsInPlaylist(ofMap) && IsInPlaylist(_currentClip)))
        return;
    if (!EffectQueue::Instance().IsRunning())
        SwitchMusic(ofMap);
}
