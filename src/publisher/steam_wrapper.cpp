/*
 * Grants achievements and remembers them on the device. SetAchievement passes the id to the
 * platform's service on each call, then lets HasAchievement test and store the mark, and emits
 * OnGranted only when the mark was new. Everything is static: the state lies in the stored options
 * and in one signal shared by all listeners.
 */
#include "publisher/steam_wrapper.h"

#include "core/base/platform.h"
#include "core/settings/global_state.h"

// clang-format off
static constexpr std::string_view AchievementIds[] = {
    "STNDRT_BATTLE", "STNDRT_WEALTH", "STNDRT_CARNIVORE", "STNDRT_EXPEDITION", "STNDRT_MIRRA", "STNDRT_TRADE",
    "STNDRT_DOMINATE", "EXPLORE_GERMANY", "EXPLORE_VARNU", "STNDRT_LIVAN", "STNDRT_WRITING_BULL", "EVENT_ANNIVERS",
    "EVENT_PLAGUE", "EVENT_DAM", "EVENT_WAR", "EVENT_MARRIAGE", "EVENT_CARAVAN", "EVENT_RIVERGOD", "EVENT_DETECTIVE",
    "TECH_ALL", "TECH_STEP", "FINAL_NULL", "FINAL_GOD_ABJURER", "FINAL_GOD_NOUSE", "FINAL_WORKERS_MAX",
    "FINAL_WORKERS_LIMIT", "FINAL_ANIMAL_GRINDER", "FINAL_ANIMAL_ARK", "FINAL_ANIMAL_LOVER", "FINAL_BATTLE_ROYAL",
    "BUILD_GIZA_MASTABA", "BUILD_ALLTYPE", "BUILD_BEST", "BUILD_ONETYPE", "BUILD_SPEEDUP", "BUILD_KHASEKHEMWY",
    "BUILD_2_DYNASTY", "QUIZ_10", "QUIZ_5", "QUIZ_0", "QUEST_9", "QUEST_8_2", "QUEST_8_1", "QUEST_7", "QUEST_6",
    "QUEST_5", "QUEST_4_2", "QUEST_4_1", "QUEST_3", "QUEST_2", "QUEST_1", "WIN_SETH", "WIN_HORUS", "WIN_PTAH", "WIN_9",
    "WIN_8", "WIN_7", "WIN_6", "WIN_5", "WIN_4", "WIN_3", "WIN_2", "WIN_1", "WIN_ANY", "TRIAL_8_3", "TRIAL_8_2",
    "TRIAL_8_1", "TRIAL_7_3", "TRIAL_7_2", "TRIAL_7_1", "TRIAL_6_3", "TRIAL_6_2", "TRIAL_6_1", "TRIAL_5_4", "TRIAL_5_3",
    "TRIAL_5_2", "TRIAL_5_1", "TRIAL_4_3", "TRIAL_4_2", "TRIAL_4_1", "TRIAL_3_3", "TRIAL_3_2", "TRIAL_3_1", "TRIAL_2_3",
    "TRIAL_2_2", "TRIAL_2_1", "TRIAL_1_3", "TRIAL_1_2", "TRIAL_1_1",
};
// clang-format on

std::span<const std::string_view> SteamWrapper::AllAchievements()
{
    return AchievementIds;
}

void SteamWrapper::SetAchievement(std::string_view id)
{
    // Each time: the player may not have been signed in to that service the first time.
    Platform::Current().Achievements.Unlock(id);
    // The mark is stored before the signal goes out, so a listener that asks IsUnlocked or grants
    // the same id again meets it as already granted.
    if (!HasAchievement(id))
        OnGranted()(id);
}

bool SteamWrapper::IsUnlocked(std::string_view id)
{
    // The presence of the key counts, not its value. HasAchievement writes through GlobalState, so
    // an option set there must appear in Preferences under the same id.
    return Platform::Current().Preferences.GetInt(id).has_value();
}

SignalOf<std::string_view>& SteamWrapper::OnGranted()
{
    // Made on first use, so listeners can connect even while other static objects are being set
    // up.
    static SignalOf<std::string_view> signal;
    return signal;
}

bool SteamWrapper::HasAchievement(std::string_view id)
{
    if (IsUnlocked(id))
        return true;
    GlobalState::Instance().setInt(id, 1);
    return false;
}
