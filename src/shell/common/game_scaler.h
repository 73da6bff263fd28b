#pragma once

/// How large the interface is drawn: texts and buttons grow with the height of the screen.
struct GameScaler {
    static constexpr float K = 0.000699f;
    static constexpr float B = 0.020979f;

    /// Pixels to one unit of the interface. A screen 1080 pixels high gives 0.93.
    static constexpr float Factor(int screenHeight) { return (K * float(screenHeight) + B) * 1.2f; }
};
