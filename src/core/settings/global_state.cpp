/*
 * Hands each read and write of an option on to the preferences of the current platform and keeps
 * no copy. Flags have no form of their own: they pass through getInt and setInt as 0 or 1. Ints,
 * flags and texts are saved with each write; floats are only set here.
 */
#include "core/settings/global_state.h"

#include "core/base/platform.h"

#include <algorithm>
#include <array>

namespace {

constexpr std::array CameraSpeeds{0.25f, 0.5f, 0.75f, 1.0f, 1.25f, 1.5f, 1.75f};

float SpeedOf(int index)
{
    // Clamped because the index comes from stored preferences: 3 gives 1.0, -1 gives 0.25 and 9
    // gives 1.75.
    return CameraSpeeds[std::clamp(index, 0, static_cast<int>(CameraSpeeds.size()) - 1)];
}

Preferences& Store()
{
    return Platform::Current().Preferences;
}

}

GlobalState& GlobalState::Instance()
{
    static GlobalState state;
    return state;
}

float GlobalState::CameraKeyboardSensitive() const
{
    return SpeedOf(CameraKeyboardSensitiveIndex());
}

float GlobalState::CameraMouseSensitive() const
{
    return SpeedOf(CameraMouseSensitiveIndex());
}

int GlobalState::getInt(std::string_view key, int fallback) const
{
    return Store().GetInt(key).value_or(fallback);
}

void GlobalState::setInt(std::string_view key, int value)
{
    Store().SetInt(key, value);
    Store().Save();
}

bool GlobalState::getBool(std::string_view key, bool fallback) const
{
    // Zero and negative numbers read as false.
    return getInt(key, fallback) > 0;
}

void GlobalState::setBool(std::string_view key, bool value)
{
    setInt(key, value);
}

float GlobalState::getFloat(std::string_view key, float fallback) const
{
    return Store().GetFloat(key).value_or(fallback);
}

void GlobalState::setFloat(std::string_view key, float value)
{
    Store().SetFloat(key, value); // a volume changes with each pixel of a drag: the slider saves when it is let go
}

std::string GlobalState::getString(std::string_view key) const
{
    return Store().GetString(key).value_or("");
}

void GlobalState::setString(std::string_view key, std::string_view value)
{
    Store().SetString(key, std::string(value));
    Store().Save();
}
