/*
 * Keeps two standing watches over the land map, and neither ends by itself. ExpeditionManager
 * checks on each update whether an expedition is among unfriendly hosts or in unrest, and cancels
 * it. KillWorkerFromCursedLands rolls in each step for the explored cursed regions, and KillAround
 * picks the cell that loses a worker and lists it for the notification to lead to.
 */
#include "events/random/show_place.h"
#include "societies/society_context.h"
#include "societies/troubles/cell_states.h"
#include "tasks/land/exploring/expeditions.h"
#include "tasks/land/hazards/curses.h"

namespace Events {

/// Calls expeditions back from regions that have turned unfriendly or restless.
class ExpeditionManager : public GameEvent {
public:
    void Update() override
    {
        constexpr auto expedition = StrategicResourcesExpeditionTemplate::TaskName;
        for (CellContext* cell : GC().Varnu->CellsWithTask(expedition)) {
            const SocietyContext* hosts = SocietyContext::Of(*cell);
            // Anything less than friendly is enough; open hostility is not needed. A region
            // without an independent society is left to the unrest test alone.
            const bool isUnwelcome = hosts && hosts->IsIndependent() && !hosts->PlayerRelationship().IsFriendly();
            if (isUnwelcome || cell->HasTask(UnrestTaskTemplate::TaskName))
                cell->CancelTask(cell->FindTask(expedition), true, true);
        }
    }
    bool IsEnded() override { return false; }

    BOOST_DESCRIBE_CLASS(ExpeditionManager, (GameEvent), (), (), ())
};

/// Each turn somebody may die in a cursed region or next to it.
class KillWorkerFromCursedLands : public GameEvent {
public:
    void Step() override;
    bool IsEnded() override { return false; }
    void MoveTo() { ShowNextPlace(UI(), _targets); }

private:
    void KillAround(CellContext& cursed);

    std::vector<std::string> _targets;      // where somebody died this turn, still to be shown
    std::vector<std::string> _justExplored; // those that have had their one turn of grace

    BOOST_DESCRIBE_CLASS(KillWorkerFromCursedLands, (GameEvent), (MoveTo), (), (_targets, _justExplored))
};

void KillWorkerFromCursedLands::Step()
{
    _targets.clear();
    for (CellContext* cell : GC().Varnu->CellsWithTask(CursedLandsTaskTemplate::TaskName)) {
        const auto curse = cell->GetTask(CursedLandsTaskTemplate::TaskName)->Kind.As<CursedLandsTaskTemplate>();
        if (!curse || !cell->IsExplored())
            continue;
        // The first step that finds the region explored only puts it on the list; from the next
        // one on it rolls. Ids are not taken off again, so the grace is not repeated. With a
        // chance of 15, draws from 1 to 15 kill.
        if (!IsOneOf(cell->ID(), _justExplored))
            _justExplored.push_back(cell->ID());
        else if (Global::Random(1, 100) <= curse->ChanceToKillWorker())
            KillAround(*cell);
    }
}

void KillWorkerFromCursedLands::KillAround(CellContext& cursed)
{
    std::vector<CellContext*> cells = GC().GetNeighbours(cursed);
    cells.push_back(&cursed);
    // Each cell enters the draw once, however many workers it has: with 4, 0 and 1 workers, the
    // first and the last remain. One death at most comes from each cursed region in a step.
    std::erase_if(cells, [](const CellContext* cell) { return cell->WorkersCount() == 0; });
    // The random pick below needs at least one cell.
    if (cells.empty())
        return;
    CellContext& cell = *RandomElement(cells);
    cell.RemoveWorker();
    cell.InvokeKilled(this);
    GC().KillWorker();
    _targets.push_back(cell.ID());
    UI().AddNotification({.Icon = CursedLandsTaskTemplate::IconId,
                          .Background = "menu_red",
                          .Method = "MoveTo",
                          .Tooltip = "task_varnu_cursed_lands_kill_notification"});
}

}

template const ClassInfo& ClassOf<Events::ExpeditionManager>();
template const ClassInfo& ClassOf<Events::KillWorkerFromCursedLands>();
