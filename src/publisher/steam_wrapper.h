#pragma once

#include "core/base/signal.h"

#include <span>
#include <string_view>

/// The player's achievements. Each is granted once on a device and stays through all games.
class SteamWrapper {
public:
    /// In the order in which the player sees them.
    static std::span<const std::string_view> AllAchievements();

    /// The one way to grant an achievement: it is stored, announced, and passed on to the device's own service.
    static void SetAchievement(std::string_view id);
    static bool IsUnlocked(std::string_view id);

    /// An achievement has been granted for the first time.
    static SignalOf<std::string_view>& OnGranted();

private:
    /// Whether it had been granted before; from now on it is.
    static bool HasAchievement(std::string_view id);
};
