#pragma once

#include "combat/battles/combat_attack_type.h"
#include "combat/combat_controller.h"
#include "combat/combat_rounds.h"
#include "combat/war_layout.h"
#include "core/base/routine.h"

/// One battle, from its preparation to the choice after it. The buttons of its dialog hold it, so every battle that
/// waits in the effect queue keeps its own figures.
class Combat : public std::enable_shared_from_this<Combat> {
public:
    /// Seconds between two rounds.
    static constexpr double CombatRoundTime = 0.1;

    // After the battle
    static constexpr float LeaveActionRelationBonus = 2;
    static constexpr float DescendActionWarriorChance = 0.5f;
    static constexpr float DescendActionWarriorAmount = 0.3f; // the share of the lost who are captured alive
    static constexpr float DevastatePopulationDebuff = 20, ExterminatePopulationDebuff = 20;
    static constexpr int CrippleBonus = 2;

    /// Musters both armies as they are now.
    Combat(CombatController::CombatStoredData battle, SocietyContext& society);

    /// Also one that lives on no map, or no longer. Null when it is forgotten.
    static SocietyContext* FindSociety(std::string_view id);
    bool PlayerAttacked() const { return _playerAttacked; }

    /// Queues the first page.
    void BattlePreparation(std::shared_ptr<IQueueLocker> locker);
    /// What the player put off attacking is on his side by now.
    void LetLapse();
    /// The player has put his attack off for too long.
    void GiveUp();

private:
    using ResultDialogInfo = CombatController::ResultDialogInfo;

    SocietyContext& Enemy() const;
    std::unique_ptr<CombatAttackType> Kind() const;
    /// A button's effect, which keeps the battle alive.
    std::function<void()> Bound(void (Combat::*effect)());

    // Before the fight
    CombatArgs DescribeSides() const;
    std::string GetPlayerName() const;
    void SetSocietyInfo(CombatArgs& args) const;
    /// A retreat that counts as a defeat may have a price of its own.
    CombatAction RetreatAction(bool isDefeat, std::function<void()> effect) const;
    void CollapseDialog();
    void RetreatBeforeBattleStarted();

    // The fight
    void BeginInTheOpen();
    void BeginWithCheatOption();
    void Begin(std::string message);
    Routine ExecuteCombatRounds();
    void AttackActionEffect() { _rounds.AttackActionEffect(); }
    void DefendActionEffect() { _rounds.DefendActionEffect(); }
    void RetreatDuringBattle();

    // Its end
    void End(bool isVictory);
    std::string GetBattleResultShortDescription(bool victory) const;
    std::string VictoryFresco() const;
    EventDialog RetreatPage(const std::string& lead);
    EventDialog ResultPage(bool isVictory, CombatArgs args);
    void OnCombatEnd(CombatResult result);
    void CallWorkerHome();

    // Losses
    void ApplyArmyLosts();
    void DefaultPlayerArmyLostsCount();
    void DefaultArmyLostsCount();
    void NarmerArmyLostsCount();
    void CountCivilWarTrialLosts();
    float PlayerArmyTotalLosts() const { return _initialCombatArgs.PlayerArmy - _rounds.PlayerArmy(); }
    float SocietyArmyTotalLosts() const { return _initialCombatArgs.SocietyArmy - _rounds.SocietyArmy(); }

    // The choice after it
    bool IsOffered(AfterBattleAction action) const;
    CombatAction Offer(AfterBattleAction action);
    bool SlaveOptionAvailable() const;
    float GetTrophyBonus() const;
    std::string TrophyText() const;
    float DescendActionRelationMinus() const;
    void DevastateEffect();
    void ExterminateEffect();
    void CrippleEffect();
    void CollectTrophyEffect();
    void LeaveEffect();
    void ReleaseEffect();
    void TurnToSlavesEffect();
    void DescendEffect();
    void ShowMercy(std::string header, std::string message);
    void ShowDialog(ResultDialogInfo info) const;
    void ChangeRelationWithAllNeighbors(float deltaRelation) const;

    const CombatController::CombatStoredData _battle;
    const std::string& _attackReasonType = _battle.AttackReasonType;
    CellContext& _attackedCell;
    const std::string _societyCultName;
    const bool _playerAttacked;
    const int _musteredArmy; // may be none at all
    CombatRounds _rounds;
    const CombatArgs _initialCombatArgs;
    const std::shared_ptr<WarLayout> _layout;
    const float _randomTrophyModifier;
    float _playerArmyCaptured = 0;
    int _slavesBonus = 0;
    float _beggingCost = 0; // in goodwill
};
