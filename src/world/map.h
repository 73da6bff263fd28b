#pragma once

#include "core/base/json_fields.h"
#include "world/cell_context.h"

class IQueueLocker;
class WonderSettings;

/// A thing drawn on a map: a building, a herd, a wonder.
class MapObject : public Model {
public:
    std::string ID;
    bool IsVisible = false;

    BOOST_DESCRIBE_CLASS(MapObject, (Model), (ID, IsVisible), (), ())
};

/// One of the two maps; also the form of the map files.
class Map : public Model {
public:
    float BoundsX = 0, BoundsY = 0, ScaleX = 0, ScaleY = 0;
    std::vector<std::shared_ptr<Cell>> Cells;
    std::vector<std::shared_ptr<MapObject>> MapObjects;
    std::string Name;

    BOOST_DESCRIBE_CLASS(Map, (Model), (BoundsX, BoundsY, ScaleX, ScaleY, Cells, MapObjects, Name), (), ())
};

/// How a finished wonder comes into sight.
struct WonderUnveiling {
    bool WithEffect = false; // the camera comes close first
    bool CityMap = true;
    std::shared_ptr<IQueueLocker> Source{}; // among whose steps that plays
    const CellContext* Cell = nullptr;      // where the camera looks before
    bool PlaySound = true;
};

/// Keeps whether the object is to be seen and passes on to its view how it comes and goes.
/// Without a view only the record changes.
class MapObjectContext : public Context {
public:
    explicit MapObjectContext(std::shared_ptr<MapObject> object) : _object(std::move(object)) {}

    Guid ModelID() const override { return _object->ModelID(); }
    const std::string& ID() const { return _object->ID; }
    bool IsVisible() const { return _object->IsVisible; }
    void SetIsVisible(bool value);

    void Show();
    void Hide(std::shared_ptr<IQueueLocker> locker = nullptr);
    void HideImmediately(std::shared_ptr<IQueueLocker> locker = nullptr) { Hide(std::move(locker)); }
    /// With `onlyChild` just that part of the picture; "" or "all" shows it whole.
    void ShowImmediately(std::string_view onlyChild = "", bool withDelay = false, bool instantly = false);

    Signal OnShow;
    SignalOf<std::shared_ptr<IQueueLocker>> OnHide;
    SignalOf<bool> OnShowIm, OnHideIm; // whether instantly
    SignalOf<std::string_view> OnShowChild;
    /// A wonder has got its look.
    SignalOf<const WonderSettings&, const WonderUnveiling&> OnWonderApplied;
    bool SoundPlayed = false;

private:
    std::shared_ptr<MapObject> _object;
};

class MapContext : public Context {
public:
    explicit MapContext(std::shared_ptr<Map> map);

    Guid ModelID() const override { return _map->ModelID(); }
    const std::string& Name() const { return _map->Name; }
    float BoundsX() const { return _map->BoundsX; }
    float BoundsY() const { return _map->BoundsY; }
    float ScaleX() const { return _map->ScaleX; }
    float ScaleY() const { return _map->ScaleY; }

    using Cells = std::vector<std::shared_ptr<CellContext>>;
    /// In map order.
    const Cells& GetAllCells() const { return _cells; }
    CellContext* FindCell(std::string_view id) const;
    /// Those that take part in a turn: with a worker or a task.
    Cells GetActiveCells() const;
    Cells GetCellsWithActiveTasks() const;
    Cells GetVisibleCells() const;
    /// In map order. The condition takes a `CellContext&`.
    std::vector<CellContext*> CellsWhere(auto condition) const
    {
        std::vector<CellContext*> cells;
        for (const auto& cell : _cells)
            if (std::invoke(condition, *cell))
                cells.push_back(cell.get());
        return cells;
    }
    /// The first of those, or null.
    CellContext* FindCellWhere(auto condition) const
    {
        for (const auto& cell : _cells)
            if (std::invoke(condition, *cell))
                return cell.get();
        return nullptr;
    }
    std::vector<CellContext*> CellsWithTask(std::string_view name) const;

    const std::vector<std::shared_ptr<MapObjectContext>>& MapObjects() const { return _objects; }
    /// In any letter case; null when the map has none of that id.
    MapObjectContext* FindMapObject(std::string_view id) const;

    void Turn();
    void TurnResources();

private:
    std::shared_ptr<Map> _map;
    std::vector<std::shared_ptr<MapObjectContext>> _objects;
    Cells _cells;
    std::unordered_map<std::string_view, CellContext*> _cellsById;
    std::unordered_map<std::string, MapObjectContext*> _objectsById; // in lower case
};
