/*
 * Turns a key heard by the window into a click on the parent item. Each binding filters its
 * window's events and notes what its key did; RunFrame then clicks for the first binding that is
 * due and clears the notes of all.
 */
#include "shell/common/bind_key.h"

#include "shell/common/cursor_controller.h"

#include <QQuickWindow>

BindKey::BindKey(QQuickItem* parent) : QQuickItem(parent)
{
    _all << this;
    connect(this, &QQuickItem::windowChanged, this, [this](QQuickWindow* window) {
        if (window)
            window->installEventFilter(this);
    });
}

BindKey::~BindKey()
{
    _all.removeOne(this);
}

void BindKey::RunFrame()
{
    const auto due = std::ranges::find_if(std::as_const(_all), &BindKey::IsDue);
    QQuickItem* button = due == _all.cend() ? nullptr : (*due)->parentItem();
    // A locked binding loses its notes too, so a press that came to nothing does not click later.
    // The click waits until after this loop because its handler may destroy bindings.
    for (BindKey* binding : std::as_const(_all))
        binding->_wentDown = binding->_cameUp = false;
    if (button)
        QMetaObject::invokeMethod(button, "clicked");
}

bool BindKey::IsDue() const
{
    const bool isAsked = Event == GetKey ? _isHeld : Event == GetKeyDown ? _wentDown : _cameUp;
    return isAsked && !CursorController::Ignored && isVisible() && isEnabled()
           && parentItem()->property("interactable") != false && std::ranges::none_of(lockers, &QQuickItem::isVisible);
}

bool BindKey::eventFilter(QObject*, QEvent* event)
{
    const QEvent::Type type = event->type();
    if (type == QEvent::FocusOut) // another window will hear it come up
        _isHeld = false;
    if (type != QEvent::KeyPress && type != QEvent::KeyRelease)
        return false;
    if (const auto& key = static_cast<QKeyEvent&>(*event); key.key() == Key) {
        _isHeld = type == QEvent::KeyPress;
        if (_strokes.IsNew(key))
            (_isHeld ? _wentDown : _cameUp) = true;
    }
    // The event goes on, so other bindings of the same key hear it too.
    return false;
}
