#pragma once

#include <filesystem>
#include <string_view>

/// Where the game keeps the player's own files.
struct PlayerFolder {
    /// Set by the platform: for hero cards and the like, and for pictures that he wants to show around.
    static inline std::filesystem::path Path, Pictures;

    /// Writes beside the file and then replaces it, so that a crash leaves the old one. Logs a failure.
    static bool Replace(const std::filesystem::path& file, std::string_view bytes);
    /// The path itself, or with a number before its ending when a file has that name.
    static std::filesystem::path Unused(const std::filesystem::path& file);
};
