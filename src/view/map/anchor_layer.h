#pragma once

#include "view/map/camera/map_camera.h"

#include <QPointer>
#include <QQuickItem>

/// A point of the world on screen. Its children are laid out around its origin.
class AnchorItem : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVector3D world MEMBER world NOTIFY placeChanged)
    Q_PROPERTY(bool shown MEMBER shown NOTIFY placeChanged)
    Q_PROPERTY(bool raised MEMBER raised NOTIFY placeChanged)
    Q_PROPERTY(qreal reach MEMBER reach NOTIFY placeChanged)
    Q_PROPERTY(bool stays MEMBER stays NOTIFY placeChanged)
public:
    using QQuickItem::QQuickItem;

    QVector3D world;
    /// In place of `visible`, which the layer sets.
    bool shown = true;
    /// Lies over its neighbours; else the nearer one does.
    bool raised = false;
    /// Pixels from the origin to the farthest child: beyond that outside the window nothing is drawn.
    qreal reach = 300;
    /// Is there however far away, so that what lies inside the window can point to it.
    bool stays = false;

signals:
    void placeChanged();
};

/// Keeps its AnchorItems over their points. They are placed just before the window is drawn, so they never lag
/// behind the ground, and no binding runs while the camera moves.
class AnchorLayer : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MapCamera* camera READ Camera WRITE SetCamera NOTIFY cameraChanged)
public:
    using QQuickItem::QQuickItem;

    MapCamera* Camera() const { return _camera; }
    void SetCamera(MapCamera* camera);

signals:
    void cameraChanged();

protected:
    void itemChange(ItemChange change, const ItemChangeData& data) override;
    void updatePolish() override;

private:
    QPointer<MapCamera> _camera;
};
