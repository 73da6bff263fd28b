#include "view/hud/hand.h"

#include "core/rules/global.h"
#include "core/settings/info_wrapper.h"
#include "shell/common/map_pointer.h"

#include <QGuiApplication>
#include <QPointerEvent>

static constexpr int Tremble = 6; // pixels that a resting hand may move

Hand::Hand(QObject* parent) : ContextView(parent)
{
    qApp->installEventFilter(this);
}

void Hand::rest()
{
    _restPlace = _place;
    Change(_hasMoved, false);
}

bool Hand::isZooming() const
{
    return GameSession::IsRunning() && MapPointer::Instance().Zooming;
}

bool Hand::isOnPhone(int width, int height) const
{
    return InfoWrapper::IsMobile() && !InfoWrapper::IsTablet(width, height);
}

bool Hand::eventFilter(QObject* watched, QEvent* event)
{
    // Qt forgets a finger whose double tap nobody takes, and the second tap would never end.
    if (event->type() == QEvent::MouseButtonDblClick && _isFinger) {
        event->accept();
        return true;
    }
    const bool isPress = event->type() == QEvent::MouseButtonPress || event->type() == QEvent::TouchBegin;
    if ((!isPress && event->type() != QEvent::MouseMove) || !watched->isWindowType())
        return false;
    const auto* pointer = static_cast<QPointerEvent*>(event);
    Change(_isFinger, pointer->deviceType() == QInputDevice::DeviceType::TouchScreen);
    _place = pointer->points().first().scenePosition();
    if (isPress)
        emit pressed(_place);
    if (isPress || static_cast<QMouseEvent*>(event)->buttons())
        rest();
    else if ((_place - _restPlace).manhattanLength() > Tremble)
        Change(_hasMoved, true);
    return false;
}

void Hand::Step(double)
{
    Change(_areTooltipsOff, GameSession::IsRunning() && Global::Switches().DisableTooltips);
    Change(_areTooltipsOnTop, !GameSession::IsRunning() || !MapPointer::Instance().disableDrag);
}

void Hand::Change(bool& flag, bool value)
{
    if (std::exchange(flag, value) != value)
        emit changed();
}
