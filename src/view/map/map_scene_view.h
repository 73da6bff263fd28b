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
    static MapScene BareScene(const MapContext& map);
    void UpdateStanding(MapScene& scene, const MapContext& map);
    void UpdateSprites();
    bool UpdateMarks();
    void PlayDistrictSound();
    const CellContext* NearestCell(QPointF place, bool onlyShown) const;
    /// While the player reads the loading screen; else his first way to that map would take more than a second.
    Routine PrepareOtherMap();
    /// The marker nearest to a wonder makes way while it appears.
    Routine HideCellView(QPointF place);

    MapViewController& _rules = MapViewController::Instance();
    TerrainView _terrain;
    CloudsView _clouds;
    MapObjectsView _objects;

    const MapContext* _map = nullptr;
    /// What the painting of a map shows. It is kept while the other map is shown.
    struct PaintedGround {
        QList<Estate> Estates;
        QRectF OutOfDate; // is repainted only together with the new ground, or the old one would be painted again
    };
    std::map<const MapContext*, PaintedGround> _grounds;
    std::weak_ptr<RunningRoutine> _preparation;
    bool _haveObjectsChanged = true, _haveCloudsChanged = true;
    std::optional<QPointF> _prevCameraPos;
    QString _hiddenCell;
};
