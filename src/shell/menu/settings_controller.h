#pragma once

#include <string>

/// The player's choices on the settings screen. Each is stored as soon as it is made.
class SettingsController {
public:
    static float SoundsVolume();
    static float MusicVolume();
    static int AutosaveFrequency();
    static int CameraKeyboardSensitiveIndex();
    static int CameraMouseSensitiveIndex();
    static bool UseGrapicOptimization();
    static bool TutorialEnabled();

    static void SoundsVolumeChanged(float value);
    static void MusicVolumeChanged(float value);
    static void AutosaveChanged(float value);
    static void CameraKeyboardSensitiveChanged(float value);
    static void CameraMouseSensitiveChanged(float value);
    static void OnOptimizationChanged(bool on);
    static void OnTutorialEnabledChanged(bool on);

    /// The captions carry the values.
    static std::string SoundsLabel();
    static std::string MusicLabel();
    static std::string AutosaveLabel();
    /// Empty unless the running game saves at times of its own.
    static std::string AutosaveTooltip();
    static std::string CameraKeyboardSensitiveLabel();
    static std::string CameraMouseSensitiveLabel();
};
