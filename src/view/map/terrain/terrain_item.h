#pragma once

#include "view/map/camera/map_camera.h"
#include "view/map/map_scene_source.h"
#include "view/map/terrain/kept_picture.h"

#include <QQuickFramebufferObject>
#include <QTimer>

class QSGGeometryNode;

/// The scene of the map as the camera sees it. Its picture is kept until the scene changes, and follows the camera for
/// as long as it covers the window; once the camera rests it is drawn again, as sharp as it can be. Without OpenGL the
/// item shows nothing.
class TerrainItem : public QQuickFramebufferObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MapSceneSource* view MEMBER view REQUIRED)
    Q_PROPERTY(MapCamera* camera MEMBER camera REQUIRED)
public:
    explicit TerrainItem(QQuickItem* parent = nullptr);

    /// For an item that is made without QML.
    void Show(MapSceneSource& source, MapCamera& eye);
    /// For a scene that has changed without a word.
    void DrawAnew();
    Renderer* createRenderer() const override;

    MapSceneSource* view = nullptr;
    MapCamera* camera = nullptr;

    // What the renderer goes by.
    QSize PixelSize() const;
    KeptPicture Picture;
    bool HasChanged = true, IsAtRest = false;
    /// The clouds go on drifting while nothing else moves. Without a graphics card that would keep a core busy.
    bool DriftsAtRest = false;

protected:
    void componentComplete() override;
    void itemChange(ItemChange change, const ItemChangeData& value) override;
    QSGNode* updatePaintNode(QSGNode* before, UpdatePaintNodeData* data) override;

private:
    void LayOut(QSGGeometryNode& picture) const;
    QVector3D SeenAt(QPointF point) const;
    bool SeesClouds() const;

    QTimer _rest, _drift;
};
