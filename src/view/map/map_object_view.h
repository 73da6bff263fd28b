#pragma once

#include "view/map/terrain/terrain_view.h"
#include "world/wonder.h"

class MapObjectContext;
struct WonderUnveiling;

/// One building, herd or wonder: whether it stands on the map by now, and how it looks. The record may be ahead of
/// it, as it comes and goes when the effect queue gets there.
class MapObjectView : public std::enable_shared_from_this<MapObjectView> {
public:
    /// What it asks of the map that it stands on.
    struct Stage {
        std::function<void()> Refresh;
        std::function<void(QPointF place)> HideCellView;
    };

    /// A wonder has a stand of its own and a width there; all else spreads over its cell.
    MapObjectView(MapObjectContext& object, const MapContext& map, std::optional<QPointF> stand, float width,
                  Stage stage);

    /// Catches up with the record, unless the queue is about to do so.
    void Actualize();

    const std::string& ID() const;
    bool IsShown() const { return _isShown; }
    const std::optional<QPointF>& Stand() const { return _stand; }
    /// Null for a wonder.
    const CellContext* Cell() const { return _cell; }
    /// Its id without the cell.
    const std::string& Name() const { return _name; }

    // Of a wonder
    std::string Picture() const;
    /// Of the picture, in world units.
    float Width() const;

private:
    void SetShown(bool isShown);
    void Change(bool isShown, bool instantly, EffectQueue::Locker locker = nullptr);
    void OnWonderApplied(const WonderSettings& settings, const WonderUnveiling& unveiling);
    static Routine PlayEffect(std::weak_ptr<MapObjectView> view, QPointF target, bool cityMap);
    void AskForSound();
    /// So much of a tomb has been built.
    float Built() const;

    MapObjectContext& _object;
    std::optional<QPointF> _stand;
    float _width; // of a high one
    Stage _stage;
    const CellContext* _cell = nullptr;
    std::string _name;
    WonderSettings _look;
    bool _isShown = false;
    bool _animating = false;
    std::vector<std::shared_ptr<const void>> _subscriptions;
};
