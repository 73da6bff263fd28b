/*
 * Runs the civil war as a trial of 13 turns, in which the player raises troops and argues the
 * separatists' number down. EachTurn sets off raids and story events by the turns left, while the
 * buttons trade resources and the battle callbacks note how things last went in _winIndex. A war
 * won early earns a medal by the turns left; one that runs out of time waits for the general
 * battle. Either way Prevail or Succumb settles it and makes peace, except that a skipped war ends
 * without them.
 */
#include "events/story/civil_war/civil_war_trial.h"

#include "combat/combat_result.h"
#include "events/campaign/wonders/pyramid_quests.h"
#include "events/story/civil_war/separatists.h"
#include "societies/society_context.h"

namespace Events {

namespace {

constexpr int InitDuration = 13, GoldWin = 6, SilverWin = 10; // turns in all, and turns used

// The bounds come to 13 - 6 - 1 = 6 for gold and 13 - 10 - 1 = 2 for silver. Each is one less than
// the turns left, 7 and 3, when the medal's full allowance has been used.
constexpr TrialRules CivilWarRules{
    .Result = &Globals::trial_finish_5,
    .Turns = InitDuration,
    .SilverAbove = InitDuration - SilverWin - 1,
    .GoldAbove = InitDuration - GoldWin - 1,
    .Rewards = {40, 80, 120}, // production
    .Title = "trial_civil_war_title",
    .Icon = "icon_fist",
    .Fresco = "civil_war",
    .HelpText = "trial_civil_war_help_text",
    .InfoText = "trial_civil_war_info_text",
    .Success = {.Fresco = "king_khasekhemwy", .Layout = "left", .InfoText = "trial_civil_war_success_info"},
    .Failure = {.Fresco = "unhappy-4", .InfoText = "trial_civil_war_success_info"}};

constexpr int LuxuryPerMedal = 30;
constexpr int RecruitBonus = 50, ArgueBonus = 50;
constexpr float FirstCost = 10, CostModifier = 5; // of both
constexpr float BuyBonus = 10, BuyCost = 5;
constexpr float UpperVarnuRelationBonus = 50;
constexpr int PopulationDecrease = 48205;

int LuxuryReward(Medal medal)
{
    // The added one gives even the medal of value 0 its share: 0 brings 30 luxury and 2 brings 90.
    return LuxuryPerMedal * (static_cast<int>(medal) + 1);
}

}

CivilWarTrial::CivilWarTrial() : WarTrial(CivilWarRules)
{
}

void CivilWarTrial::Start()
{
    _recruitCost = _argueCost = FirstCost;
    _recruitedArmy = 0;
    _wasArgueUsed = false;
    // Prevail builds a text key from this, so it needs a value even if no raid is fought and
    // nobody argues.
    _winIndex = Argued;
    Announce(Icon());
}

void CivilWarTrial::EachTurn()
{
    if (Global::GlobalsEvent().CivilWarSkipped)
        return;
    // Counted in turns left, not turns gone. The raids wait their turn in the UI queue, whereas
    // the story events below run at once.
    if (Duration == 12 || Duration == 9 || Duration == 6)
        UI().ExecuteInQueue([this] { GC().RunEvent("CivilWarAiRaid"); });
    else if (Duration == 10)
        GC().RunEvent("KingPeribsen");
    else if (Duration == 7)
        GC().RunEvent("KingKhasekhem");
    else if (Duration == 2)
        GC().RunEvent("CivilWarFinalBattle");
}

bool CivilWarTrial::IsEnded()
{
    return IsTimeUp() || Separatists::Amount() <= 0 || Global::GlobalsEvent().CivilWarSkipped
           || SocietyContext::UpperVarnu()->IsControlled();
}

void CivilWarTrial::End()
{
    // A skipped war brings no medal, no penalty and no peace from here.
    if (Global::GlobalsEvent().CivilWarSkipped)
        return;
    Separatists::CancelTasks(true);
    // Running out of time is not a verdict; OnGeneralBattleCompleted brings that. Any earlier end
    // is a victory, unless it has been decided already.
    if (Duration < 1)
        AwaitBattle();
    else if (!IsDecided())
        Prevail(MedalByTurnsLeft());
}

// What the player can do

std::string CivilWarTrial::Progress()
{
    // In full figures, or an argument would not show.
    return LM("trial_civil_war_text", std::to_string(GC().Army()), std::to_string(Separatists::Amount()), TurnsLeft());
}

std::vector<DialogButton> CivilWarTrial::Actions()
{
    // Recruiting and arguing leave the dialog open while their prices rise, so those tooltips are
    // functions that read the current price. The rate for buying is fixed, and its text is made
    // once.
    return {HelpButton(),
            {.Text = "trial_civil_war_recruit_text",
             .Tooltip =
                 [this] {
                     return LM("trial_civil_war_recruit_tooltip", RecruitBonus, MathUtility::ToShortText(_recruitCost));
                 },
             .Method = "Recruit",
             .Close = false,
             .IsTooDear = CannotPay("food", _recruitCost)},
            {.Text = "trial_civil_war_argue_text",
             .Tooltip = [this] { return LM("trial_civil_war_argue_tooltip", ArgueBonus, _argueCost); },
             .Method = "Argue",
             .Close = false,
             .IsTooDear = CannotPay("production", _argueCost)},
            {.Text = "trial_civil_war_buy_text",
             .Tooltip = LM("trial_civil_war_buy_tooltip", BuyBonus, BuyCost),
             .Method = "Buy",
             .Close = false,
             .IsTooDear = Lacks("luxury", BuyCost)}};
}

void CivilWarTrial::Recruit()
{
    // Paid at the old price, which then rises: 10, 15 and 20 food for the first three times, 45 in
    // all. The method does not test the stock itself but relies on the button's IsTooDear.
    Resource("food").Add(-_recruitCost);
    Resource("army").Add(RecruitBonus);
    _recruitCost += CostModifier;
    // Remembered apart from the army, because AfterTrial sends these men home; three times make
    // 150.
    _recruitedArmy += RecruitBonus;
}

void CivilWarTrial::Argue()
{
    Resource("production").Add(-_argueCost);
    Separatists::Add(-ArgueBonus);
    // The latest deed decides the text of victory, so this replaces the outcome of an earlier
    // raid.
    _winIndex = Argued;
    _argueCost += CostModifier;
    // Stays set for the rest of the trial and costs the player one achievement, even if he wins by
    // battle later.
    _wasArgueUsed = true;
    // The last argument can end the war by itself. The button does not close the dialog, so it is
    // hidden here.
    if (Separatists::Amount() <= 0)
        UI().HideDialog();
}

void CivilWarTrial::Buy()
{
    // One purchase turns 5 luxury into 10 food, just enough for the first recruitment.
    Resource("luxury").Add(-BuyCost);
    Resource("food").Add(BuyBonus);
}

// How it ends

void CivilWarTrial::OnRaidCompleted(CombatResult result)
{
    // Any result other than a clear win of the player counts as a lost raid.
    _winIndex = result == CombatResult::PlayerWin ? WonBattle : LostRaid;
}

void CivilWarTrial::OnGeneralBattleCompleted(bool playerWin)
{
    // The war may have been settled before the battle reports, and rewards or penalties must not
    // come twice.
    if (IsDecided())
        return;
    if (!playerWin)
        return Succumb();
    // Must be set before Prevail, which picks the text by it and adds the line about the
    // relationship. Victory in this battle brings bronze, however the turns stand.
    _winIndex = WonBattle;
    Prevail(Medal::Bronze);
}

void CivilWarTrial::Prevail(Medal medal)
{
    Resource("production").Add(static_cast<float>(Reward(medal)));
    Resource("luxury").Add(static_cast<float>(LuxuryReward(medal)));
    // The number itself is part of the key, so the values behind _winIndex must keep their order.
    std::string text = LM("trial_civil_war_success_text_" + std::to_string(_winIndex), BonusText(medal));
    if (_winIndex == WonBattle)
        text += LM("trial_civil_war_success_text_relationship_bonus", UpperVarnuRelationBonus);
    Win(medal, std::move(text));

    if (!_wasArgueUsed)
        RewardAchieve("TRIAL_5_3");
    if (!Global::GlobalsEvent().WasAnyCombatDuringCivilWar)
        RewardAchieve("TRIAL_5_4");
    RewardAchieve("TRIAL_5_2");
    MakePeace();
}

std::string CivilWarTrial::BonusText(Medal medal) const
{
    const std::string key = "trial_civil_war_success_text_bonus_" + MedalId(medal);
    // Gold has nothing above it. The other medals also tell what the next would have added and by
    // which turn: for a start on turn 100, bronze names turn 110 and silver turn 106.
    if (medal == Medal::Gold)
        return LM(key, Reward(medal), LuxuryReward(medal));
    return LM(key, Reward(medal), LuxuryReward(medal), ExtraOfNext(medal), LuxuryPerMedal,
              StartTurn() + (medal == Medal::Bronze ? SilverWin : GoldWin));
}

std::string CivilWarTrial::PriceOfDefeat()
{
    return LM("trial_civil_war_final_battle_losts", std::to_string(PopulationDecrease),
              LM("trial_civil_war_failed_debuff", Global::GetCultureProductionByTurn()));
}

void CivilWarTrial::Succumb()
{
    // Read once before the penalty is set, so that the text names the same figure that is taken
    // from culture.
    const int failedDebuff = Global::GetCultureProductionByTurn();
    Global::AbsolutBonusSet(*this, "culture", static_cast<float>(-failedDebuff), "events");
    constexpr std::string_view Ravaged[] = {"ED01", "ED02", "ED03", "ED04"};
    // Whole-number division takes 48205 / 4 = 12051 from each of the four cells. A cell with 9000
    // people is left with 1, never with none or fewer.
    for (CellContext* cell : GC().GetCells(Ravaged))
        cell->SetPopulation(std::max(cell->Population() - PopulationDecrease / int{std::size(Ravaged)}, 1));
    Lose("event_culture_union_fail_title", LM("trial_civil_war_success_text_4", std::to_string(PopulationDecrease),
                                              LM("trial_civil_war_failed_debuff", failedDebuff)));
    MakePeace();
}

void CivilWarTrial::MakePeace()
{
    // Comes before the queue is filled, so the land is already under control when those dialogs
    // open. Both steps are queued by name, and renaming the methods means changing the strings
    // too.
    RemoveUpperVarnu();
    if (_recruitedArmy > 0)
        UI().ExecuteInQueue("AfterTrial");
    UI().ExecuteInQueue("RunKhasekhemwyProject");
}

void CivilWarTrial::RemoveUpperVarnu()
{
    const SocietyContext* upperVarnu = SocietyContext::UpperVarnu();
    // The exchange stands first so that the ban on war actions is lifted even if that people no
    // longer exists. The goodwill is given only if the ban was in force and the people is still
    // there.
    if (std::exchange(Global::GlobalsEvent().CivilWar_DisableWarActions, false) && upperVarnu)
        upperVarnu->PlayerRelationship().AddLevel(UpperVarnuRelationBonus);
    GC().SetEconomyArmyConsumption(1);

    // The peoples are gathered before any of them is changed, so one that holds several cells is
    // handled once and the changes cannot disturb the walk over the cells.
    std::vector<SocietyContext*> peoples;
    for (const CellContext* cell : GC().GetCells(Consts::Cells::Varnu))
        if (SocietyContext* society = SocietyContext::Of(*cell))
            AddUniq(peoples, society);
    for (SocietyContext* society : peoples) {
        society->SetCultId(Consts::Cults::Horus);
        society->SetControlType(SocietyControlType::Controlled);
        society->ExploreAllCells(true);
        society->Record()->ArmyIncrementLocked = false;
    }
}

void CivilWarTrial::AfterTrial()
{
    // Takes off all that were recruited during the trial, without regard to losses since.
    // MakePeace queues this only if there were any.
    Resource("army").Add(static_cast<float>(-_recruitedArmy));
    PlaySoundInQueue(EventSoundType::Popup, true);
    UI().ShowDialog({.Header = "trial_civil_war_disbande_title",
                     .Message = LM("trial_civil_war_disbande_text", _recruitedArmy),
                     .Fresco = "village_varnuian"});
}

void CivilWarTrial::RunKhasekhemwyProject()
{
    GC().RunEvent<KhasekhemwyProject>();
}

}

template const ClassInfo& ClassOf<Events::CivilWarTrial>();
