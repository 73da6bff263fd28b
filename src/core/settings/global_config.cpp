/*
 * Holds the one global configuration and derives the calendar from it, a map from turn to year.
 * The configuration is loaded on first use unless SetInstance has supplied it before.
 */
#include "core/settings/global_config.h"

#include "core/settings/config.h"
#include "core/base/describe.h"

#include <optional>

template const ClassInfo& ClassOf<GlobalConfig>();

namespace {
std::optional<GlobalConfig> current;
}

const GlobalConfig& GlobalConfig::Instance()
{
    if (!current)
        current = Config::LoadObject<GlobalConfig>("global");
    return *current;
}

void GlobalConfig::SetInstance(GlobalConfig config)
{
    // The first configuration stays: a later call changes nothing.
    if (!current)
        current = std::move(config);
}

bool GlobalConfig::ConfigLoaded()
{
    return current.has_value();
}

const std::map<int, int>& Calendar::Current()
{
    // Built once, at the first call, and kept from then on.
    static const std::map<int, int> calendar = Build(GlobalConfig::Instance());
    return calendar;
}

std::map<int, int> Calendar::Build(const GlobalConfig& config)
{
    constexpr int LastSlowTurn = 252; // after it the years run twice as fast
    std::map<int, int> years{{config.StartTurn, config.StartYear}};
    // Each year follows from the one before. With a StepYear of 10, turn 252 subtracts 10 and turn
    // 253 subtracts 20.
    for (int turn = config.StartTurn + 1; turn <= config.EndTurn; ++turn)
        years[turn] = years[turn - 1] - config.StepYear * (turn > LastSlowTurn ? 2 : 1);
    return years;
}
