#pragma once

#include <QPointer>
#include <QQuickItem>

/// Hears the Escape key. Of all that are visible and enabled only the one drawn last does, so one press does one
/// thing.
class EscapeKey : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit EscapeKey(QQuickItem* parent = nullptr);

signals:
    void pressed();

protected:
    bool eventFilter(QObject* watched, QEvent* event) override;

private:
    bool _isDown = false;
};
