#pragma once

#include "core/platform.h"

/// Facts about the device that screens ask for.
struct InfoWrapper {
    static bool IsMobile() { return Platform::Current().IsMobile; }
    /// Tablets are less wide than phones for their height.
    static constexpr bool IsTablet(int width, int height) { return double(width) / height < 1.45; }
};
