/*
 * Runs the hunt on a cell. The effect replaces a running hunt with a new AnimalAttackTaskTemplate,
 * whose task raises the chance each turn, then rolls, and on a hit pays the bonus and removes the
 * animal. The chance lives in the template object, which the text and both turn abilities share
 * through one pointer. BusyWithAnimal is the common frame, also used for worship: it rests the
 * cell's other work and takes it up again when the task goes.
 */
#include "tasks/land/animals/hunting.h"

#include "core/settings/kept_text.h"
#include "events/engine/globals.h"
#include "tasks/land/hazards/hazard.h"
#include "tasks/task_kind.h"
#include "publisher/steam_wrapper.h"
#include "world/resource_texts.h"

template const ClassInfo& ClassOf<AnimalAttackTaskTemplate>();

namespace {

// Ends the tutorial mode, in which a roll is sure to succeed, and counts the kill. After 19 kills
// this one makes 20 and sets the achievement; later kills set it again.
void RecordKill(CellContext&)
{
    Events::Globals& globals = Global::GlobalsEvent();
    globals.TutorialKillAnimalMode = false;
    globals.WasAnimalKilled = true;
    if (++globals.KilledAnimals >= 20)
        SteamWrapper::SetAchievement("FINAL_ANIMAL_GRINDER");
}

}

TaskTemplate BusyWithAnimal(const std::string& taskName, const std::string& animalTaskName, std::string iconId,
                            std::string backgroundId, std::string workerAnimationId)
{
    // StopWork on assignment and ResumeWork on removal belong together: without the second, the
    // other work would stay stopped after the task is gone. The last ability removes the task once
    // the cell has no task named animalTaskName.
    return TaskTemplate()
        .Name(taskName)
        .WithParameters({.Endless = true,
                         .CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = std::move(iconId),
                         .TaskBackgroundId = std::move(backgroundId),
                         .WorkerAnimationId = std::move(workerAnimationId)})
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = Hazards::StopWork()})
        .RemovedRule({.Effect = Hazards::ResumeWork()})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = TargetSelector::NoTask(animalTaskName),
                           .Effect = RemoveTaskEffect(taskName)});
}

void AnimalAttackEffect::ResolveEffect()
{
    Cell().CancelTask(Cell().FindTask(_hunt.TaskName), false, true); // every hunt has this name
    TaskTemplate::CreateTaskFrom(std::make_shared<AnimalAttackTaskTemplate>(_hunt), Cell());
}

// Only one bonus is kept: food 10 and production 0 give 10 of "food", while equal values go to
// "production". With both at 0 the bonus text stays empty.
AnimalAttackTaskTemplate::AnimalAttackTaskTemplate(const Hunt& hunt)
    : _taskName(hunt.TaskName), _parentTaskName(hunt.ParentTaskName), _tooltipTextKey(hunt.TooltipTextKey),
      _attackCompletedText(hunt.AttackCompletedText), _iconId(hunt.IconId), _workerAnimationId(hunt.WorkerAnimationId),
      _attackChance(hunt.AttackChance), _bonusValue(std::max(hunt.FoodBonus, hunt.ProductBonus)),
      _bonusId(hunt.FoodBonus > hunt.ProductBonus ? "food" : "production"),
      bonusString(_bonusValue > 0 ? KeptText::Of("tooltip_onetime_income_if_success_text",
                                                 ResourceTexts::List("+", {{_bonusId, _bonusValue}}))
                                  : "")
{
}

TaskTemplate AnimalAttackTaskTemplate::CreateTemplate()
{
    const auto kind = Shared(this);
    // Removes the animal, not the hunt; the hunt then goes by the NoTask ability in
    // BusyWithAnimal.
    const CompoundEffect kill(
        {OneTimeBonusEffect({.TaskName = _taskName, .Resources = {_bonusId}, .Modificator = _bonusValue}),
         RemoveTaskEffect(_parentTaskName, {_attackCompletedText, _iconId, "menu_green"}),
         ActionOnResolveEffect(RecordKill)});

    // The chance must grow before it is rolled. From 40, the first roll is made against 45, which
    // is also the number that Text shows before that turn.
    return BusyWithAnimal(_taskName, _parentTaskName, "icon_bow", "work_blue", _workerAnimationId)
        .DynamicText([kind](auto&, auto&) { return kind->Text(); })
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = TargetSelector::Task(_parentTaskName),
                           .Effect = ActionOnResolveEffect([kind](auto&) { kind->IncrementAttackChance(); })})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = [kind](CellContext& cell) { return kind->RollForKill(cell); },
                           .Effect = kill});
}

std::string AnimalAttackTaskTemplate::GetAnimalAttackAdditionalChance()
{
    return LM("ability_attack_animals_chance_bonus", _additionalAttackChancePerTurn);
}

std::string AnimalAttackTaskTemplate::Text() const
{
    const int chance = NextChance(_attackChance);
    return LM(_tooltipTextKey, Global::GetColorByValue(chance, true), chance, GetAnimalAttackAdditionalChance(),
              LM(bonusString))
           + LM("tooltip_stop_production_text");
}

bool AnimalAttackTaskTemplate::RollForKill(const CellContext& cell) const
{
    // In the tutorial the kill is certain, so neither the animal, the workers nor the dice are
    // asked.
    if (Global::GlobalsEvent().TutorialKillAnimalMode)
        return true;
    return cell.HasTask(_parentTaskName) && cell.WorkersCount() > 0 && Global::Random(0, 101) < _attackChance;
}
