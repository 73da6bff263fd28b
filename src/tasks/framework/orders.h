#pragma once

class CellContext;
class CellTask;
class StrategicImprovementContext;

/// Why the people of a cell take no order. Of several reasons the first counts.
enum class OrderLock {
    None,
    NotOffered, // the cell does not show the task
    Mummies,
    Strangers, // the land is another society's
    NoWorker,
};

/// What is lost with work that ends before it is done.
enum class WorkLoss {
    None,
    Spending, // with a building site, a great work or a work of the region
    Load,     // with an expedition
};

/// What the player may tell his people to do. The screen and whoever else plays ask here; events are not bound by it.
namespace Orders {

/// What keeps the player from the buttons of a task; without a task, from the works of the region.
OrderLock LockOn(const CellContext& cell, const CellTask* task);
/// False for what lies in the fog, and for buildings and woodcutting where there is no place for them.
bool IsOffered(const CellContext& cell, const CellTask& task);
/// A region takes one strategic improvement, and keeps it.
bool IsOffered(const CellContext& cell, const StrategicImprovementContext& work);
bool CanUpgrade(const CellContext& cell, const StrategicImprovementContext& work);

bool SocietyAllowedBuild(const CellContext& cell);
bool SocietyAllowedExpedition(const CellContext& cell);

WorkLoss LossWith(const CellTask& work);
/// With the work under way on the cell, which any other work there would end.
WorkLoss LossOn(const CellContext& cell);
/// The work under way can be called off.
bool CancelsWithClick(const CellTask& task);

/// Sends an idle worker there; false when he is refused.
bool PlaceWorker(CellContext& cell);
/// One more can be taken in, or one sent away.
bool CanAddWorker();
bool CanKillWorker();

}
