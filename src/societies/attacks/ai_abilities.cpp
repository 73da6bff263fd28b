/*
 * Runs the battles that societies bring on the player. A starter checks the cell where its kind of
 * attack needs it and queues a battle; when the effect queue gets there, QueueBattle looks at the
 * situation once more and hands the combat controller the matching completion handler. That
 * handler ends the attack, applies the losses or gains, and tells the story event that waits for
 * the result, if there is one. Society and cell are held by reference all the way, so both must
 * outlive the battle.
 */
#include "societies/attacks/ai_abilities.h"

#include "combat/combat_controller.h"
#include "combat/wars/war_event.h"
#include "core/base/log.h"
#include "core/rules/global.h"
#include "events/story/early_trials/culture_union.h"
#include "events/engine/game_event_controller.h"
#include "events/random/troubles/criminals.h"
#include "events/story/civil_war/civil_war_trial.h"
#include "events/story/union/union_trial.h"
#include "societies/attacks/cell_under_society_attack.h"
#include "societies/conquest/annexation.h"
#include "societies/conquest/raid.h"
#include "societies/society_controller.h"
#include "tasks/land/hazards/crimes.h"

namespace {

using Attack = Consts::SocietyAttackType;

// One row of the table that FindStarter and NameOf search in opposite directions.
struct NamedStarter {
    std::string_view Name;
    AiAbilities::Starter Start;
};
// Renaming a row makes FindStarter return null for games saved under the old name.
constexpr NamedStarter Starters[] = {
    {"SocietyRaidPlayer", AiAbilities::SocietyRaidPlayer},
    {"SocietyRaidWeakeningPlayer", AiAbilities::SocietyRaidWeakeningPlayer},
    {"CivilWarRaidPlayer", AiAbilities::CivilWarRaidPlayer},
    {"SocietyRuinousRaidPlayer", AiAbilities::SocietyRuinousRaidPlayer},
    {"AnnexationAiVsPlayer", AiAbilities::AnnexationAiVsPlayer},
    {"AnnexationNarmerVsPlayer", AiAbilities::AnnexationNarmerVsPlayer},
    {"CivilWarAnnexationAiVsPlayer", AiAbilities::CivilWarAnnexationAiVsPlayer},
    {"ExileAiVsPlayer", AiAbilities::ExileAiVsPlayer},
};

/// The attack is over, and the attackers leave, unless the next ones stand there already.
void Withdraw(SocietyContext& society, CellContext& cell)
{
    // Ended before MarchingOn is asked, since that question is about the next attackers and not
    // about this one.
    society.EndAttack(cell);
    const bool isOwnersFigure = cell.CityCell() && cell.HasSociety();
    if (!isOwnersFigure && !CellUnderSocietyAttack::MarchingOn(cell))
        cell.SetNpcAmount(0);
}

// What sets one kind of battle apart. It is copied into the queued action, but Reason is only a
// view, so its text must live until the battle opens.
struct Battle {
    std::string_view Reason;
    void (*OnComplete)(CombatResult, SocietyContext&, CellContext&);
    bool IsOfTheStory = false; // it is fought whatever has become of the attacker
    bool MovesCamera = true;
};

void QueueBattle(SocietyContext& society, CellContext& cell, Battle battle)
{
    const auto locker = std::make_shared<IQueueLocker>();
    // The action runs after this function has returned: the battle and the locker are copied into
    // it, while society and cell stay references.
    EffectQueue::Instance().AddAction(locker, [=, &society, &cell] {
        const bool isSettled = cell.CityCell() && cell.HasSociety(); // since the countdown has ended
        // Earlier actions in the queue may have changed the cell or the attacker. The attack is
        // then dropped without a fight, and as OnComplete is not called, no losses are applied.
        if (!battle.IsOfTheStory && (isSettled || !society.IsIndependent() || !society.IsAlive()))
            return Withdraw(society, cell);
        if (battle.MovesCamera)
            MapDragController::Instance().LookTo(locker, cell);
        const auto onComplete = [=, &society, &cell](CombatResult result) { battle.OnComplete(result, society, cell); };
        CombatController::Instance().Initialize(locker, society, cell, battle.Reason, onComplete);
    });
}

// A region outside the city that an independent society holds. HasSociety comes before
// SocietyContext, which is dereferenced unchecked.
bool IsFreeRegion(const CellContext& cell)
{
    return !cell.CityCell() && cell.HasSociety() && cell.SocietyContext()->IsIndependent();
}

/// The loot feeds their children, or those of the whole union.
void Plunder(SocietyContext& raider, Global::Texts resources)
{
    // A raider of the union brings 10 to each member listed instead of 20 to itself: with three
    // members that makes 30 in all.
    if (raider.EnemyUnion())
        for (SocietyContext* member : SocietyController::Instance().GetEnemyUnion())
            member->AddPopulationModifier(10);
    else
        raider.AddPopulationModifier(20);
    for (const std::string_view id : resources) {
        ResourceContext& stock = GameContext::Current().ResourcesContext[id];
        // Adds a negative share of what is there now, so 80 food lose 40 and an empty stock loses
        // nothing.
        stock.Add(stock.Count() * -AiAbilities::RaidRandomDebuff);
    }
}

std::string LossText(Global::Texts resources)
{
    // Uses the constant that Plunder takes, so the text and the loss agree. The cast drops
    // fractions of a percent: a share of 0.125 would read 12.
    std::string text = " -" + std::to_string(static_cast<int>(AiAbilities::RaidRandomDebuff * 100)) + "% ";
    for (const std::string_view id : resources)
        text += Global::GetResourceIconString(id);
    return text;
}

}

AiAbilities::Starter AiAbilities::FindStarter(std::string_view name)
{
    // A miss gives the end of the table and not null, so it has to be told apart before the row is
    // read.
    const NamedStarter* found = std::ranges::find(Starters, name, &NamedStarter::Name);
    return found == std::end(Starters) ? nullptr : found->Start;
}

std::string_view AiAbilities::NameOf(Starter starter)
{
    const NamedStarter* found = std::ranges::find(Starters, starter, &NamedStarter::Start);
    return found == std::end(Starters) ? std::string_view() : found->Name;
}

void AiAbilities::SocietyRaidPlayer(SocietyContext& society, CellContext& cell)
{
    // Two kinds of cell are turned away: a city cell with a society on it, and a region of an
    // independent society. A region whose society is dependent can still be raided.
    if ((cell.CityCell() && cell.HasSociety()) || IsFreeRegion(cell)) {
        LogWarning("Wrong cell: AI can't raid AI, probably society become independent");
        return Withdraw(society, cell);
    }
    QueueBattle(society, cell, {Attack::Raid, OnAiRaidCombatComplete});
}

void AiAbilities::OnAiRaidCombatComplete(CombatResult result, SocietyContext& society, CellContext& cell)
{
    // The attack ends whoever has won; only the loot depends on the result.
    Withdraw(society, cell);
    if (result != CombatResult::PlayerWin)
        OnAiSuccessRaid(society, cell);
}

void AiAbilities::OnAiSuccessRaid(SocietyContext& society, CellContext& cell)
{
    Plunder(society, RaidResources);
    Events::RandomCriminals::AddRobTask(cell);
}

void AiAbilities::SocietyRaidWeakeningPlayer(SocietyContext& society, CellContext& cell)
{
    if (cell.HasSociety()) { // a neighbour has settled there meanwhile
        LogWarning("Wrong cell: AI can't raid AI");
        return Withdraw(society, cell);
    }
    QueueBattle(society, cell, {Attack::NarmerWeakening, OnAiRaidWeakeningCombatComplete});
}

void AiAbilities::OnAiRaidWeakeningCombatComplete(CombatResult result, SocietyContext& society, CellContext& cell)
{
    Withdraw(society, cell);
    if (result == CombatResult::PlayerWin)
        return;
    society.AddPopulationModifier(20);
    Events::RandomCriminals::AddRobTask(cell);
    // Besides the attacked cell at most two neighbours are robbed, the first that match. The count
    // goes down only for a matching cell, because && stops before it otherwise: 2 and 1 pass, 0
    // does not.
    int left = 2;
    for (CellContext* near : GameContext::Current().GetNeighbours(cell))
        if (CellMatchForRobTask(near->ID()) && left-- > 0)
            Events::RandomCriminals::AddRobTask(*near, {.MoveCamera = true});
}

bool AiAbilities::CellMatchForRobTask(const std::string& cellId)
{
    // An id that the city does not find is no match. Nor is a cell that is already despoiled, so a
    // second raid does not rob it again.
    const CellContext* cell = GameContext::Current().City->FindCell(cellId);
    return cell && !cell->HasSociety() && cell->IsExplored() && !cell->HasTask(DespoiledTaskTemplate::TaskName)
           && !IsOneOf(cell->LandscapeId(), {Consts::LandscapeType::River, Consts::LandscapeType::Sea});
}

void AiAbilities::CivilWarRaidPlayer(SocietyContext& society, CellContext& cell)
{
    // The cell is not checked here; QueueBattle does that when the battle's turn comes.
    QueueBattle(society, cell, {Attack::CivilWarRaid, OnCivilWarRaidCombatComplete});
}

void AiAbilities::OnCivilWarRaidCombatComplete(CombatResult result, SocietyContext& society, CellContext& cell)
{
    Withdraw(society, cell);
    if (result != CombatResult::PlayerWin) {
        society.AddPopulationModifier(20);
        Events::RandomCriminals::AddRobTask(cell);
    }
    // Told of every result, won or lost. The event is used unchecked, so CivilWarTrial must exist
    // while such raids are fought.
    GameContext::Current().GetEvent<Events::CivilWarTrial>()->OnRaidCompleted(result);
}

void AiAbilities::SocietyRuinousRaidPlayer(SocietyContext& society, CellContext& cell)
{
    QueueBattle(society, cell, {Attack::RuinousRaid, OnRuinousRaidCombatComplete});
}

void AiAbilities::OnRuinousRaidCombatComplete(CombatResult result, SocietyContext& society, CellContext& cell)
{
    Withdraw(society, cell);
    if (result == CombatResult::PlayerWin)
        return;
    GameContext& game = GameContext::Current();
    Plunder(society, RuinousRaidResources);
    // The effect and the loss share one constant and have to stay in step: a population of 12 is
    // set to 7.
    game.PlayKillWorkerEffectAtRandomCells(RuinousRaidWorkersLost);
    game.SetPopulation(game.Population() - RuinousRaidWorkersLost);
    Events::RandomCriminals::AddRobTask(cell);
}

void AiAbilities::AnnexationAiVsPlayer(SocietyContext& society, CellContext& cell)
{
    // An independent society holds the region by now, so the attack is cancelled before any battle
    // is queued.
    if (IsFreeRegion(cell))
        return society.CancelAttack(cell, "icon_weapons", false);
    QueueBattle(society, cell, {Attack::Annexation, OnAnnexationAiVsPlayerComplete});
}

void AiAbilities::OnAnnexationAiVsPlayerComplete(CombatResult result, SocietyContext& society, CellContext& cell)
{
    // An attacker that is no longer alive cannot take land, so even its victory ends in a
    // withdrawal.
    if (result == CombatResult::PlayerWin || !society.IsAlive())
        return Withdraw(society, cell);
    // Not Withdraw, because the victors stay: the cell becomes theirs, and the amount of 1 set
    // below stands for them.
    society.EndAttack(cell);
    cell.RemoveWorker();
    society.AddPopulationModifier(2);
    SocietyController::Instance().AddCellToSociety(cell, society);
    cell.SetNpcAmount(1);
    society.Turn();
    // Asked only after the cell has changed hands, so that the loss of this cell counts. True ends
    // the game.
    if (AnnexationSocietyTaskTemplate::CaptureWholeSociety(&cell, false))
        GameContext::Current().RunEvent("GeneralGameoverEnd");
    // The war event is fetched only while it is active, since its pointer is used unchecked.
    if (GameEventController::Instance().IsEventActive("WarEvent"))
        GameContext::Current().GetEvent<Events::WarEvent>()->OnAnnexationSucceed(society, cell);
}

void AiAbilities::AnnexationNarmerVsPlayer(SocietyContext& society, CellContext& cell)
{
    // One unexplored cell anywhere in the city is enough to keep the camera still. This is settled
    // when the battle is queued, not when it opens.
    const bool isLandOpen = std::ranges::all_of(GameContext::Current().City->GetAllCells(), &CellContext::IsExplored);
    // As a battle of the story it skips the second look in QueueBattle, so the trial gets its
    // result even if the attacker has died or lost its independence meanwhile.
    QueueBattle(society, cell,
                {.Reason = Attack::NarmerFinalBattle,
                 .OnComplete = OnAnnexationNarmerVsPlayerComplete,
                 .IsOfTheStory = true,
                 .MovesCamera = cell.IsExplored() && isLandOpen});
}

void AiAbilities::OnAnnexationNarmerVsPlayerComplete(CombatResult result, SocietyContext& society, CellContext& cell)
{
    const bool isWon = result == CombatResult::PlayerWin;
    if (isWon) {
        Withdraw(society, cell);
    } else {
        // After a defeat only the attack ends; the figures on the cell stay, which Withdraw might
        // have removed.
        society.EndAttack(cell);
        society.AddPopulationModifier(2);
    }
    GameContext::Current().GetEvent<Events::VarnuUnionTrial>()->OnGeneralBattleCompleted(isWon);
}

void AiAbilities::CivilWarAnnexationAiVsPlayer(SocietyContext& society, CellContext& cell)
{
    // Also a battle of the story, so it is fought even if a society has settled on the city cell
    // since.
    QueueBattle(society, cell,
                {.Reason = Attack::CivilWarAnnexation,
                 .OnComplete = OnCivilWarAnnexationAiVsPlayerComplete,
                 .IsOfTheStory = true});
}

void AiAbilities::OnCivilWarAnnexationAiVsPlayerComplete(CombatResult result, SocietyContext& society,
                                                         CellContext& cell)
{
    // Here the attackers withdraw on either result, unlike after Narmer's battle.
    Withdraw(society, cell);
    GameContext::Current().GetEvent<Events::CivilWarTrial>()->OnGeneralBattleCompleted(result
                                                                                       == CombatResult::PlayerWin);
}

void AiAbilities::ExileAiVsPlayer(SocietyContext& society, CellContext& cell)
{
    QueueBattle(society, cell, {Attack::Exile, OnExileAiVsPlayerComplete});
}

void AiAbilities::OnExileAiVsPlayerComplete(CombatResult result, SocietyContext& society, CellContext& cell)
{
    GameContext& game = GameContext::Current();
    Withdraw(society, cell);
    if (result != CombatResult::PlayerWin) {
        // The three steps belong to the same one worker: he leaves the cell, his death is
        // announced, and the population falls by one.
        cell.RemoveWorker();
        cell.InvokeKilled();
        game.SetPopulation(game.Population() - 1);
    } else if (GameEventController::Instance().IsEventActive("CultureUnion")
               && game.GetEvent<Events::CultureUnion>()->ExileCount == 2) {
        // Reached only after a win of the player, while CultureUnion is active and its ExileCount
        // is exactly 2. An army of 15 becomes 25.
        society.SetArmy(society.Army() + 10);
    }
}

std::string AiAbilities::GetRaidResourcesLost()
{
    return LossText(RaidResources);
}

std::string AiAbilities::GetRuinousRaidResourcesLost()
{
    // Reads " -50% ", three icons and then " -5" with the worker's icon, all from the constants
    // that the battle's handler applies.
    return LossText(RuinousRaidResources) + " -" + std::to_string(RuinousRaidWorkersLost) + " <icon=varnuian/>";
}

std::string AiAbilities::GetCivilWarRaidLosses()
{
    using Robbed = RaidDespoiledTaskTemplate;
    // The figures come from the task that despoils the region and not from RaidRandomDebuff, so
    // they follow changes made there.
    return LM("trial_civil_war_raid_losses", Robbed::PercentLost(false), Robbed::DefaultComplexity);
}

void AiAbilities::MoveCameraToSourceCell(const CellContext& cell)
{
    // No locker is passed, as this move belongs to no queued battle.
    MapDragController::Instance().LookTo(nullptr, cell);
}

void AiAbilities::MoveCameraToSocietyOriginCell(const SocietyContext& society)
{
    // Without an origin cell, or with one not yet explored, the camera stays where it is.
    if (const CellContext* origin = society.GetSocietyOriginCell(); origin && origin->IsExplored())
        MoveCameraToSourceCell(*origin);
}

void AiAbilities::ShowAiRaidSuccessDialog(const SocietyContext& attacker, const CellContext& cell)
{
    // The buttons act later and hold the attacker and the cell by reference, so both must live
    // until the dialogue is answered.
    EventDialogController::Instance().Display(
        {.Header = "event_ai_raid_society_success_title",
         .Message = LM(attacker.EnemyUnion() ? "dialogue_ai_union_raid_player_description"
                                             : "dialogue_ai_raid_player_description",
                       attacker.CultName(), GetRaidResourcesLost()),
         .Fresco = attacker.GetRaidFrescId(),
         .Buttons = {{.Text = "ability_raid_society_success_button_watch",
                      .Tooltip = "ability_raid_society_success_button_watch_tooltip",
                      .Action = [&cell] { MoveCameraToSourceCell(cell); }},
                     {.Text = "ability_raid_society_success_button_find",
                      .Tooltip = LM("dialogue_ai_union_raid_player_find_enemy_tooltip", attacker.CultOnlyName()),
                      .Action = [&attacker] { MoveCameraToSocietyOriginCell(attacker); }}}});
}
