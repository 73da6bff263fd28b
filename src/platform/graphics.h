#pragma once

#include <QtGlobal>

/// Tells Qt how to draw; must come before the first window. Without a graphics card every buffer and picture lies
/// in the game's own memory, 14 MB for each of the size of a large screen.
inline void SetUpGraphics()
{
    // The sheet for small pictures would grow with the window, to 32 MB.
    qputenv("QSG_ATLAS_WIDTH", "2048");
    qputenv("QSG_ATLAS_HEIGHT", "1024");
    // Without a graphics card these lie in memory too. Nothing needs them while no tilted item clips.
    qputenv("QSG_NO_DEPTH_BUFFER", "1");
    qputenv("QSG_NO_STENCIL_BUFFER", "1");
}
