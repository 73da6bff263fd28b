#pragma once

#include "events/story/war_trial.h"

namespace Events {

/// The third trial: the war against Narmer. One battle decides it, and the player may choose when.
class VarnuUnionTrial : public WarTrial {
public:
    /// The percent of its income that a beaten realm loses.
    static constexpr int FailedDebuff = 10;

    VarnuUnionTrial();

    bool CanWeStart() override;
    void Update() override;
    bool IsEnded() override;
    void End() override;

    void Fortify();
    void Bribe();
    void CounterAttack();
    void ShowNewKingdom();

    /// What defends the capital: our warriors and a part of the lower land's.
    int GetPlayerArmy() const;
    void OnGeneralBattleCompleted(bool playerWin) override;

private:
    void Start() override;
    void EachTurn() override;
    std::string Progress() override;
    DialogText Help() override;
    std::vector<DialogButton> Actions() override;
    void WinUnopposed() override;
    const ResultPages& SuccessPages() const override;

    /// Both armies in each of the battles that may decide the war.
    std::string Strengths() const;
    void Pay(const char* resourceId, int& cost);
    void OnCounterAttackComplete(bool isWon);
    void NormalWin();
    void WinAtTheCapital();
    void Unite(Medal medal, const char* textKey, bool isConquered);
    void LockAllArmies(bool locked);

    int _fortifyCost = 0, _bribeCost = 0;
    bool _fortifyOrBriberUsed = false;
    bool _win = false;        // Narmer's own city is no longer free
    bool _isUnfought = false; // it was not when the trial began
    bool _winInCounterAttack = false, _endEventCauseCounterAttack = false;
    bool _isSettled = false; // a defeat too, which another event tells

    BOOST_DESCRIBE_CLASS(VarnuUnionTrial, (WarTrial), (Fortify, Bribe, CounterAttack, ShowNewKingdom), (),
                         (_fortifyCost, _bribeCost, _fortifyOrBriberUsed, _win, _isUnfought, _winInCounterAttack,
                          _endEventCauseCounterAttack, _isSettled))
};

/// Narmer rules, after a lost battle or without one, and takes his share until the new capital is founded.
class VarnuUnionTrialFailed : public GameEvent {
public:
    bool MenesProjectEnded = false;

    void Begin() override;
    bool IsEnded() override { return MenesProjectEnded; }
    void End() override;

    void ShowDialog();
    void ShowCompletedInfo();
    void ShowEffect();
    void ShowResult();

private:
    int RelationsBonus() const { return _ultimatumAccepted ? 80 : 50; }
    void ClearUpperVarnuCells();
    void ShowShare(const char* textKey);

    bool _ultimatumAccepted = false;

    BOOST_DESCRIBE_CLASS(VarnuUnionTrialFailed, (GameEvent),
                         (MenesProjectEnded, ShowDialog, ShowCompletedInfo, ShowEffect, ShowResult), (),
                         (_ultimatumAccepted))
};

}
