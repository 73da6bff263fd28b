#pragma once

#include "combat/combat_result.h"
#include "events/engine/game_event.h"

class SocietyContext;

namespace Events {

/// Announces the sea people, and sends one fleet after another until the game ends.
class SeaRaidersPrepare : public GameEvent {
public:
    void Begin() override;
    void Step() override;
    bool IsEnded() override { return false; }

    void Raid();
    void PauseRaid(int turns) { _nextRaidTurn += turns; }

private:
    /// Draws how long a fleet sails, and when the one after it sets out.
    void PlanRaid();

    int _nextRaidTurn = 0, _raidDuration = 0;

    BOOST_DESCRIBE_CLASS(SeaRaidersPrepare, (GameEvent), (Raid), (), (_nextRaidTurn, _raidDuration))
};

/// One fleet. While it sails, for the Duration that it was given, its crews can be bought off; then it attacks the
/// capital.
class SeaRaiders : public CountedEvent {
public:
    void Begin() override;
    void End() override;

    void ShowDialog();
    void Bribe();
    /// What a defeat costs.
    std::string GetDebuffText() const;

private:
    SocietyContext* FakeSociety() const;
    int GetAttackArmyCount() const;
    void OnCombatComplete(CombatResult result);

    int _army = 0;
    int _debuff = 30; // percent of the stores
    int _workers = 0;
    int _bribeBonus = 10, _bribeCost = 0, _bribeCostIncrement = 10;
    std::string _fakeSocietyId;

    BOOST_DESCRIBE_CLASS(SeaRaiders, (CountedEvent), (ShowDialog, Bribe), (),
                         (_army, _debuff, _workers, _bribeBonus, _bribeCost, _bribeCostIncrement, _fakeSocietyId))
};

}
