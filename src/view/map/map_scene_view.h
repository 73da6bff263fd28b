#pragma once

#include "view/map/sky/clouds_view.h"
#include "view/map/map_objects_view.h"
#include "view/map/map_scene_source.h"

/// The map that is shown: puts its ground, plants, buildings and clouds together as a scene, and lets the land under
/// the camera be heard.
class MapSceneView : public MapSceneSource {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString hiddenCell MEMBER _hiddenCell NOTIFY changed)
public:
    explicit MapSceneView(QObject* parent = nullptr);
    ~MapSceneView() override;

    const CloudsView& Clouds() const { return _clouds; }
    /// Smoke in the shape of a cell of this map, for whoever wants to show that something was built there.
    QList<Sprite> GetBuildingSmoke(const CellContext& cell) const;

private:
    void Step(double seconds) override;
    void SetMapContext(const MapContext& map);
    void UpdateStanding();
    void UpdateSprites();
    bool UpdateMarks();
    void PlayDistrictSound();
    const CellContext* NearestCell(QPointF place, bool onlyShown) const;
    /// The marker nearest to a wonder makes way while it appears.
    Routine HideCellView(QPointF place);

    MapViewController& _rules = MapViewController::Instance();
    TerrainView _terrain;
    CloudsView _clouds;
    MapObjectsView _objects;

    const MapContext* _map = nullptr;
    QRectF _patched; // is repainted only together with the new ground, or the old one would be painted again
    QList<Estate> _estates;
    bool _haveObjectsChanged = true, _haveCloudsChanged = true;
    std::optional<QPointF> _prevCameraPos;
    QString _hiddenCell;
};
