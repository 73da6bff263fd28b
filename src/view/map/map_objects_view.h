#pragma once

#include "view/map/map_object_view.h"
#include "view/map/map_scene.h"

/// All that can be built on both maps, and where each thing finds room.
class MapObjectsView : public ContextView {
    Q_OBJECT
public:
    explicit MapObjectsView(QObject* parent = nullptr);

    void ActualizeMapObjects();
    /// What stands on that map now.
    QList<Sprite> Sprites(const MapContext& map, const Terrain& terrain, const Bearing& bearing);

signals:
    void refreshed();
    void wonderAppears(QPointF place);

private:
    struct OnMap {
        std::vector<std::shared_ptr<MapObjectView>> Views;
        QList<QPointF> Stands;
    };

    void Add(const MapContext& map);

    std::map<const MapContext*, OnMap> _maps;
    std::map<const MapObjectView*, QPointF> _sites; // once found, for good
};
