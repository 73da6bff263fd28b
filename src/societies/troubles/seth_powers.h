#pragma once

#include "societies/diplomacy/society_kind.h"

/// Seth's priests frighten a society that marches on the cell: fewer warriors come. It is paid for afterwards.
class ScareEnemyWithSethTaskTemplate : public SocietyKind {
public:
    static constexpr std::string_view TaskName = "task_scare_enemy_seth_name";
    static constexpr float EnemyArmyDebuf = 0.1f;

    ScareEnemyWithSethTaskTemplate() = default;
    /// It lasts as long as the attack on that cell.
    ScareEnemyWithSethTaskTemplate(const SocietyContext& attacker, std::string_view attackReason,
                                   const CellContext& cell);

    TaskTemplate CreateTemplate() override;

    /// In maat.
    static float ScareCost();
    /// For every attack that has been fought or called off: if it was scared, the scare ends and is paid.
    static void Settle(CellContext& cell);

private:
    /// False when the cell's attackers were not scared.
    static bool Lift(CellContext& cell);
    std::string Description(const CellTaskContext& task) const;

    int _duration = 1;
    std::string _attackReason;

    BOOST_DESCRIBE_CLASS(ScareEnemyWithSethTaskTemplate, (SocietyKind), (), (), (_duration, _attackReason))
};

/// Seth's curse on a neighbour: its people dwindle, and near the city its warriors too.
class SethCurseTaskTemplate : public SocietyKind {
public:
    static constexpr std::string_view TaskName = "task_seth_curse_society_name";
    static constexpr float CurseValue = 110; // percent of their growth

    SethCurseTaskTemplate() = default;
    SethCurseTaskTemplate(const SocietyContext& society, const CellContext& cell);

    TaskTemplate CreateTemplate() override;

    static std::string GetDescription(bool active, const CellContext& cell);

private:
    void RemoveWarrion() const;

    bool _modifyCellPopulation = false; // a region has people of its own

    BOOST_DESCRIBE_CLASS(SethCurseTaskTemplate, (SocietyKind), (), (), (_modifyCellPopulation))
};
