#pragma once

#include "shell/common/key_strokes.h"

#include <QQuickItem>

/// Hears a key as it comes up. Of all that are visible and enabled only the one drawn last does, so one press does
/// one thing.
class HotKey : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int key MEMBER _key REQUIRED)
public:
    explicit HotKey(QQuickItem* parent = nullptr);

signals:
    void pressed();

protected:
    bool eventFilter(QObject* watched, QEvent* event) override;

private:
    const HotKey* TopmostIn(const QQuickItem& item) const;

    int _key = 0;
    KeyStrokes _strokes;
    bool _isDown = false;
};
