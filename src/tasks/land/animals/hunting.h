#pragma once

#include "tasks/framework/effect.h"
#include "tasks/framework/task_template_source.h"

/// What is hunted, and what for.
struct Hunt {
    int AttackChance = 0;                  // in percent, at the start
    float FoodBonus = 0, ProductBonus = 0; // the greater one is paid
    std::string TaskName = "task_attack_animal_name";
    std::string ParentTaskName{}; // the animal
    std::string TooltipTextKey{};
    std::string AttackCompletedText{}; // a `KeptText`
    std::string IconId{}, WorkerAnimationId{};
};

/// Starts a hunt on the cell.
class AnimalAttackEffect : public Effect {
public:
    explicit AnimalAttackEffect(Hunt hunt) : _hunt(std::move(hunt)) {}

protected:
    void ResolveEffect() override;

private:
    Hunt _hunt;
};

/// The hunt. It goes on until the animal is killed, with a better chance at every turn.
class AnimalAttackTaskTemplate : public TaskTemplateSource {
public:
    AnimalAttackTaskTemplate() = default;
    explicit AnimalAttackTaskTemplate(const Hunt& hunt);

    TaskTemplate CreateTemplate() override;

    /// Tells how the chance grows.
    static std::string GetAnimalAttackAdditionalChance();
    /// The chance of the coming turn: it grows before it is tried.
    static int NextChance(int chance) { return chance + _additionalAttackChancePerTurn; }
    void IncrementAttackChance() { _attackChance += _additionalAttackChancePerTurn; }

private:
    static constexpr int _additionalAttackChancePerTurn = 5;

    std::string Text() const;
    bool RollForKill(const CellContext& cell) const;

    std::string _taskName, _parentTaskName, _tooltipTextKey, _attackCompletedText, _iconId, _workerAnimationId;
    int _attackChance = 0;
    float _bonusValue = 0;
    std::string _bonusId, bonusString; // the second a `KeptText`

    BOOST_DESCRIBE_CLASS(AnimalAttackTaskTemplate, (TaskTemplateSource), (), (),
                         (_taskName, _parentTaskName, _tooltipTextKey, _attackCompletedText, _iconId,
                          _workerAnimationId, _attackChance, _bonusValue, _bonusId, bonusString))
};

/// What hunting and worshipping an animal share: all other work of the cell rests, and it ends when the
/// animal or the last worker is gone.
TaskTemplate BusyWithAnimal(const std::string& taskName, const std::string& animalTaskName, std::string iconId,
                            std::string backgroundId, std::string workerAnimationId);
