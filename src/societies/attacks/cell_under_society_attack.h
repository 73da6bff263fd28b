#pragma once

#include "societies/attacks/ai_abilities.h"
#include "tasks/framework/task_template_source.h"

struct ActivatedAbilityParameters;

/// A society marches on a cell of the player. The task counts down its Complexity, which its creator may set, and
/// then starts the battle; it is called off when the attack has lost its sense.
class CellUnderSocietyAttack : public TaskTemplateSource {
public:
    static constexpr auto TaskName = "task_cell_under_society_attack_name";
    static constexpr int Countdown = 5;

    CellUnderSocietyAttack() = default;
    /// Both texts are finished ones; without a description it says who is marching.
    CellUnderSocietyAttack(const SocietyContext& societyAttacker, const CellContext& cell, AiAbilities::Starter outcome,
                           std::string ifLostText, std::string_view attackReason, std::string_view cancelledIconId,
                           std::string descriptionText = {});

    TaskTemplate CreateTemplate() override;
    bool CanRestore() const override;

    SocietyContext& Attacker() const;
    /// Whose countdown runs on the cell; null when nobody is coming.
    static const SocietyContext* MarchingOn(const CellContext& cell);
    const std::string& AttackReason() const { return _attackReason; }
    void CancelAttack(CellContext& cell) const;

private:
    std::string Text(const CellTaskContext& task, const CellContext& cell) const;
    void StartCombat(CellContext& cell) const;
    ActivatedAbilityParameters ScareButton();
    ActivatedAbilityParameters FindButton();

    std::string _societyAttackerId, _typeName = "AiAbilities", _methodName;
    std::string _ifLostText, _attackReason, _descriptionText, _cancelledIconId, _attackedCellId;

    BOOST_DESCRIBE_CLASS(CellUnderSocietyAttack, (TaskTemplateSource), (), (),
                         (_societyAttackerId, _typeName, _methodName, _ifLostText, _attackReason, _descriptionText,
                          _cancelledIconId, _attackedCellId))
};
