#pragma once

#include "shell/common/key_strokes.h"

#include <QCoreApplication>
#include <QKeyEvent>
#include <QQuickItem>

/// While it is visible, no key reaches what lies behind a question. Escape still answers it, P takes a picture, and F5
/// saves what a yes might lose.
class KeyShield : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit KeyShield(QQuickItem* parent = nullptr) : QQuickItem(parent)
    {
        QCoreApplication::instance()->installEventFilter(this); // before the window and the item in focus hear it
    }

private:
    bool eventFilter(QObject*, QEvent* event) override
    {
        const QEvent::Type type = event->type();
        if (!isVisible()
            || (type != QEvent::KeyPress && type != QEvent::KeyRelease && type != QEvent::ShortcutOverride))
            return false;
        const int key = PrintedKey(*static_cast<QKeyEvent*>(event));
        if (key == Qt::Key_Escape || key == Qt::Key_P || key == Qt::Key_F5)
            return false;
        event->accept(); // or a shortcut would take it
        return true;
    }
};
