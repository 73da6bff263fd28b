/*
 * Gives the rest of the program static calls for music and sounds and passes them to the
 * MusicPlayer or SoundPlayer that exists at that moment. The instance is looked up anew in each
 * call, so callers need not care whether a player has been made yet or is already gone. Event
 * sounds take a longer path: a sort of event selects a list of clips, one is drawn at random, and
 * the music may follow.
 */
#include "core/sound/sound_system.h"

#include "core/sound/music_player.h"
#include "core/base/random.h"
#include "core/sound/sound_player.h"
#include "tasks/framework/effect_queue.h"

#include <span>

namespace {

constexpr std::string_view Positive[] = {"event_positive", "event_positive_1", "event_positive_2"};
constexpr std::string_view Negative[] = {"event_negative", "event_negative_1", "event_negative_2"};
constexpr std::string_view Neutral[] = {"event_neutral"};
constexpr std::string_view Popup[] = {"event_popup"};
constexpr std::string_view BattleWin[] = {"battle_win"};
constexpr std::string_view TaskPositive[] = {"task_positive_1", "task_positive_2"};
constexpr std::string_view TaskNegative[] = {"task_negative_1", "task_negative_2"};

// The spans point into the constant arrays above, so they stay valid after the return. A further
// variant of a sound needs just another entry in its array, since PlayInQueue draws by the size of
// the span.
std::span<const std::string_view> SoundsOf(EventSoundType type)
{
    switch (type) {
    case EventSoundType::Positive:
        return Positive;
    case EventSoundType::Negative:
        return Negative;
    case EventSoundType::Neutral:
        return Neutral;
    // The start of a battle has no clip of its own and shares the one of a popup.
    case EventSoundType::Popup:
    case EventSoundType::BattleStart:
        return Popup;
    case EventSoundType::BattleWin:
        return BattleWin;
    case EventSoundType::TaskPositive:
        return TaskPositive;
    case EventSoundType::TaskNegative:
        return TaskNegative;
    }
    // Reached by a value outside the enumeration; PlayInQueue takes the empty span as nothing to
    // play.
    return {};
}

}

void MusicController::SwitchMusic(std::string_view track)
{
    if (MusicPlayer* player = MusicPlayer::Instance())
        player->SwitchMusic(track);
}

void MusicController::SwitchMusicToCurrentMap()
{
    if (MusicPlayer* player = MusicPlayer::Instance())
        player->SwitchMusicToCurrentMap();
}

void MusicController::SwitchMusicToEffect(EventSoundType type)
{
    if (MusicPlayer* player = MusicPlayer::Instance())
        player->SwitchMusicToEffect(type);
}

void MusicController::SwitchMusicFromEventToBG()
{
    if (MusicPlayer* player = MusicPlayer::Instance())
        player->SwitchMusicFromEventToBG();
}

void MusicController::DecreaseVolumeDuringWonder()
{
    if (MusicPlayer* player = MusicPlayer::Instance())
        player->DecreaseVolumeDuringWonder();
}

std::string MusicController::GetCurrentMusic()
{
    // Without a player the answer is an empty string, so callers cannot tell that from a player
    // that reports an empty track.
    return MusicPlayer::Instance() ? MusicPlayer::Instance()->GetCurrentMusic() : "";
}

void SoundController::PlayImmediately(std::string_view name, bool stopCurrent)
{
    if (SoundPlayer* player = SoundPlayer::Instance())
        player->PlayImmediately(name, stopCurrent);
}

void SoundController::PlayButton(std::string_view clip)
{
    if (SoundPlayer* player = SoundPlayer::Instance())
        player->PlayButton(clip);
}

void SoundController::PlayBackground(std::string_view name)
{
    if (SoundPlayer* player = SoundPlayer::Instance())
        player->PlayBackground(name);
}

void SoundController::PlayBattleSounds(float playerArmy)
{
    if (SoundPlayer* player = SoundPlayer::Instance())
        player->PlayBattleSounds(playerArmy);
}

void SoundController::FadeLoop(std::string_view clip, float loudness)
{
    if (SoundPlayer* player = SoundPlayer::Instance())
        player->FadeLoop(clip, loudness);
}

void SoundController::StopBattle()
{
    if (SoundPlayer* player = SoundPlayer::Instance())
        player->StopBattle();
}

// Compares whole names, so "event_positive_1" comes back unchanged. An unknown name is returned as
// the caller's own view and lives no longer than the caller's text. Play and PlayImmediately do
// not apply this table themselves.
std::string_view SoundController::ModifySoundName(std::string_view name)
{
    constexpr std::pair<std::string_view, std::string_view> Renamed[] = {{"event_positive", "event_positive_2"},
                                                                         {"event_negative", "event_negative_2"},
                                                                         {"event_complete", "event_finished_2"}};
    for (const auto& [asked, played] : Renamed)
        if (name == asked)
            return played;
    return name;
}

void SoundController::Play(std::string name)
{
    // The action owns its string, because it runs after this call has returned. It plays without
    // stopCurrent, so a clip still heard by then is not started again.
    EffectQueue::Instance().AddAction(nullptr, [name = std::move(name)] { PlayImmediately(name); });
}

void SoundSystem::PlayInQueue(EventSoundType type, bool switchMusic)
{
    const auto sounds = SoundsOf(type);
    // Leaves before the music is touched as well.
    if (sounds.empty())
        return;
    RandomState& random = Random::Instance().Presentation;
    // Range has to exclude its upper bound: Positive passes 3, while its last index is 2.
    SoundController::PlayImmediately(sounds[random.Range(0, static_cast<int>(sounds.size()))]);
    // The sounds of tasks leave the music alone, even when switchMusic is set.
    const bool isOfTask = type == EventSoundType::TaskPositive || type == EventSoundType::TaskNegative;
    if (switchMusic && !isOfTask)
        MusicController::SwitchMusicToEffect(type);
}
