#pragma once

#include "events/engine/game_event.h"
#include "societies/attacks/ai_abilities.h"

namespace Events {

/// Base of the events that announce a society's march on a cell of the player. The task on the cell counts the turns
/// and opens the battle; the event tells of it, and ends with it.
class SocietyAttack : public CountedEvent {
public:
    bool IsEnded() final;

    void ShowDialog();
    void MoveCameraToOrigin();
    void MoveCameraToTarget();

    std::string TargetCellId;

protected:
    /// Null when there is none.
    virtual SocietyContext* Attacker() const = 0;
    /// One of Consts::SocietyAttackType.
    virtual std::string_view AttackReason() const = 0;
    /// What the dialog says is coming.
    virtual std::string Threat(const SocietyContext& attacker) const = 0;
    virtual std::string AttackerFresco(const SocietyContext& attacker) const;
    /// Instead of the dialog, when the attacker or the cell is gone.
    virtual void OnNothingToShow() {}

    struct March {
        int Turns;
        AiAbilities::Starter Outcome;
        std::string IfLost, Description{};
        const char* Icon = "icon_fist";
        bool IsIconOfTheCell = true;
        bool IsAnnounced = true;
    };
    /// Puts the attack on the target cell and announces it. Attacker and cell must exist.
    void SetOut(const March& march);
    CellContext* TargetCell() const;
    /// A start check that fails is asked again and again, but tells why only once.
    bool Refuse(void (*log)(std::string_view), std::string_view why);

private:
    bool _hasRefused = false; // not saved

    BOOST_DESCRIBE_CLASS(SocietyAttack, (CountedEvent),
                         (TargetCellId, ShowDialog, MoveCameraToOrigin, MoveCameraToTarget), (), ())
};

/// Base of the attacks for loot or land, which any free people may make.
class SocietyIncursion : public SocietyAttack {
public:
    void End() override;

    std::string AttackingSocietyId;

protected:
    SocietyContext* Attacker() const final;
    /// The attack has lost its sense since it was planned.
    bool IsCalledOff(std::string_view attackReason) const;

    static std::string RaidDescription(const SocietyContext& raider);
    static std::string RaidThreat(const SocietyContext& raider, const std::string& losses);

    BOOST_DESCRIBE_CLASS(SocietyIncursion, (SocietyAttack), (AttackingSocietyId), (), ())
};

/// How many steps each cell lies from the nearest cell of a society.
class DistanceFromSociety {
public:
    explicit DistanceFromSociety(const SocietyContext& society);
    /// A cell to which no way leads is farther than all others.
    int operator()(const CellContext* cell) const;

private:
    static constexpr int Farthest = 99;
    OrderedMap<std::string, int> _steps;
};

}
