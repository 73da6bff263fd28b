#pragma once

#include "events/engine/game_event.h"

namespace Events {

class ExpeditionEvent;

/// The turning point of the expeditions of a region: one comes home with its load or with a story, and the next sets
/// out. It runs whenever the task of an expedition is completed.
class StrategicResourcesExpedition : public GameEvent {
public:
    /// For each turn on the way.
    static int FoodCost();
    /// Nothing bad happens to those from the regions of Varnu.
    static bool CanEndBadly(const CellContext& cell);
    /// Starts the expeditions of the region. They follow one another for as long as somebody works there.
    static void SendFirst(const CellContext& cell);
    /// One load that costs neither time nor food.
    static void SendFree(const CellContext& cell);
    /// One is about to leave, for the first time or again. Its people are at work, though no task shows it yet.
    static bool IsSettingOut(const CellContext& cell);

    void Begin() override;
    void MoveCamera();

    bool FirstRun = false, FreeMode = false;

private:
    /// False when nobody is left to set out again.
    bool ComeHome(CellContext& cell);
    /// Null for an uneventful journey.
    std::shared_ptr<ExpeditionEvent> DrawOutcome(const CellContext& cell);
    void Record(const CellContext& cell);

    BOOST_DESCRIBE_CLASS(StrategicResourcesExpedition, (GameEvent), (FirstRun, FreeMode, MoveCamera), (), ())
};

}
