#pragma once

#include <string>
#include <string_view>

/// The player's profile and options: what belongs to the player on this device and not to one
/// game. Every read and write goes to the stored preferences.
class GlobalState {
public:
    static GlobalState& Instance();

    bool TutorialPassed() const;
    void SetTutorialPassed(bool value);
    std::string LastUsername() const;
    void SetLastUsername(std::string_view value);
    std::string SelectedLanguageCode() const;
    void SetSelectedLanguageCode(std::string_view value);

    float SoundsVolume() const;
    void SetSoundsVolume(float value);
    float MusicVolume() const;
    void SetMusicVolume(float value);
    /// Index 0 to 5: never, every turn, every 2, 5, 10, 20 turns.
    int AutosaveFrequency() const;
    void SetAutosaveFrequency(int index);

    int CameraKeyboardSensitiveIndex() const;
    void SetCameraKeyboardSensitiveIndex(int index);
    int CameraMouseSensitiveIndex() const;
    void SetCameraMouseSensitiveIndex(int index);
    /// The camera speeds behind the two indexes, 0.25 to 1.75.
    float CameraKeyboardSensitive() const;
    float CameraMouseSensitive() const;
    bool DragWithJoystick() const;
    void SetDragWithJoystick(bool value);

    bool UseGrapicOptimization() const;
    void SetUseGrapicOptimization(bool value);
    int GraphicsQuality() const;
    void SetGraphicsQuality(int value);
    int AntiAliasing() const;
    void SetAntiAliasing(int value);
    int Anisotropic() const;
    void SetAnisotropic(int value);
    int TextureRes() const;
    void SetTextureRes(int value);
    int ShadowQuality() const;
    void SetShadowQuality(int value);
    int ShadowResolution() const;
    void SetShadowResolution(int value);
    int VSyncCount() const;
    void SetVSyncCount(int value);

    bool WasEverRated() const;
    void SetWasEverRated(bool value);
    std::string LastRatedVersion() const;
    void SetLastRatedVersion(std::string_view value);

    int SessionNumber() const;
    void SetSessionNumber(int value);
    int LastTurn() const;
    void SetLastTurn(int value);
    std::string LastSeenEvent() const;
    void SetLastSeenEvent(std::string_view value);

    bool GetConcept(std::string_view id) const;
    void SetConcept(std::string_view id, bool unlocked);
    int GetConceptYear(std::string_view id) const;
    void SetConceptYear(std::string_view id, int year);
    int GetStat(std::string_view name) const;
    void SetStat(std::string_view name, int value);

    /// By key; a missing key reads as the default, and a write is stored at once.
    int getInt(std::string_view key, int fallback = 0) const;
    void setInt(std::string_view key, int value);
    bool getBool(std::string_view key, bool fallback = false) const;
    void setBool(std::string_view key, bool value);
    float getFloat(std::string_view key, float fallback = 0) const;
    void setFloat(std::string_view key, float value);
    std::string getString(std::string_view key) const;
    void setString(std::string_view key, std::string_view value);
};
