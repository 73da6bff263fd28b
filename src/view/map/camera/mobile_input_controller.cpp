/*
 * Turns the pull on a joystick into steady camera movement: drag() sets the knob, and Step() moves
 * the camera by it on each call until release() centres it.
 */
#include "view/map/camera/mobile_input_controller.h"

#include "core/settings/global_state.h"
#include "shell/common/map_pointer.h"
#include "view/map/camera/camera_scripts.h"

void MobileInputController::drag(QPointF place)
{
    constexpr qreal Travel = 0.4; // of its size
    if (!CameraScripts::Instance().IsFree())
        return;
    if (!std::exchange(_drag, true)) {
        _settingsSensetive = GlobalState::Instance().CameraKeyboardSensitive();
        MapPointer::Instance().HideAllTooltips();
    }
    const QPointF way = place / _size * TouchSensetive * _settingsSensetive;
    // Pulls longer than 1 are cut to 1. With a size of 100 and sensitivities of 1, a pull of 50
    // puts the knob at 20, and one of 200 at 40.
    _knob = way / std::max(std::hypot(way.x(), way.y()), 1.0) * _size * Travel;
    MarkDirty();
}

void MobileInputController::release()
{
    _drag = false;
    _knob = {};
    MarkDirty();
}

void MobileInputController::Step(double)
{
    if (const bool isOn = GlobalState::Instance().DragWithJoystick(); std::exchange(_isShown, isOn) != isOn)
        release();
    if (_drag)
        CameraScripts::Instance().MoveCamera(QPointF(_knob.x(), -_knob.y()) * MoveSpeed);
}
