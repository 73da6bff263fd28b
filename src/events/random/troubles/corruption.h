#pragma once

#include "events/engine/game_event.h"

namespace Events {

/// Tells what has become of a corrupt official.
class RandomCorruptionResult : public GameEvent {
public:
    enum Outcome { Moved = 1, Executed };

    // Set by whoever runs the event
    int Mode = Executed;
    int CultureDebuff = 0, ExecuteDebuff = 0;

    void Begin() override;

    BOOST_DESCRIBE_CLASS(RandomCorruptionResult, (GameEvent), (Mode, CultureDebuff, ExecuteDebuff), (), ())
};

}
