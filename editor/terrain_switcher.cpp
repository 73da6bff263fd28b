/*
 * Flips the switches by key and times the pyramid: a stage fades in over StageBuildTime, then
 * BuildDelay passes before the next one.
 */
#include "editor/terrain_switcher.h"

void PyramidBuilderMovie::Activate()
{
    _activated = !_activated;
    Targets.assign(Targets.size(), {});
    _stage = 0;
    _elapsed = _pause = 0;
}

bool PyramidBuilderMovie::Build(float seconds)
{
    if (!_activated || _stage == Targets.size())
        return false;
    if (_pause > 0) {
        _pause -= seconds;
        return false;
    }
    Targets[_stage] = {true, _elapsed / StageBuildTime};
    _elapsed += seconds;
    // With 2 seconds and frames of 0.5 the alphas run 0, 0.25, 0.5, 0.75, 1. The strict comparison
    // lets that last one through.
    if (_elapsed > StageBuildTime) {
        _pause = BuildDelay;
        _elapsed = 0;
        ++_stage;
    }
    return true;
}

void TerrainSwitcher::OnKeyReleased(int digit)
{
    switch (digit) {
    case 1:
        Second = !Second;
        break;
    case 2:
        Buildings = !Buildings;
        break;
    case 3:
        PyramidBuilder.Activate();
        break;
    case 4:
        Pasture = !Pasture;
        break;
    }
}
