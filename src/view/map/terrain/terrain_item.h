#pragma once

#include "view/map/camera/map_camera.h"
#include "view/map/map_scene_source.h"

#include <QQuickFramebufferObject>

/// The scene of the map as the camera sees it. It keeps its picture until one of the two changes, so what moves over
/// it costs no ground. Without OpenGL it shows nothing.
class TerrainItem : public QQuickFramebufferObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MapSceneSource* view MEMBER view REQUIRED)
    Q_PROPERTY(MapCamera* camera MEMBER camera REQUIRED)
public:
    explicit TerrainItem(QQuickItem* parent = nullptr);

    /// For an item that is made without QML.
    void Show(MapSceneSource& source, MapCamera& eye);
    Renderer* createRenderer() const override;

    MapSceneSource* view = nullptr;
    MapCamera* camera = nullptr;

protected:
    void componentComplete() override;
    QSGNode* updatePaintNode(QSGNode* before, UpdatePaintNodeData* data) override;
};
