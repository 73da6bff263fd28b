#pragma once

#include "events/story/war_trial.h"

enum class CombatResult;

namespace Events {

/// The fifth trial: the upper land has broken away. Its warriors are talked home or beaten at the capital; however it
/// ends, the land is one again.
class CivilWarTrial : public WarTrial {
public:
    CivilWarTrial();

    bool IsEnded() override;
    void End() override;

    void Recruit();
    void Argue();
    void Buy();
    void AfterTrial();
    void RunKhasekhemwyProject();

    /// What a defeat at the capital would cost, as a text.
    static std::string PriceOfDefeat();
    void OnRaidCompleted(CombatResult result);
    void OnGeneralBattleCompleted(bool playerWin) override;

private:
    /// What last happened, and so how a victory is told: the numbers end the keys of the texts.
    enum Deed { WonBattle = 1, LostRaid = 2, Argued = 7 };

    void Start() override;
    void EachTurn() override;
    std::string Progress() override;
    std::vector<DialogButton> Actions() override;
    void WinUnopposed() override { OnGeneralBattleCompleted(true); }

    void Prevail(Medal medal);
    std::string BonusText(Medal medal) const;
    void Succumb();
    void RemoveUpperVarnu();
    void MakePeace();

    float _recruitCost = 0, _argueCost = 0;
    int _recruitedArmy = 0;
    bool _wasArgueUsed = false;
    int _winIndex = Argued;

    BOOST_DESCRIBE_CLASS(CivilWarTrial, (WarTrial), (Recruit, Argue, Buy, AfterTrial, RunKhasekhemwyProject), (),
                         (_recruitCost, _argueCost, _recruitedArmy, _wasArgueUsed, _winIndex))
};

}
