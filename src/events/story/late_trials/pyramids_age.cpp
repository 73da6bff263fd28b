/*
 * Runs a timed trial around the pyramid works ordered by King Sneferu. PyramidsAgePrepare records
 * whether the trial is skipped and otherwise gives notice; PyramidsAgeSnofruRise shows the king's
 * order and names the two building quests and the trial as its successors. The trial judges by its
 * two completed counts, while the player may buy reforms or enforcement. Reforms act through two
 * buffs in the shared globals, which End clears again. One game mode replaces the goal with a
 * joint total, so texts, goal checks and camera buttons ask for it.
 */
#include "events/story/late_trials/pyramids_age.h"

#include "events/campaign/wonders/pyramid_quests.h"
#include "tasks/land/exploring/expeditions.h"

namespace Events {

namespace {

// End adds Reward(medal) to food and again to production, so a reward of 60 is worth 120 goods in
// all.
constexpr TrialRules PyramidsRules{
    .Result = &Globals::trial_finish_6,
    .Turns = PyramidsAgeTrial::DefaultDuration,
    .SilverAbove = 4,
    .GoldAbove = 9,
    .Rewards = {60, 120, 180}, // food and production
    .Title = "trial_pyramids_age_title",
    .Icon = "icon_pyramids",
    .Fresco = "pyramids_building",
    .HelpText = "trial_pyramids_age_help_text",
    .InfoText = "trial_pyramids_age_info_text",
    .Success = {.Fresco = "build_happy", .InfoText = "trial_pyramids_age_success_info_text"},
    .Failure = {.Fresco = "build_flee"},
    .IsWonAtTurnsEnd = true,
};

// The price climbs 10, 16, 22 and so on to 58 food for the ninth reform; the tenth then costs 50,
// not 64.
constexpr int MaxReforms = 10, ReformCostModifier = 6, LastReformCost = 50;
// From the 10 and 20 set in Start, ten reforms add up to 10 + 9 + ... + 1 = 55 percent and 20 + 18
// + ... + 2 = 110 percent.
constexpr int ExpeditionBuffModifier = 1, RaidsModifier = 2; // each reform brings that much less
constexpr std::pair<int, std::string_view> LastingReforms[] = {
    {2, "ReformIncreaseAdministration"}, {4, "ReformIncreaseCultRa"}, {6, "ReformPharaohNames"}};
constexpr int EnforceCostModifier = 3, EnforceProductionBonus = 2, EnforceLuxuryBonus = 1;
constexpr int PyramidReward = 10, SneferuReward = 5, UnfinishedDebuff = 3; // maat
constexpr int TurnsOfSwiftBuilders = 10;

bool DoVisitorsBuild()
{
    return Global::GameParamSelected("mode_ufo");
}

/// Trade under way follows at once, as it would after a load.
void SetTradeBuff(int percent)
{
    // Written before the loop, so that productivity is worked out with the new value. The percent
    // is the whole buff, not a step: Reform passes old plus new, End passes 0.
    Global::GlobalsEvent().RaidsBuffFromTrial = percent;
    for (CellContext* cell : GameContext::Current().AllCells())
        if (cell->HasSociety())
            cell->UpdateProductivity();
}

std::vector<CellContext::TaskPtr> ExpeditionsUnderWay()
{
    constexpr auto Name = StrategicResourcesExpeditionTemplate::TaskName;
    std::vector<CellContext::TaskPtr> expeditions;
    for (const CellContext* cell : GameContext::Current().Varnu->CellsWithTask(Name))
        expeditions.push_back(cell->FindTask(Name));
    return expeditions;
}

}

class PyramidsAgePrepare : public GameEvent {
public:
    // Only fills the tooltip and delays nothing, so it has to agree with the turn in which this
    // event is run.
    static constexpr int TurnsAhead = 5;

    void Begin() override
    {
        // Written on both paths, so an earlier value cannot outlast a trial that does take place.
        Global::GlobalsEvent().PyramidsAgeSkipped = GC().IsTrialSkipped();
        if (GC().IsTrialSkipped())
            return GC().SkipTrial(PyramidsRules.Title, false);
        UI().AddNotification({.Icon = PyramidsRules.Icon,
                              .Background = "menu_violet",
                              .Tooltip = LM("trial_pyramids_age_prepare_title", TurnsAhead)});
    }

    BOOST_DESCRIBE_CLASS(PyramidsAgePrepare, (GameEvent), (), (), ())
};

/// King Sneferu orders the two works, and with them the trial.
class PyramidsAgeSnofruRise : public GameEvent {
public:
    void End() override
    {
        PlaySoundInQueue(EventSoundType::Positive, true);
        ShowPrepareDialog();
    }
    // PyramidsAgeTrial::IsEnded asks for the first two by name, so an id changed here must change
    // there too.
    std::vector<std::string> Next() override { return {"ForthDynastyPyramids", "SnofruPlaces", "PyramidsAgeTrial"}; }

    void ShowPrepareDialog() { ShowKing("trial_pyramids_age_text_sneferu", MeaningButton("ShowInfoPrepare")); }
    void ShowInfoPrepare() { ShowKing("trial_pyramids_age_info_sneferu", BackButton("ShowPrepareDialog")); }

private:
    void ShowKing(const char* text, DialogButton button)
    {
        UI().ShowDialog({.Header = "trial_pyramids_age_title_sneferu",
                         .Message = text,
                         .Fresco = "king_snofru",
                         .Layout = "left",
                         .Buttons = {std::move(button)}});
    }

    BOOST_DESCRIBE_CLASS(PyramidsAgeSnofruRise, (GameEvent), (ShowPrepareDialog, ShowInfoPrepare), (), ())
};

PyramidsAgeTrial::PyramidsAgeTrial() : Trial(PyramidsRules)
{
}

void PyramidsAgeTrial::Start()
{
    // Must come before PayEnforcement, which multiplies by _enforceCount and so starts with 0 for
    // both resources.
    SneferuCompletedCount = PyramidCompletedCount = _reformCount = _enforceCount = 0;
    _reformCost = 10;
    _expeditionBuff = 10;
    _raidsBuff = 20;
    _enforceCost = 5;
    PayEnforcement();
    Announce(Icon());
}

void PyramidsAgeTrial::EachTurn()
{
    if (Duration == DefaultDuration - 1)
        GC().RunEvent("RandomArchitect");
}

// Placeholders are filled by position. With 2 pyramids and 1 house, visitors get 3 and 10 before
// the extra values; the normal text gets two pairs, so the two texts of a key differ in their
// numbering.
template <class... More>
std::string PyramidsAgeTrial::Tally(const std::string& key, const More&... more) const
{
    if (DoVisitorsBuild())
        return LM(key + "_alt", SneferuCompletedCount + PyramidCompletedCount, TotalPyramidsAlternative, more...);
    return LM(key, PyramidCompletedCount, ForthDynastyPyramids::PyramidsCount, SneferuCompletedCount,
              SnofruPlaces::PyramidsCount, more...);
}

std::string PyramidsAgeTrial::Progress()
{
    const Globals& globals = Global::GlobalsEvent();
    return Tally("trial_pyramids_age_text", globals.ExpeditionBuffFromTrial, globals.RaidsBuffFromTrial, TurnsLeft());
}

// Among visitors a house counts as much as a pyramid, and any mix that adds up to 10 will do.
// Otherwise houses are left to AreHousesBuilt.
bool PyramidsAgeTrial::ArePyramidsBuilt() const
{
    return DoVisitorsBuild() ? SneferuCompletedCount + PyramidCompletedCount >= TotalPyramidsAlternative
                             : PyramidCompletedCount >= ForthDynastyPyramids::PyramidsCount;
}

bool PyramidsAgeTrial::AreHousesBuilt() const
{
    return SneferuCompletedCount >= SnofruPlaces::PyramidsCount;
}

// The limit is tested first, since after the tenth reform the price and buffs describe no further
// one. Missing food only adds a remark; the lock in Actions does the refusing.
std::string PyramidsAgeTrial::ReformEffect() const
{
    if (_reformCount >= MaxReforms)
        return LM("trial_pyramids_age_button_reform_completed");
    return LM("trial_pyramids_age_button_reform_effect", _reformCost, _expeditionBuff, _raidsBuff,
              CanPay("food", _reformCost) ? "" : LM("random_pharaoh_button_text_locked"));
}

std::vector<DialogButton> PyramidsAgeTrial::Actions()
{
    const auto enforceTooltip = [this] {
        return LM("trial_pyramids_age_button_enforce_tooltip", _enforceCost, EnforceProductionBonus,
                  EnforceLuxuryBonus);
    };
    return {{.Text = "trial_pyramids_age_button_reform_text",
             .Tooltip = [this] { return LM("trial_pyramids_age_button_reform_tooltip", ReformEffect()); },
             .Method = "Reform",
             .Close = false,
             .IsLocked = [this] { return _reformCount >= MaxReforms || !CanPay("food", _reformCost); }},
            {.Text = "trial_pyramids_age_button_enforce_text",
             .Tooltip = enforceTooltip,
             .Method = "Enforce",
             .Close = false,
             .IsTooDear = CannotPay("authority", _enforceCost)},
            {.Text = "trial_pyramids_age_button_find_pyramid_text",
             .Tooltip = "trial_pyramids_age_button_find_pyramid_tooltip",
             .Method = "FindPyramid",
             .IsLocked = [this] { return ArePyramidsBuilt(); }},
            {.Text = "trial_pyramids_age_button_find_sneferu_text",
             .Tooltip = "trial_pyramids_age_button_find_sneferu_tooltip",
             .Method = "FindSneferu",
             .IsLocked = [this] { return AreHousesBuilt(); },
             .Visible = !DoVisitorsBuild()},
            HelpButton()};
}

// Tests neither price nor limit: the button's lock does, so any other caller has to check both
// first.
void PyramidsAgeTrial::Reform()
{
    Resource("food").Add(-_reformCost);
    ++_reformCount;
    // The count is already raised here, so at 9 the next reform is the last and gets the fixed
    // price.
    _reformCost = _reformCount == MaxReforms - 1 ? LastReformCost : _reformCost + ReformCostModifier;

    Global::GlobalsEvent().ExpeditionBuffFromTrial += _expeditionBuff;
    SetTradeBuff(Global::GlobalsEvent().RaidsBuffFromTrial + _raidsBuff);
    // The new duration may be shorter than what an expedition has already done. With a duration of
    // 4 and a progress of 6 the complexity becomes 7, which leaves one step to go.
    for (const auto& expedition : ExpeditionsUnderWay()) // none comes home by this alone
        expedition->SetComplexity(std::max(GC().GetExpeditionDuration(), expedition->Task().Progress + 1));
    if (_reformCount < MaxReforms) {
        _expeditionBuff -= ExpeditionBuffModifier;
        _raidsBuff -= RaidsModifier;
    }

    for (const auto& [count, eventId] : LastingReforms)
        if (count == _reformCount) {
            // The event waits in the queue, while the trial's dialog, which the button leaves
            // open, is closed at once.
            UI().ExecuteInQueue([this, id = eventId] { GC().RunEvent(id); });
            UI().HideDialog();
        }
}

void PyramidsAgeTrial::Enforce()
{
    Resource("authority").Add(-_enforceCost);
    _enforceCost += EnforceCostModifier;
    ++_enforceCount;
    PayEnforcement();
}

// Hands over the total of all enforcements, not the latest step: after two of them, 4 production
// and 2 luxury.
void PyramidsAgeTrial::PayEnforcement()
{
    ChangeUntilEnd("production", _enforceCount * EnforceProductionBonus);
    ChangeUntilEnd("luxury", _enforceCount * EnforceLuxuryBonus);
}

// Visitors do not see the button for the houses, so this one serves both works. Once the pyramids
// reach 10 less the number of houses, it turns to the houses.
void PyramidsAgeTrial::FindPyramid()
{
    if (DoVisitorsBuild() && PyramidCompletedCount >= TotalPyramidsAlternative - SnofruPlaces::PyramidsCount)
        return FindSneferu();
    ShowSite(GC().GetEvent<ForthDynastyPyramids>()->CurrentTaskCell());
}

void PyramidsAgeTrial::FindSneferu()
{
    ShowSite(GC().GetEvent<SnofruPlaces>()->CurrentTaskCell());
}

void PyramidsAgeTrial::ShowSite(std::string_view cellId)
{
    if (const CellContext* cell = GC().FindCell(cellId))
        UI().MoveCameraTo(*cell);
}

// Ending early needs both quests to have ended, but End judges by the counts and not by this.
bool PyramidsAgeTrial::IsEnded()
{
    return Duration < 1 || (GC().WasEventEnded("ForthDynastyPyramids") && GC().WasEventEnded("SnofruPlaces"));
}

void PyramidsAgeTrial::End()
{
    UI().DeleteEffect();
    Global::GlobalsEvent().ExpeditionBuffFromTrial = 0;
    SetTradeBuff(0);
    for (const auto& expedition : ExpeditionsUnderWay())
        expedition->SetComplexity(Global::ExpeditionDuration);

    // Paid before the verdict, so a lost trial keeps it: 2 pyramids and 1 house give 25.
    const int maat = PyramidCompletedCount * PyramidReward + SneferuCompletedCount * SneferuReward;
    Resource("authority").Add(maat);
    if (!ArePyramidsBuilt() || !(DoVisitorsBuild() || AreHousesBuilt())) {
        Global::AbsolutBonusSet(*this, "authority", -UnfinishedDebuff, "events");
        const std::string bonus = maat < 1 ? "" : LM("trial_pyramids_age_failed_bonus", maat);
        return Lose("trial_pyramids_age_failed_title",
                    Tally("trial_pyramids_age_failed_text", bonus, UnfinishedDebuff));
    }

    const Medal medal = MedalByTurnsLeft();
    Resource("food").Add(Reward(medal));
    Resource("production").Add(Reward(medal));
    const std::string medalLine = MedalLine("trial_pyramids_age_success_text_bonus", medal);
    Win(medal, Tally("trial_pyramids_age_success_text", medalLine, maat));
    RewardAchieve("TRIAL_6_1");
    // One reform or one enforcement is enough to forfeit this.
    if (_reformCount == 0 && _enforceCount == 0)
        RewardAchieve("TRIAL_6_2");
    // Met with 19 or more turns left, as 29 - 19 = 10.
    if (DefaultDuration - Duration <= TurnsOfSwiftBuilders)
        RewardAchieve("TRIAL_6_3");
}

}

template const ClassInfo& ClassOf<Events::PyramidsAgePrepare>();
template const ClassInfo& ClassOf<Events::PyramidsAgeSnofruRise>();
template const ClassInfo& ClassOf<Events::PyramidsAgeTrial>();
