#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// Each region that the player rules besides the capital's makes room for more people.
class PopulationLimitFromRegions : public GameEvent {
public:
    static constexpr int BonusToLimit = 1;

    void Update() override;
    bool IsEnded() override { return false; }

private:
    int _oldLimit = 0; // what it has added so far

    BOOST_DESCRIBE_CLASS(PopulationLimitFromRegions, (GameEvent), (), (), (_oldLimit))
};

}
