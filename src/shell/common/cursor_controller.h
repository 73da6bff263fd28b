#pragma once

/// While set, keys press no buttons: the player reads the loading screen.
struct CursorController {
    static inline bool Ignored = false;
};
