#pragma once

#include "events/random/disasters/disaster.h"

namespace Events {

/// A fire breaks out in a building or a thicket of the city map.
class RandomFire : public Disaster {
public:
    static bool CanBreakOut(const CellContext& cell);
    /// The next start check takes this cell, or fails.
    void StartedByCursedLand(const CellContext& cell);

    bool CanWeStart() override;
    void Begin() override;

    void ShowWildfire() { ShowFire(LM("random_fire_wildfire_text", Duration), "fire_wildfire"); }
    void ShowCityfire() { ShowFire(LM("random_fire_cityfire_text", Duration), "fire_city"); }

private:
    void ShowFire(std::string text, const char* fresco);

    bool _startedByCursedPlace = false;
    std::string _cursedPlaceCellId, _targetCellId;

    BOOST_DESCRIBE_CLASS(RandomFire, (Disaster), (ShowWildfire, ShowCityfire), (),
                         (_startedByCursedPlace, _cursedPlaceCellId, _targetCellId))
};

/// Lays a building of its cell in ruins, for a fire, a curse or a beast.
class RandomFireRuinsCreated : public Disaster {
public:
    /// For the cell's top building. Without text and icon nobody is told.
    static void RunFor(const CellContext& cell, std::string notification = {}, std::string iconId = {},
                       std::string iconBackground = {});

    void Begin() override;

    std::string ImprovementName, Notification, IconId, IconBackground;

    BOOST_DESCRIBE_CLASS(RandomFireRuinsCreated, (Disaster), (ImprovementName, Notification, IconId, IconBackground),
                         (), ())
};

}
