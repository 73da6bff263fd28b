#pragma once

#include "view/map/camera/map_camera.h"
#include "view/map/map_scene_view.h"

#include <QQuickFramebufferObject>

/// The scene of the map as the camera sees it. It keeps its picture until one of the two changes, so what moves over
/// it costs no ground. Without OpenGL it shows nothing.
class TerrainItem : public QQuickFramebufferObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MapSceneView* view MEMBER view REQUIRED)
    Q_PROPERTY(MapCamera* camera MEMBER camera REQUIRED)
public:
    explicit TerrainItem(QQuickItem* parent = nullptr);

    Renderer* createRenderer() const override;

    MapSceneView* view = nullptr;
    MapCamera* camera = nullptr;

protected:
    void componentComplete() override;
    QSGNode* updatePaintNode(QSGNode* before, UpdatePaintNodeData* data) override;
};
