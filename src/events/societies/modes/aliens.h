#pragma once

#include "combat/combat_result.h"
#include "events/engine/game_event.h"

class SocietyContext;

namespace Events {

/// Masters from the sky demand one tribute after another, until they are beaten. Duration is the turns left to pay,
/// and goes below 0 while a tribute is overdue.
class Aliens : public GameEvent {
public:
    static constexpr int InitAliensArmy = 10000, PyramidsBuildTurn = 205;
    static constexpr float TechCostModifierOnWin = 0.5f;
    /// By how many percent the realm would learn faster without them.
    static constexpr float LearningGain = 100 / TechCostModifierOnWin - 100;

    void Begin() override;
    void Step() override;
    bool IsEnded() override { return _aliensLost; }

    bool IsTributePaid() const { return Duration >= 0; }
    bool IsAliensAttacked() const { return _aliensAttacked; }
    /// Null before they have come.
    SocietyContext* AliensSociety() const;

    void ShowDialog();
    void ShowHint();
    void PayTribute();
    void Research();
    void Rise();
    void RunPaleocontact();

private:
    void DemandTribute();
    void Remind();
    void RaisePyramids();
    void OnCombatComplete(CombatResult result);
    void BeginAnew();

    bool TributeLocked() const;
    bool ResearchLocked() const;
    float GainOfPaying() const { return 0.5f * std::max(Duration, 0); }
    int AliensCombatArmy() const;
    std::string Message() const;

    std::string _aliensSocietyId;
    float _relationship = 0, _relationshipPerStep = 0;
    std::string _tributeRes;
    float _tributeAmount = 0;
    float _tributesPaidCount = 1; // one more than were paid
    bool _needTribute = false;
    int _pauseBetweenTribute = 0;
    int _researchAliensCost = 0;
    bool _aliensAttacked = false, _aliensLost = false;

    BOOST_DESCRIBE_CLASS(Aliens, (GameEvent), (ShowDialog, ShowHint, PayTribute, Research, Rise, RunPaleocontact), (),
                         (_aliensSocietyId, _relationship, _relationshipPerStep, _tributeRes, _tributeAmount,
                          _tributesPaidCount, _needTribute, _pauseBetweenTribute, _researchAliensCost, _aliensAttacked,
                          _aliensLost))
};

}
