/*
 * Offers static calls for music and sounds and hands them to whatever functions have been put into
 * the public On... slots. A slot may be filled or emptied at any time, as it is tested on each
 * call. PlayInQueue builds on the same calls: it draws a clip for a sort of event, plays it
 * through OnPlay and may then ask for the matching music.
 */
#include "core/sound_system.h"

#include "core/random.h"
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

std::span<const std::string_view> SoundsOf(EventSoundType type)
{
    switch (type) {
    case EventSoundType::Positive:
        return Positive;
    case EventSoundType::Negative:
        return Negative;
    case EventSoundType::Neutral:
        return Neutral;
    // Both sorts lead to the same single clip.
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
    // For a value that is not in the enumeration; the caller then plays nothing.
    return {};
}

}

void MusicController::SwitchMusic(std::string_view track)
{
    // The test is needed, since calling an empty std::function throws std::bad_function_call.
    if (OnSwitchMusic)
        OnSwitchMusic(track);
}

void MusicController::SwitchMusicToEffect(EventSoundType type)
{
    if (OnSwitchMusicToEffect)
        OnSwitchMusicToEffect(type);
}

void MusicController::SwitchMusicFromEventToBG()
{
    if (OnSwitchMusicFromEventToBG)
        OnSwitchMusicFromEventToBG();
}

void MusicController::DecreaseVolumeDuringWonder()
{
    if (OnDecreaseVolumeDuringWonder)
        OnDecreaseVolumeDuringWonder();
}

void SoundController::PlayImmediately(std::string_view name, bool stopCurrent)
{
    if (OnPlay)
        OnPlay(name, stopCurrent);
}

void SoundController::Play(std::string name)
{
    // The text is moved into the action, which may run long after the caller's string is gone.
    EffectQueue::Instance().AddAction(nullptr, [name = std::move(name)] { PlayImmediately(name); });
}

void SoundSystem::PlayInQueue(EventSoundType type, bool switchMusic)
{
    const auto sounds = SoundsOf(type);
    if (sounds.empty())
        return;
    RandomState& random = Random::Instance().Presentation;
    // The draw must stay below the size: with the two clips of TaskPositive the index is 0 or 1.
    SoundController::PlayImmediately(sounds[random.Range(0, static_cast<int>(sounds.size()))]);
    const bool isOfTask = type == EventSoundType::TaskPositive || type == EventSoundType::TaskNegative;
    // So TaskPositive with switchMusic gives a sound and no change of music, while BattleWin gives
    // both.
    if (switchMusic && !isOfTask)
        MusicController::SwitchMusicToEffect(type);
}
