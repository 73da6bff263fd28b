/*
 * Turns mouse, wheel and touch events into camera moves and taps on the ground. Mouse events reach
 * Press() and Move() either through the item's own handlers or, for a child, through
 * childMouseEventFilter(). Touches pass eventFilter() on the window first, which hands them to
 * Pinch() once two fingers are down. Both paths share _dragDisabled and MapPointer's Zooming, so
 * that a pinch and a drag do not work against each other. Pans and zooms change CameraScripts
 * first, and Follow() then copies its pose to the camera.
 */
#include "view/map/camera/map_input.h"

#include "core/settings/global_state.h"
#include "core/map_view.h"
#include "view/map/camera/camera_scripts.h"
#include "view/map/map_geometry.h"
#include "shell/common/map_pointer.h"

#include <QQuickWindow>

// Compared with a squared length, so it means a way of about 4.5 pixels.
static constexpr qreal SquaredDragDistance = 20; // pixels
static constexpr double RestAfterRelease = 0.1;  // seconds
static constexpr float DegreesPerPinchedPixel = 0.5f, DegreesPerNotch = 2.5f;

static bool MayZoom()
{
    return !MapPointer::Instance().CameraMoveLocked && !MapViewController::Instance().WonderAnimationActive;
}

MapInput::MapInput(QQuickItem* parent) : QQuickItem(parent)
{
    setAcceptedMouseButtons(Qt::LeftButton);
    // Without this childMouseEventFilter() is not called, and a drag that begins on a child could
    // not move the map.
    setFiltersChildMouseEvents(true);
}

bool MapInput::MayDrag() const
{
    return !GlobalState::Instance().DragWithJoystick() && CameraScripts::Instance().IsFree()
           && RoutineRunner::Instance().Now() - _mouseUpAt >= RestAfterRelease;
}

void MapInput::mousePressEvent(QMouseEvent* event)
{
    Press(*event);
}

void MapInput::mouseMoveEvent(QMouseEvent* event)
{
    Move(*event);
}

void MapInput::mouseReleaseEvent(QMouseEvent* event)
{
    if (event->button() != Qt::LeftButton)
        return;
    _mouseUpAt = RoutineRunner::Instance().Now();
    // Stays so until the next Press() asks MayDrag() again.
    _dragDisabled = true;
    if (!_isTap)
        return;
    const MapPointer& pointer = MapPointer::Instance();
    pointer.HideAllTooltips();
    pointer.GroundTapped(float(event->scenePosition().x()), float(event->scenePosition().y()));
}

bool MapInput::childMouseEventFilter(QQuickItem* child, QEvent* event)
{
    const QEvent::Type type = event->type();
    if (type != QEvent::MouseButtonPress && type != QEvent::MouseMove && type != QEvent::MouseButtonRelease)
        return false;
    const auto& pointer = static_cast<const QSinglePointEvent&>(*event);
    // The press is only noted; the child still gets it, because the filter returns false.
    if (type == QEvent::MouseButtonPress)
        Press(pointer);
    else if (pointer.button() == Qt::LeftButton) // it comes up
        _dragDisabled = true;
    else if (type == QEvent::MouseMove && !_dragDisabled && !child->keepMouseGrab() && IsDrag(pointer)) {
        // From here on the moves and the release come to this item's own handlers.
        grabMouse(); // the child forgets its press
        Move(pointer);
        return true;
    }
    return false;
}

void MapInput::Press(const QSinglePointEvent& event)
{
    if (event.button() != Qt::LeftButton)
        return;
    _dragDisabled = !MayDrag();
    // A press during a pinch counts as a drag from the start, so its release taps nothing.
    _mouseDrag = MapPointer::Instance().Zooming;
    _isTap = !_mouseDrag;
    _pressPlace = _lastMousePos = event.scenePosition();
}

void MapInput::Move(const QSinglePointEvent& event)
{
    const QPointF place = event.scenePosition();
    if (IsDrag(event))
        _isTap = false;
    const QPointF way = place - _lastMousePos;
    // _lastMousePos stays as it is here, so small steps add up: two of 3 pixels in one direction
    // make 36, which is over 20, and the map then moves by all 6.
    if (!_mouseDrag && QPointF::dotProduct(way, way) <= SquaredDragDistance)
        return;
    const MapPointer& pointer = MapPointer::Instance();
    if (!_dragDisabled && !pointer.disableDrag && !pointer.Zooming) {
        if (!_mouseDrag)
            pointer.HideAllTooltips();
        MoveCamera(_lastMousePos, place);
    }
    _mouseDrag = true;
    // Kept up even while panning is forbidden, or the map would jump by the whole missed way
    // afterwards.
    _lastMousePos = place;
}

bool MapInput::IsDrag(const QSinglePointEvent& event) const
{
    const bool isFinger = event.deviceType() == QInputDevice::DeviceType::TouchScreen;
    return QLineF(_pressPlace, event.scenePosition()).length() > MapPointer::SlackOf(isFinger);
}

/// At the usual sensitivity the ground stays under the hand.
void MapInput::MoveCamera(QPointF from, QPointF to) const
{
    const auto groundAt = [this](QPointF point) {
        point.setY(std::max(point.y(), 0.0)); // above the window lies the sky
        return MapGeometry::Flat(_camera->GroundAt(point, MapGeometry::CellHeight));
    };
    CameraScripts& rig = CameraScripts::Instance();
    // Both points are found with the camera as it was before the move. If the hand goes from 100
    // to 110 on the ground, the rig goes back by 10.
    rig.SetPosition(rig.CurrentPosition()
                    + (groundAt(from) - groundAt(to)) * GlobalState::Instance().CameraMouseSensitive());
    Follow();
}

void MapInput::ZoomIn(float degrees) const
{
    CameraScripts& rig = CameraScripts::Instance();
    rig.SetCurrentZoom(rig.CurrentZoom() - degrees);
    Follow();
}

void MapInput::Follow() const
{
    _camera->SetPose(CameraScripts::Instance().CurrentPose());
}

void MapInput::wheelEvent(QWheelEvent* event)
{
    // A notch is 120 units of the wheel; a finer wheel that reports 60 zooms by 1.25 degrees.
    if (MayZoom())
        ZoomIn(DegreesPerNotch * float(event->angleDelta().y()) / int(QWheelEvent::DefaultDeltasPerStep));
}

void MapInput::itemChange(ItemChange change, const ItemChangeData& data)
{
    if (change == ItemSceneChange && data.window)
        data.window->installEventFilter(this);
    QQuickItem::itemChange(change, data);
}

bool MapInput::eventFilter(QObject* window, QEvent* event)
{
    const QEvent::Type type = event->type();
    if (type != QEvent::TouchBegin && type != QEvent::TouchUpdate && type != QEvent::TouchEnd
        && type != QEvent::TouchCancel)
        return false;
    const auto& touch = static_cast<const QTouchEvent&>(*event);
    QList<QEventPoint> fingers = touch.points();
    // The event still lists fingers that have just been lifted.
    fingers.removeIf([](const QEventPoint& point) { return point.state() == QEventPoint::Released; });
    if (fingers.size() > 1 && !_isPinch) {
        // Whatever the first finger has pressed or taken lets go.
        QTouchEvent cancel(QEvent::TouchCancel, touch.pointingDevice());
        QCoreApplication::sendEvent(window, &cancel);
        // Raised only after the cancel has been sent: that event passes through this filter too,
        // and its empty list of fingers would end the pinch at once.
        _isPinch = true;
    }
    if (!_isPinch)
        return false;
    Pinch(fingers);
    _isPinch = !fingers.isEmpty();
    event->accept();
    // A cancel goes on to the window, which has its own state to drop.
    return type != QEvent::TouchCancel;
}

void MapInput::Pinch(const QList<QEventPoint>& fingers)
{
    MapPointer& pointer = MapPointer::Instance();
    const bool wasZooming = std::exchange(pointer.Zooming, fingers.size() == 2);
    if (fingers.size() == 2) {
        const QPointF between = fingers[0].position() - fingers[1].position();
        const qreal before = std::exchange(_spread, std::hypot(between.x(), between.y()));
        // The first event of a pinch only measures, since _spread is still that of an earlier one.
        // After that, going from 200 to 220 pixels zooms in by 10 degrees.
        if (wasZooming && MayZoom())
            ZoomIn(DegreesPerPinchedPixel * float(_spread - before));
    } else if (fingers.size() == 1 && !_dragDisabled && !pointer.disableDrag) {
        if (fingers[0].state() == QEventPoint::Updated)
            MoveCamera(fingers[0].lastPosition(), fingers[0].position());
    } else if (fingers.isEmpty()) {
        // The window does not see the last finger go up, so no release handler would do this.
        _dragDisabled = true;
    }
}
