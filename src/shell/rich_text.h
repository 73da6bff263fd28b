#pragma once

#include <QString>

#include <string>

/// Texts of the game may colour words and hold small pictures, in tags of their own.
struct RichText {
    /// The same for QML's texts on a light ground.
    static QString Of(const std::string& text, int size = 30);
};
