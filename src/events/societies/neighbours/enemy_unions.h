#pragma once

#include "events/engine/game_event.h"
#include "societies/society_controller.h"

namespace Events {

/// Tells that the union against the player has fallen apart, and why.
class EnemyUnionBroken : public GameEvent {
public:
    bool Good() override { return true; }
    void Begin() override;

    /// Both are set by whoever queues the event.
    std::string LeaderCultName;
    SocietyController::BreakUnionReason Reason = SocietyController::BreakUnionReason::BreakUnionTask;

    BOOST_DESCRIBE_CLASS(EnemyUnionBroken, (GameEvent), (LeaderCultName, Reason), (), ())
};

}
