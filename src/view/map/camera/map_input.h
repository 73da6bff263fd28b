#pragma once

#include "view/map/camera/map_camera.h"

#include <QQuickItem>

/// The player's hand on the map: a drag pans, the wheel and two fingers zoom, and a press that stays about where it is
/// taps the ground. What lies on the land is a child: a press there is its own until it becomes a drag.
class MapInput : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MapCamera* camera MEMBER _camera REQUIRED)
public:
    explicit MapInput(QQuickItem* parent = nullptr);

protected:
    void mousePressEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    bool childMouseEventFilter(QQuickItem* child, QEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;
    void itemChange(ItemChange change, const ItemChangeData& data) override;
    /// Counts the fingers in the whole window: one of a pinch may lie on a card. Once there are two, nobody else
    /// hears of them until all are up.
    bool eventFilter(QObject* watched, QEvent* event) override;

private:
    bool MayDrag() const;
    /// Of the left button or a finger, here or on a child.
    void Press(const QSinglePointEvent& event);
    void Move(const QSinglePointEvent& event);
    /// Whether it has left its place.
    bool IsDrag(const QSinglePointEvent& event) const;
    void MoveCamera(QPointF from, QPointF to) const;
    void ZoomIn(float degrees) const;
    /// At once: the game's next step would be too late for a hand that the screen follows more often.
    void Follow() const;
    /// Two fingers zoom; the one that is left moves the map on.
    void Pinch(const QList<QEventPoint>& fingers);

    MapCamera* _camera = nullptr;
    QPointF _pressPlace, _lastMousePos;
    bool _isTap = false;       // the press has not left its place
    bool _mouseDrag = false;   // the map moves with it
    bool _dragDisabled = true; // unless the map is pressed and may be moved
    bool _isPinch = false;     // these fingers have been two
    double _mouseUpAt = -1;
    qreal _spread = 0; // between two fingers
};
