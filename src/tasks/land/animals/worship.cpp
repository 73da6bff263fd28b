/*
 * Runs two kinds of worship on a cell. Worship of an animal raises its Relationship every turn and
 * then calls OnTrustGrown, which lowers Danger and shows a notification when a threshold is
 * crossed, and has the animal refresh what it gives. It shares the frame of BusyWithAnimal with
 * hunting, so it ends when the animal is gone. Worship for culture needs no animal: it locks a
 * resource of the cell, adds a fixed bonus to it, and unlocks it on removal.
 */
#include "tasks/land/animals/worship.h"

#include "events/engine/interface/user_interface_provider.h"
#include "tasks/land/animals/animals.h"
#include "tasks/land/animals/hunting.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<WorshipAnimalTemplate>();
template const ClassInfo& ClassOf<WorshipForCultureTask>();

namespace {

/// An animal grows calmer when its trust goes from below one value to above another.
struct TrustStep {
    // A row fits when the trust before is less than Below and the trust now is more than Above.
    // From 30 to 40 the second row fits and halves Danger; from 60 to 70 the third fits and clears
    // it. From 60 to 100 both the first and the third fit, so the best row must stand first.
    float Below, Above;
    float DangerLeft; // a share
    const char *HerdKey, *PredatorKey;
};

/// The first that fits counts.
constexpr TrustStep TrustSteps[] = {
    {100, 99, 0, "task_animal_relation_changed_best_text", "task_animal_relation_changed_best_text"},
    {33, 33, 0.5f, "task_goodanimal_relation_changed_neutral_text", "task_badanimal_relation_changed_neutral_text"},
    {66, 66, 0, "task_goodanimal_relation_changed_good_text", "task_badanimal_relation_changed_good_text"},
};

}

void WorshipTaskEffect::ResolveEffect()
{
    // The names change roles here: _taskName of this effect is the animal's task and becomes
    // _parentTaskName of the template, while _worshipTaskName becomes its _taskName.
    const auto kind = std::make_shared<WorshipAnimalTemplate>(_worshipTaskName, _taskName, _animalNameKey,
                                                              _notificationIconId, _badAnimal);
    Cell().CancelTask(Cell().FindTask(_worshipTaskName), false, true); // it may be for another animal
    // SourceTypeId and the price belong to the single task, not to the template, so they are
    // filled in as the task is created.
    TaskTemplate::CreateTaskFrom(kind, Cell(), [](CellTask& task) {
        task.SourceTypeId = "sacred_animals";
        task.Prices[AnimalsTaskTemplateHelper::WorshipBonusResourceType] = WorshipAnimalTemplate::WorshipBonusPerTurn;
    });
    GameContext::Current().NotifySubscribers();
}

WorshipAnimalTemplate::WorshipAnimalTemplate(std::string taskName, std::string parentTaskName,
                                             std::string animalNameKey, std::string notificationIconId, bool badAnimal)
    : _taskName(std::move(taskName)), _parentTaskName(std::move(parentTaskName)),
      _animalNameKey(std::move(animalNameKey)), _notificationIconId(std::move(notificationIconId)),
      _badAnimal(badAnimal)
{
}

TaskTemplate WorshipAnimalTemplate::CreateTemplate()
{
    const auto kind = Shared(this);
    const auto isTame = [kind](CellContext& cell) {
        return AnimalsTaskTemplateHelper::IsDomesticated(cell, kind->_parentTaskName);
    };
    const auto theyMeet = [kind](CellContext& cell) {
        return cell.WorkersCount() > 0 && cell.HasTask(kind->_parentTaskName);
    };
    // The callback gets the trust from before the change, which OnTrustGrown needs to tell whether
    // a threshold was crossed.
    const ChangeCharacteristicEffect winTrust(
        CharacteristicType::Relationship, _parentTaskName, RelationPerTurn, true,
        [kind](CellContext& cell, float before) { kind->OnTrustGrown(cell, before); });

    // Worship assigned to a tame animal is removed at once, and the RemovedRule of BusyWithAnimal
    // then lets the other work resume.
    return BusyWithAnimal(_taskName, _parentTaskName, "icon_maat", "work_brown", "work_man_worshiping")
        .DynamicText([kind](auto&, auto&) { return kind->Text(); })
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredOnAssign(), .Condition = isTame, .Effect = RemoveTaskEffect(_taskName)})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(), .Condition = theyMeet, .Effect = winTrust});
}

std::string WorshipAnimalTemplate::Text() const
{
    return LM("ability_animals_worship_inprogress_generic_tooltip_text",
              LM("ability_animals_worship_inprogress_tooltip_header_text", LM(_animalNameKey)),
              MathUtility::ToPlainText(WorshipBonusPerTurn), MathUtility::ToPlainText(RelationPerTurn))
           + LM("tooltip_stop_production_text");
}

void WorshipAnimalTemplate::OnTrustGrown(CellContext& cell, float before) const
{
    using enum CharacteristicType;
    // Used without a null check: theyMeet has found the animal before winTrust runs, and any other
    // caller must make sure of it too.
    const auto animal = cell.FindTask(_parentTaskName);
    const float now = animal->GetCharacteristic(Relationship);
    const auto step = std::ranges::find_if(
        TrustSteps, [&](const TrustStep& step) { return before < step.Below && now > step.Above; });
    // When no row fits, Danger stays and nothing is shown, but the animal is still told of the
    // change below.
    if (step != std::end(TrustSteps)) {
        animal->SetCharacteristic(Danger, animal->GetCharacteristic(Danger) * step->DangerLeft);
        UserInterfaceProvider::AddNotification(cell, _notificationIconId, "menu_green",
                                               LM(_badAnimal ? step->PredatorKey : step->HerdKey, LM(_animalNameKey)));
    }
    animal->Fire(TaskTimingPhase::OnSourceChanged); // what the animal gives follows its mood
}

TaskTemplate WorshipForCultureTask::CreateTemplate()
{
    const auto text = [kind = Shared(this)](auto&, auto&) {
        const std::string income = Global::GetIncomePerTurnString(kind->_cultureBonus, {kind->_resourceType});
        return LM("task_worship_rivergod_active_text", income) + LM("tooltip_stop_production_text");
    };
    // Takes the resource and the bonus as they are when the template is made, while the text reads
    // them from the kind each time. Changing them later would alter only the text.
    const ChangeModifierModifiersEffect raise(TaskName, {{_resourceType, {.AddModifier = _cultureBonus}}}, {"cells"});

    // The lock on assignment and the unlock in RemovedRule must name the same resource, or it
    // would stay locked after the task is gone.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText(text)
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true,
                         .CancelableWhenEmpty = true,
                         .CancelableByImprovement = true,
                         .TaskEffect = true,
                         .TaskIconId = _iconId,
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_worshiping"})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(),
                           .Effect = CompoundEffect({LockCellResourcesEffect({_resourceType}), raise})})
        .RemovedRule({.Effect = UnlockCellResourcesEffect({_resourceType})});
}
