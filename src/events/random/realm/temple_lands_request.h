#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// After a disaster the priests ask for land for a god. Nothing chooses a cell for them, so they never come.
class RandomTempleLands : public CountedEvent {
public:
    /// The disasters that it may follow.
    static constexpr std::string_view EventRequirements[] = {"RandomEpidemic", "RandomEarthquake", "RandomWaterflood",
                                                             "RandomLocust",   "RandomDrought",    "RandomSandstorm",
                                                             "RandomFire"};

    bool Selected = false; // a god has been given the land

    bool Good() override { return true; }
    bool CanWeStart() override { return false; }
    void Begin() override;
    bool IsEnded() override { return Duration < 1 || Selected; }
    void End() override;

    void ShowDialog();

private:
    std::string _targetCellId;
    float _maatDebuff = 0;

    BOOST_DESCRIBE_CLASS(RandomTempleLands, (CountedEvent), (Selected, ShowDialog), (), (_targetCellId, _maatDebuff))
};

}
