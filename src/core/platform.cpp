/*
 * Holds one global pointer to the caller's platform, which must outlive its use.
 */
#include "core/platform.h"

#include <stdexcept>

namespace {
Platform* current = nullptr;
}

Platform& Platform::Current()
{
    if (!current)
        throw std::logic_error("no platform is set");
    return *current;
}

void Platform::Use(Platform& platform)
{
    current = &platform;
}
