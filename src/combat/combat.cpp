/*
 * Runs one battle from the preparation page to its result. The constructor fixes both armies and
 * keeps their opening figures; BattlePreparation shows the buttons to fight, retreat or close.
 * Begin starts ExecuteCombatRounds as a routine that plays rounds until the fight is decided or
 * the player has left it. End and RetreatDuringBattle settle the losses, show the result page and
 * report through OnCombatEnd, which runs the battle's callback.
 */
#include "combat/combat.h"

#include "combat/story_of_battles.h"
#include "events/engine/event.h"
#include "publisher/steam_wrapper.h"
#include "societies/society_controller.h"
#include "societies/troubles/seth_powers.h"

namespace {

using Reason = Consts::SocietyAttackType;

std::string StartFightText()
{
    return LM("ui_combat_action_start_fight_descr");
}

std::string CheatText()
{
    return LM("ui_combat_action_cheat_descr", AsPercent(CombatRounds::Cheat_GoodEventModifier),
              AsPercent(CombatRounds::Cheat_BadEventModifier()));
}

void PlaySoundOnCombatEnd(CombatResult result)
{
    // A retreat in mid-battle sounds like a defeat; only one before the battle gets the milder
    // sound.
    SoundController::PlayImmediately(result == CombatResult::PlayerWin                   ? "battle_win"
                                     : result == CombatResult::PlayerRetreatBeforeBattle ? "event_negative"
                                                                                         : "battle_defeat");
}

}

// The members build on one another: _playerAttacked feeds _musteredArmy, both feed _rounds, and
// DescribeSides reads _rounds. C++ initialises members in the order of their declaration in the
// class, not of this list, so the declarations must keep to these dependencies.
Combat::Combat(CombatController::CombatStoredData battle, SocietyContext& society)
    : _battle(std::move(battle)), _attackedCell(GameContext::Current().GetCell(_battle.CellId)),
      _societyCultName(society.CultOnlyName()),
      _playerAttacked(CombatController::IsPlayerAttacker(_attackReasonType, _attackedCell)),
      _musteredArmy(CombatController::GetPlayerArmy(_playerAttacked, _attackReasonType, &_attackedCell)),
      _rounds(_musteredArmy, society.GetAttackArmyCount(_playerAttacked, _attackReasonType, _attackedCell),
              ApplyGeneratedFeatures(_battle.Features, _attackReasonType)),
      _initialCombatArgs(DescribeSides()), _layout(std::make_shared<WarLayout>(_initialCombatArgs)),
      _randomTrophyModifier(Random::Instance().Rules.Range(0.05f, 0.15f))
{
    society.Record()->WasInBattle = true;
}

SocietyContext* Combat::FindSociety(std::string_view id)
{
    // Societies off the map go first, so an id known in both places gives the one off the map. The
    // result can be null.
    SocietyContext* offTheMap = FindIn(GameContext::Current().FakeSocieties, id);
    return offTheMap ? offTheMap : GameContext::Current().FindSociety(id);
}

// Looks the society up by id on each call, so no pointer to it has to stay valid while dialogs are
// open. Callers use the reference unchecked, hence the exception when nobody is found.
SocietyContext& Combat::Enemy() const
{
    if (SocietyContext* society = FindSociety(_battle.SocietyId))
        return *society;
    throw std::logic_error("the enemy of a battle is gone: " + _battle.SocietyId);
}

std::unique_ptr<CombatAttackType> Combat::Kind() const
{
    return CombatAttackTypeManager::GetCombatAttackType(_attackReasonType, _attackedCell, Enemy(), _playerAttacked);
}

std::function<void()> Combat::Bound(void (Combat::*effect)())
{
    // The button keeps the battle alive through the shared pointer. shared_from_this throws while
    // no shared_ptr owns the object, so nothing called from the constructor, such as
    // DescribeSides, may bind an action.
    return [self = shared_from_this(), effect] { ((*self).*effect)(); };
}

// Called once, in the constructor. The army sizes it stores stay as they were before the fight,
// and the choices, the verdict and the achievement are measured by them later.
CombatArgs Combat::DescribeSides() const
{
    CombatArgs args{.FrescoId = Global::GetFrescoByLand(&_attackedCell),
                    .SocietyFrescoId = "enemy_" + Enemy().RaceId(),
                    .PlayerFrescoId = "player_warriors",
                    .PlayerArmy = _rounds.PlayerArmy(),
                    .PlayerName = GetPlayerName(),
                    .PlayerIconId = "icon_falcon",
                    .SocietyArmy = _rounds.SocietyArmy(),
                    .PlayerAttacked = _playerAttacked};
    SetSocietyInfo(args);
    return args;
}

std::string Combat::GetPlayerName() const
{
    if (IsOneOf(_attackReasonType, {Reason::NarmerFinalBattle, Reason::NarmerWeakening}))
        return LM("ui_combat_player_vs_narmer_name");
    return LM(GameContext::Current().CurrentDynasty() < 1 ? "ui_combat_player_name" : "ui_combat_player_dynasty_name");
}

void Combat::SetSocietyInfo(CombatArgs& args) const
{
    const SocietyContext& society = Enemy();
    // A member of the enemy union appears under its leader's icon and name; without a leader the
    // society stands for itself.
    const SocietyContext* leader = society.EnemyUnion() ? SocietyController::Instance().GetEnemyUnionLeader() : nullptr;
    args.SocietyIconId = (leader ? *leader : society).CultIconId();
    // The first match wins, so separatists within a union are named after the civil war, though
    // the icon is still the leader's.
    if (IsOneOf(_attackReasonType, {Reason::CivilWarRaid, Reason::CivilWarAnnexation})
        || StoryOfBattles::AreSeparatists(society))
        args.SocietyName = LM("ui_combat_civil_war_enemy_name");
    else if (_attackReasonType == Reason::BattleWithAliens)
        args.SocietyName = LM("workers_tribe_cult_aliens");
    else if (IsOneOf(_attackReasonType,
                     {Reason::NarmerFinalBattle, Reason::NarmerWeakening, Reason::NarmerCounterAttack}))
        args.SocietyName = LM("ui_combat_player_vs_narmer_enemy_name");
    else
        args.SocietyName = leader ? LM("ui_battle_enemy_union_name", leader->CultOnlyName()) : society.CultName();
}

void Combat::BattlePreparation(std::shared_ptr<IQueueLocker> locker)
{
    // Works on a copy, so the title, features and buttons of this page do not leak into later uses
    // of the opening figures.
    CombatArgs args = _initialCombatArgs;
    args.Title = LM("ui_combat_preparation_title");
    args.Description = Kind()->GetCombatStartDescription();
    args.Result = LM(_rounds.GetForecast());
    args.ForegroundFrescoId = "battle_prepare";
    for (const CombatFeature::Id feature : _battle.Features)
        args.Features.push_back(DescribeFeature(feature, _attackedCell));
    // With nobody mustered both ways to fight are disabled, and retreat is what remains.
    const bool canFight = _musteredArmy > 0;
    args.Actions = {{"ui_combat_action_start_fight_text", StartFightText(), Bound(&Combat::BeginInTheOpen), canFight},
                    {"ui_combat_action_cheat_text", CheatText(), Bound(&Combat::BeginWithCheatOption), canFight},
                    RetreatAction(!_playerAttacked, Bound(&Combat::RetreatBeforeBattleStarted))};
    const char* outcome = CombatController::CanWait(_battle) ? "ui_combat_postpone_tooltip" : "ui_close_button_tooltip";
    EventDialogController::Instance().Display(
        std::move(locker),
        _layout->Preparation(args, {"ui_close_button", LM(outcome), Bound(&Combat::CollapseDialog)}));
}

CombatAction Combat::RetreatAction(bool isDefeat, std::function<void()> effect) const
{
    std::string outcome = LM("ui_combat_action_retreat_descr");
    // The red warning appears when the retreat counts as a defeat and this battle decides the
    // trial. An attacker who turns back before the start has not lost, so BattlePreparation passes
    // false for him.
    if (isDefeat && StoryOfBattles::DecidesTrial(_attackReasonType))
        outcome += "\n<color=red>" + LM("trial_varnu_conquer_failed_title") + "</color>";
    return {"ui_combat_action_retreat_text", outcome, std::move(effect)};
}

void Combat::CollapseDialog()
{
    // The battle goes to the controller undecided: OnCombatEnd is not called, so no result is
    // reported here.
    CombatController::Instance().SaveCombat(_battle);
    WarLayout::Hide();
}

void Combat::RetreatBeforeBattleStarted()
{
    // An attacker can call it off without a result page or a report. For a defender the same
    // button is a retreat with all its consequences.
    if (_playerAttacked)
        return WarLayout::Hide();
    EventDialogController::Instance().Replace(RetreatPage({}));
    OnCombatEnd(CombatResult::PlayerRetreatBeforeBattle);
}

// Reports the same result as a retreat before the battle, so the callback cannot tell them apart,
// but the page offers no choices.
void Combat::LetLapse()
{
    EventDialogController::Instance().Display(
        std::make_shared<IQueueLocker>(),
        _layout->ShowResult({.Title = LM("ui_combat_retreat_battle_title"),
                             .Description = LM("ui_combat_lapsed_text", _initialCombatArgs.SocietyName),
                             .ForegroundFrescoId = std::string(Global::GetUnhappyFresco())}));
    OnCombatEnd(CombatResult::PlayerRetreatBeforeBattle);
}

void Combat::GiveUp()
{
    if (!_attackedCell.ActiveEffectTask()) // else the worker has other orders by now
        CallWorkerHome();
    UserInterfaceProvider::AddNotification(_attackedCell, "icon_weapons", "menu_red",
                                           LM("ui_combat_lapsed_text", _initialCombatArgs.SocietyName));
}

void Combat::BeginInTheOpen()
{
    Begin(StartFightText());
}

void Combat::BeginWithCheatOption()
{
    // Must come before Begin, which reads the player's army for the page and starts the rounds.
    _rounds.AttackByNight();
    Begin(CheatText());
}

void Combat::Begin(std::string message)
{
    if (StoryOfBattles::IsCivilWar())
        Global::GlobalsEvent().WasAnyCombatDuringCivilWar = true;
    // A coin toss sets the opening stance. It has to fall before the page is built, because
    // AttackBlocked reads the stance.
    Random::Instance().Rules.Value() > 0.5f ? DefendActionEffect() : AttackActionEffect();

    const std::string year = Global::GetYearString(GameContext::Current().Year());
    EventDialogController::Instance().Replace(_layout->StartBattle(
        {.Title = LM("ui_combat_battle_header_template", Kind()->GetCombatHeader(), year),
         .Description = std::move(message),
         .PlayerArmy = _rounds.PlayerArmy(),
         .Actions = {{"ui_combat_action_attack_text",
                      LM("ui_combat_action_attack_descr", AsPercent(CombatRounds::AttackActionBonus)),
                      Bound(&Combat::AttackActionEffect)},
                     {"ui_combat_action_defend_text",
                      LM("ui_combat_action_defend_descr", AsPercent(CombatRounds::DefenseAction_EnemyAttackDebuff)),
                      Bound(&Combat::DefendActionEffect)},
                     RetreatAction(true, Bound(&Combat::RetreatDuringBattle))},
         .AttackBlocked = _rounds.IsAttacking()}));
    RoutineRunner::Instance().Start([self = shared_from_this()] { return self->ExecuteCombatRounds(); });
}

Routine Combat::ExecuteCombatRounds()
{
    EventDialogController& dialogs = EventDialogController::Instance();
    const RoutineRunner& clock = RoutineRunner::Instance();
    for (double due = clock.Now(); !_rounds.IsCombatEnded();) {
        // Counting from the last due time keeps small delays from adding up. With a round time of
        // 1 and a round due at 10, the next is due at 11; at 10.2 the wait is 0.8. If the clock
        // already stands at 13, the round is due at 13 and is played at once, and the two missed
        // ones are dropped.
        due = std::max(due + CombatRoundTime, clock.Now()); // what a stalled frame has missed is not made up for
        co_await Seconds{due - clock.Now()};
        // Checked after the wait, since the page can change meanwhile. The layout alone is not
        // enough, as the result page belongs to the same one. Without this stop the fight would go
        // on behind the result and end a second time.
        if (WarLayout::Shown() != _layout.get() || _layout->ShownPage != WarLayout::Page::Combat)
            co_return; // the player has retreated
        _layout->ShowRound(_rounds.UpdateCombatRound());
        dialogs.Refresh();
    }
    End(_rounds.IsVictory());
}

void Combat::RetreatDuringBattle()
{
    ApplyArmyLosts();
    EventDialogController::Instance().Replace(RetreatPage(_playerAttacked ? LM("ui_combat_retreat_battle_text") : ""));
    OnCombatEnd(CombatResult::PlayerRetreatDuringBattle);
}

void Combat::End(bool isVictory)
{
    // The losses are settled before the result page, whose choices can add warriors to the army
    // again.
    ApplyArmyLosts();
    EventDialogController::Instance().Replace(
        ResultPage(isVictory, {.Title = GetBattleResultShortDescription(isVictory),
                               .ForegroundFrescoId = isVictory ? VictoryFresco() : "result_defeat"}));
    OnCombatEnd(isVictory ? CombatResult::PlayerWin : CombatResult::PlayerLose);
}

std::string Combat::GetBattleResultShortDescription(bool victory) const
{
    // Compares the armies as they were at the start. Against 100 enemies, 250 warriors win easily
    // or lose totally, and 160 win greatly or lose hard. At 100 a win is hard, at 80 heroic, and a
    // defeat in either case is a near one. Exactly 200 still falls into the second band.
    const float ours = _initialCombatArgs.PlayerArmy, theirs = _initialCombatArgs.SocietyArmy;
    if (ours > 2 * theirs)
        return LM(victory ? "ui_combat_victory_easy_text" : "ui_combat_lose_total_text");
    if (ours > 1.5f * theirs)
        return LM(victory ? "ui_combat_victory_great_text" : "ui_combat_lose_hard_text");
    if (!victory)
        return LM("ui_combat_lose_almost_text");
    return LM(ours < theirs ? "ui_combat_victory_heroic_text" : "ui_combat_victory_hard_text");
}

std::string Combat::VictoryFresco() const
{
    const bool isUnderChief = GameContext::Current().CurrentDynasty() < 1
                              && !IsOneOf(_attackReasonType, {Reason::SeaPeopleRaid, Reason::BattleWithAliens});
    return "result_victory_" + Enemy().RaceId() + (isUnderChief ? "_1" : "");
}

EventDialog Combat::RetreatPage(const std::string& lead)
{
    return ResultPage(false, {.Title = LM("ui_combat_retreat_battle_title"),
                              .Description = lead,
                              .ForegroundFrescoId = std::string(Global::GetUnhappyFresco())});
}

EventDialog Combat::ResultPage(bool isVictory, CombatArgs args)
{
    const CombatAttackType::Outcome outcome = Kind()->GetActionsForBattleResult(isVictory, _playerArmyCaptured);
    // Appended to what the caller gave, so the lead of a retreat stands before the words of the
    // defeat.
    args.Description += outcome.Description;
    // IsOffered is asked before Offer, as Offer may roll numbers and update consumption for its
    // action.
    for (const AfterBattleAction action : outcome.Actions)
        if (IsOffered(action))
            args.Actions.push_back(Offer(action));
    return _layout->ShowResult(args);
}

void Combat::OnCombatEnd(CombatResult result)
{
    PlaySoundOnCombatEnd(result);
    CallWorkerHome();
    ScareEnemyWithSethTaskTemplate::Settle(_attackedCell);

    const float ours = _initialCombatArgs.PlayerArmy, theirs = _initialCombatArgs.SocietyArmy;
    // Any result but a win counts as a lost battle, retreats included. The achievement needs a win
    // with less than 0.36 of all warriors: 50 against 100 is 0.33 and earns it, 60 against 100 is
    // 0.375 and does not.
    if (result != CombatResult::PlayerWin)
        Global::GlobalsEvent().WasBattleLostOnce = true;
    else if (ours / (ours + theirs) < 0.36f)
        SteamWrapper::SetAchievement("STNDRT_BATTLE");

    // Enemy() throws if the society is gone, so it must still exist at this point. The callback,
    // which may be unset, follows after this last use.
    Enemy().NotifySocietyTasks();
    if (_battle.OnCombatComplete)
        _battle.OnCombatComplete(result);
    GameEventController::Instance().MarkDirty();
}

// Does nothing for a defender or for other reasons to attack, so it can be called at every end of
// a battle.
void Combat::CallWorkerHome()
{
    // The chiefdom quest's annexation, the only one that cannot wait, has sent nobody.
    if (_playerAttacked && _battle.StoreCombat
        && IsOneOf(_attackReasonType, {Reason::Raid, Reason::Subjugation, Reason::Annexation}))
        _attackedCell.RemoveWorker();
}
