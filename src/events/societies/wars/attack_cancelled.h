#pragma once

#include "events/engine/game_event.h"

class SocietyContext;

namespace Events {

/// Tells that a society has called off its attack on a cell. Each such attack has a run of its own.
class AttackCancelled : public CountedEvent {
public:
    static void Tell(const SocietyContext& attacker, std::string_view cellId, std::string_view iconId);

    void Begin() override;
    void ShowDialog();

    std::string IconId, SocietyId, CellId;

private:
    std::string _attackerName; // of that day: peace may have given them another since

    BOOST_DESCRIBE_CLASS(AttackCancelled, (CountedEvent), (IconId, SocietyId, CellId, ShowDialog), (), (_attackerName))
};

}
