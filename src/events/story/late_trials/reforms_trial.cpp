/*
 * Plays a contest of ten turns in which the player pushes _reformProgress towards 100 while a
 * random loss may take some of it back each turn. Create and Change buy progress with goods but
 * raise the chance or the size of that loss; the three gods ease it for a price. Create and Change
 * finish with CheckStage, which grants the stage rewards and closes the dialog at the goal. All of
 * it works on fields that Start resets.
 */
#include "events/story/trial.h"
#include "events/world/economy/consumption.h"

namespace Events {

/// The seventh trial: Djedkare drives his reform through against officials who throw out a part of it.
class ReformsTrial : public Trial {
public:
    static constexpr int DefaultDuration = 10;

    ReformsTrial() : Trial(Rules) {}

    // Start queues this by its name in a string, so a new name has to be changed there and in the
    // class description.
    void Begin2() { Announce(Icon()); }
    bool IsEnded() override { return Duration < 1 || _reformProgress >= Goal; }
    // Looks at progress alone, so a goal reached just as the turns run out still counts as
    // success.
    void End() override { _reformProgress >= Goal ? Succeed() : Fail(); }

    // The first use costs 30 luxury and brings 4 progress with 10 more chance of a loss; the next
    // costs 32.
    void Create()
    {
        _reformProgress += CreateBonus;
        ChangeRejectChance(CreateDebuff);
        Resource("luxury").Add(-_createCost);
        _createCost += CreateCostModifier;
        // Comes last because a stage may lower the chance that was just raised. From 95, Create is
        // held at 100, and TemplesGiveWay then leaves 90.
        CheckStage();
    }

    // Takes the price twice, from food and from production: 20 of each at first, then 25. The
    // button is therefore too dear as soon as one of the two falls short.
    void Change()
    {
        _reformProgress += ChangeBonus;
        ChangeRejectValue(ChangeDebuff);
        Resource("food").Add(-_changeCost);
        Resource("production").Add(-_changeCost);
        _changeCost += ChangeCostModifier;
        CheckStage();
    }

    // Eases both the size and the chance of a loss, but its button locks once the size is 0, even
    // if some chance is left.
    void Horus()
    {
        ChangeRejectValue(-HorusBonus);
        ChangeRejectChance(-HorusReform);
        PayGod("army", _horusCost);
    }

    void Seth()
    {
        ChangeRejectChance(-SethBonus);
        PayGod("production", _sethCost);
    }

    // Cuts the present prices of Create and Change and rounds down, so 32 becomes 28. Later uses
    // still add their fixed step to the lowered price. Ptah's own price is not cut.
    void Ptah()
    {
        for (int* cost : {&_createCost, &_changeCost})
            *cost = MathUtility::Floor((1 - PtahBonus / 100.0f) * static_cast<float>(*cost));
        ChangeRejectChance(-PtahReform);
        PayGod("production", _ptahCost);
    }

private:
    static constexpr TrialRules Rules{
        .Result = &Globals::trial_finish_7,
        .Turns = DefaultDuration,
        .SilverAbove = 2,
        .GoldAbove = 4,
        .Rewards = {1, 2, 3}, // decentralization
        .Title = "trial_reforms_title",
        .Icon = "icon_regalia",
        .Fresco = "pharaoh_speak_2",
        .HelpText = "trial_reforms_help_text",
        .InfoText = "trial_reforms_info_text",
        .Success = {.Fresco = "king_praise", .InfoText = "trial_reform_success_info_text"},
        .Failure = {.Fresco = "rebellion"},
    };
    // Certain is both the ceiling of the chance and the point at which Create and Change lock.
    // From the starting 20, eight uses of Create with no relief get there.
    static constexpr int Goal = 100, Certain = 100;
    static constexpr int CreateBonus = 4, CreateDebuff = 10, CreateCostModifier = 2;
    static constexpr int ChangeBonus = 5, ChangeDebuff = 1, ChangeCostModifier = 5;
    static constexpr int HorusBonus = 2, HorusReform = 5, SethBonus = 10, PtahBonus = 10, PtahReform = 5;
    static constexpr int GodCostModifier = 2;
    static constexpr int StageGoods = 30, StageRejectValue = 2, StageDecentralization = 1, StageRejectChance = 10;
    static constexpr int SuccessRotBuff = 20, FailRotBuff = 10; // percent

    // The fields are set before the king's page is shown, and Begin2 is queued behind it, so the
    // trial is announced after that page.
    void Start() override
    {
        _reformProgress = _reformState = 0;
        _rejectReformChance = 20;
        _rejectReformValue = 5;
        _createCost = 30;
        _changeCost = _sethCost = _ptahCost = 20;
        _horusCost = 50;
        _patronGodWasUsed = false;
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "trial_reforms_djedkare_title",
                         .Message = "trial_reforms_djedkare_text",
                         .Fresco = Rules.Fresco});
        UI().ExecuteInQueue("Begin2");
    }

    void EachTurn() override
    {
        // At a chance of 20, rolls up to 20 bring a loss; at 0 not even the lowest roll of 1 does.
        // Progress stops at 0, so a loss of 5 from 3 leaves 0.
        if (_rejectReformChance >= Global::Random(1, 100))
            _reformProgress = std::max(0, _reformProgress - _rejectReformValue);
    }

    std::string Progress() override
    {
        // Once the loss has been brought down to 0 its sentence is left out, though a chance may
        // remain.
        const std::string loss = _rejectReformValue > 0 ? LM("trial_reforms_loss_text", _rejectReformValue) : "";
        return LM("trial_reforms_text", _reformProgress, _rejectReformChance, loss, TurnsLeft());
    }

    // The actions keep the dialog open, so most tooltips and locks are lambdas that read the
    // changed fields when called. A god's button shows only with its own start bonus.
    std::vector<DialogButton> Actions() override
    {
        const auto isStalled = [this] { return _rejectReformChance >= Certain; };
        return {
            HelpButton(),
            {.Text = "trial_reforms_create_text",
             .Tooltip = [this] { return LM("trial_reforms_create_tooltip", CreateBonus, CreateDebuff, _createCost); },
             .Method = "Create",
             .Close = false,
             .IsLocked = isStalled,
             .IsTooDear = CannotPay("luxury", _createCost)},
            {.Text = "trial_reforms_change_text",
             .Tooltip = [this] { return LM("trial_reforms_change_tooltip", ChangeBonus, ChangeDebuff, _changeCost); },
             .Method = "Change",
             .Close = false,
             .IsLocked = isStalled,
             .IsTooDear = [this] { return !CanPay("food", _changeCost) || !CanPay("production", _changeCost); }},
            {.Text = "trial_reforms_horus_text",
             .Tooltip = [this] { return LM("trial_reforms_horus_tooltip", HorusBonus, HorusReform, _horusCost); },
             .Method = "Horus",
             .Close = false,
             .IsLocked = [this] { return _rejectReformValue == 0; },
             .IsTooDear = CannotPay("army", _horusCost),
             .Visible = Global::BonusSelected("start_spirits_frendly")},
            {.Text = "trial_reforms_seth_text",
             .Tooltip = [this] { return LM("trial_reforms_seth_tooltip", SethBonus, _sethCost); },
             .Method = "Seth",
             .Close = false,
             .IsLocked = [this] { return _rejectReformChance == 0; },
             .IsTooDear = CannotPay("production", _sethCost),
             .Visible = Global::BonusSelected("start_spirits_evil")},
            {.Text = "trial_reforms_ptah_text",
             .Tooltip = [this] { return LM("trial_reforms_ptah_tooltip", PtahBonus, PtahReform, _ptahCost); },
             .Method = "Ptah",
             .Close = false,
             .IsTooDear = CannotPay("production", _ptahCost),
             .Visible = Global::BonusSelected("start_spirits_neutral")}};
    }

    // What the limits cut off is lost: a drop of 10 from 5 counts as 5, and a later rise starts
    // from 0.
    void ChangeRejectChance(int delta) { _rejectReformChance = std::clamp(_rejectReformChance + delta, 0, Certain); }
    void ChangeRejectValue(int delta) { _rejectReformValue = std::max(0, _rejectReformValue + delta); }

    // Takes the price by reference, so the god's own field rises for the next use, from 20 to 22.
    // One call is enough to forfeit TRIAL_7_2.
    void PayGod(const char* resourceId, int& cost)
    {
        _patronGodWasUsed = true;
        Resource(resourceId).Add(-cost);
        cost += GodCostModifier;
    }

    /// A stage that was reached stays so, whatever is rejected later.
    void CheckStage()
    {
        // Reach grants the reward of the stage and returns the page that tells of it.
        struct Stage {
            int From;
            EventDialog (ReformsTrial::*Reach)();
        };
        // The thresholds have to rise and to lie further apart than one action can move progress.
        // They are 15 apart and an action brings 4 or 5, so one stage per call is enough.
        constexpr Stage Stages[] = {{25, &ReformsTrial::FirstDecreeHolds},
                                    {40, &ReformsTrial::OfficialsGetUsedToIt},
                                    {55, &ReformsTrial::NomarchsStayAtHome},
                                    {70, &ReformsTrial::OfficialsGetUsedToIt},
                                    {85, &ReformsTrial::TemplesGiveWay}};
        const Stage& next = RowOf(Stages, _reformState);
        // _reformState is the number of stages reached and so also the row to test next. If
        // progress falls from 27 to 22 and climbs back to 26, the row in question is already 40
        // and the first reward is not paid twice. After the fifth stage only the goal is left to
        // test.
        if (_reformState < std::ssize(Stages) && _reformProgress >= next.From) {
            ++_reformState;
            UI().HideDialog();
            EventDialog news = (this->*next.Reach)();
            news.Buttons = {BackButton()};
            PlaySoundInQueue(EventSoundType::Positive, true);
            UI().ShowDialog(std::move(news));
        } else if (_reformProgress >= Goal) {
            // Only closes the dialog; the success itself comes through IsEnded and End.
            UI().HideDialog();
        }
    }

    void GainGoods()
    {
        Resource("food").Add(StageGoods);
        Resource("production").Add(StageGoods);
    }

    EventDialog FirstDecreeHolds()
    {
        GainGoods();
        return {"trial_reform_state_1_title", LM("trial_reform_state_1_text", StageGoods), "nobility"};
    }

    // Serves the stages at 40 and at 70, so the loss shrinks by up to 4 over the trial.
    EventDialog OfficialsGetUsedToIt()
    {
        GainGoods();
        ChangeRejectValue(-StageRejectValue);
        return {"trial_reform_state_2_title", LM("trial_reform_state_2_text", StageRejectValue, StageGoods),
                "king_praise"};
    }

    EventDialog NomarchsStayAtHome()
    {
        GC().AddToDecentralization(StageDecentralization);
        return {"trial_reform_state_3_title", LM("trial_reform_state_3_text", StageDecentralization), "nobles_men"};
    }

    EventDialog TemplesGiveWay()
    {
        GainGoods();
        ChangeRejectChance(-StageRejectChance);
        return {"trial_reform_state_4_title", LM("trial_reform_state_4_text", StageRejectChance, StageGoods),
                "priests_procession"};
    }

    void Succeed()
    {
        const Medal medal = MedalByTurnsLeft();
        const std::string rot = LM("trial_reforms_success_text_bonus_rot", SuccessRotBuff);
        GC().GetEvent<Rot>()->ChangeBy(-SuccessRotBuff);
        GC().AddToDecentralization(Reward(medal));
        Win(medal, LM("trial_reform_success_text", MedalLine("trial_reforms_success_text_bonus", medal, rot)));
        RewardAchieve("TRIAL_7_1");
        if (!_patronGodWasUsed)
            RewardAchieve("TRIAL_7_2");
        // Holds only while no turn has been counted off the starting 10.
        if (Duration == DefaultDuration)
            RewardAchieve("TRIAL_7_3");
    }

    void Fail()
    {
        // Read once, before the bonus is set, so that debuff and text name the same number. A
        // production of 40 gets a bonus of -40, which offsets it.
        const int culture = Global::GetCultureProductionByTurn();
        Global::AbsolutBonusSet(*this, "culture", -culture, "events");
        GC().GetEvent<Rot>()->ChangeBy(-FailRotBuff);
        Lose("trial_reforms_fail_title", LM("trial_reforms_fail_text", FailRotBuff, culture));
    }

    int _reformProgress = 0;
    int _reformState = 0; // stages reached
    // The chance is a percentage from 0 to 100; the value is the progress taken by one loss, with
    // no upper limit.
    int _rejectReformChance = 0, _rejectReformValue = 0;
    int _createCost = 0, _changeCost = 0, _horusCost = 0, _sethCost = 0, _ptahCost = 0;
    bool _patronGodWasUsed = false;

    BOOST_DESCRIBE_CLASS(ReformsTrial, (Trial), (Begin2, Create, Change, Horus, Seth, Ptah), (),
                         (_reformProgress, _reformState, _rejectReformChance, _rejectReformValue, _createCost,
                          _changeCost, _horusCost, _sethCost, _ptahCost, _patronGodWasUsed))
};

}

// The class is defined in this source file alone, so its ClassOf can be instantiated only here.
template const ClassInfo& ClassOf<Events::ReformsTrial>();
