/*
 * Builds the tasks that explore a cell, and the abandoned village that waits on one. Both kinds of
 * exploration share one recipe and differ in name, background and the need for a worker. Their
 * ability runs ExploreEffect, which turns the map to the cell, explores it and tells the player.
 */
#include "tasks/land/exploring/exploring.h"

#include "core/map_view.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/interface/user_interface_provider.h"
#include "tasks/land/nature/clearing.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<ExploreTaskTemplate>();
template const ClassInfo& ClassOf<StartExploringTaskTemplate>();
template const ClassInfo& ClassOf<AbandonedVillageTaskTemplate>();

namespace {

TaskTemplate Exploration(std::string_view name, bool needsWorker, std::string backgroundId)
{
    return TaskTemplate()
        .Name(name)
        .DynamicText([needsWorker](CellTaskContext& task, CellContext& cell) {
            // Without workers a task that needs them tells the player so instead of counting
            // turns. One that needs none shows the turns left at once.
            const bool waits = needsWorker && cell.WorkersCount() == 0;
            return waits ? LM("task_explore_text") : LM("ability_explore_inprogress_text", task.TurnsLeft());
        })
        .AssignRule({.WorkerRequired = needsWorker,
                     .Condition = [](CellTask&, CellContext& cell) { return !cell.IsExplored(); }})
        .WithParameters({.FinalEventId = "ExploreManager",
                         .TaskIconId = "icon_wedjat_blue",
                         .TaskBackgroundId = std::move(backgroundId),
                         .WorkerAnimationId = "work_man_exploring"})
        .TriggeredAbility({.Effect = ExploreEffect()});
}

std::string SearchText(const CellContext& cell)
{
    constexpr int Find = 8;
    // Beyond the city map danger makes the search longer: threat level 2 gives 3 + 2 = 5 turns,
    // while a city cell keeps the basic 3.
    const int turns = AbandonedVillageTaskTemplate::BasicExploreDuration + (cell.CityCell() ? 0 : cell.ThreatLevel());
    return LM("task_exterminate_abandonedvillage_text", Find, turns) + LM("tooltip_stop_production_text");
}

}

void ExploreEffect::ResolveEffect()
{
    CellContext& cell = Cell();
    // Has to be asked before Explore below, since afterwards the cell counts as explored and the
    // tutorial would get no event.
    if (!cell.IsExplored() && cell.ID() == Global::GetExploringCellForTutorial())
        GameEventController::Instance().AddEventToQueue("TutorialUnblockExplore");
    // The view moves even to a cell that is already explored; the return below only spares it a
    // second exploration and notification.
    MapDragController::Instance().LookTo(nullptr, cell);
    if (cell.IsExplored())
        return;
    cell.Explore();
    UserInterfaceProvider::AddNotification(cell, "icon_wedjat_blue", "menu_green",
                                           LM("notification_explore_done_text"));
}

TaskTemplate ExploreTaskTemplate::CreateTemplate()
{
    return Exploration(TaskName, true, "work_green").Complexity(_complexity);
}

TaskTemplate StartExploringTaskTemplate::CreateTemplate()
{
    // Sets no complexity, unlike the exploration above, so TaskTemplate's own default holds.
    return Exploration("task_start_explore_name", false, "work_gold");
}

TaskTemplate AbandonedVillageTaskTemplate::CreateTemplate()
{
    // The button asks for its text through a callback, so the turns in it follow the cell's
    // present threat level.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, auto&) { return LM("task_abandonedvillage_text"); })
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true,
                         .CancelableByImprovement = true,
                         .TaskIconId = "icon_hut",
                         .TaskBackgroundId = "work_green"})
        .ActivatedAbility({.Name = "ability_exterminate_abandonedvillage_name",
                           .DynamicText = [](const IEffectSource& ability) { return SearchText(*ability.Cell()); },
                           .Effect = ExterminateTaskEffect(TaskName)});
}
