/*
 * Gives the player the moves of the last trial: paying a resource to take chaos away, or accepting
 * more chaos for some relief. Actions() builds the buttons and names their methods by string, so
 * the names must match those described in the class. Prices and locks are checked by the buttons;
 * except for the miracle, the methods then change resources and _chaosPower without asking again.
 * SetFirstPrices() has to come before the first purchase, and TakeBackRelief() ends what was
 * granted for the trial only.
 */
#include "events/story/late_trials/last_trial.h"
#include "events/world/economy/consumption.h"

namespace Events {

namespace {

constexpr int ReformBonus = 3, CoaxBonus = 3, GodPower = 5; // chaos taken away
constexpr int CostIncrement = 2, SethCostIncrement = 1;
// A factor, whereas the two increments above are added.
constexpr float PtahCostIncrement = 1.35f;
constexpr int CloseDebuff = 3;                     // chaos added
constexpr int CloseCultsBonus = 2;                 // maat
constexpr int CloseBuildsBonus = 1, AllOfIt = 100; // percent
constexpr int SethRelief = 2, PtahWonderBonus = 5; // percent
constexpr int HorusSettlers = 1, HorusCost = 150;
constexpr int PerformMiracleCost = 2000;

}

// Until this has run, the four rising prices are still 0 from the header.
void FirstIntermediatePeriod::SetFirstPrices()
{
    _reformCost = _coaxCost = 10;
    _sethCost = 20;
    _ptahCost = 50;
}

std::string FirstIntermediatePeriod::Progress()
{
    // The chance is half the chaos plus 30, in whole numbers: chaos 45 gives 22 + 30 = 52 percent.
    return LM("trial_first_intermediate_period_text", _chaosPower, MaxChaos, GetEvilEventChance(), TurnsLeft(),
              ChaosPowerPerTurn);
}

std::vector<DialogButton> FirstIntermediatePeriod::Actions()
{
    // At zero there is nothing left to take away, and a purchase would only cost the price.
    const auto isCalm = [this] { return _chaosPower == 0; };
    // Locks from 97 on, since 97 + 3 reaches the limit; at 96 one more closure still ends at 99.
    const auto wouldTip = [this] { return _chaosPower + CloseDebuff >= MaxChaos; };
    // Buttons with a rising price have a lambda for a tooltip, which reads the field when called;
    // where the numbers are constants the text is built once.
    return {HelpButton(),
            {.Text = "trial_first_intermediate_reform_text",
             .Tooltip = [this] { return LM("trial_first_intermediate_reform_tooltip", ReformBonus, _reformCost); },
             .Method = "Reform",
             .Close = false,
             .IsLocked = isCalm,
             .IsTooDear = CannotPay("authority", _reformCost)},
            {.Text = "trial_first_intermediate_coax_text",
             .Tooltip = [this] { return LM("trial_first_intermediate_coax_tooltip", CoaxBonus, _coaxCost); },
             .Method = "Coax",
             .Close = false,
             .IsLocked = isCalm,
             .IsTooDear = CannotPay("luxury", _coaxCost)},
            {.Text = "trial_first_intermediate_close_cults_text",
             .Tooltip = LM("trial_first_intermediate_close_cults_tooltip", CloseDebuff, CloseCultsBonus),
             .Method = "CloseCults",
             .Close = false,
             .IsLocked = [this, wouldTip] { return wouldTip() || IsCloseCultsLocked(); }},
            {.Text = "trial_first_intermediate_close_builds_text",
             .Tooltip = LM("trial_first_intermediate_close_builds_tooltip", CloseDebuff, CloseBuildsBonus),
             .Method = "CloseBuilds",
             .Close = false,
             .IsLocked = [this, wouldTip] { return wouldTip() || _closeBuildsTotal >= AllOfIt; }},
            {.Text = "trial_first_intermediate_perform_miracle_text",
             .Tooltip = LM("trial_first_intermediate_perform_miracle_tooltip", PerformMiracleCost),
             .Method = "PerformMiracle",
             .IsLocked = [this] { return IsDecided(); },
             .IsTooDear = Lacks("authority", PerformMiracleCost)},
            {.Text = "trial_first_intermediate_horus_text",
             .Tooltip = LM("trial_first_intermediate_horus_tooltip", HorusSettlers, GodPower, HorusCost),
             .Method = "Horus",
             .Close = false,
             .IsLocked = isCalm,
             .IsTooDear = Lacks("army", HorusCost),
             .Visible = Global::BonusSelected("start_spirits_frendly")},
            {.Text = "trial_first_intermediate_seth_text",
             .Tooltip = [this] { return LM("trial_first_intermediate_seth_tooltip", SethRelief, GodPower, _sethCost); },
             .Method = "Seth",
             .Close = false,
             .IsLocked = isCalm,
             .IsTooDear = CannotPay("luxury", _sethCost),
             .Visible = Global::BonusSelected("start_spirits_evil")},
            {.Text = "trial_first_intermediate_ptah_text",
             .Tooltip =
                 [this] { return LM("trial_first_intermediate_ptah_tooltip", GodPower, _ptahCost, PtahWonderBonus); },
             .Method = "Ptah",
             .Close = false,
             .IsLocked = isCalm,
             .IsTooDear = CannotPay("production", _ptahCost),
             .Visible = Global::BonusSelected("start_spirits_neutral")}};
}

// Shared by the five purchases of calm. The clamp works at both ends: with 3 taken away, chaos 2
// becomes 0, and chaos 108 after a blow becomes 100, not 105.
void FirstIntermediatePeriod::BuyCalm(const char* resourceId, int price, int chaos)
{
    Resource(resourceId).Add(-price);
    _chaosPower = std::clamp(_chaosPower - chaos, 0, MaxChaos);
}

// Pays the present price and only then raises it, so successive reforms cost 10, 12, 14.
void FirstIntermediatePeriod::Reform()
{
    BuyCalm("authority", _reformCost, ReformBonus);
    _reformCost += CostIncrement;
}

void FirstIntermediatePeriod::Coax()
{
    BuyCalm("luxury", _coaxCost, CoaxBonus);
    _coaxCost += CostIncrement;
}

SourceContext* FirstIntermediatePeriod::MaatAncestry() const
{
    return GC().GetEvent<Consumption>()->MaatConsumption();
}

bool FirstIntermediatePeriod::IsCloseCultsLocked() const
{
    const SourceContext* duty = MaatAncestry();
    // Locked without such a duty or once it is covered. With a need of 5 and 4 brought in, one
    // closure gives min(6, 5) = 5 and locks the button.
    return !duty || duty->Production() >= duty->Consumption();
}

void FirstIntermediatePeriod::CloseCults()
{
    // Not clamped here: the lock in Actions() keeps the sum below the limit.
    _chaosPower += CloseDebuff;
    if (SourceContext* duty = MaatAncestry())
        duty->SetProduction(std::min(duty->Production() + CloseCultsBonus, duty->Consumption()));
}

void FirstIntermediatePeriod::CloseBuilds()
{
    _chaosPower += CloseDebuff;
    // The cap keeps the factor of GetCloseBuildBuff() from falling below 0.
    _closeBuildsTotal = std::min(_closeBuildsTotal + CloseBuildsBonus, AllOfIt);
    UI().ExecuteInQueue([this] { GC().NotifySubscribers(); });
}

void FirstIntermediatePeriod::PerformMiracle()
{
    // Asks for the price itself, before anything is changed.
    if (!CanPay("authority", PerformMiracleCost))
        return;
    _miraclePerformed = true;
    Resource("authority").Add(-PerformMiracleCost);
    // Makes IsEnded() true through Duration < 1, whatever the chaos. Subscribers are notified
    // last, when the flag, the payment and the end are all in place.
    Duration = 0;
    UI().DeleteNotification();
    GC().NotifySubscribers();
}

void FirstIntermediatePeriod::Horus()
{
    _godBlessed = true;
    BuyCalm("army", HorusCost, GodPower);
    GC().SetPopulation(GC().Population() + HorusSettlers);
}

void FirstIntermediatePeriod::Seth()
{
    _godBlessed = true;
    BuyCalm("luxury", _sethCost, GodPower);
    // Two percent a time, so GetSethBonus() goes 0.02, 0.04 and so on, up to the whole loss at 1.
    _sethBonusTotal = std::min(_sethBonusTotal + SethRelief, AllOfIt);
    _sethCost += SethCostIncrement;
}

void FirstIntermediatePeriod::Ptah()
{
    _godBlessed = true;
    BuyCalm("production", _ptahCost, GodPower);
    Global::AddWonderBonusModifier(PtahWonderBonus, true);
    // The sum is kept so that TakeBackRelief() knows how many modifiers to remove.
    _ptahBonusTotal += PtahWonderBonus;
    // The price goes 50, 68 (from 67.5), 92 (from 91.8), 124.
    _ptahCost = MathUtility::RoundHalfToEven(PtahCostIncrement * static_cast<float>(_ptahCost));
}

// Removes Ptah's modifiers one by one, as they were added: a total of 15 means three steps of -5.
// The total is not reset, so this must run only once for a trial.
void FirstIntermediatePeriod::TakeBackRelief()
{
    for (int use = 0; use < _ptahBonusTotal / PtahWonderBonus; ++use)
        Global::AddWonderBonusModifier(-PtahWonderBonus, true);
    if (SourceContext* duty = MaatAncestry())
        duty->SetProduction(0);
}

}
