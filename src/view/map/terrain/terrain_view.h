#pragma once

#include "core/map_view.h"
#include "shell/common/context_view.h"
#include "view/map/terrain/terrain_data.h"

#include <QRectF>
#include <QVector3D>

#include <future>
#include <map>
#include <set>

class MapContext;

/// The ground of one map. What is handed out never changes: a patch makes a new one.
struct Terrain {
    std::shared_ptr<const TerrainData> Ground, Borders;

    explicit operator bool() const { return Ground != nullptr; }
    bool operator==(const Terrain&) const = default;
    /// The point of the world that lies there on the ground, or on the water over it.
    QVector3D SurfaceAt(QPointF place) const;
};

/// Reads the ground of both maps in the background and puts on it the patches that their cells ask for.
class TerrainView : public ContextView {
    Q_OBJECT
public:
    /// A change of the ground is heard when no other has followed for so many seconds.
    static constexpr double SettlingTime = 3;

    explicit TerrainView(QObject* parent = nullptr);
    ~TerrainView() override;

    /// Empty until all that the first picture needs has been read.
    Terrain Of(const MapContext& map) const;
    /// Brings all cells of the current map up to date.
    void ShowMap();
    /// From then on also while it is not shown.
    void KeepUpToDate(const MapContext& map);

    /// Starts the time anew after which the change is heard.
    void InvokeOnTerrainUpdated();
    /// Nothing is left to read.
    bool MapViewLoaded() const;

signals:
    void patched(const MapContext* map, QRectF area);
    void OnTerrainUpdated();

private:
    struct PatchLoad {
        CellContext* Cell;
        std::string TerrainId;
        std::future<std::optional<TerrainInfo>> Record;
    };

    void Step(double seconds) override;
    void Overgrow(CellContext& cell);
    void ActivateTerrainAsync(CellContext& cell);
    void TakeTerrains();
    void TakePatches();
    void CountDown(double seconds);

    MapViewController& _rules = MapViewController::Instance();
    std::map<const MapContext*, std::future<Terrain>> _reading;
    std::map<const MapContext*, Terrain> _terrains;
    std::vector<PatchLoad> _loads;
    std::set<const MapContext*> _keptUpToDate;
    std::map<const CellContext*, std::string> _landTypes; // as last seen
    bool _isOpen = false; // the first painting of the ground waits for all patches, or it would be done twice
    double _calledTimes = 0;
};
