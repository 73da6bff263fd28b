#pragma once

#include "events/story/trial.h"

namespace Events {

/// The eighth trial, and the end of the campaign: the old kingdom falls apart, and its chaos must stay below the
/// limit for twelve turns.
class FirstIntermediatePeriod : public Trial {
public:
    static constexpr int MaxChaos = 100, ChaosPowerPerTurn = 8;

    FirstIntermediatePeriod();
    void Begin2();
    void Begin3();
    bool IsEnded() override { return Duration < 1 || (_chaosPower >= MaxChaos && _lastTurnEnded); }
    void End() override;

    // What other rules ask and tell
    /// In percent, for each turn.
    int GetEvilEventChance() const { return _chaosPower / 2 + 30; }
    /// The factor of the upkeep of buildings and tombs.
    float GetCloseBuildBuff() const { return 1 - static_cast<float>(_closeBuildsTotal) * 0.01f; }
    /// The share of the losses by events that Seth makes good.
    float GetSethBonus() const { return static_cast<float>(_sethBonusTotal) * 0.01f; }
    void OnIbiPyramidCompleted();
    /// The first cell of the city that burns or lies in ruins, or null.
    CellContext* FindPtahTarget() const;

    // What the player may do (last_trial_actions.cpp)
    void Reform();
    void Coax();
    void CloseCults();
    void CloseBuilds();
    void PerformMiracle();
    void Horus();
    void Seth();
    void Ptah();

    // Pages of the story
    void ShowLastTurn();
    void ShowDistantSuccessorsDialog();
    void ShowDistantSuccessorsInfo();
    void ShowSuccess2();
    void ShowSuccess3();

private:
    void Start() override;
    void EachTurn() override;
    std::string MedalInReach() override;
    void GrowChaos();
    void RobSomeCell();
    void Survive();
    void Collapse();

    // The blows of the years (last_trial_script.cpp)
    void PlayScript();
    /// The chaos and the sound of a blow.
    void Strike();
    void ShowOldPharaoh();
    void ShowTaxProblems();
    void ShowDistantSuccessors();
    void ShowCriminals();
    void ShowPeopleAgony();
    void ShowNomWars();
    void StartRaid(std::string_view raceId);

    // last_trial_actions.cpp
    void SetFirstPrices();
    std::string Progress() override;
    std::vector<DialogButton> Actions() override;
    bool IsCloseCultsLocked() const;
    void BuyCalm(const char* resourceId, int price, int chaos);
    /// Ptah's favour and the closed shrines last as long as the trial.
    void TakeBackRelief();
    /// The line of the duty to the ancestors; null in a game without one.
    SourceContext* MaatAncestry() const;

    int _chaosPower = 0;           // a blow may leave it above the limit until the next turn
    bool _lastTurn = false;        // the player has been warned
    bool _lastTurnEnded = false;   // and has let the turn pass
    int _criminalsEventChance = 0; // percent
    int _reformCost = 0, _coaxCost = 0, _sethCost = 0, _ptahCost = 0;
    int _closeBuildsTotal = 0, _sethBonusTotal = 0, _ptahBonusTotal = 0; // percent
    bool _miraclePerformed = false, _godBlessed = false;

    BOOST_DESCRIBE_CLASS(FirstIntermediatePeriod, (Trial),
                         (Begin2, Begin3, Reform, Coax, CloseCults, CloseBuilds, PerformMiracle, Horus, Seth, Ptah,
                          ShowLastTurn, ShowDistantSuccessorsDialog, ShowDistantSuccessorsInfo, ShowSuccess2,
                          ShowSuccess3),
                         (),
                         (_chaosPower, _lastTurn, _lastTurnEnded, _criminalsEventChance, _reformCost, _coaxCost,
                          _sethCost, _ptahCost, _closeBuildsTotal, _sethBonusTotal, _ptahBonusTotal, _miraclePerformed,
                          _godBlessed))
};

}
