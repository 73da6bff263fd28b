#pragma once

#include <memory>
#include <string>
#include <vector>

class CellContext;
class SocietyContext;

/// What the player may do when a battle is over.
enum class AfterBattleAction { Devastate, Exterminate, Leave, Release, Cripple, Trophy, Slave, Descend, Proud };

/// A kind of battle: the words for one attack reason, and the choices after it. Made anew whenever it is asked.
class CombatAttackType {
public:
    struct Outcome {
        std::string Description;
        /// The battle leaves out those for which it has given no ground, such as begging when nobody was captured.
        std::vector<AfterBattleAction> Actions{};
    };

    CombatAttackType(CellContext& attackedCell, const SocietyContext& society, bool playerAttacked)
        : AttackedCell(attackedCell), Society(society), PlayerAttacked(playerAttacked)
    {
    }
    virtual ~CombatAttackType() = default;

    /// What stands before the year in the title of the fight.
    virtual std::string GetCombatHeader() const { return {}; }
    virtual std::string GetCombatStartDescription() const { return "Missing case for description"; }
    Outcome GetActionsForBattleResult(bool isVictory, float playerArmyCaptured) const;
    /// What a defeat would cost.
    virtual std::string GetLostsText() const { return {}; }

protected:
    virtual Outcome Victory() const;
    /// `captured` is the sentence on the warriors that the enemy has taken, or empty.
    virtual Outcome Defeat(const std::string& captured) const;
    static Outcome Defeated(std::string description);

    /// "Falcon", and "Falcon tribe".
    std::string Name() const;
    std::string FullName() const;

    CellContext& AttackedCell;
    const SocietyContext& Society;
    const bool PlayerAttacked;
};

struct CombatAttackTypeManager {
    /// A reason that nobody knows gets the bare base.
    static std::unique_ptr<CombatAttackType> GetCombatAttackType(std::string_view attackType, CellContext& attackedCell,
                                                                 const SocietyContext& society, bool playerAttacked);
};
