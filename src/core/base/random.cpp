/*
 * Seeds the three generators side by side, 7 giving 7, 8 and 9; construction reads the platform's
 * clock, so Platform::Use must come first.
 */
#include "core/base/random.h"

#include "core/base/describe.h"
#include "core/base/platform.h"

template const ClassInfo& ClassOf<RandomState>();

Random::Random()
{
    Reseed(static_cast<std::uint32_t>(Platform::Current().Clock.Now().time_since_epoch().count()));
}

void Random::Reseed(std::uint32_t seed)
{
    Rules = RandomState(seed);
    Shuffles = RandomState(seed + 1);
    Presentation = RandomState(seed + 2);
}
