/*
 * Runs the closing trial around one number, the chaos, which grows each turn and loses the game if
 * it stands at its maximum at the end. Start sets it and queues the opening pages, the last of
 * which starts the relief events. Each turn lets chaos grow before evils and robbers are rolled
 * for, and reaching the maximum gives a last turn to push it down again. End then chooses collapse
 * or survival, and survival leads through a chain of queued pages to the scores.
 */
#include "events/story/late_trials/last_trial.h"

#include "events/campaign/wonders/pyramid_quests.h"
#include "events/random/troubles/criminals.h"
#include "tasks/land/hazards/crimes.h"
#include "tasks/land/hazards/fire.h"

namespace Events {

namespace {

constexpr TrialRules LastTrialRules{
    .Result = &Globals::trial_finish_8,
    .Turns = 12,
    .Rewards = {60, 120, 180}, // a text may name them; nothing is paid at the end of the game
    .Title = "trial_first_intermediate_period_title",
    .Icon = "icon_serpent",
    .Fresco = "last_trial",
    .HelpText = "trial_first_intermediate_period_help_text",
    .InfoText = "trial_first_intermediate_period_info_text",
    .Success = {.Fresco = "king_praise"},
    .Failure = {.Fresco = "gameover_all_dead", .InfoText = "trial_first_intermediate_period_fail_info_text"},
};

// Both bounds are strict: 49 earns gold, 50 and 74 silver, 75 bronze.
constexpr int GoldBelow = 50, SilverBelow = 75; // chaos at the end

constexpr std::string_view EvilsOfChaos[] = {"RandomFire",    "RandomEarthquake", "RandomEpidemic",
                                             "RandomBadOmen", "RandomSandstorm",  "RandomCriminals",
                                             "RandomUnrest",  "RandomCorruption", "RandomLocust"};

bool ChaosRollsBelow(int percent)
{
    // The draw runs from 1 to 99, so 100 percent always passes and 0 never does.
    return Global::Random(1, 99) < percent;
}

}

FirstIntermediatePeriod::FirstIntermediatePeriod() : Trial(LastTrialRules)
{
}

void FirstIntermediatePeriod::Start()
{
    _chaosPower = ByStartLand(10, 20, 30, 0);
    _criminalsEventChance = _closeBuildsTotal = _sethBonusTotal = _ptahBonusTotal = 0;
    _lastTurn = _lastTurnEnded = _miraclePerformed = _godBlessed = false;
    SetFirstPrices();
    // Must follow the setting of _chaosPower, which would otherwise overwrite the relief. A
    // completed pyramid is passed over here while its quest is still the one in progress.
    if (const auto ibi = GC().GetEvent<IbiPyramid>();
        ibi->FindCompletedWonder(IbiPyramid::WonderId) && Global::GlobalsEvent().InProgressWonderQuestId != ibi->ID)
        OnIbiPyramidCompleted();

    UI().AddEffect(Icon());
    PlaySoundInQueue(EventSoundType::BattleStart, true);
    UI().ShowDialog({.Header = "trial_first_intermediate_period_prepare_title",
                     .Message = "trial_first_intermediate_period_prepare_text",
                     .Fresco = LastTrialRules.Fresco});
    UI().ExecuteInQueue("Begin2");
}

void FirstIntermediatePeriod::Begin2()
{
    PlaySoundInQueue(EventSoundType::BattleStart, true);
    ShowDialog();
    UI().ExecuteInQueue("Begin3");
}

void FirstIntermediatePeriod::Begin3()
{
    for (const char* relief : {"LockImprovementsRent", "LockTombsRent", "ReduceNegativeEventEffect"})
        GC().RunEvent(relief);
}

void FirstIntermediatePeriod::OnIbiPyramidCompleted()
{
    // Stops at 0, so relief beyond the present chaos is not saved up.
    _chaosPower = std::max(0, _chaosPower - IbiPyramid::ChaosRelief);
}

CellContext* FirstIntermediatePeriod::FindPtahTarget() const
{
    // Looks for a cell on fire or in ruins. Ruins are known by the ending of the task's name, so a
    // new kind is found only if it keeps that ending.
    return GC().City->FindCellWhere([](const CellContext& cell) {
        return cell.HasTask(FireTaskTemplate::TaskName) || cell.HasTaskEndsWith("_ruined");
    });
}

std::string FirstIntermediatePeriod::MedalInReach()
{
    // _lastTurn stays set until the next GrowChaos, so the chaos is tested as well: once the
    // player has pushed it down, the medals are shown again.
    if (_lastTurn && _chaosPower >= MaxChaos) // the turns that are left no longer count
        return "\n" + LM("last_trial_warning_text", MaxChaos);
    return LM("trial_first_intermediate_period_medals", GoldBelow, SilverBelow);
}

void FirstIntermediatePeriod::EachTurn()
{
    GrowChaos();
    if (IsEnded())
        return UI().ExecuteInQueue([this] { GC().NotifySubscribers(); });
    PlayScript();
    const std::vector<std::string_view> evils = Startable(EvilsOfChaos);
    // With nothing to start there is no roll. Robbers still get their roll when this one misses or
    // an evil has struck; only a strike that fails ends the turn here.
    if (!evils.empty() && ChaosRollsBelow(GetEvilEventChance()) && !StrikeWithOneOf(evils))
        return; // Seth keeps the robbers away too
    if (ChaosRollsBelow(_criminalsEventChance))
        RobSomeCell();
}

void FirstIntermediatePeriod::GrowChaos()
{
    // Tests what the player left behind, before growth is added, so pushing chaos below the
    // maximum earns a fresh last turn.
    if (_chaosPower < MaxChaos)
        _lastTurn = false;
    _lastTurnEnded = false;
    _chaosPower = std::min(_chaosPower + ChaosPowerPerTurn, MaxChaos);
    // With the turns used up there is no last turn to give, and End judges by the chaos alone.
    if (Duration < 1 || _chaosPower < MaxChaos)
        return;
    // On first reaching the maximum this yields false and the warning is queued. If chaos is still
    // there on the next call it yields true, and the last turn is over.
    _lastTurnEnded = std::exchange(_lastTurn, true);
    if (!_lastTurnEnded)
        UI().ExecuteInQueue("ShowLastTurn");
}

void FirstIntermediatePeriod::ShowLastTurn()
{
    UI().ShowDialog({.Header = "last_trial_warning_title",
                     .Message = LM("last_trial_warning_text", MaxChaos),
                     .Fresco = LastTrialRules.Fresco});
}

void FirstIntermediatePeriod::RobSomeCell()
{
    // River cells and cells already despoiled are left out; if none remain, nobody is robbed.
    const std::vector<CellContext*> cells = GC().City->CellsWhere([](const CellContext& cell) {
        return !cell.HasTask(DespoiledTaskTemplate::TaskName) && cell.LandscapeId() != Consts::LandscapeType::River;
    });
    if (!cells.empty())
        RandomCriminals::AddRobTask(*RandomElement(cells), {.MoveCamera = true, .WithNotification = true});
}

void FirstIntermediatePeriod::End()
{
    _chaosPower >= MaxChaos ? Collapse() : Survive();
    TakeBackRelief();
}

void FirstIntermediatePeriod::Collapse()
{
    Lose("trial_first_intermediate_period_fail_title", LM("trial_first_intermediate_period_fail_text"));
    // Behind the trial's own steps, so that the player may turn its pages for as long as he likes.
    UI().ExecuteInQueue([this] { After(0, [this] { ShowScoresFinalFail(); }); });
}

void FirstIntermediatePeriod::Survive()
{
    RewardAchieve("TRIAL_8_1");
    if (!_godBlessed)
        RewardAchieve("TRIAL_8_2");
    if (_miraclePerformed)
        RewardAchieve("TRIAL_8_3");

    // The medal goes by the remaining chaos and not by the turns left, so lower is better.
    const Medal medal = _chaosPower < GoldBelow     ? Medal::Gold
                        : _chaosPower < SilverBelow ? Medal::Silver
                                                    : Medal::Bronze;
    // Below gold the text also names the bound that was missed: chaos of 60 gives silver and names
    // 50.
    const std::string medalLine =
        medal == Medal::Gold ? LM("trial_first_intermediate_period_success_text_bonus_3", Reward(medal))
        : medal == Medal::Silver
            ? LM("trial_first_intermediate_period_success_text_bonus_2", GoldBelow, ExtraOfNext(medal), Reward(medal))
            : LM("trial_first_intermediate_period_success_text_bonus_1", SilverBelow, ExtraOfNext(medal),
                 Reward(medal));
    Win(medal, LM("trial_first_intermediate_period_success_text", medalLine));
    UI().ExecuteInQueue("ShowSuccess2");
}

void FirstIntermediatePeriod::ShowSuccess2()
{
    PlaySoundInQueue(EventSoundType::BattleWin, true);
    UI().ShowDialog({.Header = "trial_first_intermediate_period_success_2_title",
                     .Message = "trial_first_intermediate_period_success_2_text",
                     .Fresco = "game_victory"});
    UI().ExecuteInQueue("ShowSuccess3");
}

void FirstIntermediatePeriod::ShowSuccess3()
{
    PlaySoundInQueue(EventSoundType::Positive, true);
    UI().ShowDialog({.Header = "trial_first_intermediate_period_success_3_title",
                     .Message = "trial_first_intermediate_period_success_3_text",
                     .Fresco = "dynasty_eight"});
    UI().ExecuteInQueue("ShowScoresWin");
}

}

template const ClassInfo& ClassOf<Events::FirstIntermediatePeriod>();
