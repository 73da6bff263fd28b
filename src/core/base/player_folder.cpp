/*
 * Replaces a player's file through a draft beside it, and finds free names for new files.
 */
#include "core/base/player_folder.h"

#include "core/base/log.h"

#include <cstdio>
#include <cstring>
#include <unistd.h>

bool PlayerFolder::Replace(const std::filesystem::path& file, std::string_view bytes)
{
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    const std::string draft = file.string() + ".new";
    if (std::FILE* out = std::fopen(draft.c_str(), "wb")) {
        // The fsync comes before the rename, so that the new name cannot point to bytes that have
        // not reached the disk.
        const bool isWritten = std::fwrite(bytes.data(), 1, bytes.size(), out) == bytes.size() && std::fflush(out) == 0
                               && fsync(fileno(out)) == 0;
        // fclose stands first, so the draft is closed even when writing failed.
        if (std::fclose(out) == 0 && isWritten && std::rename(draft.c_str(), file.c_str()) == 0)
            return true;
    }
    const std::string reason = std::strerror(errno);
    LogError("Cannot write " + file.string() + ": " + reason);
    unlink(draft.c_str());
    return false;
}

std::filesystem::path PlayerFolder::Unused(const std::filesystem::path& file)
{
    std::filesystem::path unused = file;
    std::error_code ignored;
    // The number goes onto the original stem each time: card.png, then card-2.png, then
    // card-3.png. The name is only found, not reserved.
    for (int number = 2; std::filesystem::exists(unused, ignored); ++number)
        unused.replace_filename(file.stem().string() + "-" + std::to_string(number) + file.extension().string());
    return unused;
}
