/*
 * Decides at short intervals whether the drag hint is shown over the start cell, and holds the
 * camera still while the tutorial asks for the drag.
 */
#include "view/workers/drag_hint_view.h"

#include "core/rules/global.h"
#include "events/progress/tutorial/tutorial_drag_worker_controller.h"
#include "shell/common/map_pointer.h"
#include "shell/common/qt_text.h"
#include "view/cells/cells_view.h"
#include "view/workers/card_controller.h"

static constexpr double DragHintDelay = 0.2;

void DragHintView::Step(double seconds)
{
    if (!GameSession::IsRunning())
        return;
    const auto& hint = TutorialDragWorkerController::Instance();
    // Written on every step of a running session, before the early return, so the lock is also
    // lifted when the hint ends and stays on while a card is held.
    MapPointer::Instance().CameraMoveLocked = hint.IsActive();

    const CardController* hand = CardController::Instance();
    if (!hint.IsActive() || (hand && hand->StartMove())) {
        // The wait starts afresh, so after a card is let go the hint needs another 0.2 seconds to
        // return.
        _sinceCheck = 0;
        return ShowTutorial(false);
    }
    if ((_sinceCheck += seconds) < DragHintDelay)
        return;
    _sinceCheck = 0;
    for (const CellView* cell : CellsView::Instance()->Cells())
        if (cell->Cell().ID() == Global::StartCell()) {
            _target = cell->World();
            _words = ToQt(LM(hint.Hint()));
            ShowTutorial(cell->Cell().WorkersCount() == 0);
        }
}

void DragHintView::ShowTutorial(bool show)
{
    if (std::exchange(_isShown, show) != show)
        MarkDirty();
}
