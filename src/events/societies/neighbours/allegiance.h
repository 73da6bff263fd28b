#pragma once

#include "core/base/ordered_map.h"
#include "events/engine/game_event.h"

class SocietyContext;

namespace Events {

/// The society of the event's cell joins the player and brings its stores. Near the city it dissolves into the
/// player's people; on the land map it becomes a part of the realm.
class SocietyJoined : public CountedEvent {
public:
    void Begin() override;
    void Step() override;

    void ShowDialog();
    void OnDialogBtnClick();

    std::string CellId, SocietyId;

private:
    void Join(SocietyContext& society, CellContext& cell);
    void TakeStores(SocietyContext& society);
    std::string MessageText(const SocietyContext& society) const;

    std::string _messageText, _notificationTooltipText;
    int _workersToAdd = 0;
    int _randomTurnsBonusModifier = 0; // their stores hold what they make in so many turns
    int _societyPopulation = 0, _societyCellsCount = 0;
    OrderedMap<std::string, float> _societyProductedResourcesPerTurn;

    BOOST_DESCRIBE_CLASS(SocietyJoined, (CountedEvent), (CellId, SocietyId, ShowDialog, OnDialogBtnClick), (),
                         (_messageText, _notificationTooltipText, _workersToAdd, _randomTurnsBonusModifier,
                          _societyPopulation, _societyCellsCount, _societyProductedResourcesPerTurn))
};

/// A society accepts the player's protection and pays tribute from now on.
class SocietyPatronized : public CountedEvent {
public:
    bool CanWeStart() override;
    void Begin() override;

    void ShowDialog();
    void OnDialogBtnClick();

    /// Both are set by whoever queues the run.
    std::string CellId, SocietyId;

private:
    int _societyPopulation = 0;
    OrderedMap<std::string, float> _societyProductedResourcesPerTurn; // the tribute
    std::vector<std::string> _societyCells;

    BOOST_DESCRIBE_CLASS(SocietyPatronized, (CountedEvent), (CellId, SocietyId, ShowDialog, OnDialogBtnClick), (),
                         (_societyPopulation, _societyProductedResourcesPerTurn, _societyCells))
};

}
