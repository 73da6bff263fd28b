#pragma once

#include "core/base/ordered_map.h"
#include "events/engine/game_event.h"

namespace Events {

/// Base of the stories with which an expedition may come home. The story takes the place of its usual load.
class ExpeditionEvent : public GameEvent {
public:
    using Load = OrderedMap<std::string, float>; // by resource id

    /// Into the stores, with a notice that calls the event's `MoveCamera`.
    static void Unload(UIProxy ui, const CellContext& cell, const Load& load);
    static void ShowRegion(UIProxy ui, const CellContext* cell);

    /// Whether it may happen to an expedition of that region.
    virtual bool CanBeStarted(const CellContext&) { return true; }
    void Begin() final;
    void MoveCamera() { ShowRegion(UI(), CurrentCell()); }

protected:
    virtual void ComeHome(CellContext& cell) = 0;

    /// The usual load times the factor, in whole numbers.
    void UnloadShare(const CellContext& cell, float factor);
    /// The sound and the dialog. One without a picture shows the region, and how those who came home feel.
    void ShowEffect(EventDialog dialog, bool leadsToRegion = true);

    std::string _regionName;

    BOOST_DESCRIBE_CLASS(ExpeditionEvent, (GameEvent), (MoveCamera), (_regionName), ())
};

}
