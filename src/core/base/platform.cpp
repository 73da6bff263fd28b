/*
 * Holds one process-wide pointer to a caller-owned platform; Current throws std::logic_error until
 * Use has set it.
 */
#include "core/base/platform.h"

#include <stdexcept>

namespace {
Platform* currentPlatform = nullptr;
}

Platform& Platform::Current()
{
    if (!currentPlatform)
        throw std::logic_error("no platform is set");
    return *currentPlatform;
}

void Platform::Use(Platform& platform)
{
    currentPlatform = &platform;
}
