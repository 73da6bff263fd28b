/*
 * Listens to the events of the whole application and derives from them whether a finger or the
 * mouse is in use, whether the mouse has moved since it last rested, and whether a press is the
 * stray half of a double click. Stray presses are swallowed; the others are announced and travel
 * on. Step reads the tooltip settings from the game, and the flags report their changes through
 * Change.
 */
#include "view/hud/hand.h"

#include "core/rules/global.h"
#include "core/settings/info_wrapper.h"
#include "shell/common/glance.h"
#include "shell/common/map_pointer.h"

#include <QGuiApplication>
#include <QPointerEvent>
#include <QQuickWindow>

#include <algorithm>
#include <ranges>

static constexpr int Tremble = 6;               // pixels that a resting hand may move
static constexpr quint64 DoubleClickTime = 500; // milliseconds

/// The topmost item that would take the press, or null.
static QQuickItem* TargetIn(QQuickItem& item, QPointF place)
{
    // A clipping item cuts off its children as well, so a place outside it rules out the whole
    // branch. Without clipping, children may reach beyond their parent and are still searched.
    if (!item.isVisible() || !item.isEnabled() || (item.clip() && !item.contains(item.mapFromScene(place))))
        return nullptr;
    QList<QQuickItem*> children = item.childItems();
    // The sort must be stable: siblings of equal z keep their order, in which the later one is
    // drawn on top. Walking backwards then meets the topmost first.
    std::ranges::stable_sort(children, {}, &QQuickItem::z);
    for (QQuickItem* child : children | std::views::reverse)
        if (QQuickItem* target = TargetIn(*child, place))
            return target;
    return Hand::CanPress(item, place) ? &item : nullptr;
}

/// The other buttons order nothing; the right one may take away notice after notice.
static bool IsOfLeftButton(const QEvent& event)
{
    switch (event.type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
    case QEvent::MouseButtonRelease:
        return static_cast<const QMouseEvent&>(event).button() == Qt::LeftButton;
    default:
        return false;
    }
}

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

/// Texts accept the mouse too, but only for links.
bool Hand::CanPress(const QQuickItem& item, QPointF place)
{
    return item.acceptedMouseButtons().testFlag(Qt::LeftButton) && !item.inherits("QQuickText")
           && item.contains(item.mapFromScene(place));
}

bool Hand::IsStray(QQuickItem& window, const QMouseEvent& event)
{
    // Touches are neither judged nor remembered, so they leave _lastPress as it is.
    if (event.deviceType() == QInputDevice::DeviceType::TouchScreen)
        return false;
    QQuickItem* const target = TargetIn(window, event.scenePosition());
    const Press press{target, target ? target->property("text").toString() : "", event.scenePosition(),
                      event.timestamp()};
    // All three must hold: less than 500 ms, a small distance, and another target or other words
    // on the same one. A press 300 ms later on a button whose text has changed is stray; with the
    // same text it passes. A stray press is not remembered, so the next one is still compared with
    // the first.
    if (press.Time - _lastPress.Time < DoubleClickTime
        && QLineF(press.Place, _lastPress.Place).length() < MapPointer::SlackOf(false)
        && (press.Target != _lastPress.Target || press.Words != _lastPress.Words))
        return true;
    _lastPress = press;
    return false;
}

bool Hand::eventFilter(QObject* watched, QEvent* event)
{
    // Other events also come to a window that is half destroyed.
    if (auto* const window = IsOfLeftButton(*event) ? qobject_cast<QQuickWindow*>(watched) : nullptr) {
        if (event->type() == QEvent::MouseButtonPress) {
            // The verdict holds until the next press, so the release that follows a stray press is
            // swallowed too.
            _isStray = IsStray(*window->contentItem(), static_cast<QMouseEvent&>(*event));
            if (_isStray && GameSession::IsRunning()) // it still ends what is only shown
                Glance::Instance().End();
        }
        if (_isStray)
            return true;
    }
    // Qt forgets a finger whose double tap nobody takes, and the second tap would never end.
    if (event->type() == QEvent::MouseButtonDblClick && _isFinger) {
        event->accept();
        return true;
    }
    const bool isPress = event->type() == QEvent::MouseButtonPress || event->type() == QEvent::TouchBegin;
    // The window passes its events on to items, and this filter would see those as well; only the
    // window's own event counts.
    if ((!isPress && event->type() != QEvent::MouseMove) || !watched->isWindowType())
        return false;
    const auto* pointer = static_cast<QPointerEvent*>(event);
    Change(_isFinger, pointer->deviceType() == QInputDevice::DeviceType::TouchScreen);
    _place = pointer->points().first().scenePosition();
    if (isPress)
        emit pressed(_place);
    // Only a MouseMove can get here without being a press, which is what makes the cast to a mouse
    // event valid.
    const bool isHeld = !isPress && static_cast<QMouseEvent*>(event)->buttons();
    if (isHeld && QLineF(_place, _lastPress.Place).length() > MapPointer::SlackOf(false))
        _lastPress = {}; // no second click follows a drag
    // The distance is counted from the last rest and not from the last event, so slow movement
    // adds up. From there (3, 3) makes 6 and is still a tremble, (3, 4) makes 7 and is pointing.
    if (isPress || isHeld)
        rest();
    else if ((_place - _restPlace).manhattanLength() > Tremble)
        Change(_hasMoved, true);
    return false;
}

void Hand::Step(double)
{
    // IsRunning comes first in both lines, so in the menus the game's objects are not asked, and
    // tooltips are on and on top.
    Change(_areTooltipsOff, GameSession::IsRunning() && Global::Switches().DisableTooltips);
    Change(_areTooltipsOnTop, !GameSession::IsRunning() || !MapPointer::Instance().disableDrag);
}

void Hand::Change(bool& flag, bool value)
{
    // The flag has its new value before the signal goes out, so listeners read the new state.
    if (std::exchange(flag, value) != value)
        emit changed();
}
