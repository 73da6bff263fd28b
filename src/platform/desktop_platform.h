#pragma once

#include "core/base/platform.h"

#include <QString>

#include <memory>

/// The game's platform on a desktop: the player's folder, the data folder, the speakers, the
/// network. Reports and achievements go to the log, and there is no Android activity.
class DesktopPlatform {
public:
    /// Games are seeded from the clock: tests bring one that stands still.
    DesktopPlatform(const QString& playerFolder, const QString& dataFolder, Clock* clock = nullptr);
    ~DesktopPlatform();

private:
    struct Parts;
    std::unique_ptr<Parts> _parts;
};
