/*
 * Gives the player's options named getters and setters over one key-value store. The named methods
 * hold no state: each pair shares a key and goes through the typed methods at the end of the
 * class. Gallery and statistic entries build their key from a prefix and an id. A key changed in
 * only one half of a pair, or for players who have already stored a value, loses that value.
 */
#pragma once

#include <string>
#include <string_view>

/// The player's profile and options: what belongs to the player on this device and not to one
/// game. Every read and write goes to the stored preferences.
class GlobalState {
public:
    // Made at the first call and shared from then on; the object has no fields, so what lasts is
    // in the preferences.
    static GlobalState& Instance();

    bool TutorialPassed() const { return getBool("tutorialPassed"); }
    void SetTutorialPassed(bool value) { setBool("tutorialPassed", value); }
    std::string LastUsername() const { return getString("lastUsername"); }
    void SetLastUsername(std::string_view value) { setString("lastUsername", value); }
    // Empty until a language has been stored, as a missing text reads as "".
    std::string SelectedLanguageCode() const { return getString("selectedLanguage"); }
    void SetSelectedLanguageCode(std::string_view value) { setString("selectedLanguage", value); }

    // Without the fallback of 1 a new profile would start silent.
    float SoundsVolume() const { return getFloat("soundsVolume", 1); }
    void SetSoundsVolume(float value) { setFloat("soundsVolume", value); }
    float MusicVolume() const { return getFloat("musicVolume", 1); }
    void SetMusicVolume(float value) { setFloat("musicVolume", value); }
    /// Index 0 to 5: never, every turn, every 2, 5, 10, 20 turns.
    int AutosaveFrequency() const { return getInt("autosaveFrequency", 3); }
    void SetAutosaveFrequency(int index) { setInt("autosaveFrequency", index); }

    // An index into the camera speeds, not a speed; the fallback 3 stands for 1.0. It is returned
    // as stored and clamped only when the speed is looked up.
    int CameraKeyboardSensitiveIndex() const { return getInt("keyboardSensitive", 3); }
    void SetCameraKeyboardSensitiveIndex(int index) { setInt("keyboardSensitive", index); }
    int CameraMouseSensitiveIndex() const { return getInt("mouseSensitive", 3); }
    void SetCameraMouseSensitiveIndex(int index) { setInt("mouseSensitive", index); }
    /// The camera speeds behind the two indexes, 0.25 to 1.75.
    float CameraKeyboardSensitive() const;
    float CameraMouseSensitive() const;
    bool DragWithJoystick() const { return getBool("dragWithJoystick"); }
    void SetDragWithJoystick(bool value) { setBool("dragWithJoystick", value); }

    bool UseGrapicOptimization() const { return getBool("optimizeGraphics"); }
    void SetUseGrapicOptimization(bool value) { setBool("optimizeGraphics", value); }
    // From here to VSyncCount a missing key reads as 0, as no fallback is given.
    int GraphicsQuality() const { return getInt("graphicsQuality"); }
    void SetGraphicsQuality(int value) { setInt("graphicsQuality", value); }
    int AntiAliasing() const { return getInt("antiAliasing"); }
    void SetAntiAliasing(int value) { setInt("antiAliasing", value); }
    int Anisotropic() const { return getInt("anisotropic"); }
    void SetAnisotropic(int value) { setInt("anisotropic", value); }
    int TextureRes() const { return getInt("textureRes"); }
    void SetTextureRes(int value) { setInt("textureRes", value); }
    int ShadowQuality() const { return getInt("shadowQuality"); }
    void SetShadowQuality(int value) { setInt("shadowQuality", value); }
    int ShadowResolution() const { return getInt("shadowResolution"); }
    void SetShadowResolution(int value) { setInt("shadowResolution", value); }
    int VSyncCount() const { return getInt("vSyncCount"); }
    void SetVSyncCount(int value) { setInt("vSyncCount", value); }

    bool WasEverRated() const { return getBool("wasEverRated"); }
    void SetWasEverRated(bool value) { setBool("wasEverRated", value); }
    // InfoWrapper compares this with the program's version, so WasEverRated can be true while the
    // present version is unrated.
    std::string LastRatedVersion() const { return getString("lastRatedVersion"); }
    void SetLastRatedVersion(std::string_view value) { setString("lastRatedVersion", value); }

    int SessionNumber() const { return getInt("session_number"); }
    void SetSessionNumber(int value) { setInt("session_number", value); }
    int LastTurn() const { return getInt("last_turn"); }
    void SetLastTurn(int value) { setInt("last_turn", value); }
    std::string LastSeenEvent() const { return getString("last_event"); }
    void SetLastSeenEvent(std::string_view value) { setString("last_event", value); }

    // The id follows the prefix directly: id "7" is stored under gallery_concept_7, and its year
    // under gallery_year_concept_7.
    bool GetConcept(std::string_view id) const { return getBool(Key("gallery_concept_", id)); }
    void SetConcept(std::string_view id, bool unlocked) { setBool(Key("gallery_concept_", id), unlocked); }
    int GetConceptYear(std::string_view id) const { return getInt(Key("gallery_year_concept_", id)); }
    void SetConceptYear(std::string_view id, int year) { setInt(Key("gallery_year_concept_", id), year); }
    int GetStat(std::string_view name) const { return getInt(Key("steamStat.", name)); }
    void SetStat(std::string_view name, int value) { setInt(Key("steamStat.", name), value); }

    /// By key; a missing key reads as the default, and a write is stored at once.
    int getInt(std::string_view key, int fallback = 0) const;
    void setInt(std::string_view key, int value);
    // Flags share the integer store, so getInt on a key written by setBool gives 0 or 1.
    bool getBool(std::string_view key, bool fallback = false) const;
    void setBool(std::string_view key, bool value);
    float getFloat(std::string_view key, float fallback = 0) const;
    // Does not save by itself: whoever changes a volume has to see that the preferences are saved.
    void setFloat(std::string_view key, float value);
    std::string getString(std::string_view key) const;
    void setString(std::string_view key, std::string_view value);

private:
    // Adds no separator, so the group has to bring its own, such as the final "_" or ".".
    static std::string Key(std::string_view group, std::string_view id) { return std::string(group).append(id); }
};
