/*
 * Reads and changes the player's settings in GlobalState and builds the captions that show them.
 * Nothing is kept here, so a caption asked for after a change already carries the new value.
 * Sliders deliver floats, which are rounded to the nearest whole number where the setting is a
 * step or an index. Switching the tutorial during a game also queues an event.
 */
#include "shell/menu/settings_controller.h"

#include "core/rules/global.h"
#include "core/settings/global_state.h"
#include "core/settings/localization_manager.h"
#include "events/engine/game_event_controller.h"
#include "shell/main_controller.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

// Texts for display, picked by the stored index: 0 gives "0.25", 3 gives "1" and 6 gives "1.75".
constexpr std::array CameraSpeeds{"0.25", "0.5", "0.75", "1", "1.25", "1.5", "1.75"};

GlobalState& Options()
{
    return GlobalState::Instance();
}

// The name must match the one that the main menu passes to SwitchScene.
bool IsInGame()
{
    return MainController::CurrentScene() == "Game Scene";
}

int Percent(float volume)
{
    // Rounds instead of cutting off: a volume of 0.256 shows as 26, not 25.
    return int(std::lrint(volume * 100));
}

const char* CameraSpeed(int index)
{
    // An index outside the table is pulled to the nearest end, so -1 reads "0.25" and 9 reads
    // "1.75". Only the caption is bounded this way; the stored index stays as it is.
    return CameraSpeeds[std::size_t(std::clamp(index, 0, int(CameraSpeeds.size()) - 1))];
}

}

float SettingsController::SoundsVolume()
{
    return Options().SoundsVolume();
}
float SettingsController::MusicVolume()
{
    return Options().MusicVolume();
}
int SettingsController::AutosaveFrequency()
{
    return Options().AutosaveFrequency();
}
int SettingsController::CameraKeyboardSensitiveIndex()
{
    return Options().CameraKeyboardSensitiveIndex();
}
int SettingsController::CameraMouseSensitiveIndex()
{
    return Options().CameraMouseSensitiveIndex();
}
bool SettingsController::UseGrapicOptimization()
{
    return Options().UseGrapicOptimization();
}
bool SettingsController::TutorialEnabled()
{
    // The setting is stored the other way round, as a tutorial already passed.
    return !Options().TutorialPassed();
}

void SettingsController::SoundsVolumeChanged(float value)
{
    Options().SetSoundsVolume(value);
}
void SettingsController::MusicVolumeChanged(float value)
{
    Options().SetMusicVolume(value);
}
void SettingsController::AutosaveChanged(float value)
{
    Options().SetAutosaveFrequency(int(std::lrint(value)));
}
void SettingsController::CameraKeyboardSensitiveChanged(float value)
{
    Options().SetCameraKeyboardSensitiveIndex(int(std::lrint(value)));
}
void SettingsController::CameraMouseSensitiveChanged(float value)
{
    Options().SetCameraMouseSensitiveIndex(int(std::lrint(value)));
}
void SettingsController::OnOptimizationChanged(bool on)
{
    Options().SetUseGrapicOptimization(on);
}
void SettingsController::OnTutorialEnabledChanged(bool on)
{
    // The comparison must come before the store, because TutorialEnabled reads the stored value
    // and would afterwards always equal the new one. Setting the same value again, or changing it
    // outside a game, queues nothing.
    if (on != TutorialEnabled() && IsInGame())
        GameEventController::Instance().AddEventToQueueSingle("RestartRequired");
    Options().SetTutorialPassed(!on);
}

std::string SettingsController::SoundsLabel()
{
    return LM("ui_settings_sounds", Percent(SoundsVolume()));
}
std::string SettingsController::MusicLabel()
{
    return LM("ui_settings_music", Percent(MusicVolume()));
}
std::string SettingsController::AutosaveLabel()
{
    // Two lookups: a frequency of 2 finds the text "ui_settings_autosave2", which is then put into
    // the text "ui_settings_autosave".
    return LM("ui_settings_autosave", LM("ui_settings_autosave" + std::to_string(AutosaveFrequency())));
}
std::string SettingsController::AutosaveTooltip()
{
    // The scene is tested first, so the bonus is asked about only while a game is on.
    return IsInGame() && !Global::BonusSelected("start_random_freewill") ? LM("ui_settings_autosave_tooltip") : "";
}
std::string SettingsController::CameraKeyboardSensitiveLabel()
{
    return LM("ui_settings_camera_keyboard_sensitive", CameraSpeed(CameraKeyboardSensitiveIndex()));
}
std::string SettingsController::CameraMouseSensitiveLabel()
{
    return LM("ui_settings_camera_mouse_sensitive", CameraSpeed(CameraMouseSensitiveIndex()));
}
