#pragma once

#include <vector>

/// Shows a pyramid being built: its stages fade in one after another.
class PyramidBuilderMovie {
public:
    struct Stage {
        bool IsActive = false;
        float Alpha = 0;
    };

    explicit PyramidBuilderMovie(std::size_t stages) : Targets(stages) {}

    std::vector<Stage> Targets;
    float StageBuildTime = 2, BuildDelay = 1;

    /// Starts it from the first stage, or takes it away.
    void Activate();
    /// One frame. False when there is nothing new to see.
    bool Build(float seconds);

private:
    bool _activated = false;
    std::size_t _stage = 0;
    float _elapsed = 0, _pause = 0;
};

/// What is shown to judge a ground by.
struct TerrainSwitcher {
    bool Second = false, Buildings = false, Pasture = false;
    PyramidBuilderMovie PyramidBuilder;

    explicit TerrainSwitcher(std::size_t pyramidStages) : PyramidBuilder(pyramidStages) {}

    bool Canal() const { return Second; }
    /// The keys 1 to 4.
    void OnKeyReleased(int digit);
};
