#pragma once

#include "shell/common/key_strokes.h"

#include <QQuickItem>

/// Lets a key click the button that it stands in.
class BindKey : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int key MEMBER Key REQUIRED)
    Q_PROPERTY(KeyEvent when MEMBER Event)
    /// While one of them is visible the key does nothing.
    Q_PROPERTY(QQmlListProperty<QQuickItem> lockers READ Lockers)
public:
    enum KeyEvent { GetKey, GetKeyDown, GetKeyUp }; // in each frame while it is held; as it goes down; comes up
    Q_ENUM(KeyEvent)

    explicit BindKey(QQuickItem* parent = nullptr);
    ~BindKey() override;

    /// Clicks at most one button.
    static void RunFrame();

private:
    QQmlListProperty<QQuickItem> Lockers() { return {this, &lockers}; }
    bool eventFilter(QObject* watched, QEvent* event) override;
    bool IsDue() const;

    static inline QList<BindKey*> _all;

    int Key = 0;
    KeyEvent Event = GetKeyDown;
    QList<QQuickItem*> lockers;
    KeyStrokes _strokes;
    bool _isHeld = false;
    bool _wentDown = false, _cameUp = false; // since the last frame
};
