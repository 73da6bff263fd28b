/*
 * Runs a crisis as three linked events: a countdown, a drought that lowers food, and a trial in
 * which the player buys power for the throne until it reaches 75 or the turns run out. The
 * countdown starts the drought shortly before it ends, because the trial copies the drought's
 * percentage when it starts; the drought then lasts until the trial is over. Deeds in the trial
 * are paid from the stores, and their prices and effects change with use. Random events stay
 * blocked from the countdown until the trial ends or is skipped.
 */
#include "events/story/trial.h"

namespace Events {

/// The last turns before the crisis. Nothing else befalls the realm from now until it is over.
class RoyalCrisisPrepare : public GameEvent {
public:
    void Begin() override
    {
        Duration = 5;
        // The block outlives this event: RoyalCrisisTrial::End lifts it, or Step if the trial is
        // skipped.
        Global::GlobalsEvent().RandomEventsBlocked = true;
        UI().AddNotification({.Icon = "icon_weapons",
                              .Background = "menu_violet",
                              .Tooltip = LM("trial_varnu_conquer_prepare_notification", Duration)});
    }

    // Counting from 5, the fourth call brings Duration to 1 and starts the drought, so that its
    // percentage is drawn before RoyalCrisisTrial::Start asks for it. A skip is tested on each
    // call and cuts the countdown short.
    void Step() override
    {
        --Duration;
        if (GC().IsTrialSkipped()) {
            GC().SkipTrial("trial_royal_crisis_title", false);
            Duration = 0;
            // Next names no successor after a skip, so no End of the trial would come to lift the
            // block.
            Global::GlobalsEvent().RandomEventsBlocked = false;
            UI().DeleteNotification();
        } else if (Duration == 1) {
            GC().RunEvent("RoyalCrisisDrought");
        }
    }

    std::vector<std::string> Next() override
    {
        if (GC().IsTrialSkipped())
            return {};
        return {"RoyalCrisisTrial"};
    }

    BOOST_DESCRIBE_CLASS(RoyalCrisisPrepare, (GameEvent), (), (), ())
};

/// The river stays low for as long as the crisis lasts.
class RoyalCrisisDrought : public GameEvent {
public:
    int DroughtDebuff = 0; // percent of food

    void Begin() override
    {
        // A draw of 4 with a land value of 6 makes 10 percent less food. It is kept in a field
        // because the trial shows it too.
        DroughtDebuff = Global::Random(3, 5) + ByStartLand(2, 4, 6, 0);
        ChangeByPercentUntilEnd("food", -DroughtDebuff);
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ShowDialog({.Header = "trial_royal_crisis_drought_title",
                         .Message = LM("trial_royal_crisis_drought_text", DroughtDebuff),
                         .Fresco = "drought"});
    }

    // The food change holds until this event ends, so its length hangs on the trial and not on a
    // Duration.
    bool IsEnded() override { return GC().WasEventEnded("RoyalCrisisTrial"); }

    BOOST_DESCRIBE_CLASS(RoyalCrisisDrought, (GameEvent), (DroughtDebuff), (), ())
};

constexpr TrialRules RoyalCrisis{
    .Result = &Globals::trial_finish_4,
    .Turns = 15,
    .SilverAbove = 5,
    .GoldAbove = 8,
    .Rewards = {30, 60, 90}, // maat
    .Title = "trial_royal_crisis_title",
    .Icon = "icon_maat",
    .Fresco = "rebellion_strong",
    .HelpText = "trial_royal_crisis_help_text",
    .InfoText = "trial_royal_crisis_info_text",
    .Success = {.Fresco = "king_praise",
                .InfoText = "trial_royal_crisis_result_info_text",
                .InfoFresco = "priests_offering_dead"},
    .Failure = {.Fresco = "rebellion",
                .InfoText = "trial_royal_crisis_result_info_text",
                .InfoFresco = "priests_offering_dead"},
};

/// The fourth trial: the power of the throne is shaken, and must be raised by reforms, sacrifices and the city's god
/// while evil events strike.
class RoyalCrisisTrial : public Trial {
public:
    RoyalCrisisTrial() : Trial(RoyalCrisis) {}

    void Begin2()
    {
        PlaySoundInQueue(EventSoundType::Popup, true);
        ShowDialog();
    }

    void Reform()
    {
        // The resource "authority" is spent here, while _currentAuthority is the separate measure
        // that rises. The price goes 5, 7, 9 unless Ptah cuts it.
        Resource("authority").Add(-_reformCost);
        _reformCost += ReformCostIncrement;
        // Reform alone clears this flag; the gods leave it as it is.
        _wasUsedOnlySacrifice = false;
        RaiseAuthority(_reformBonus);
    }

    void Sacrifice()
    {
        Resource("production").Add(-_sacrificeCost);
        _sacrificeCost += SacrificeCostIncrement;
        RaiseAuthority(_sacrificeBonus);
    }

    void Horus()
    {
        PayGod(_horusCost);
        RaiseAuthority(_horusBonus);
    }

    void Seth()
    {
        PayGod(_sethCost);
        // The drop lasts for the rest of the trial: 20, 19, 18. The button locks below SethBonus,
        // which keeps the chance from going under 0.
        _evilEventChance -= SethBonus;
    }

    void Ptah()
    {
        PayGod(_ptahCost);
        // Takes a fifth off both current prices and rounds up: 7 becomes 5.6 and then 6, and a
        // price of 1 stays 1, so no deed becomes free. The increments and the gods' prices are
        // untouched.
        for (int* cost : {&_sacrificeCost, &_reformCost})
            *cost = MathUtility::Ceiling((1 - PtahBonus / 100) * *cost);
    }

    bool IsEnded() override { return Duration < 1 || IsThroneSafe(); }

    void End() override
    {
        Global::GlobalsEvent().RandomEventsBlocked = false;
        // Duration is what decides: below 1 the trial fails, whatever the power of the throne.
        Duration < 1 ? Fail() : Succeed();
        UI().ExecuteInQueue([] { GameContext::Current().NotifySubscribers(); });
    }

private:
    static constexpr float TargetAuthority = 75;
    static constexpr int SacrificeCostIncrement = 6, ReformCostIncrement = 2;
    static constexpr int SethBonus = 1;
    static constexpr float PtahBonus = 20; // percent
    static constexpr float ActivationModifier = 0.95f, CostModifier = 1.3f;
    static constexpr int FailCost = 50; // percent of the stores
    static constexpr float FailDebuff = 0.5f;
    static constexpr std::string_view EvilEvents[] = {"RandomFire",    "RandomEarthquake", "RandomEpidemic",
                                                      "RandomBadOmen", "RandomSandstorm",  "RandomCriminals",
                                                      "RandomUnrest"};

    void Start() override
    {
        const float drawn = Random::Instance().Rules.Range(30.f, 40.f);
        // A draw of 35 gives 25, 15, 30 or 35, depending on the start land; the third land ignores
        // the draw.
        _currentAuthority = ByStartLand(drawn - 10, drawn - 20, 30.f, drawn);
        // The drought must have begun by now, since its event is looked up and read at once.
        _droughtDebuff = GC().GetEvent<RoyalCrisisDrought>()->DroughtDebuff;
        _evilEventChance = 20;
        _sacrificeBonus = _reformBonus = 6;
        _horusBonus = 5;
        _sacrificeCost = 10;
        _reformCost = _horusCost = _sethCost = _ptahCost = 5;
        _wasUsedOnlySacrifice = true;
        UI().AddEffect(Icon());
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ShowDialog({.Header = "trial_royal_crisis_begin_title",
                         .Message = "trial_royal_crisis_begin_text",
                         .Fresco = "rebellion"});
        UI().ExecuteInQueue("Begin2");
    }

    void EachTurn() override
    {
        if (Global::Random(0, 100) < _evilEventChance)
            StrikeWithOneOf(Startable(EvilEvents));
    }

    std::string Progress() override
    {
        // Rounded down, so that 74.96 reads 74.9 and the target is not shown before it is reached.
        const std::string reached = MathUtility::ToShortText(MathUtility::UnsignedToFloor(_currentAuthority, 10));
        return LM("trial_royal_crisis_text", TargetAuthority, reached, _evilEventChance, _droughtDebuff, TurnsLeft());
    }

    std::vector<DialogButton> Actions() override
    {
        // The page stays open after a deed, so the tooltip must read bonus and price afresh. It
        // holds references to them, which works because the callers pass fields of this object; a
        // local variable would be gone once Actions returns.
        const auto offer = [](const char* key, const float& bonus, const int& cost) {
            return [key, &bonus, &cost] { return LM(key, MathUtility::ToShortText(bonus), cost); };
        };
        return {HelpButton(),
                {.Text = "trial_royal_crisis_reform_text",
                 .Tooltip = offer("trial_royal_crisis_reform_tooltip", _reformBonus, _reformCost),
                 .Method = "Reform",
                 .Close = false,
                 .IsTooDear = CannotPay("authority", _reformCost)},
                {.Text = "trial_royal_crisis_sacrifice_text",
                 .Tooltip = offer("trial_royal_crisis_sacrifice_tooltip", _sacrificeBonus, _sacrificeCost),
                 .Method = "Sacrifice",
                 .Close = false,
                 .IsTooDear = CannotPay("production", _sacrificeCost)},
                {.Text = "trial_royal_crisis_horus_text",
                 .Tooltip = offer("trial_royal_crisis_horus_tooltip", _horusBonus, _horusCost),
                 .Method = "Horus",
                 .Close = false,
                 .IsTooDear = CannotPay("luxury", _horusCost),
                 .Visible = Global::BonusSelected("start_spirits_frendly")},
                {.Text = "trial_royal_crisis_seth_text",
                 .Tooltip = [this] { return LM("trial_royal_crisis_seth_tooltip", SethBonus, _sethCost); },
                 .Method = "Seth",
                 .Close = false,
                 .IsLocked = [this] { return _evilEventChance < SethBonus; },
                 .IsTooDear = CannotPay("luxury", _sethCost),
                 .Visible = Global::BonusSelected("start_spirits_evil")},
                {.Text = "trial_royal_crisis_ptah_text",
                 .Tooltip = [this] { return LM("trial_royal_crisis_ptah_tooltip", PtahBonus, _ptahCost); },
                 .Method = "Ptah",
                 .Close = false,
                 .IsTooDear = CannotPay("luxury", _ptahCost),
                 .Visible = Global::BonusSelected("start_spirits_neutral")}};
    }

    bool IsThroneSafe() const
    {
        // A sum of floats may stop a hair below 75, so a near match counts as reached.
        return _currentAuthority >= TargetAuthority || MathUtility::Approximately(_currentAuthority, TargetAuthority);
    }

    /// Each deed impresses a little less than the last of its kind.
    void RaiseAuthority(float& bonus)
    {
        // The parameter is the deed's own field: the throne gains its present value, then it
        // shrinks for the next use. Horus gives 5, then 4.75 cut to 4.7, then 4.465 cut to 4.4.
        _currentAuthority += bonus;
        bonus = MathUtility::UnsignedToFloor(bonus * ActivationModifier, 10);
        // The buttons do not close the dialog, so it has to be closed here once the goal is met.
        if (IsThroneSafe())
            UI().HideDialog();
    }

    void PayGod(int& cost)
    {
        Resource("luxury").Add(-cost);
        // Each god has a price field of his own, raised after payment and rounded down: 5, 6, 7,
        // 9, 11.
        cost = MathUtility::Floor(CostModifier * cost);
    }

    void Succeed()
    {
        const Medal medal = MedalByTurnsLeft();
        Resource("authority").Add(Reward(medal));
        Win(medal, LM("trial_royal_crisis_success_text", MedalLine("trial_royal_crisis_success_text_bonus", medal)));
        RewardAchieve("TRIAL_4_1");
        if (_wasUsedOnlySacrifice)
            RewardAchieve("TRIAL_4_2");
        // True when the throne was made safe while the turns still stood at their full number.
        if (Duration == RoyalCrisis.Turns)
            RewardAchieve("TRIAL_4_3");
    }

    void Fail()
    {
        Global::AbsolutBonusSet(*this, "authority", -FailDebuff, "events");
        // The stores lose their share once, so 80 food becomes 40, whereas the loss of authority
        // above is set as a bonus of -0.5.
        for (const char* id : {"food", "production", "luxury"})
            Resource(id).SetCount(Resource(id).Count() * (FailCost / 100.f));
        Lose("event_culture_union_fail_title",
             LM("trial_royal_crisis_failed_text", FailCost, MathUtility::ToShortText(FailDebuff)));
    }

    float _currentAuthority = 0;                  // the power of the throne, not maat
    int _evilEventChance = 0, _droughtDebuff = 0; // percent
    float _sacrificeBonus = 0, _reformBonus = 0, _horusBonus = 0;
    int _sacrificeCost = 0, _reformCost = 0;
    int _horusCost = 0, _sethCost = 0, _ptahCost = 0;
    bool _wasUsedOnlySacrifice = false;

    // Buttons and queued steps give their methods as text, such as "Reform" or "Begin2"; those
    // methods are listed here, and a new one belongs here too.
    BOOST_DESCRIBE_CLASS(RoyalCrisisTrial, (Trial), (Begin2, Reform, Sacrifice, Horus, Seth, Ptah), (),
                         (_currentAuthority, _evilEventChance, _droughtDebuff, _sacrificeBonus, _reformBonus,
                          _horusBonus, _sacrificeCost, _reformCost, _horusCost, _sethCost, _ptahCost,
                          _wasUsedOnlySacrifice))
};

}

template const ClassInfo& ClassOf<Events::RoyalCrisisPrepare>();
template const ClassInfo& ClassOf<Events::RoyalCrisisDrought>();
template const ClassInfo& ClassOf<Events::RoyalCrisisTrial>();
