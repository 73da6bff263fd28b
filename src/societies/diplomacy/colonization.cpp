/*
 * Turns a society that is not yet colonized into a controlled one once settlers have worked on its
 * cell for long enough. CreateTemplate takes the length of the task from the threat level and
 * hangs Colonize on a triggered ability. The same description function words both the offer and
 * the running task.
 */
#include "societies/diplomacy/colonization.h"

#include "events/engine/globals.h"
#include "events/world/economy/inefficiency.h"
#include "societies/society_context.h"
#include "tasks/task_kind.h"
#include "world/resource_texts.h"

template const ClassInfo& ClassOf<ColonizeSocietyTaskTemplate>();

namespace {

/// Each further region lowers what all of them bring.
float ShareWithOneMoreRegion()
{
    if (Global::GameParamSelected("company_sandbox"))
        return Global::GlobalsEvent().InefficiencyModifier; // nothing, until the dues are known
    return GameContext::Current().GetEvent<Events::Inefficiency>()->GetDebuffModifier(1);
}

}

int ColonizeSocietyTaskTemplate::GetDuration(const CellContext& cell)
{
    // A threat level of 0 takes 3 turns, one of 4 takes 7.
    return cell.ThreatLevel() + 3;
}

std::string ColonizeSocietyTaskTemplate::GetTaskDescription(bool active, const SocietyContext& society,
                                                            const CellContext& cell)
{
    // The dues are scaled as if this region already counted among the player's, so the promise
    // allows for the loss it causes. An empty list drops the whole sentence about income.
    const std::string dues = ResourceTexts::List(
        "+", ResourceTexts::Shown(society.CollectResourcesFromAllTasks(true), ShareWithOneMoreRegion()));
    const std::string income = dues.empty() ? "" : LM("dialogue_join_society_message_income_taxes", dues);
    // A running task shows the turns it has left; before it starts, or if it is not found on the
    // cell, the full duration stands in.
    const auto task = active ? cell.FindTask(TaskName) : nullptr;
    const std::string turns = Global::GetTurnsLeftString(task ? task->TurnsLeft() : GetDuration(cell));
    return active ? LM("ability_society_colonize_active", income, turns)
                  : LM("ability_society_colonize_begin", income, turns);
}

void ColonizeSocietyTaskTemplate::Colonize() const
{
    SocietyContext& society = Neighbour();
    // The record, the control type and the goodwill change first, so that UpdateCellResources
    // works on the society as it will be from now on.
    society.Record()->NonColonized = false;
    society.SetControlType(SocietyControlType::Controlled);
    society.PlayerRelationship().SetLevelSilent(BestGoodwill);
    society.UpdateCellResources(Cell());
    UserInterfaceProvider::AddNotification(Cell(), "icon_legs", "menu_green",
                                           LM("ability_society_colonize_notification", Global::GetRegionName(_cellId)));
}

TaskTemplate ColonizeSocietyTaskTemplate::CreateTemplate()
{
    // The closures below run after this method has returned, so they share ownership of the kind.
    // The ability asks for NonColonized, which Colonize clears, so it does not take effect twice.
    const auto kind = Shared(this);
    return TaskTemplate()
        .Name(TaskName)
        .Complexity(GetDuration(Cell()))
        .DynamicText(
            [kind](CellTaskContext&, CellContext& cell) { return GetTaskDescription(true, kind->Neighbour(), cell); })
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_legs",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_negotiation"})
        .AssignRule()
        .TriggeredAbility({.Condition = [kind](CellContext&) { return kind->Neighbour().NonColonized(); },
                           .Effect = ActionOnResolveEffect([kind](CellContext&) { kind->Colonize(); })});
}
