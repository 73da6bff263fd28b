/*
 * Joins a scene, a camera and a photograph in one window. Input changes the scene or the camera,
 * their signals redraw the painted layers, and a timer drives what moves by itself. The scene is
 * held by reference and must outlive the window.
 */
#pragma once

#include "editor/map_picture.h"
#include "editor/window/editor_scene.h"
#include "view/map/camera/map_camera.h"

#include <QElapsedTimer>
#include <QQuickWindow>

class TerrainItem;

/// Shows a map, and hands keys and mouse to its tools.
class EditorWindow : public QQuickWindow {
public:
    EditorWindow(EditorScene& scene, QString exportFolder);

    /// Writes the picture of the map, named after it.
    bool Export();

protected:
    void resizeEvent(QResizeEvent* event) override;
    void timerEvent(QTimerEvent* event) override;
    void keyReleaseEvent(QKeyEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;
    void touchEvent(QTouchEvent* event) override;

private:
    MapCamera::Pose Overview() const;
    GroundPoint GroundAt(QPointF screen) const;
    QPolygonF OnScreen(std::span<const GroundPoint> points) const;
    MapPicture Photograph();
    void MoveBrush(GroundPoint place, bool paints);
    void TraceMarks();
    void PaintOnMap(QPainter& painter) const;
    void PaintPicture(QPainter& painter) const;
    void PaintLegend(QPainter& painter) const;

    EditorScene& _scene;
    QString _exportFolder;
    MapCamera _camera;
    TerrainItem* _terrain;
    QQuickItem *_overlay, *_panel;
    QElapsedTimer _clock;

    // Photograph runs when the script asks for it, so it has to put the pose and the tools back
    // afterwards.
    FakeMapScript _picture{[this] { return Photograph(); }};
    FakeMapZoomer _zoomer;
    bool _showsPicture = false;
    // The ground point that the middle button grabbed, or the last one the brush reached.
    GroundPoint _pointer;
    std::vector<std::vector<GroundPoint>> _tracedTriangles;
    QString _status;
};
