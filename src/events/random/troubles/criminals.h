#pragma once

#include "events/campaign/ending/game_event_with_utils.h"

namespace Events {

/// How the player learns that a raid has despoiled a cell, and whose raid it was.
struct RaidNews {
    bool MoveCamera = false;
    bool PlayNegativeSound = true;
    bool WithNotification = false;
    bool ByPlayer = false;
};

/// A band robs one cell after another until it is caught. Food buys trackers, and production bolts.
class RandomCriminals : public GameEventWithUtils {
public:
    static constexpr int CatchRobbersBonus = 5, ReduceCrimeChanceBonus = 3;

    /// Leaves on the cell what raiders leave, whether a band is at large or not. Water, wadis and a cell that is
    /// despoiled already stay as they are.
    static void AddRobTask(CellContext& cell, RaidNews news = {});

    bool CanWeStart() override;
    void Begin() override;
    void Step() override;
    bool IsEnded() override { return _isBusted; }
    void End() override;

    void ShowEvent();
    void OnRobberedNotificationClick() { ShowCell(_lastRobberedCellId); }
    void MoveToRaidedCell() { ShowCell(_raidedCellId); }

private:
    bool CanInvestigate() const;
    bool CanBeware() const;
    void Investigate();
    void Beware();
    void RobCell();
    void ShowCell(std::string_view cellId);

    int _crimeChance = 0, _chanceToBeBusted = 0;
    bool _isBusted = false;
    int _currentFoodExpensions = 0, _currentProductExpensions = 0;
    std::vector<std::string> _robberedCells;
    std::string _lastRobberedCellId;
    std::vector<int> _possibleRobbersIndexes;
    int _currentCriminalIndex = 0;
    int _turnsToReward = 0; // who catches them within these is a detective
    std::string _raidedCellId;

    BOOST_DESCRIBE_CLASS(RandomCriminals, (GameEventWithUtils),
                         (ShowEvent, OnRobberedNotificationClick, MoveToRaidedCell), (),
                         (_crimeChance, _chanceToBeBusted, _isBusted, _currentFoodExpensions, _currentProductExpensions,
                          _robberedCells, _lastRobberedCellId, _possibleRobbersIndexes, _currentCriminalIndex,
                          _turnsToReward, _raidedCellId))
};

}
