#pragma once

#include "combat/combat_args.h"
#include "combat/combat_result.h"
#include "core/base/class_info.h"
#include "core/base/game_session.h"

#include <deque>
#include <map>
#include <optional>

class CellContext;
class Combat;
class IQueueLocker;
class SocietyContext;

/// Opens every clash between the player's army and that of a society, and keeps what outlasts one battle. Nothing of
/// it is saved. Attack reasons are the ids of Consts::SocietyAttackType.
class CombatController : public SessionPart<CombatController> {
public:
    /// The people whom a lost exile battle drives out.
    static constexpr int ExileWorkerLosts = 1;

    /// Opens a battle and queues its preparation page under the locker. The callback, which may be empty, hears the
    /// result once, before the player chooses what to do with the beaten. It hears nothing of an attack that the
    /// player withdraws, or postpones and never resumes. Without `storeCombat` a postponed attack is dropped at once.
    void Initialize(std::shared_ptr<IQueueLocker> locker, SocietyContext& society, CellContext& cell,
                    std::string_view attackReasonType, CombatCallback onCombatComplete = {}, bool storeCombat = true);
    /// The rounds of a battle are running.
    bool IsFighting() const;

    // What can be known before a battle
    static bool IsPlayerAttacker(std::string_view attackReason, const CellContext& attackedCell);
    /// The strength that the player would bring; without a cell, the whole army.
    static int GetPlayerArmy(bool playerAttacked, std::string_view attackReasonType, const CellContext* attackedCell);
    /// `supplyComplexity` tells whether a part of the army falls behind on the march.
    static int GetPlayerArmy(bool playerAttacked, std::string_view attackReasonType, const CellContext* attackedCell,
                             bool& supplyComplexity);
    /// Warns of an attack on the player that surprises a part of his army. Empty for others.
    static std::string LatecomersText(std::string_view attackReasonType);
    /// What the fortresses of controlled land cells leave of an attacking army's strength: 0 to 1.
    static float GetTotalFortressBonus();
    /// Any fortress guards every cell of the land.
    static bool CellHasFortress(const CellContext& cell);

    // Postponed battles: they wait until the turn ends
    /// What a battle is opened from, and opened again.
    struct CombatStoredData {
        std::string SocietyId, CellId, AttackReasonType;
        CombatCallback OnCombatComplete{};         // not saved
        bool StoreCombat = true;                   // not saved: all that wait do
        std::vector<CombatFeature::Id> Features{}; // not saved

        BOOST_DESCRIBE_CLASS(CombatStoredData, (), (SocietyId, CellId, AttackReasonType), (), ())
    };
    /// Otherwise closing its first page drops it.
    static bool CanWait(const CombatStoredData& battle);
    void SaveCombat(CombatStoredData battle);
    bool IsAnyBattleInStack() const { return !_combatStoredData.empty(); }
    /// Shows the last one again, with the armies of today.
    void ContinueBattle();
    /// That people is gone. Where its land is the player's own by now, the battle has become a defence and waits on.
    void CallOffAttacksOn(std::string_view societyId);
    /// The player's attacks are given up; what has become a defence meanwhile is lost.
    void PlayerIgnoredBattles();
    /// The same for those that waited when the game was saved: they are lost, but whom the player sent comes home.
    void GiveUpLostBattles(const std::vector<CombatStoredData>& battles);

    // What came of the player's choice after a battle
    struct ResultDialogInfo {
        std::string Header, Message, FrescId, FrescoForeground{};
        bool GoodEvent = true;
    };
    void ShowDialog(ResultDialogInfo info, const CellContext& cell);
    /// The oldest that waits.
    std::optional<ResultDialogInfo> TakeResultDialogInfo();

private:
    using Features = std::vector<CombatFeature::Id>;

    std::shared_ptr<Combat> RestoreBattle();
    void NoteWaitingBattles() const;
    /// A people that is fought again and again keeps the features of its first battle.
    Features ModifyGeneratedCombatFeatures(Features features, const SocietyContext& society, std::string_view reason);
    const Features& StoreCombatFeatures(const SocietyContext& society, const Features& features);

    std::vector<CombatStoredData> _combatStoredData;
    std::deque<ResultDialogInfo> ResultDialogInfos;
    std::map<Guid, Features> _storedCombatFeatures; // by society
};
