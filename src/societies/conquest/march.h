#pragma once

#include "combat/combat_result.h"
#include "societies/diplomacy/society_kind.h"
#include "tasks/framework/effect.h"

/// Opens the player's battle against the society of the cell.
class AttackSocietyEffect : public Effect {
public:
    AttackSocietyEffect(std::string_view attackReasonType, CombatCallback onCombatComplete)
        : _attackReasonType(attackReasonType), _onCombatComplete(std::move(onCombatComplete))
    {
    }

    /// The two armies that would meet there.
    static std::string GetBattleSidesAmountText(const SocietyContext& society, std::string_view attackReasonType,
                                                const CellContext& cell);
    /// How much of the player's army gets that far.
    static std::string GetSupplyComplexityText(const CellContext& cell);

protected:
    void ResolveEffect() override;

private:
    std::string _attackReasonType;
    CombatCallback _onCombatComplete;
};

/// Base of the player's wars: a worker marches on a society's cell for some turns, then a battle is fought.
class MarchKind : public SocietyKind {
public:
    using SocietyKind::SocietyKind;

    TaskTemplate CreateTemplate() final;

    /// In turns; it depends on the player's god.
    static int MarchDuration();
    /// Those under way on both maps.
    static int CountMarches();

protected:
    struct Order {
        std::string_view TaskName, IconId, AttackType;
    };

    virtual Order Orders() const = 0;
    virtual std::string Description(int turnsLeft) const = 0;
    /// Asked when the battle is called. The answer runs when the task is long gone.
    virtual CombatCallback Outcome() = 0;

    static std::string TurnsText(bool active, int turns);
    /// The society that holds the cell by then, if any.
    void OffendOwner(float relationLost) const;

    BOOST_DESCRIBE_CLASS(MarchKind, (SocietyKind), (), (), ())
};
