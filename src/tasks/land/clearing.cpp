/*
 * Starts a timed clearing on a cell, which pays its resources once. ExterminateTaskEffect looks
 * its task name up in a table, builds a template object from the row and creates the task from
 * that object. The task locks the cell's resources when it is assigned and unlocks them when it is
 * removed. Its bonus effect is told the name of the task being cleared.
 */
#include "tasks/land/clearing.h"

#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<ExterminateTaskForOneTimeBonusTemplate>();

namespace {

/// What is cleared for resources. The texts and the name of the clearing are made from its key.
struct Clearing {
    std::string_view TaskName, Key;
    const char *IconId, *WorkerAnimationId, *WorkerBackgroundId;
    float Bonus;
    std::vector<std::string> Resources;
    int Duration;
};

// TaskName has to equal the name the effect carries, and Key is the middle of the text keys:
// "acacia" leads to task_exterminate_acacia_name, and from there to the active text and the
// notification.
const Clearing Clearings[] = {
    {"task_papyrus_name", "papyrus", "icon_harvest", "work_man_harvester_cotton", "", 4, {"production", "food"}, 4},
    {"task_acacia_name", "acacia", "icon_axe", "work_man_clearance", "", 12, {"production"}, 4},
    {"task_fertileglade_name",
     "fertileglade",
     "icon_harvest",
     "work_man_gathering",
     "district_thickets",
     8,
     {"food"},
     3},
    {"task_wildcereals_name", "wildcereals", "icon_harvest", "work_man_harvest", "district_foodfield", 8, {"food"}, 4},
};

/// The bonus once for each resource, as the texts of clearings want it.
LocalizationManager::Arguments BonusArguments(float bonus, const std::vector<std::string>& resources)
{
    // The parentheses ask for a count and a value: papyrus, with two resources, gives 4 and 4,
    // acacia gives a single 12.
    return LocalizationManager::Arguments(resources.size(), bonus);
}

}

void ExterminateTaskEffect::ResolveEffect()
{
    // The projection compares the TaskName column alone but finds the whole row. A name without a
    // row starts no clearing.
    const auto clearing = std::ranges::find(Clearings, _taskName, &Clearing::TaskName);
    if (clearing != std::end(Clearings)) {
        const std::string key = "task_exterminate_" + std::string(clearing->Key);
        const std::string notification = LocalizationManager::GetFormatted(
            key + "_notification", BonusArguments(clearing->Bonus, clearing->Resources));
        // The clearing's own name goes first, the name of the task to be cleared second.
        const auto kind = std::make_shared<ExterminateTaskForOneTimeBonusTemplate>(
            key + "_name", _taskName, clearing->IconId, "work_gold", clearing->WorkerAnimationId,
            clearing->WorkerBackgroundId, clearing->Bonus, notification, clearing->Resources);
        // The template has no field for the duration, so it is set on the new task itself: 4 for
        // papyrus, 3 for the fertile glade.
        TaskTemplate::CreateTaskFrom(kind, Cell(), [&](CellTask& task) { task.Complexity = clearing->Duration; });
    }
    GameContext::Current().NotifySubscribers();
}

ExterminateTaskForOneTimeBonusTemplate::ExterminateTaskForOneTimeBonusTemplate(
    std::string taskName, std::string parentTask, std::string iconId, std::string backgroundId,
    std::string workerAnimationId, std::string workerBackgroundId, float bonus, std::string notification,
    std::vector<std::string> resourceIds)
    : _taskName(std::move(taskName)), _parentTask(std::move(parentTask)), _iconId(std::move(iconId)),
      _backgroundId(std::move(backgroundId)), _resourceIds(std::move(resourceIds)),
      _workerAnimationId(std::move(workerAnimationId)), _bonus(bonus),
      _workerBackgroundId(std::move(workerBackgroundId)), _notification(std::move(notification))
{
}

TaskTemplate ExterminateTaskForOneTimeBonusTemplate::CreateTemplate()
{
    // The text callback holds the pointer from Shared(this) instead of a bare this, as it reads
    // the fields long after this method has returned. Lock and unlock belong together: without the
    // removed rule the cell would stay locked once the task is gone.
    return TaskTemplate()
        .Name(_taskName)
        .DynamicText(
            [kind = Shared(this)](CellTaskContext& task, CellContext& cell) { return kind->ActiveText(task, cell); })
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = _iconId,
                         .TaskBackgroundId = _backgroundId,
                         .WorkerAnimationId = _workerAnimationId,
                         .WorkerBackgroundId = _workerBackgroundId})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = LockCellResourcesEffect()})
        .RemovedRule({.Effect = UnlockCellResourcesEffect()})
        .TriggeredAbility({.Effect = OneTimeBonusEffect({.TaskName = _parentTask,
                                                         .Resources = _resourceIds,
                                                         .Modificator = _bonus,
                                                         .Notification = {_notification, _iconId, "menu_gold"}})});
}

std::string ExterminateTaskForOneTimeBonusTemplate::ActiveText(const CellTaskContext& task,
                                                               const CellContext& cell) const
{
    // Cuts the ending, so that task_exterminate_papyrus_name becomes
    // task_exterminate_papyrus_active_text. Without that ending rfind gives npos, and the whole
    // name is kept.
    const std::string key = _taskName.substr(0, _taskName.rfind("_name")) + "_active_text";
    auto arguments = BonusArguments(_bonus, _resourceIds);
    // The turns come after the bonuses, so their place depends on the number of resources: third
    // for papyrus, second for acacia.
    arguments.emplace_back(task.TurnsLeft());
    const std::string text = LocalizationManager::GetFormatted(key, arguments);
    return cell.CityCell() ? text + LM("tooltip_stop_production_text") : text;
}
