/*
 * Runs the war for the union, from its opening dialog to victory or to the price of defeat. While
 * the trial counts down, the player may strengthen his side, weaken the enemy or strike first;
 * with two turns left the march on the capital begins. A battle's outcome arrives in
 * OnGeneralBattleCompleted, the fall of Hierakonpolis is seen by Update and settled in End, and a
 * march that never comes ends in WinUnopposed. These paths share _isSettled, so the first to
 * arrive decides and later ones do nothing. Victory sets flags on NewKingdom and then runs it;
 * defeat runs VarnuUnionTrialFailed, which stays until MenesProjectEnded is set.
 */
#include "events/story/union/union_trial.h"

#include "combat/combat_controller.h"
#include "core/base/log.h"
#include "events/story/quests/new_kingdom.h"
#include "events/story/upper_varnu_attack.h"
#include "societies/society_controller.h"

namespace Events {

namespace {

using Reason = Consts::SocietyAttackType;

// Failure stays empty because VarnuUnionTrialFailed shows the pages of a defeat. Result points at
// the same global that event sets to "fail".
constexpr TrialRules UnionRules{.Result = &Globals::trial_finish_3,
                                .Turns = 10,
                                .SilverAbove = 3,
                                .GoldAbove = 6,
                                .Rewards = {80, 160, 240}, // culture
                                .Title = "trial_varnu_union_title",
                                .Icon = "icon_weapons",
                                .Fresco = "expedition_military_2",
                                .HelpText = "trial_varnu_union_help_text",
                                .InfoText = "trial_varnu_union_info_text",
                                .Success = {.Fresco = "happy-4",
                                            .InfoText = "trial_varnu_union_completed_info_text",
                                            .InfoTitle = "trial_varnu_union_title"},
                                .Failure = {}};

/// The upper land was ours already.
constexpr ResultPages PeacefulUnion{.Fresco = UnionRules.Success.Fresco, .InfoText = UnionRules.Success.InfoText};

// Taken from the relations when a war starts and given back by Unite, so both must use the same
// number.
constexpr int RelationsDebuff = 80;
constexpr int FortifyBonus = 3, BribeBonus = 3; // percent of an army
// The two costs are base prices that Start scales once; CostDelta is the factor by which Pay
// raises a price after each purchase.
constexpr float FortifyCost = 11, BribeCost = 6, CostDelta = 1.2f;
constexpr float ShareOfAllies = 0.6f;

/// The peoples of the lower land that have not gone over to Narmer, once for each of their regions.
std::vector<SocietyContext*> Allies()
{
    // Regions without a society are skipped, so the pointers returned are never null.
    std::vector<SocietyContext*> allies;
    for (const CellContext* cell : GameContext::Current().GetCells(Consts::Cells::LowerVarnu))
        if (SocietyContext* society = SocietyContext::Of(*cell);
            society && society->CultId() != SocietyContext::UpperVarnuCult)
            allies.push_back(society);
    return allies;
}

// The change is rounded before it is added: 3 percent of 110 is 3.3, so the army becomes 113. An
// army under 34 gains nothing from 3 percent, as 33 gives only 0.99.
void ChangeArmy(SocietyContext& society, int percent)
{
    society.SetArmy(society.Army() + MathUtility::Floor(static_cast<float>(percent * society.Army()) / 100));
}

// Takes a signed amount and does nothing when the upper land has no society left.
void ChangeUpperVarnuRelations(int bonus)
{
    if (SocietyContext* narmer = SocietyContext::UpperVarnu()) {
        narmer->PlayerRelationship().SetLevelSilent(narmer->PlayerRelationship().Level() + static_cast<float>(bonus));
        narmer->NotifySocietyTasks(); // talks of union end now, and not at the next load
    }
}

// Both battles are reckoned against the capital, so only the reason tells the two figures apart.
// Without an upper land the answer is 0.
int GetEnemyArmy(std::string_view attackReason)
{
    const SocietyContext* narmer = SocietyContext::UpperVarnu();
    const CellContext& capital = GameContext::Current().GetCell(Consts::Cells::Capital);
    return narmer ? narmer->GetAttackArmyCount(false, attackReason, capital) : 0;
}

std::string NarmersShare()
{
    return LM("trial_varnu_union_failed_cost", VarnuUnionTrial::FailedDebuff);
}

}

/// Narmer has waited long enough, and comes to the capital with all that he has.
class DecisiveBattle : public UpperVarnuAttack {
public:
    // Only feeds the text of PriceOfDefeat here: the loss itself counts no turns and ends with
    // MenesProjectEnded.
    static constexpr int DebuffDuration = 20; // about as long as it takes to found the capital

    bool CanWeStart() override
    {
        // This silent refusal comes first, so the error below is logged only when the upper land
        // is missing during a running trial.
        if (!GC().GetEvent<VarnuUnionTrial>()->IsRun())
            return false;
        return SocietyContext::UpperVarnu() || Refuse(LogError, "Failed to find UpperVarnuSociety");
    }

    void Begin() override
    {
        // The march takes as many turns as the trial has left when EachTurn starts it, so both run
        // out together. IsTimeUp holds the trial open while the attack still has turns to go.
        MarchOn(Consts::Cells::Capital,
                {.Turns = DialogDuration,
                 .Outcome = AiAbilities::AnnexationNarmerVsPlayer,
                 .IfLost = PriceOfDefeat(),
                 .Description = LM("task_cell_under_society_attack_narmer_decisive_battle_description"),
                 .IsAnnounced = IsVarnuMapAvailable() && GC().GetCell(Consts::Cells::Capital).IsExplored()});
    }

    // Needed when a counterattack has been fought first: the march would otherwise lead to a
    // second battle for a war already decided.
    void CancelAttack()
    {
        if (SocietyContext* narmer = Attacker())
            narmer->CancelAttack(GC().GetCell(Consts::Cells::Capital), "icon_weapons", false);
    }

private:
    // Strengths asks for the enemy's army with this same reason, so the figure shown beforehand
    // belongs to this attack.
    std::string_view AttackReason() const override { return Reason::NarmerFinalBattle; }
    std::string Threat(const SocietyContext& attacker) const override
    {
        return LM("task_cell_under_society_attack_dialog_annexation_land_description", attacker.CultOnlyName()) + '\n'
               + PriceOfDefeat();
    }
    static std::string PriceOfDefeat()
    {
        return LM("task_cell_under_society_attack_narmer_decisive_battle_losts", VarnuUnionTrial::FailedDebuff,
                  DebuffDuration);
    }
    // One unexplored cell of the city is enough to keep the march unannounced.
    bool IsVarnuMapAvailable() const { return std::ranges::all_of(GC().City->GetAllCells(), &CellContext::IsExplored); }

    BOOST_DESCRIBE_CLASS(DecisiveBattle, (UpperVarnuAttack), (), (), ())
};

// The war

VarnuUnionTrial::VarnuUnionTrial() : WarTrial(UnionRules)
{
}

// UltimatumOfNarmer sets this flag to true when it begins and clears it on a rejection, or when
// silence no longer counts as kneeling. It has to be cleared before this event is run.
bool VarnuUnionTrial::CanWeStart()
{
    return !Global::GlobalsEvent().UltimatumAccepted;
}

void VarnuUnionTrial::Start()
{
    // With a hardship of 1.3 the prices are 14 (from 14.3) and 7 (from 7.8); with 0.7 they are 7
    // and 4.
    const float hardship = ByStartLand(0.7f, 1.0f, 1.3f, 1.0f);
    _fortifyCost = MathUtility::Floor(hardship * FortifyCost);
    _bribeCost = MathUtility::Floor(hardship * BribeCost);
    _fortifyOrBriberUsed = _winInCounterAttack = _endEventCauseCounterAttack = _isSettled = false;
    // _win must be known before anything is shown or taken. If Hierakonpolis is already ruled or
    // empty, Start leaves here without the relations penalty, the dialogs or the army lock, and
    // the trial goes on to end as won.
    Update();
    _isUnfought = _win;
    if (_isUnfought)
        return;

    ChangeUpperVarnuRelations(-RelationsDebuff);

    UI().AddEffect(Icon());
    PlaySoundInQueue(EventSoundType::Popup, true);
    UI().ShowDialog({.Header = "trial_varnu_union_begin_title",
                     .Message = LM("trial_varnu_union_begin_text", RelationsDebuff),
                     .Fresco = UnionRules.Fresco});
    PlaySoundInQueue(EventSoundType::Popup, true);
    ShowDialog();
    LockAllArmies(true);
}

void VarnuUnionTrial::EachTurn()
{
    // The test is for equality, so the battle is started when Duration stands at 2 and not again
    // as it falls further.
    if (Duration == UpperVarnuAttack::DialogDuration)
        GC().RunEvent<DecisiveBattle>();
}

// An empty city counts as won, like one whose people are no longer independent. The value is
// worked out afresh each time, so it can turn false again.
void VarnuUnionTrial::Update()
{
    const SocietyContext* rulers = SocietyContext::Of(GC().GetCell(Consts::Cells::Hierakonpolis));
    _win = !rulers || !rulers->IsIndependent();
}

// The decisive battle has no flag here: IsTimeUp covers it, turning true once the turns are over
// and no march on the capital is pending. CounterAttack uses this check too.
bool VarnuUnionTrial::IsEnded()
{
    return IsTimeUp() || _win || _endEventCauseCounterAttack;
}

void VarnuUnionTrial::End()
{
    // A battle has already given the result, unlocked the armies and removed the effect.
    if (_isSettled)
        return;
    // Time is up without a result, but a battle may still be waiting in the queue. The decision is
    // therefore left to WinUnopposed, which yields to a battle that reports first.
    if (!_win)
        return AwaitBattle();
    // Set before the reward, so that a later battle report is dropped instead of paying again.
    _isSettled = true;
    NormalWin();
    LockAllArmies(false);
}

int VarnuUnionTrial::GetPlayerArmy() const
{
    int lowerLand = 0;
    for (const CellContext* cell : GC().GetCells(Consts::Cells::LowerVarnu))
        if (const SocietyContext* society = SocietyContext::Of(*cell))
            lowerLand += society->Army();
    // The lower land's armies are summed first and rounded only once: 100 warriors of ours and 44
    // of theirs give 100 + 26.4, so 126.
    return MathUtility::Floor(static_cast<float>(GC().Army()) + ShareOfAllies * static_cast<float>(lowerLand));
}

// Gives two pairs of figures. In the counterattack our army stands alone, while the battle on the
// last turn adds the share of the lower land.
std::string VarnuUnionTrial::Strengths() const
{
    // In full figures, or a bribe would not show.
    return LM("trial_varnu_union_strengths", std::to_string(GC().Army()),
              std::to_string(GetEnemyArmy(Reason::NarmerCounterAttack)), LastTurn(), std::to_string(GetPlayerArmy()),
              std::to_string(GetEnemyArmy(Reason::NarmerFinalBattle)));
}

std::string VarnuUnionTrial::Progress()
{
    return LM("trial_varnu_union_text", Strengths(), TurnsLeft());
}

DialogText VarnuUnionTrial::Help()
{
    // Who attacks is asked of CombatController, so the help follows its rule for this battle
    // instead of repeating it.
    const CellContext& capital = GC().GetCell(Consts::Cells::Capital);
    return LM(UnionRules.HelpText, Strengths(),
              LM(CombatController::IsPlayerAttacker(Reason::NarmerCounterAttack, capital)
                     ? "trial_varnu_union_help_attacking"
                     : "trial_varnu_union_help_defending"));
}

std::vector<DialogButton> VarnuUnionTrial::Actions()
{
    // The tooltips are functions because Fortify and Bribe leave the dialog open, and the price
    // has risen by the time they are read again.
    return {HelpButton(),
            {.Text = "trial_varnu_union_button_fortify_text",
             .Tooltip = [this] { return LM("trial_varnu_union_button_fortify_tooltip", FortifyBonus, _fortifyCost); },
             .Method = "Fortify",
             .Close = false,
             .IsTooDear = CannotPay("production", _fortifyCost)},
            {.Text = "trial_varnu_union_button_bribe_text",
             .Tooltip = [this] { return LM("trial_varnu_union_button_bribe_tooltip", BribeBonus, _bribeCost); },
             .Method = "Bribe",
             .Close = false,
             .IsTooDear = CannotPay("luxury", _bribeCost)},
            {.Text = "trial_varnu_union_button_attack_text",
             .Tooltip =
                 [this] {
                     return LM("trial_varnu_union_button_attack_tooltip", Resource("army").Count(),
                               GetEnemyArmy(Reason::NarmerCounterAttack));
                 },
             .Method = "CounterAttack"}};
}

// Changes the caller's price through the reference, so the next purchase costs more: 11 becomes
// 13, then 15, then 18. The minimum step of 1 matters for low prices: 4 times 1.2 is 4.8, which
// rounds back to 4 and would never rise. A purchase also forfeits the achievement for winning
// without help.
void VarnuUnionTrial::Pay(const char* resourceId, int& cost)
{
    Resource(resourceId).Add(static_cast<float>(-cost));
    cost = std::max(cost + 1, MathUtility::Floor(CostDelta * static_cast<float>(cost)));
    _fortifyOrBriberUsed = true;
}

// The percentage is taken from the present army, so purchases compound: an ally with 200 has 206
// after the first and 212 after the second.
void VarnuUnionTrial::Fortify()
{
    Pay("production", _fortifyCost);
    for (SocietyContext* ally : Allies())
        ChangeArmy(*ally, FortifyBonus);
    Resource("army").Add(FortifyBonus * Resource("army").Count() / 100);
}

// Each further bribe costs more and works on an army that is already smaller.
void VarnuUnionTrial::Bribe()
{
    Pay("luxury", _bribeCost);
    if (SocietyContext* narmer = SocietyContext::UpperVarnu())
        ChangeArmy(*narmer, -BribeBonus);
}

void VarnuUnionTrial::CounterAttack()
{
    // The button may still be pressed in a dialog that was open when the trial ended.
    if (IsEnded())
        return;
    // Narmer is looked up when the queue gets here, not when the button is pressed, as his society
    // may be gone by then.
    UI().ExecuteInQueue([this] {
        if (SocietyContext* narmer = SocietyContext::UpperVarnu())
            CombatController::Instance().Initialize(
                Shared(this), *narmer, GC().GetCell(Consts::Cells::Capital), Reason::NarmerCounterAttack,
                [self = Shared(this)](CombatResult result) {
                    // The callback holds a shared handle to the event, because the result arrives
                    // long after this method has returned.
                    self->OnCounterAttackComplete(result == CombatResult::PlayerWin);
                });
    });
}

void VarnuUnionTrial::OnCounterAttackComplete(bool isWon)
{
    // Ends the trial whether the battle was won or lost. Both flags must be set before
    // OnGeneralBattleCompleted, which reads _winInCounterAttack to choose the reward.
    _endEventCauseCounterAttack = true;
    _winInCounterAttack = isWon;
    if (const auto battle = GC().GetEvent<DecisiveBattle>(); battle->IsRun())
        battle->CancelAttack();
    // The raids end along with the war. The loop runs over a copy of the list, so it is not
    // disturbed if cancelling an attack changes the original.
    if (SocietyContext* narmer = SocietyContext::UpperVarnu())
        for (const std::string& id : std::vector(Global::GlobalsEvent().NarmerWeakeningCells))
            if (IsOneOf(id, narmer->AttackedCells())) // raids that are over stay on the list
                narmer->CancelAttack(GC().GetCell(id), "icon_weapons", false);
    OnGeneralBattleCompleted(isWon);
}

void VarnuUnionTrial::OnGeneralBattleCompleted(bool playerWin)
{
    // Marks the trial as settled and leaves if it already was, in one step.
    if (std::exchange(_isSettled, true))
        return;
    if (!playerWin) {
        GC().RunEvent<VarnuUnionTrialFailed>();
    } else if (_winInCounterAttack) {
        // Striking first earns the medal by turns left and culture; holding the capital earns
        // bronze without it. The second achievement asks that nothing was bought through Pay.
        RewardAchieve("TRIAL_3_2");
        if (!_fortifyOrBriberUsed)
            RewardAchieve("TRIAL_3_3");
        NormalWin();
    } else {
        RewardAchieve("TRIAL_3_1");
        WinAtTheCapital();
    }
    LockAllArmies(false);
    UI().DeleteEffect();
}

// The enemy never came, so this counts as a victory at the capital but gives no achievement.
void VarnuUnionTrial::WinUnopposed()
{
    if (std::exchange(_isSettled, true))
        return;
    WinAtTheCapital();
    LockAllArmies(false);
    UI().DeleteEffect();
}

void VarnuUnionTrial::NormalWin()
{
    const Medal medal = MedalByTurnsLeft();
    // Culture is added here and not in Unite, because WinAtTheCapital goes through Unite as well
    // and brings none.
    Resource("culture").Add(static_cast<float>(Reward(medal)));
    Unite(medal, "trial_varnu_union_success_text", true);
}

void VarnuUnionTrial::WinAtTheCapital()
{
    Unite(Medal::Bronze, "trial_varnu_union_success_text_battle", false);
}

void VarnuUnionTrial::Unite(Medal medal, const char* textKey, bool isConquered)
{
    // Start took no relations from an unfought trial, so there is nothing to give back.
    if (_isUnfought) {
        Win(medal, LM("trial_varnu_union_success_text_unfought", Reward(medal)));
    } else {
        ChangeUpperVarnuRelations(RelationsDebuff);
        Win(medal, LM(textKey, MedalLine("trial_varnu_union_success_text_bonus", medal), RelationsDebuff));
    }
    // The flags must be in place before NewKingdom runs, which waits in the queue behind the pages
    // of victory. The method is queued by its name as text, so renaming it means changing the
    // string too.
    const auto kingdom = GC().GetEvent<NewKingdom>();
    kingdom->VarnuUnionTrialEnded = true;
    kingdom->VarnuConquered = isConquered;
    UI().ExecuteInQueue("ShowNewKingdom");
}

const ResultPages& VarnuUnionTrial::SuccessPages() const
{
    return _isUnfought ? PeacefulUnion : UnionRules.Success;
}

void VarnuUnionTrial::ShowNewKingdom()
{
    GC().RunEvent<NewKingdom>();
}

// Start sets the lock, and each path that settles the trial has to lift it again.
void VarnuUnionTrial::LockAllArmies(bool locked)
{
    for (const SocietyContext* ally : Allies())
        ally->Record()->ArmyIncrementLocked = locked;
    if (const SocietyContext* narmer = SocietyContext::UpperVarnu())
        narmer->Record()->ArmyIncrementLocked = locked;
    UI().ExecuteInQueue([] { SocietyController::Instance().UpdateAllSocietiesCells(); });
}

// The defeat

void VarnuUnionTrialFailed::Begin()
{
    Globals& globals = Global::GlobalsEvent();
    globals.trial_finish_3 = "fail";
    MenesProjectEnded = false;
    // Kept as a copy because the texts and RelationsBonus need it later. It must be set before the
    // relations change below: kneeling brings 80, while a lost war gives back 50 of the 80 taken
    // at its start.
    _ultimatumAccepted = globals.UltimatumAccepted;
    // The cut is tied to this event, so End has no need to restore the income.
    for (const char* resourceId : {"food", "production", "luxury"})
        ChangeByPercentUntilEnd(resourceId, -VarnuUnionTrial::FailedDebuff);
    ChangeUpperVarnuRelations(RelationsBonus());
    ClearUpperVarnuCells();

    UI().AddEffect({.Icon = "icon_djed",
                    .Background = "menu_red",
                    .Method = "ShowEffect",
                    .Tooltip = "trial_varnu_union_failed_effect_title"});
    PlaySoundInQueue(EventSoundType::Negative, true);
    ShowDialog();
    GC().RunEvent<NewKingdom>();
}

void VarnuUnionTrialFailed::ClearUpperVarnuCells()
{
    SocietyContext* narmer = SocietyContext::UpperVarnu();
    // Leaves before any region has changed, so the capital keeps its cult as well.
    if (!narmer)
        return LogError("Failed to find upper varnu society");
    for (const char* id : {"ED01", "ED02"}) {
        CellContext& cell = GC().GetCell(id);
        // The running task is cancelled before the region passes to its new owner.
        cell.CancelTask(cell.ActiveEffectTask(), true, true);
        SocietyController::Instance().AddCellToSociety(cell, *narmer);
    }
    // The capital's people are not merged into Narmer's society as those of ED01 and ED02 are.
    // They change cult and control type, and End gives them another cult.
    if (SocietyContext* capital = SocietyContext::Of(GC().GetCell(Consts::Cells::Capital))) {
        capital->SetCultId(SocietyContext::UpperVarnuCult);
        capital->SetControlType(SocietyControlType::Controlled);
    }
}

void VarnuUnionTrialFailed::End()
{
    if (SocietyContext* capital = SocietyContext::Of(GC().GetCell(Consts::Cells::Capital)))
        capital->SetCultId(Consts::Cults::Horus);
    // Its region yields nothing for as long as this event is there.
    UI().ExecuteInQueue([] { GameContext::Current().GetCell(Consts::Cells::Capital).UpdateProductivity(); });
    // The standing effect gives way to a notification, from which the result can be opened again
    // after the dialog below is closed.
    UI().DeleteEffect();
    UI().AddNotification({.Icon = "icon_djed",
                          .Background = "menu_green",
                          .Method = "ShowResult",
                          .Tooltip = "trial_varnu_union_failed_effect_title"});
    PlaySoundInQueue(EventSoundType::Positive, true);
    ShowResult();
}

void VarnuUnionTrialFailed::ShowDialog()
{
    UI().ShowDialog(
        {.Header = "trial_varnu_conquer_failed_title",
         .Message = LM(_ultimatumAccepted ? "trial_varnu_union_failed_text" : "trial_varnu_union_failed_text_in_battle",
                       RelationsBonus(), NarmersShare()),
         .Fresco = "narmer_palette",
         .Layout = "left",
         .Buttons = {MeaningButton("ShowCompletedInfo")}});
}

void VarnuUnionTrialFailed::ShowCompletedInfo()
{
    UI().ShowDialog({.Header = "trial_varnu_union_narmer_win_title",
                     .Message = "trial_varnu_union_narmer_win_text",
                     .Fresco = "narmer_palette",
                     .Layout = "left",
                     .Buttons = {BackButton()}});
}

void VarnuUnionTrialFailed::ShowEffect()
{
    ShowShare("trial_varnu_union_failed_effect_text");
}

void VarnuUnionTrialFailed::ShowResult()
{
    ShowShare("trial_varnu_union_failed_effect_completed_text");
}

void VarnuUnionTrialFailed::ShowShare(const char* textKey)
{
    UI().ShowDialog({.Header = "trial_varnu_union_failed_effect_title",
                     .Message = LM(textKey, NarmersShare()),
                     .Fresco = "village_varnuian"});
}

}

// Explicit instantiation makes the compiler emit ClassOf for the type here, though nothing in
// these functions calls it.
template const ClassInfo& ClassOf<Events::DecisiveBattle>();
template const ClassInfo& ClassOf<Events::VarnuUnionTrial>();
template const ClassInfo& ClassOf<Events::VarnuUnionTrialFailed>();
