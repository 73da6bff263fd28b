#pragma once

#include "view/map/map_object_view.h"
#include "view/map/estates/estate.h"

/// All that can be built on both maps, and what people have made of each cell.
class MapObjectsView : public ContextView {
    Q_OBJECT
public:
    explicit MapObjectsView(QObject* parent = nullptr);

    void ActualizeMapObjects(const MapContext& map);
    /// What stands on that map now.
    QList<Estate> Estates(const MapContext& map, const Terrain& terrain, const Bearing& bearing);

signals:
    void refreshed();
    void landUseChanged();
    void wonderAppears(QPointF place);

private:
    using LandUses = std::map<const CellContext*, LandUse>;
    struct OnMap {
        std::vector<std::shared_ptr<MapObjectView>> Views;
        LandUses Uses; // as last seen
    };

    void Add(const MapContext& map);
    void Step(double seconds) override;
    LandUses UsesOf(const MapContext& map);

    std::map<const MapContext*, OnMap> _maps;
    std::map<const CellContext*, std::pair<LandUse, Estate>> _laidOut;
};
