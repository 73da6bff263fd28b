#pragma once

#include <QString>

#include <string>

/// Texts of the game may colour words and hold small pictures, in tags of their own.
struct RichText {
    enum class Ground { Light, Dark };

    /// The same as styled text for QML, with letters of that size. Whatever is no tag of the game stays as it is
    /// written: names come from the player, and finished texts from saved games. Where the label is drawn larger than
    /// that, its pictures have as many more pixels.
    static QString Of(const std::string& text, int size = 30, Ground ground = Ground::Light, double scale = 1);
};
