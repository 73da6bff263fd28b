/*
 * Moves and zooms the camera by changing the state stored for each map in the game's UI state. The
 * direct setters write that state, and CurrentPose reads it back within its bounds. The routines
 * call the setters once a frame, so a running move shows as soon as the pose is next read.
 * SaveCamera and RestoreCamera bring the player back to an earlier view, on another map if need
 * be.
 */
#include "view/map/camera/camera_scripts.h"

#include "core/base/consts.h"
#include "core/game_context.h"
#include "shell/common/glance.h"
#include "shell/common/map_pointer.h"
#include "tasks/framework/effect_queue.h"
#include "view/map/map_scene.h"
#include "view/map/map_geometry.h"

#include <QtMath>

static double Now()
{
    return RoutineRunner::Instance().Now();
}

/// Over the capital, with the north at the top.
static std::shared_ptr<CameraState> FirstView(const MapContext& map)
{
    // A map without a capital opens over its first cell.
    const CellContext* capital = map.FindCell(Consts::Cells::Capital);
    const QVector3D place = MapGeometry(map).PlaceOf(capital ? *capital : *map.GetAllCells().front());
    auto state = std::make_shared<CameraState>();
    state->FieldOfView = 45;
    state->TargetPosition = {place.x(), 10, place.z()};
    return state;
}

CameraState& CameraScripts::State()
{
    const GameContext& game = GameContext::Current();
    const MapContext& map = game.GetCurrentMapContext();
    // Asking for the state also records which map is shown.
    game.Model().UIState->CurrentMapId = map.Name();
    return StateOn(map);
}

CameraState& CameraScripts::StateOn(const MapContext& map)
{
    std::shared_ptr<CameraState>& state = GameContext::Current().Model().UIState->CameraStates[map.Name()];
    // Other code reads three numbers of the position and four of the rotation by index, so a state
    // of another size is replaced. As `state` is a reference, the new view goes into the stored
    // states.
    if (!state || state->TargetPosition.size() != 3 || state->TargetRotation.size() != 4)
        state = FirstView(map);
    return *state;
}

float CameraScripts::YawOn(const MapContext& map)
{
    const std::vector<float>& rotation = StateOn(map).TargetRotation;
    // The rotation is a quaternion in the order x, y, z, w, turned about the vertical axis only.
    // With y and w both 0.707 the arc tangent is 45 degrees, and doubled it gives a yaw of 90.
    return qRadiansToDegrees(2 * std::atan2(rotation[1], rotation[3]));
}

MapCamera::Pose CameraScripts::CurrentPose() const
{
    // Held here, so that the bounds also count for a saved game.
    const MapContext& map = GameContext::Current().GetCurrentMapContext();
    const QSizeF bounds = MapGeometry(map).TerrainSize();
    const CameraState& state = State();
    const std::vector<float>& at = state.TargetPosition;
    return {{std::clamp(at[0], 0.f, float(bounds.width())), at[1], std::clamp(at[2], 0.f, float(bounds.height()))},
            YawOn(map),
            std::clamp(state.FieldOfView, MinZoom, MaxZoom)};
}

QPointF CameraScripts::CurrentPosition() const
{
    return MapGeometry::Flat(CurrentPose().Rig);
}

void CameraScripts::SetPosition(QPointF position)
{
    std::vector<float>& at = State().TargetPosition;
    at = {float(position.x()), at[1], float(position.y())};
    // Reads the position back through the bounds and stores the result. Otherwise a drag past the
    // edge would pile up, and the map would stand still until the same way had been dragged back.
    const QVector3D held = CurrentPose().Rig;
    at = {held.x(), held.y(), held.z()};
}

void CameraScripts::MoveCamera(QPointF delta)
{
    // Turns the screen's directions into the world's, so that right stays right at any yaw.
    const Bearing bearing(CurrentPose().Yaw);
    SetPosition(CurrentPosition() + delta.x() * bearing.Right + delta.y() * bearing.Ahead);
}

bool CameraScripts::IsFree() const
{
    const MapPointer& pointer = MapPointer::Instance();
    return !InMove() && !EffectQueue::Instance().IsRunning() && !pointer.disableDrag && !pointer.CameraMoveLocked
           && !pointer.Zooming;
}

void CameraScripts::SetCurrentZoom(float fieldOfView)
{
    State().FieldOfView = std::clamp(fieldOfView, MinZoom, MaxZoom);
}

Routine CameraScripts::MoveToPosition(QPointF target, float seconds)
{
    const QPointF from = CurrentPosition();
    // Longer times are cut to one second, so passing LookingSpeed, which is 5, takes exactly one.
    const double start = Now(), duration = std::clamp(seconds, 0.1f, 1.f);
    for (double share = 0; share < 1; share = (Now() - start) / duration) {
        // Starts and ends gently: at a quarter of the time about 16 percent of the way is done, at
        // half the time 50 percent.
        SetPosition(from + (target - from) * share * share * (3 - 2 * share));
        co_await NextFrame{};
    }
    // The loop ends without drawing the full share, so the exact end is set here.
    SetPosition(target);
}

Routine CameraScripts::LookTo(QPointF target, float seconds)
{
    // Stays set through the rest as well as the move, which keeps IsFree false for both.
    _inMove = true;
    co_await MoveToPosition(target, seconds);
    co_await Glance::Instance().Last(LookingDelay);
    _inMove = false;
    co_await NextFrame{};
}

Routine CameraScripts::Zoom(float zoomSpeed, bool zoomClose)
{
    const float from = CurrentZoom(), to = zoomClose ? MinZoom : MaxZoom;
    const double start = Now();
    // An even zoom: a speed of 2 is done in half a second.
    for (float share = 0; share < 1; share = float(Now() - start) * zoomSpeed) {
        SetCurrentZoom(std::lerp(from, to, share));
        co_await NextFrame{};
    }
    SetCurrentZoom(to);
}

Routine CameraScripts::Zoom(float zoomTime, QPointF target)
{
    co_await MoveToPosition(target, LookingSpeed);
    const double start = Now();
    while (Now() - start < zoomTime && !qFuzzyCompare(CurrentZoom(), MinZoom)) {
        const double before = Now();
        co_await NextFrame{};
        // A share of what is left, not of the whole way. With a zoomTime of 2, a frame of 0.02
        // seconds closes a tenth at first, but after one second each frame closes half. The cap at
        // 1 below keeps a long frame from overshooting.
        const double share = std::max(LookingSpeed * (Now() - before), (before - start) / zoomTime);
        SetCurrentZoom(std::lerp(CurrentZoom(), MinZoom, float(std::min(share, 1.0))));
    }
}

void CameraScripts::SaveCamera()
{
    _saved = {GameContext::Current().IsCurrentContextCityMap(), CurrentPosition(), CurrentZoom()};
}

void CameraScripts::RestoreCamera()
{
    if (!_saved)
        return;
    // The view is copied now, since a queue that starts later may save another one over it.
    EffectQueue::Instance().CallAfter([this, view = *_saved]() -> Routine {
        GameContext& game = GameContext::Current();
        if (!view.IsCity && game.UIState().State().MapButtonLocked)
            co_return;
        // The map is switched first, because zoom and position apply to the map that is shown.
        if (view.IsCity != game.IsCurrentContextCityMap())
            view.IsCity ? game.SwitchToCity() : game.SwitchToVarnu();
        SetCurrentZoom(view.Zoom);
        co_await LookTo(view.Position, LookingSpeed);
    });
}
