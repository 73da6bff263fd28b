/*
 * Shows the building under construction and works as a holder for worker cards. The job is looked
 * up anew at each use instead of being kept, so a finished or replaced building is noticed at
 * once. Drops and removals both go through ChangeWorkers, and UpdateState turns the job into the
 * numbers and texts on display.
 */
#include "view/workers/current_building_view.h"

#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "shell/common/qt_text.h"
#include "shell/common/sprite_providers.h"
#include "view/workers/card_controller.h"

CurrentBuildingView::CurrentBuildingView(QObject* parent) : ContextView(parent)
{
    // _isBound still tells of the last update. When the job has just ended it is true for one more
    // round, which lets UpdateState clear it.
    On(Context::AnyChanged(), [this] {
        if (_isBound || Job())
            MarkDirty();
    });
}

BuildingTaskContext* CurrentBuildingView::Job()
{
    return GameContext::Current().CurrentBuilding();
}

bool CurrentBuildingView::Contains(QPointF place) const
{
    // Job is tested first: without a building the area accepts no drop, wherever the pointer is.
    return Job() && _area->contains(_area->mapFromScene(place));
}

bool CurrentBuildingView::ChangeWorkers(int by)
{
    BuildingTaskContext* job = Job();
    // Both a missing job and taking one from zero workers end at -1 and are refused.
    const int wanted = job ? job->WorkersCount() + by : -1;
    if (wanted < 0)
        return false;
    job->SetWorkersCount(wanted);
    // The count is read back, so a number the job did not accept is reported as a failure.
    return job->WorkersCount() == wanted;
}

bool CurrentBuildingView::AddWorker()
{
    return ChangeWorkers(1);
}

bool CurrentBuildingView::RemoveWorker()
{
    return ChangeWorkers(-1);
}

void CurrentBuildingView::press()
{
    if (Job() && Job()->WorkersCount() > 0)
        CardController::Instance()->OnStartMoving(*this, Look());
}

void CurrentBuildingView::UpdateState()
{
    const BuildingTaskContext* job = Job();
    _isBound = job != nullptr;
    _workers = job ? job->WorkersCount() : 0;
    if (!job)
        return;
    const Building& building = job->Building().Record();
    const BuildingLevel& level = job->Level();
    const CellContext* cell = job->Building().FirstCell();
    _picture = QUrl::fromLocalFile(FrescProvider::GetIcon(ToQt(building.ImageId)));
    _worker.Show({level.Animation, "", cell ? cell->CellLandType().WorkerBackground : "district_builder", ""});

    const float price = std::ceil(level.Price);
    // Rounded up, and an empty site is reckoned as if one worked there, which also avoids dividing
    // by zero: 100 left takes 34 turns with 3 workers and 100 with none.
    _turnsLeft = int(std::ceil(float(level.Complexity - job->Progress()) / float(std::max(_workers, 1))));
    // The total is rounded, not the price of one: at 1.5 each, 3 workers show -5, not -6.
    _production = _workers > 0 ? QString("<color=red>-%1</color>").arg(std::ceil(level.Price * float(_workers)))
                               : QString::number(price);
    _workersCount = level.Capacity > 1 ? QString("%1/%2").arg(_workers).arg(level.Capacity) : QString();
    _tooltip = ToQt(LM("workers_building_descr2", LM(building.Name))
                    + LM("workers_uni_progress", float(job->Progress()) * price, float(level.Complexity) * price)
                    + LM("workers_uni_duration", _turnsLeft) + LM("workers_uni_productivity", price)
                    + (level.Capacity > 1 ? "\n" + LM("workers_uni_limit", level.Capacity) : ""));
}
