/*
 * Ties the camera to the stored pose and fills in the moves that the game rules call through
 * MapDragController. The constructor sets these callbacks and the destructor clears them; in
 * between, Step passes the pose of CameraScripts on to the camera.
 */
#include "view/map/camera/camera_view.h"

#include "core/game_context.h"
#include "core/game_controller.h"
#include "view/cells/cells_view.h"
#include "view/map/camera/camera_scripts.h"
#include "view/map/map_geometry.h"

static QPointF PositionOf(const CellContext& cell)
{
    return MapGeometry::Flat(MapGeometry::Of(cell).PlaceOf(cell));
}

/// On a map that the player has left there is nothing new to look at, unless the camera has to go there.
static Routine ReturnTo(MapDragController::Place place)
{
    CameraScripts& rig = CameraScripts::Instance();
    rig.SetCurrentZoom(place.Zoom);
    const QPointF target(place.X, place.Y);
    // Already there, the routine ends at once, without the move and rest of LookTo.
    if (rig.CurrentPosition() != target)
        co_await rig.LookTo(target, CameraScripts::LookingSpeed);
}

CameraView::CameraView(QObject* parent) : ContextView(parent)
{
    CameraScripts& rig = CameraScripts::Instance();
    _moves.MoveToCell = [&rig](std::string id, float seconds) {
        const CellContext& cell = GameContext::Current().GetCell(id);
        if (CellsView* cells = CellsView::Instance())
            cells->LeadTo(cell);
        return rig.LookTo(PositionOf(cell), seconds);
    };
    _moves.MoveToPlace = ReturnTo;
    // A jump takes no time, so the seconds are ignored.
    _moves.JumpToCell = [&rig](const CellContext& cell, float) { rig.SetPosition(PositionOf(cell)); };
    _moves.CurrentPlace = [&rig] {
        const MapCamera::Pose pose = rig.CurrentPose();
        return MapDragController::Place{pose.Rig.x(), pose.Rig.z(), pose.FieldOfView};
    };
    // Gives RestoreCamera a view to return to even before an effect has run.
    rig.SaveCamera();
    On(EffectQueue::Instance().RunningChanged, [&rig] {
        // Saved at the start of the queue and not at its end, so that it is the view from before
        // the effects moved the camera.
        if (EffectQueue::Instance().IsRunning())
            rig.SaveCamera();
    });
}

CameraView::~CameraView()
{
    // The controller is shared, and must not keep moves of a view that is gone.
    _moves.MoveToCell = nullptr;
    _moves.MoveToPlace = nullptr;
    _moves.JumpToCell = nullptr;
    _moves.CurrentPlace = nullptr;
}

void CameraView::lookToStartCell() const
{
    GameController::Instance().LookToStartCell();
}

void CameraView::Step(double)
{
    // SetPose ignores an unchanged pose, so a resting camera sends no signals.
    _camera->SetPose(CameraScripts::Instance().CurrentPose());
}
