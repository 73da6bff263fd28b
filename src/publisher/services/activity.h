#pragma once

#include "core/base/platform.h"

/// The bridge to the Android activity around the game: four calls and three replies.
struct Activity {
    static constexpr const char *AskForLogin = "TapTapIsLogin", *LogIn = "TapTapLogin";
    static constexpr const char *ShowAdvert = "ShowAds", *LoadAdvert = "LoadAds";
    /// The names of the platform's handlers.
    static constexpr const char *LoginReply = "TapLoginCallBack", *RewardReply = "RewardCallBack";
    static constexpr const char* ShareReply = "ShareCallBack";

    /// A desktop has none.
    static bool IsPresent() { return bool(Platform::Current().CallActivity); }
    static void Call(const char* method)
    {
        if (IsPresent())
            Platform::Current().CallActivity(method);
    }
};
