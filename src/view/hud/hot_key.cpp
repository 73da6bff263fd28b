/*
 * Turns a key that goes down and comes up into one signal, sent by the topmost HotKey for that
 * key. Each item filters the events of its window and searches the item tree to learn whether it
 * is the topmost. The filter returns false throughout, so the key also travels on to others.
 */
#include "view/hud/hot_key.h"

#include <QQuickWindow>

const HotKey* HotKey::TopmostIn(const QQuickItem& item) const
{
    if (!item.isVisible() || !item.isEnabled())
        return nullptr;
    QList<QQuickItem*> children = item.childItems();
    std::ranges::stable_sort(children, {}, &QQuickItem::z);
    for (auto child = children.crbegin(); child != children.crend(); ++child)
        if (const HotKey* found = TopmostIn(**child))
            return found;
    const auto* listener = qobject_cast<const HotKey*>(&item);
    return listener && listener->_key == _key ? listener : nullptr;
}

HotKey::HotKey(QQuickItem* parent) : QQuickItem(parent)
{
    // An item has no window until it enters a scene, and gets null when it leaves one.
    connect(this, &QQuickItem::windowChanged, this, [this](QQuickWindow* window) {
        if (window)
            window->installEventFilter(this);
    });
}

bool HotKey::eventFilter(QObject* watched, QEvent* event)
{
    const bool goesDown = event->type() == QEvent::KeyPress;
    // The filter stays on a window that the item has left, so only events of the present one
    // count.
    if (watched != window() || (!goesDown && event->type() != QEvent::KeyRelease))
        return false;
    const auto* key = static_cast<QKeyEvent*>(event);
    if (PrintedKey(*key) != _key || !_strokes.IsNew(*key))
        return false;
    // Needed at both ends of the stroke: an item that is covered by another HotKey for this key
    // between press and release stays silent, and so does the newcomer.
    const bool isTopmost = TopmostIn(*window()->contentItem()) == this;
    // What came up while the key was down is not meant.
    if (std::exchange(_isDown, goesDown && isTopmost) && !goesDown && isTopmost)
        emit pressed();
    return false;
}
