#pragma once

#include <algorithm>

/// How large the interface is drawn: texts and buttons grow with the height of the window. In one narrower than 5:4
/// they grow with its width, or the bars would have no room.
struct GameScaler {
    static constexpr float K = 0.000699f;
    static constexpr float B = 0.020979f;

    /// Pixels to one unit of the interface. A window of 1920 × 1080 gives 0.93.
    static constexpr float Factor(int width, int height)
    {
        return (K * float(std::min(height, width * 4 / 5)) + B) * 1.2f;
    }
};
