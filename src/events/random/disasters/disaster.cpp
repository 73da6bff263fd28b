/*
 * Gives the events that strike cells their common means to draw targets as ids, turn percentages
 * into counts, ruin buildings and kill workers.
 */
#include "events/random/disasters/disaster.h"

#include "events/engine/event.h"
#include "tasks/improvements/buildings/ruins.h"

template const ClassInfo& ClassOf<Events::Disaster>();

namespace Events {

bool Disaster::HasExposedBuildings(const CellContext& cell)
{
    return !cell.HasSociety() && cell.HasAnyImprovement() && !cell.HasTaskEndsWith(Improvements::RuinSuffix)
           && !cell.ImprovementInProgress() && !cell.GetWonderTask();
}

std::vector<std::string> Disaster::DrawCells(std::vector<CellContext*> cells, int count)
{
    std::vector<std::string> ids;
    while (std::ssize(ids) < count && !cells.empty()) {
        const CellContext* drawn = RandomElement(cells);
        ids.push_back(drawn->ID());
        // The list is the function's own copy, so erasing the drawn cell keeps it from being
        // chosen twice.
        std::erase(cells, drawn);
    }
    return ids;
}

int Disaster::Toll::Of(int count) const
{
    // With 10 percent, least 1 and most 2, a count of 35 gives 3.5, then 3, then 2. A count of 0
    // is raised to 1 by the clamp and brought back to 0 by the outer min.
    return std::min(std::clamp(MathUtility::Floor(Percent * 0.01f * count), Least, Most), count);
}

void Disaster::Ruin(CellContext& cell, std::string_view improvementId)
{
    const auto building = improvementId.empty() ? cell.GetLastImprovement() : cell.FindTask(improvementId);
    if (building)
        FadeInTask(std::make_shared<ImprovementRuinedTaskTemplate>(GetImprovement(building->Name())), cell,
                   EventSoundType::TaskNegative);
}

void Disaster::KillWorkerOn(std::string_view cellId, GameEvent* killer)
{
    if (CellContext* cell = GC().FindCell(cellId); cell && cell->RemoveWorker())
        cell->InvokeKilled(killer);
    // Runs whether or not the cell had a worker to give up.
    GC().KillWorker();
}

void Disaster::ShowCell()
{
    if (CurrentCell())
        UI().MoveCameraTo(*CurrentCell());
}

}
