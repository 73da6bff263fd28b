#pragma once

#include "events/societies/wars/society_attack.h"

namespace Events {

/// The rival of the first trial drives the player's people off a cell of the city map that lies near it and yields
/// much.
class SocietyExilePlayer : public SocietyAttack {
public:
    bool CanWeStart() override;
    void Begin() override;

    /// Calls off every attack of that society, each with its notice.
    void CancelAttack();

    /// Those who attack; set by whoever queues the event.
    std::string TargetSocietyId;

private:
    SocietyContext* Attacker() const override;
    std::string_view AttackReason() const override;
    std::string Threat(const SocietyContext& attacker) const override;

    BOOST_DESCRIBE_CLASS(SocietyExilePlayer, (SocietyAttack), (TargetSocietyId, CancelAttack), (), ())
};

}
