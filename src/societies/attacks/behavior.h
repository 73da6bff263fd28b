#pragma once

#include "societies/society_context.h"

class Behavior;
class CellContext;

// Nothing starts these behaviours: who attacks whom is decided in attacks.cpp and by
// SocietyContext::FindCellForAttack.

/// What a behaviour strives for.
struct Goal {
    static constexpr std::string_view FIND_CELL_FOR_ATTACK = "FindCellForAttack";

    std::string Name;
    int Importance = 0;
    std::vector<std::shared_ptr<class Decision>> RelatedDecisions{};
    bool Fulfilled = false;
};

/// One thing that a behaviour may do next.
class Decision {
public:
    static constexpr std::string_view FIND_CELL_FOR_ATTACK_PLAYER = "FindCellForAttack",
                                      FIND_CELL_FOR_ATTACK_SOCIETY = "FindCellForAttackSociety",
                                      PREPARE_ARMY_FOR_ATTACK = "PrepareArmyForAttack",
                                      DECLARE_ATTACK_ON_CELL = "DeclareAttackOnCell";

    virtual ~Decision() = default;
    /// A new one of that name; throws for an unknown name.
    static std::shared_ptr<Decision> CreateDecision(std::string_view name);

    /// How much of the goal's importance the decision serves now.
    virtual int Evaluate(const Goal&) const { return 0; }
    virtual void Execute() = 0;

    /// The behaviour it serves, which owns it.
    ::Behavior* Behavior = nullptr;
};

/// Chooses the decision that leaves the least discontent over all goals.
class Behavior {
public:
    virtual ~Behavior() = default;

    /// A goal of a name that is there already changes nothing.
    void AddGoal(std::shared_ptr<Goal> goal);
    void RemoveGoal(const Goal& goal);
    int CalculateDiscontent(const Decision& decision) const;
    /// Null without decisions.
    std::shared_ptr<Decision> SelectDecision() const;

private:
    std::vector<std::shared_ptr<Goal>> _goals;
    std::vector<std::shared_ptr<Decision>> _decisions;
};

/// How a society chooses whom to attack and what to defend.
class SocietyBehavior : public Behavior {
public:
    explicit SocietyBehavior(SocietyContext& society) : _society(society) {}

    CellContext* CellForAttack = nullptr;
    int ArmyForAttack = 0, DefendersBeforeAttack = 0;
    CellContext* CellForDefend = nullptr;
    int MyArmyForDefend = 0;

    const std::string& SocietyId() const { return _society.SocietyId(); }
    /// Empty when the society has lost the cell that it comes from.
    std::string OriginCellId() const;

    /// The best cell around, or null: one that the player works on, or one of another society.
    CellContext* FindCellForAttack(bool attackPlayer) const;
    float GetCellWeight(const CellContext& cell) const;
    void PrepareArmyForAttack();
    void CancelAttack() { EndAttack(false); }
    /// The attacked cell becomes the society's.
    void CompleteAttack() { EndAttack(true); }

    void EvaluateCell(CellContext& cell);
    /// Gives up a defence that the player's army outweighs.
    void EvaluateEnemyArmy();

private:
    void EndAttack(bool isWon);

    SocietyContext& _society;
};
