#pragma once

#include "events/random/disasters/disaster.h"
#include "world/map.h"

namespace Events {

/// A sickness breaks out on one of the two maps. The event holds what all its sick cells share, and ends them all.
class RandomEpidemic : public Disaster {
public:
    /// The percent of its people that a sick region of the land map loses each turn.
    static constexpr int PopulationDebuff = 5;
    static constexpr int MaxSpreadsPerTurn = 3;

    /// It breaks out on this cell of the city.
    void StartedByCursedPlace(const CellContext& cell);
    /// Carries a sickness to another cell, unless enough have gone round this turn.
    void Spread(std::shared_ptr<CellTask> source, const CellContext& target);

    bool CanWeStart() override;
    void Begin() override;
    void Step() override;
    bool IsEnded() override;
    void End() override;

    void RunDialog();
    void ShowEvent();

    bool VarnuEpidemic = false;
    int QuarantineWorkersLost = 2;
    int HealChance = 10; // percent, for each turn of a cure

private:
    MapContext& StrickenMap() const;

    bool _startedByCursedPlace = false;
    std::vector<std::string> _needCells; // where it may break out
    std::string _selectedCellId;
    int _spreadsThisTurn = 0; // not saved: counted and cleared within one end of turn

    BOOST_DESCRIBE_CLASS(RandomEpidemic, (Disaster),
                         (RunDialog, ShowEvent, VarnuEpidemic, QuarantineWorkersLost, HealChance), (),
                         (_startedByCursedPlace, _needCells, _selectedCellId))
};

}
