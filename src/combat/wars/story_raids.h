#pragma once

#include "events/societies/wars/society_attack.h"

namespace Events {

/// While Narmer is at war with the player, he burns the richest cell of the city map that he has not burnt before.
class Weakening : public SocietyAttack {
public:
    bool CanWeStart() override;
    void Begin() override;

    std::string UpperVarnuSocietyId;

private:
    SocietyContext* Attacker() const override;
    std::string_view AttackReason() const override;
    std::string Threat(const SocietyContext&) const override;
    std::string AttackerFresco(const SocietyContext&) const override { return "enemy_varnuians"; }

    BOOST_DESCRIBE_CLASS(Weakening, (SocietyAttack), (UpperVarnuSocietyId), (), ())
};

/// In the last trial a neighbour plunders the realm. Each raid is a run of its own for its cell, to which the trial
/// gives the AttackingSocietyId.
class RuinousRaid : public SocietyIncursion {
public:
    bool CanWeStart() override;
    void Begin() override;

private:
    std::string_view AttackReason() const override;
    std::string Threat(const SocietyContext& raider) const override;
    void OnNothingToShow() override;

    BOOST_DESCRIBE_CLASS(RuinousRaid, (SocietyIncursion), (), (), ())
};

}
