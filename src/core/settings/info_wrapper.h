#pragma once

#include "core/settings/global_config.h"
#include "core/settings/global_state.h"
#include "core/base/platform.h"

/// Facts about the device and the program that screens and events ask for.
struct InfoWrapper {
    static bool IsMobile() { return Platform::Current().IsMobile; }
    /// Tablets are less wide than phones for their height.
    static constexpr bool IsTablet(int width, int height) { return double(width) / height < 1.45; }

    /// The game's page in the store.
    static std::string AppUrl() { return GlobalConfig::Instance().GooglePlayUrl; }
    static bool WasEverRated() { return GlobalState::Instance().WasEverRated(); }
    /// A new version may be rated again.
    static bool WasRated()
    {
        return WasEverRated() && GlobalState::Instance().LastRatedVersion() == GlobalConfig::Instance().Version;
    }
};
