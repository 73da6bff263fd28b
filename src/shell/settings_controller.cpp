/*
 * Keeps the player's settings in the platform's preferences and builds their labels. Nothing is
 * cached: a getter reads the stored value or falls back to a default, a change handler writes
 * through Store, and a label asks the getter, so it shows a new value once the handler has run.
 * Getter and handler must use the same key and the same stored type.
 */
#include "shell/settings_controller.h"

#include "core/localization_manager.h"
#include "core/platform.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

// Both camera settings are indexes into this list; their default, 3, stands for "1".
constexpr std::array CameraSpeeds{"0.25", "0.5", "0.75", "1", "1.25", "1.5", "1.75"};

Preferences& Options()
{
    return Platform::Current().Preferences;
}

template <class T>
void Store(const char* key, T value)
{
    // Only a float is stored as one. The rounded slider values and the switches become int, as
    // their getters expect, with true stored as 1.
    if constexpr (std::is_same_v<T, float>)
        Options().SetFloat(key, value);
    else
        Options().SetInt(key, int(value));
    Options().Save();
}

int Percent(float volume)
{
    // Rounds instead of cutting off: 0.756 gives 76, not 75.
    return int(std::lrint(volume * 100));
}

const char* CameraSpeed(int index)
{
    // An index outside the list takes the nearest end: -1 gives "0.25" and 9 gives "1.75".
    return CameraSpeeds[std::size_t(std::clamp(index, 0, int(CameraSpeeds.size()) - 1))];
}

}

float SettingsController::SoundsVolume()
{
    return Options().GetFloat("soundsVolume").value_or(1.f);
}
float SettingsController::MusicVolume()
{
    return Options().GetFloat("musicVolume").value_or(1.f);
}
int SettingsController::AutosaveFrequency()
{
    return Options().GetInt("autosaveFrequency").value_or(3);
}
int SettingsController::CameraKeyboardSensitiveIndex()
{
    return Options().GetInt("keyboardSensitive").value_or(3);
}
int SettingsController::CameraMouseSensitiveIndex()
{
    return Options().GetInt("mouseSensitive").value_or(3);
}
bool SettingsController::UseGrapicOptimization()
{
    return Options().GetInt("optimizeGraphics").value_or(0) > 0;
}
bool SettingsController::TutorialEnabled()
{
    // Stored the other way round, as passed rather than enabled, so the tutorial is on while
    // nothing is stored. OnTutorialEnabledChanged negates to match.
    return Options().GetInt("tutorialPassed").value_or(0) <= 0;
}

void SettingsController::SoundsVolumeChanged(float value)
{
    Store("soundsVolume", value);
}
void SettingsController::MusicVolumeChanged(float value)
{
    Store("musicVolume", value);
}
void SettingsController::AutosaveChanged(float value)
{
    Store("autosaveFrequency", std::lrint(value));
}
void SettingsController::CameraKeyboardSensitiveChanged(float value)
{
    Store("keyboardSensitive", std::lrint(value));
}
void SettingsController::CameraMouseSensitiveChanged(float value)
{
    Store("mouseSensitive", std::lrint(value));
}
void SettingsController::OnOptimizationChanged(bool on)
{
    Store("optimizeGraphics", on);
}
void SettingsController::OnTutorialEnabledChanged(bool on)
{
    Store("tutorialPassed", !on);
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
    // The frequency picks the key of the inner text, "ui_settings_autosave3" by default, and that
    // text fills the outer one.
    return LM("ui_settings_autosave", LM("ui_settings_autosave" + std::to_string(AutosaveFrequency())));
}
std::string SettingsController::CameraKeyboardSensitiveLabel()
{
    return LM("ui_settings_camera_keyboard_sensitive", CameraSpeed(CameraKeyboardSensitiveIndex()));
}
std::string SettingsController::CameraMouseSensitiveLabel()
{
    return LM("ui_settings_camera_mouse_sensitive", CameraSpeed(CameraMouseSensitiveIndex()));
}
