/*
 * Opens battles, keeps those put off until the turn ends, and hands out the pages that tell their
 * outcome. Initialize works out the features and gives the stored data to a Combat, which queues
 * its own first page. SaveCombat puts a battle on a stack and mirrors that stack in the
 * DelayedBattle event, because the event's copy is saved and the stack is not. ContinueBattle
 * reopens the latest battle, while the event's end deals with those still waiting. Result pages go
 * through a separate queue, first in, first out, one ResultDialog event for each.
 */
#include "combat/combat_controller.h"

#include "combat/combat.h"
#include "core/base/log.h"
#include "events/engine/event.h"
#include "societies/society_context.h"

namespace Events {

/// The icon behind which postponed battles wait for the end of the turn.
class DelayedBattle : public CountedEvent {
public:
    // The effect names ContinueBattle by a string, so renaming the method means changing that
    // string and the description below as well.
    void Begin() override
    {
        Duration = 1;
        UI().AddEffect({.Icon = "icon_weapons",
                        .Background = "menu_red",
                        .Method = "ContinueBattle",
                        .Tooltip = "task_cell_under_society_attack_dialog_header"});
    }
    void ContinueBattle() { CombatController::Instance().ContinueBattle(); }
    bool IsEnded() override { return Duration < 1 || !CombatController::Instance().IsAnyBattleInStack(); }
    // After loading, the stack is empty but Waiting still lists the battles, so they are given up
    // from that list. When the player has fought the last one, Waiting is empty too, since
    // RestoreBattle mirrors the stack after each removal, and nothing is lost twice.
    void End() override
    {
        CombatController& battles = CombatController::Instance();
        if (!battles.IsAnyBattleInStack())
            battles.GiveUpLostBattles(std::exchange(Waiting, {}));
        battles.PlayerIgnoredBattles();
    }

    std::vector<CombatController::CombatStoredData> Waiting; // the same as in the stack, but for a loaded game

    BOOST_DESCRIBE_CLASS(DelayedBattle, (CountedEvent), (ContinueBattle, Waiting), (), ())
};

/// Tells what came of the player's choice after a battle.
class ResultDialog : public GameEvent {
public:
    void Begin() override { UI().ExecuteInQueue("ShowDialog"); }

    void ShowDialog()
    {
        const auto info = CombatController::Instance().TakeResultDialogInfo();
        if (!info)
            return LogWarning("dialogInfo is null"); // the game has been loaded in between
        PlaySoundInQueue(info->GoodEvent ? EventSoundType::Positive : EventSoundType::Negative, true);
        UI().ShowDialog({.Header = info->Header,
                         .Message = info->Message,
                         .Fresco = info->FrescId,
                         .Foreground = info->FrescoForeground});
    }

    BOOST_DESCRIBE_CLASS(ResultDialog, (GameEvent), (ShowDialog), (), ())
};

}

// Instantiated here because DelayedBattle and ResultDialog are complete types in this translation
// unit alone.
template const ClassInfo& ClassOf<CombatController::CombatStoredData>();
template const ClassInfo& ClassOf<Events::DelayedBattle>();
template const ClassInfo& ClassOf<Events::ResultDialog>();

void CombatController::Initialize(std::shared_ptr<IQueueLocker> locker, SocietyContext& society, CellContext& cell,
                                  std::string_view attackReasonType, CombatCallback onCombatComplete, bool storeCombat)
{
    CombatStoredData battle{society.SocietyId(), cell.ID(), std::string(attackReasonType), std::move(onCombatComplete),
                            storeCombat};
    battle.Features = ModifyGeneratedCombatFeatures(
        GenerateFeatures(attackReasonType, cell, IsPlayerAttacker(attackReasonType, cell)), society, attackReasonType);
    std::make_shared<Combat>(std::move(battle), society)->BattlePreparation(std::move(locker));
}

bool CombatController::IsFighting() const
{
    const WarLayout* shown = WarLayout::Shown();
    return shown && shown->ShownPage == WarLayout::Page::Combat;
}

bool CombatController::CanWait(const CombatStoredData& battle)
{
    // The player can order these again from their event's dialog.
    using Reason = Consts::SocietyAttackType;
    return battle.StoreCombat
           && !IsOneOf(battle.AttackReasonType,
                       {Reason::ChiefdomFormation, Reason::BattleWithAliens, Reason::NarmerCounterAttack});
}

void CombatController::SaveCombat(CombatStoredData battle)
{
    if (!CanWait(battle))
        return;
    _combatStoredData.push_back(std::move(battle));
    // The event must run before NoteWaitingBattles, which writes straight into it without a null
    // check.
    GameContext::Current().RunEvent<Events::DelayedBattle>();
    NoteWaitingBattles();
}

void CombatController::NoteWaitingBattles() const
{
    GameContext::Current().GetEvent<Events::DelayedBattle>()->Waiting = _combatStoredData;
}

// The battle leaves the stack even when its society is forgotten and null is returned. The loops
// that call this rely on it to come to an end.
std::shared_ptr<Combat> CombatController::RestoreBattle()
{
    CombatStoredData battle = std::move(_combatStoredData.back());
    _combatStoredData.pop_back();
    NoteWaitingBattles();
    GameEventController::Instance().MarkDirty();
    SocietyContext* society = Combat::FindSociety(battle.SocietyId);
    return society ? std::make_shared<Combat>(std::move(battle), *society) : nullptr;
}

void CombatController::ContinueBattle()
{
    if (!IsAnyBattleInStack())
        return LogError("(CombatController) Nothing to restore");
    // Opens one battle at most. With A, B and C on the stack and C's society forgotten, C is
    // dropped, B opens and A goes on waiting.
    while (IsAnyBattleInStack())
        if (const auto combat = RestoreBattle(); combat && combat->PlayerAttacked()) // else another battle has won them
            return combat->BattlePreparation(std::make_shared<IQueueLocker>());
}

void CombatController::CallOffAttacksOn(std::string_view societyId)
{
    const auto goesOn = [=](const CombatStoredData& battle) {
        return battle.SocietyId != societyId
               || !IsPlayerAttacker(battle.AttackReasonType, GameContext::Current().GetCell(battle.CellId));
    };
    const auto calledOff = std::ranges::stable_partition(_combatStoredData, goesOn);
    // Copied out before the erase, which ends the range that the partition returned. The partition
    // is stable, so the remaining battles keep their order and the latest is still reopened first.
    const std::vector<CombatStoredData> attacks(calledOff.begin(), calledOff.end());
    if (attacks.empty())
        return;
    _combatStoredData.erase(calledOff.begin(), calledOff.end());
    NoteWaitingBattles();
    GiveUpLostBattles(attacks);
    GameEventController::Instance().MarkDirty();
}

void CombatController::PlayerIgnoredBattles()
{
    while (IsAnyBattleInStack())
        if (const auto combat = RestoreBattle())
            combat->PlayerAttacked() ? combat->GiveUp() : combat->LetLapse();
}

void CombatController::GiveUpLostBattles(const std::vector<CombatStoredData>& battles)
{
    // Society and cell may both have vanished since the battle was stored, so they are looked up
    // before a Combat is built on them. A battle that is no longer the player's attack is passed
    // over without effect.
    for (const CombatStoredData& battle : battles)
        if (SocietyContext* society = Combat::FindSociety(battle.SocietyId);
            society && GameContext::Current().FindCell(battle.CellId))
            if (const auto combat = std::make_shared<Combat>(battle, *society); combat->PlayerAttacked())
                combat->GiveUp();
}

void CombatController::ShowDialog(ResultDialogInfo info, const CellContext& cell)
{
    // Stored before the event runs, since the event carries no data and takes the oldest entry
    // when its turn in the queue comes.
    ResultDialogInfos.push_back(std::move(info));
    GameContext::Current().RunClonedEvent("ResultDialog", &cell);
}

std::optional<CombatController::ResultDialogInfo> CombatController::TakeResultDialogInfo()
{
    if (ResultDialogInfos.empty())
        return {};
    ResultDialogInfo oldest = std::move(ResultDialogInfos.front());
    ResultDialogInfos.pop_front();
    return oldest;
}
