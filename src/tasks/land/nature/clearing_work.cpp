/*
 * Holds the kinds of work that clear a nature task. Three of them take the parent's name from
 * their creator and stand on a common base that locks the cell's resources while the work lasts;
 * they differ in what happens at the end: resources are paid, a worker bonus is given, or a roll
 * each turn decides. The other three are one-turn jobs with a fixed parent and leave the yields
 * unlocked. Names of tasks and keys of texts are derived from one another, so renaming a task also
 * changes the texts it looks for.
 */
#include "tasks/land/nature/clearing_work.h"

#include "core/base/random.h"
#include "tasks/land/nature/bounties.h"
#include "tasks/task_kind.h"

#include <cstring>

template const ClassInfo& ClassOf<ExterminateTaskForOneTimeBonusTemplate>();
template const ClassInfo& ClassOf<ExterminateTaskForVarnuBonusTemplate>();
template const ClassInfo& ClassOf<AddWorkerWithChanceTaskTemplate>();
template const ClassInfo& ClassOf<ExterminateGoodClayTaskTemplate>();
template const ClassInfo& ClassOf<ExterminateWildCerealsTemplate>();
template const ClassInfo& ClassOf<ExterminateWiseManagementTemplate>();

namespace {

/// Work that takes the place of the cell's own yields, and ends when the last worker leaves.
TaskTemplate InsteadOfYields(const std::string& name, TaskParameters parameters,
                             std::function<std::string(CellTaskContext&)> text)
{
    // Set here for all callers, whatever they passed in these two fields.
    parameters.CancelableWhenEmpty = parameters.TaskEffect = true;
    // Lock and unlock belong together: the unlocking runs on removal, so work that is abandoned
    // gives the yields back just as finished work does. The caller still has to add the assign
    // rule and the ability that brings the result.
    return TaskTemplate()
        .Name(name)
        .DynamicText([text = std::move(text)](CellTaskContext& task, CellContext&) {
            return text(task) + LM("tooltip_stop_production_text");
        })
        .WithParameters(std::move(parameters))
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = LockCellResourcesEffect()})
        .RemovedRule({.Effect = UnlockCellResourcesEffect()});
}

std::string WithoutName(const std::string& taskName)
{
    // Cuts at the last "_name", so "task_goodclay_name" becomes "task_goodclay". A name without it
    // comes back whole, since substr then takes everything.
    return taskName.substr(0, taskName.rfind("_name"));
}

std::string ActiveTextKey(const std::string& taskName)
{
    // Two tasks have texts under keys that do not follow from their names, so they are caught
    // before the general rule. That rule turns "task_exterminate_papyrus_name" into
    // "task_exterminate_papyrus_active_text".
    if (taskName == "task_clear_sand_land_name")
        return "task_varnu_sand_clearing_text";
    if (taskName == "task_clear_cursedplace_name")
        return "task_exterminate_cursedplace_active_text";
    return WithoutName(taskName) + "_active_text";
}

/// One turn of work. The name of the task and its text are made from the name of its parent.
TaskTemplate LastYield(const std::string& parentName, const char* resourceId, const char* iconId,
                       const char* backgroundId)
{
    static constexpr float ForTwoTurnsOfParent = 0.2f;
    // "task_goodclay_name" loses both ends and becomes "task_exterminate_goodclay". The parent's
    // name has to begin with "task_", because the first five characters are cut off unseen.
    const std::string key = "task_exterminate_" + WithoutName(parentName).substr(std::strlen("task_"));
    // Captures by copy, since the text is asked for long after this function has returned. The
    // resource is kept as a bare pointer, so callers have to pass a string literal.
    const auto text = [=](CellTaskContext& task, CellContext& cell) {
        const auto parent = cell.GetTask(parentName);
        // The halving is done in whole numbers, so an odd turn is lost: a Complexity of 7 counts
        // as 3 pairs and adds 0.6. If the parent is gone the addition is 0.
        const float bonus = ForTwoTurnsOfParent * static_cast<float>(parent ? parent->Complexity / 2 : 0);
        return LM(key + "_text", MathUtility::ToShortText(cell.Resource(resourceId).Productivity() + bonus),
                  task.TurnsLeft());
    };

    // Does not build on InsteadOfYields, so the cell goes on yielding during the work. The effect
    // gets the same factor as the text, and both have to change together.
    return TaskTemplate()
        .Name(key + "_name")
        .DynamicText(text)
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.CancelableWhenEmpty = true, .TaskIconId = iconId, .TaskBackgroundId = backgroundId})
        .TriggeredAbility({.Effect = OneTimeBonusEffect({.TaskName = parentName,
                                                         .Resources = {resourceId},
                                                         .Modificator = ForTwoTurnsOfParent,
                                                         .OnlyModificator = false,
                                                         .RemoveWorkers = true})});
}

}

// Nearly all parameters are strings, so two arguments in the wrong order still compile; check the
// order at each call.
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
    // The callbacks hold the kind through Shared(this) because they read its fields long after
    // this method has returned. A bare this would tie them to the lifetime of the caller's
    // pointer.
    return InsteadOfYields(_taskName,
                           {.TaskIconId = _iconId,
                            .TaskBackgroundId = _backgroundId,
                            .WorkerAnimationId = _workerAnimationId,
                            .WorkerBackgroundId = _workerBackgroundId},
                           [kind = Shared(this)](CellTaskContext& task) { return kind->ActiveText(task); })
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.Effect = [kind = Shared(this)] {
            // Built inside a callback and not along with the template, so the notice is put
            // together only when the effect is asked for. Passing the parent's name ties the
            // payment to the task that is being cleared.
            return OneTimeBonusEffect({.TaskName = kind->_parentTask,
                                       .Resources = kind->_resourceIds,
                                       .Modificator = kind->_bonus,
                                       .Notification = {kind->Notice(), kind->_iconId, "menu_gold"}});
        }});
}

std::string ExterminateTaskForOneTimeBonusTemplate::ActiveText(const CellTaskContext& task) const
{
    // The round brackets matter: they make one copy of the bonus for each resource. Papyrus, with
    // two resources, gives bonus, bonus, turns left, and the placeholders of the text have to
    // follow that order.
    LocalizationManager::Arguments arguments(_resourceIds.size(), _bonus);
    arguments.emplace_back(task.TurnsLeft());
    return LocalizationManager::GetFormatted(ActiveTextKey(_taskName), arguments);
}

std::string ExterminateTaskForOneTimeBonusTemplate::Notice() const
{
    // Amounts come first and icons after them: two resources at a bonus of 10 give 10, 10, icon,
    // icon. A text that needs no icons can leave the last ones out.
    LocalizationManager::Arguments found(_resourceIds.size(), _bonus);
    for (const std::string& id : _resourceIds) // for texts of what may have been anything
        found.emplace_back(Consts::Resource::ResourceToIcon(id));
    return LocalizationManager::GetFormatted(_notification, found);
}

ExterminateTaskForVarnuBonusTemplate::ExterminateTaskForVarnuBonusTemplate(std::string taskName, std::string parentTask,
                                                                           std::string iconId, std::string backgroundId,
                                                                           std::string workerAnimationId, int bonus,
                                                                           std::string notification)
    : _taskName(std::move(taskName)), _parentTask(std::move(parentTask)), _iconId(std::move(iconId)),
      _backgroundId(std::move(backgroundId)), _workerAnimationId(std::move(workerAnimationId)), _bonus(bonus),
      _notification(std::move(notification))
{
}

TaskTemplate ExterminateTaskForVarnuBonusTemplate::CreateTemplate()
{
    // Takes the name from the running task and captures nothing, so it does not need to keep the
    // kind alive.
    const auto text = [](CellTaskContext& task) { return LM(ActiveTextKey(task.Name()), task.TurnsLeft()); };

    // Unlike the gathering work, this one requires a worker. The effect is built along with the
    // template, which is enough because its values are fixed in the constructor.
    return InsteadOfYields(
               _taskName,
               {.TaskIconId = _iconId, .TaskBackgroundId = _backgroundId, .WorkerAnimationId = _workerAnimationId},
               text)
        .AssignRule({.WorkerRequired = true})
        .TriggeredAbility(
            {.Effect = WorkerBonusEffect(_bonus, _parentTask, false, {_notification, _iconId, "menu_gold"})});
}

AddWorkerWithChanceTaskTemplate::AddWorkerWithChanceTaskTemplate(std::string taskName, std::string parentTask,
                                                                 std::string iconId, std::string backgroundId,
                                                                 std::string workerAnimationId, int bonus, float chance)
    : _taskName(std::move(taskName)), _parentTask(std::move(parentTask)), _iconId(std::move(iconId)),
      _backgroundId(std::move(backgroundId)), _workerAnimationId(std::move(workerAnimationId)), _bonus(bonus),
      _chance(chance)
{
}

TaskTemplate AddWorkerWithChanceTaskTemplate::CreateTemplate()
{
    const auto text = [kind = Shared(this)](CellTaskContext& task) {
        // The chance is held as a share and shown as a percentage: 0.5 is printed as 50.
        return LM(ActiveTextKey(task.Name()), kind->_chance * 100, kind->_bonus);
    };
    // Compares the draw with a share, so _chance has to be 0.5 and not 50 for even odds.
    const auto theyAgree = [chance = _chance](CellContext&) { return Random::Instance().Rules.Value() < chance; };
    // A callback, so the text is made when the effect is needed. Only savages have a message of
    // their own; with any other parent an empty notification is passed.
    const auto welcome = [kind = Shared(this)] {
        const CellNotification joined{LM("task_savages_completed", kind->_bonus), "icon_savages", "menu_green"};
        const bool areSavages = kind->_parentTask == SavagesTaskTemplate::TaskName;
        return WorkerBonusEffect(kind->_bonus, kind->_parentTask, false, areSavages ? joined : CellNotification{});
    };

    // The work is endless, so a lucky roll is what completes it, and it then has to remove itself.
    // Without that removal the roll would be repeated on the next turn and could bring the bonus
    // again.
    return InsteadOfYields(_taskName,
                           {.Endless = true,
                            .TaskIconId = _iconId,
                            .TaskBackgroundId = _backgroundId,
                            .WorkerAnimationId = _workerAnimationId},
                           text)
        .AssignRule({.WorkerRequired = true})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = theyAgree,
                           .Effect = CompoundEffect({welcome, RemoveTaskEffect(_taskName)})});
}

TaskTemplate ExterminateGoodClayTaskTemplate::CreateTemplate()
{
    // The parent is named by a literal that has to equal GoodClayTaskTemplate::TaskName; otherwise
    // the lookup finds no parent and the text leaves out its share.
    return LastYield("task_goodclay_name", "production", "icon_bricks", "work_red");
}

TaskTemplate ExterminateWildCerealsTemplate::CreateTemplate()
{
    // The resulting name, task_exterminate_wildcereals_name, is also the one that Gathering makes
    // from its key "wildcereals", so the name alone does not tell the two kinds apart.
    return LastYield("task_wildcereals_name", "food", "icon_spike", "work_red");
}

TaskTemplate ExterminateWiseManagementTemplate::CreateTemplate()
{
    // Pays in culture, and its name becomes task_exterminate_wise_management_name; the underscore
    // inside the parent's name does no harm, since only the two ends are cut.
    return LastYield("task_wise_management_name", "culture", "icon_ankh", "work_green");
}
