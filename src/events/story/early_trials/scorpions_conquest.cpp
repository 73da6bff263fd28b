/*
 * Plays a conquest from its announcement to its aftermath. After a countdown the trial makes up to
 * two rolls a turn, one for taking all regions at once and one for the next region, and the player
 * spends stores to raise either chance. Taking the last region or winning the first roll ends the
 * trial as a success; running out of turns without that is a failure. Success turns the tribes of
 * the regions to another cult and starts two delayed events, one that adds culture and one that
 * takes authority.
 */
#include "events/story/trial.h"
#include "societies/society_controller.h"

namespace Events {

/// The herald of King Scorpion announces the conquest.
class PrepareVarnuConquer : public GameEvent {
public:
    void Begin() override
    {
        Duration = 5;
        UI().AddNotification({.Icon = "icon_crown",
                              .Background = "menu_violet",
                              .Tooltip = LM("trial_varnu_conquer_prepare_notification", Duration)});
    }

    void Step() override
    {
        // The announcement opens on the second call, when Duration has gone from 5 to 3; the other
        // calls just count down.
        if (--Duration != 3)
            return;
        PlaySoundInQueue(EventSoundType::Popup, true);
        ShowDialog();
    }

    std::vector<std::string> Next() override { return {"VarnuConquerTrial"}; }

    void ShowDialog() { ShowPage("event_prepare_varnu_conquer_text", MeaningButton()); }
    void ShowInfo() { ShowPage("event_prepare_varnu_conquer_info", BackButton()); }

private:
    // The two pages differ only in their text and button, so what they share is kept here.
    void ShowPage(const char* text, DialogButton button)
    {
        UI().ShowDialog({.Header = "event_prepare_varnu_conquer_title",
                         .Message = text,
                         .Fresco = "king_scorpion",
                         .Layout = "left",
                         .Buttons = {std::move(button)}});
    }

    BOOST_DESCRIBE_CLASS(PrepareVarnuConquer, (GameEvent), (ShowDialog, ShowInfo), (), ())
};

constexpr TrialRules VarnuConquest{
    .Result = &Globals::trial_finish_2,
    .Turns = 10,
    .SilverAbove = 3,
    .GoldAbove = 6,
    .Rewards = {20, 40, 60}, // luxury
    .Title = "trial_varnu_conquer_title",
    .Icon = "icon_crown",
    .Fresco = "expedition_prepare",
    .HelpText = "trial_varnu_conquer_help_text",
    .InfoText = "trial_varnu_conquer_info_text",
    .Success = {.Fresco = "happy-4",
                .InfoText = "trial_varnu_conquer_completed_info_text",
                .InfoTitle = "trial_varnu_conquer_title",
                .InfoFresco = "culture_gerzeh",
                .InfoLayout = "tech"},
    .Failure = {.Fresco = "unhappy-4"},
    .IsWonAtTurnsEnd = true,
};

/// The second trial: King Scorpion is to take three regions. Each turn the next one may fall, or all at once; the
/// player pays for the chances.
class VarnuConquerTrial : public Trial {
public:
    VarnuConquerTrial() : Trial(VarnuConquest) {}

    void Supply()
    {
        // Raise comes before the payment because it returns false at 100, and then nothing may be
        // charged. Below 100 the full price is due even if the cap swallows part of the bonus: 95
        // plus 8 is stored as 100.
        if (!Raise(_conquerChances, _supplyBonus))
            return;
        Resource("food").Add(-SupplyCost);
        Resource("production").Add(-SupplyCost);
    }

    void Army()
    {
        if (!Raise(_conquerChances, _armyBonus))
            return;
        Resource("army").Add(-ArmyCost);
        // Comes after the payment, so that the update works with the reduced army.
        SocietyController::Instance().UpdateAllSocietiesCells();
    }

    void Pray()
    {
        if (Raise(_conquerTotalChances, _prayBonus))
            Resource("authority").Add(-PrayCost);
    }

    bool IsEnded() override { return Duration < 1 || _isWin; }

    void End() override
    {
        // The flag decides and not Duration, so taking the last region on the final turn still
        // wins.
        _isWin ? Succeed() : Fail();
        // Done after success and failure alike. The stored increment itself is multiplied, so 2
        // becomes 3 and a second pass would raise it again.
        for (SocietyContext* tribe : SocietyController::FindSocieties(&SocietyContext::IsOnCityMap))
            tribe->Record()->PopulationLimitIncrement *= 1.5f;
    }

private:
    static constexpr auto& Regions = Consts::Cells::LowerVarnu;
    static constexpr int TargetRegionCount = std::size(Regions);
    static constexpr int ConquerChancesDelta = 5; // what each region taken adds to the chance of taking all
    static constexpr int SupplyCost = 5, ArmyCost = 7, PrayCost = 5;
    static constexpr float FailedCost = 0.5f;

    void Start() override
    {
        _supplyBonus = _armyBonus = ByStartLand(10, 8, 6, 10);
        _prayBonus = ByStartLand(5, 4, 3, 5);
        // The region count must be cleared before UpdateConquerChances, which works from it.
        _conqueredRegionCount = _conquerTotalChances = 0;
        _isWin = _isWinTotal = false;
        UpdateConquerChances();
        UI().AddEffect(Icon());
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = "trial_varnu_conquer_title_prepare",
                         .Message = "trial_varnu_conquer_text_prepare",
                         .Fresco = "king_scorpion",
                         .Layout = "left"});
        PlaySoundInQueue(EventSoundType::Popup, true);
        ShowDialog();
    }

    void EachTurn() override
    {
        // The next region is rolled for only when this roll misses, so a single turn cannot bring
        // both results.
        if (Global::Random(1, 100) < GetConquerTotalChances()) {
            RewardAchieve("TRIAL_2_2");
            _isWin = _isWinTotal = true;
            GC().NotifySubscribers();
        } else if (Global::Random(1, 100) < _conquerChances) {
            // The region is counted before the comparison, so the one that reaches
            // TargetRegionCount wins at once. Otherwise the chance for the following region is set
            // anew before the dialog is shown.
            _isWin = ++_conqueredRegionCount >= TargetRegionCount;
            if (!_isWin)
                UpdateConquerChances();
            ShowConquer();
        }
    }

    std::string Progress() override
    {
        // The sum can pass 100 and is capped for display: 95 from prayers and one region make 100,
        // and a second region makes 105.
        return LM("trial_varnu_conquer_text", _conqueredRegionCount, TargetRegionCount, _conquerChances,
                  std::min(GetConquerTotalChances(), 100), TurnsLeft());
    }

    std::vector<DialogButton> Actions() override
    {
        // At exactly 90 the purchase is still open, and a bonus of 10 then counts in full.
        const auto isNearlySure = [this] { return _conquerChances > 90; };
        // These tooltips can be built once: Start fixes the bonuses and the costs are constants,
        // so nothing in them changes while the page stays open.
        return {{.Text = "trial_varnu_conquer_button_supply_text",
                 .Tooltip = LM("trial_varnu_conquer_button_supply_tooltip", _supplyBonus, SupplyCost),
                 .Method = "Supply",
                 .Close = false,
                 .IsLocked = isNearlySure,
                 .IsTooDear = [this] { return !CanPay("food", SupplyCost) || !CanPay("production", SupplyCost); }},
                {.Text = "trial_varnu_conquer_button_army_text",
                 .Tooltip = LM("trial_varnu_conquer_button_army_tooltip", _armyBonus, ArmyCost),
                 .Method = "Army",
                 .Close = false,
                 .IsLocked = isNearlySure,
                 .IsTooDear = Lacks("army", ArmyCost)},
                {.Text = "trial_varnu_conquer_button_pray_text",
                 .Tooltip = LM("trial_varnu_conquer_button_pray_tooltip", _prayBonus, PrayCost),
                 .Method = "Pray",
                 .Close = false,
                 .IsLocked = [this] { return GetConquerTotalChances() > 95; },
                 .IsTooDear = Lacks("authority", PrayCost)},
                HelpButton()};
    }

    // The share of the regions is added on reading and not stored: 10 from prayers with two
    // regions gives 20. Unlike the chance of the next region, what was prayed for is kept when a
    // region falls.
    int GetConquerTotalChances() const { return _conquerTotalChances + _conqueredRegionCount * ConquerChancesDelta; }

    /// What was bought for the last region is gone with it.
    void UpdateConquerChances()
    {
        // A land value of 20 gives 20, 10 and 0 after no, one and two regions. A value of 10 would
        // give -10 after two, hence the floor at 0.
        _conquerChances = std::max(ByStartLand(20, 10, 0, 0) - 10 * _conqueredRegionCount, 0);
    }

    /// False when it is certain already.
    static bool Raise(int& chance, int bonus) { return std::exchange(chance, std::min(chance + bonus, 100)) < 100; }

    void ShowConquer()
    {
        // The key is built from the count, so each number from 1 to TargetRegionCount needs a text
        // of its own.
        const std::string tale = LM("trial_varnu_conquered_text_" + std::to_string(_conqueredRegionCount));
        // After the last region there is no further roll to improve, so the line about the bonus
        // is left out.
        const std::string bonus = _isWin ? "" : LM("trial_varnu_conquered_bonus", ConquerChancesDelta);
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog(
            {.Header = "trial_varnu_conquered_title",
             .Message = LM("trial_varnu_conquered_text", tale, _conqueredRegionCount, TargetRegionCount, bonus),
             .Fresco = "expedition_prepare",
             .Buttons = {{.Text = "trial_varnu_conquered_move_text",
                          .Tooltip = "trial_varnu_conquered_move_tooltip",
                          .Method = "ShowDialog",
                          .Visible = !IsEnded()}}});
    }

    void Succeed()
    {
        // Marks a win region by region; a win by the single roll gets TRIAL_2_2 in EachTurn
        // instead.
        if (!_isWinTotal)
            RewardAchieve("TRIAL_2_1");
        if (Duration >= 8)
            RewardAchieve("TRIAL_2_3");
        // Goes through all the regions, also when they were won by one roll and
        // _conqueredRegionCount is still low.
        for (const CellContext* region : GC().GetCells(Regions))
            ChangeSocietyCult(*region, SocietyContext::UpperVarnuCult);
        const Medal medal = MedalByTurnsLeft();
        Resource("luxury").Add(Reward(medal));
        Win(medal, LM("trial_varnu_conquer_success_text", MedalLine("trial_varnu_conquer_success_text_bonus", medal)));
        // Both events are started now, and their different Durations put one after the other.
        GC().RunEvent("ScorpionNewKingdom");
        GC().RunEvent("ScorpionDeath");
    }

    void Fail()
    {
        Global::AddAbsoluteResourceConsumption(*this, "authority", FailedCost, "events");
        Lose("trial_varnu_conquer_failed_title",
             LM("trial_varnu_conquer_failed_text", MathUtility::ToShortText(FailedCost)));
    }

    static void ChangeSocietyCult(const CellContext& cell, std::string_view cultId)
    {
        // A region may have no tribe on its cell; it is then passed over.
        if (SocietyContext* society = SocietyContext::Of(cell)) {
            society->SetCultId(cultId);
            society->PlayerRelationship().SetLevelSilent(70);
            // Told last, so that the tasks find the new cult and the relationship of 70 already in
            // place.
            society->NotifySocietyTasks(); // their talks with us are over
        }
    }

    int _conqueredRegionCount = 0;
    int _conquerChances = 0, _conquerTotalChances = 0; // percent: of the next region, of all at once
    int _supplyBonus = 0, _armyBonus = 0, _prayBonus = 0;
    bool _isWin = false, _isWinTotal = false;

    BOOST_DESCRIBE_CLASS(VarnuConquerTrial, (Trial), (Supply, Army, Pray), (),
                         (_conqueredRegionCount, _conquerChances, _conquerTotalChances, _supplyBonus, _armyBonus,
                          _prayBonus, _isWin, _isWinTotal))
};

/// A turn after his victory the Scorpion holds court in the city …
class ScorpionNewKingdom : public CountedEvent {
public:
    void Begin() override { Duration = 1; }

    void End() override
    {
        // Read before the bonus is set, so that the bonus does not count itself. A production of
        // 12 adds 12, and the text names the same number.
        const int culture = Global::GetCultureProductionByTurn();
        Global::AbsolutBonusSet(*this, "culture", culture, "events");
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = "event_scorpion_new_kingdom_title",
                         .Message = LM("event_scorpion_new_kingdom_text", culture),
                         .Fresco = "king_scorpion",
                         .Layout = "left"});
    }

    BOOST_DESCRIBE_CLASS(ScorpionNewKingdom, (CountedEvent), (), (), ())
};

/// … and a turn later he is dead.
class ScorpionDeath : public CountedEvent {
public:
    // Started together with ScorpionNewKingdom, so its 2 against the other's 1 makes the turn
    // between them; changing one Duration means looking at the other.
    void Begin() override { Duration = 2; }

    void End() override
    {
        constexpr float MaatLost = 0.5f;
        Global::AbsolutBonusSet(*this, "authority", -MaatLost, "events");
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ShowDialog({.Header = "event_scorpion_death_title",
                         .Message = LM("event_scorpion_death_text", MathUtility::ToShortText(MaatLost)),
                         .Fresco = "unhappy-4"});
    }

    BOOST_DESCRIBE_CLASS(ScorpionDeath, (CountedEvent), (), (), ())
};

}

// These classes are defined in this source file alone, so ClassOf has to be instantiated for them
// here.
template const ClassInfo& ClassOf<Events::PrepareVarnuConquer>();
template const ClassInfo& ClassOf<Events::VarnuConquerTrial>();
template const ClassInfo& ClassOf<Events::ScorpionNewKingdom>();
template const ClassInfo& ClassOf<Events::ScorpionDeath>();
