#pragma once

#include "view/map/map_scene.h"

/// Whoever has a scene for a TerrainItem: the running game, or the map editor.
class MapSceneSource : public ContextView {
    Q_OBJECT
    QML_ANONYMOUS
public:
    explicit MapSceneSource(QObject* parent = nullptr) : ContextView(parent) {}

    const MapScene& Scene() const { return _scene; }
    /// For the one who draws it.
    MapScene TakeScene()
    {
        const MapScene scene = _scene;
        _scene.Repaint = {};
        _scene.Other.reset();
        return scene;
    }

signals:
    void sceneChanged();
    /// Another map is shown, or the ground has come to rest after a change.
    void OnTerrainUpdated();

protected:
    MapScene _scene;
};
