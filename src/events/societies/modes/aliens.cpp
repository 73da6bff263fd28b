/*
 * Runs the rule of the aliens over the realm, from their landing to the battle that ends it.
 * AlienYoke shows the landing and then starts Aliens, which demands tributes in turn and itself
 * starts Paleocontact, the giver of culture. Step switches between a pause and a demand; an unpaid
 * demand wears down the relationship until the aliens attack. The player may weaken them by
 * research and rise at a time of his choosing. Both ways lead to the same battle in the capital,
 * and OnCombatComplete settles the outcome.
 */
#include "events/societies/modes/aliens.h"

#include "combat/combat_controller.h"
#include "events/campaign/ending/ending.h"
#include "events/engine/event.h"
#include "societies/society_controller.h"
#include "tasks/improvements/wonders/wonder_completion.h"
#include "world/resource_texts.h"

namespace Events {

namespace {

constexpr auto AliensFresco = "reptiloids_charge";
constexpr std::string_view PossibleTributeRes[] = {"food", "production", "luxury", "army"}, ResearchRes = "luxury";
constexpr int FirstResearchCost = 10;
constexpr float ResearchCostIncrement = 1.7f;
// In percent
constexpr float TributeBuff = 50, ArmyLostOnResearch = 10;

// Ids to be looked up among the default wonders; one that is not found there is skipped.
constexpr std::string_view PyramidsOfAliens[] = {"Tomb_Sneferu_1", "Tomb_Sneferu_2", "Tomb_Sneferu_3", "Tomb_Cheops",
                                                 "Tomb_Djedefre",  "Tomb_Khafra",    "Sphinx",         "Tomb_Menkaure"};

struct AlienTemper {
    float Relationship, RelationshipPerStep;
    int TributePeriod;
};

// The first matching start bonus wins. If a tribute is never paid, the relationship runs out after
// 40 overdue turns (80 / 2), 15 (60 / 4) or 7 (40 / 6, rounded up).
AlienTemper TemperOfAliens()
{
    if (Global::BonusSelected("start_land_paradise"))
        return {80, 2, 12};
    if (Global::BonusSelected("start_land_order"))
        return {60, 4, 10};
    return {40, 6, 8};
}

std::string AlienPriceText(float amount, std::string_view resourceId)
{
    return LM("event_aliens_losts_text", ResourceTexts::List("-", {{std::string(resourceId), amount}}));
}

}

/// The night in which they land.
class AlienYoke : public GameEvent {
public:
    void Begin() override
    {
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ShowDialog({.Header = "event_alien_yoke_title",
                         .Message = LM("event_alien_yoke_text", Aliens::LearningGain),
                         .Fresco = AliensFresco});
        // Queued behind the dialog, so the player reads of the landing before the first demand
        // appears.
        UI().ExecuteInQueue("RunAliens");
    }

    void RunAliens() { GC().RunEvent<Aliens>(); }

    BOOST_DESCRIBE_CLASS(AlienYoke, (GameEvent), (RunAliens), (), ())
};

/// Now and then the realm learns something from its masters, unless it owes them.
class Paleocontact : public GameEvent {
public:
    static constexpr int PaleocontactCount = 9, CulturePerTurn = 25;

    void Begin() override
    {
        _turnsToTrigger.clear();
        for (int turn = 0; std::ssize(_turnsToTrigger) < PaleocontactCount;) {
            // Draws a gap around 31 turns, so the list rises steadily: draws of 3 and -5 give
            // turns 34 and 60. These are turns of the game, not turns since the landing.
            turn += Global::Random(-7, 7) + 31;
            _turnsToTrigger.push_back(turn);
        }
        _endlessModePeriod = DrawPeriod();
    }

    void Step() override
    {
        // A contact comes when the turn is a multiple of the period, and a new period is drawn
        // then: at turn 120 a period of 30 fits, and if 40 follows, the next is turn 160. The max
        // keeps a period of 0 from dividing by zero.
        if (Global::GlobalsEvent().EndlessModeEnabled && GC().Turn() % std::max(_endlessModePeriod, 1) == 0) {
            _endlessModePeriod = DrawPeriod();
            MakeContact();
        } else if (std::ranges::count(_turnsToTrigger, GC().Turn()) > 0) {
            MakeContact();
        }
    }

    bool IsEnded() override { return !GameEventController::Instance().IsEventActive("Aliens"); }

private:
    static int DrawPeriod() { return Global::Random(20, 41); }

    void MakeContact()
    {
        // Needs a running Aliens event, to which IsEnded ties the life of this one. A contact
        // missed because of an owed tribute is not made up later.
        if (!GC().GetEvent<Aliens>()->IsTributePaid())
            return;
        // Grows with the game: turn 60 brings 60 * 25 = 1500 culture. The value is kept in a field
        // and used again in the text.
        _lastBonusValue = GC().Turn() * CulturePerTurn;
        Resource("culture").Add(_lastBonusValue);
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "event_paleocontact_title",
                         .Message = LM("event_paleocontact_text") + '\n'
                                    + Global::GetIncomeOneTimeString(_lastBonusValue, {"culture"}),
                         .Fresco = "alternative_instruments",
                         .Layout = "left"});
    }

    std::vector<int> _turnsToTrigger;
    int _endlessModePeriod = 0;
    int _lastBonusValue = 0;

    BOOST_DESCRIBE_CLASS(Paleocontact, (GameEvent), (), (), (_turnsToTrigger, _endlessModePeriod, _lastBonusValue))
};

// The tributes

void Aliens::Begin()
{
    SocietyContext& aliens = SocietyController::Instance().GenerateFakeSociety("aliens", "aliens", InitAliensArmy);
    aliens.Record()->ArmyIncrementLocked = true;
    _aliensSocietyId = aliens.SocietyId();
    _relationship = TemperOfAliens().Relationship;
    _relationshipPerStep = TemperOfAliens().RelationshipPerStep;
    // Starts at 1 and not 0, so the first demand already has a base of 5. It must be set before
    // DemandTribute, which reads it.
    _tributesPaidCount = 1;
    _researchAliensCost = FirstResearchCost;
    _aliensAttacked = _aliensLost = false;
    DemandTribute();
    Announce({.Icon = "icon_ufo", .Background = "menu_red", .Method = "ShowDialog", .Tooltip = "event_aliens_title"},
             EventSoundType::Negative);
    UI().ExecuteInQueue("RunPaleocontact");
}

void Aliens::RunPaleocontact()
{
    GC().RunEvent<Paleocontact>();
}

SocietyContext* Aliens::AliensSociety() const
{
    // Looked up by id each time instead of keeping a pointer. It may be null, so the callers test
    // it before use.
    return FindIn(GC().FakeSocieties, _aliensSocietyId);
}

void Aliens::DemandTribute()
{
    Duration = TemperOfAliens().TributePeriod;
    _tributeRes = RandomElement(PossibleTributeRes);
    const float ofResource = _tributeRes == "army" ? 2 : _tributeRes == "luxury" ? 0.5f : 1;
    const float ofPyramids = GC().Turn() >= PyramidsBuildTurn ? 1 + TributeBuff / 100 : 1;
    // At turn 50 the first demand is 1 * 5 + 50 / 5 = 15 of food, or 30 when army is asked, and
    // half as much again once the pyramids stand. The turn is divided as a whole number, so turn
    // 53 gives the same.
    _tributeAmount = ofResource * ofPyramids * (_tributesPaidCount * 5 + GC().Turn() / 5);
    _needTribute = true;
}

void Aliens::Step()
{
    // Must come before the demand below. A demand still open is raised by RaisePyramids, while a
    // new one made in this step already holds the increase and would otherwise get it twice.
    if (GC().Turn() == PyramidsBuildTurn)
        RaisePyramids();
    if (!_needTribute) {
        // A pause of 3 passes two steps and demands on the third. A pause of 1 demands on the very
        // next step.
        if (--_pauseBetweenTribute > 0)
            return;
        DemandTribute();
        Remind();
    } else if (--Duration < 0) {
        // The term has run out. Each further unpaid turn costs goodwill: from 40 with a step of 6
        // it falls to 34, 28 and so on, and the seventh turn brings -2 and the attack.
        _relationship -= _relationshipPerStep;
        if (_relationship > 0)
            return;
        // Set before the battle, because OnCombatComplete then counts a retreat as a defeat.
        _aliensAttacked = true;
        Rise();
    } else if (Duration == 0 && !_aliensAttacked) {
        // Duration was already lowered by the test above, so 0 here is the last turn to pay
        // without loss.
        Remind();
    }
}

void Aliens::Remind()
{
    PlaySoundInQueue(EventSoundType::Negative, true);
    ShowDialog();
}

bool Aliens::TributeLocked() const
{
    // Also true when no tribute is due, which keeps the pay button shut during the pause.
    return !_needTribute || !CanPay(_tributeRes, _tributeAmount);
}

void Aliens::PayTribute()
{
    _relationship = std::min(_relationship + GainOfPaying(), 100.0f);
    Resource(_tributeRes).Add(-_tributeAmount);
    ++_tributesPaidCount;
    _needTribute = false;
    // The unused turns are added to the pause, so paying early does not bring the next demand
    // sooner: 4 turns left and a draw of 3 give 7. A late payment has a negative Duration, which
    // counts as 0. Duration may only be cleared after this.
    _pauseBetweenTribute = Global::Random(2, 5) + std::max(Duration, 0);
    Duration = 0;
    UI().UpdateTooltipForEffect();
}

void Aliens::RaisePyramids()
{
    _tributeAmount *= 1 + TributeBuff / 100;
    UI().ShowDialog({.Header = "event_aliens_pyramids_title",
                     .Message = LM("event_aliens_pyramids_text", TributeBuff),
                     .Fresco = "alternative_pyramids",
                     .Layout = "left"});
    const CellContext& capital = GC().GetCell(Consts::Cells::Capital);
    // Silent only while the wonders are completed in one go, and it has to be switched off again
    // before normal building goes on.
    Global::Switches().SilentBuildingMode = true;
    for (const std::string_view id : PyramidsOfAliens)
        if (const auto wonder = GC().DefaultWonders.find(id); wonder != GC().DefaultWonders.end())
            CellSource::Resolve(capital, CompleteWonderEffect(wonder->second));
    Global::Switches().SilentBuildingMode = false;
    // The camera moves only to a capital the player has already explored.
    if (capital.IsExplored())
        UI().MoveCameraTo(capital);
}

// The rising

bool Aliens::ResearchLocked() const
{
    return !CanPay(ResearchRes, _researchAliensCost);
}

void Aliens::Research()
{
    // Takes a tenth of the army, rounded to the nearest whole: 52 leaves 47 (46.8).
    if (SocietyContext* aliens = AliensSociety())
        aliens->SetArmy(MathUtility::RoundHalfToEven((1 - ArmyLostOnResearch / 100) * aliens->Army()));
    Resource(ResearchRes).Add(-_researchAliensCost);
    // Raised only after the old price is paid. The price runs 10, 17, 29, 49.
    _researchAliensCost = MathUtility::RoundHalfToEven(ResearchCostIncrement * _researchAliensCost);
}

int Aliens::AliensCombatArmy() const
{
    const SocietyContext* aliens = AliensSociety();
    // Uses the same attack type and cell as the battle in Rise, so the number in the dialog is
    // reckoned on the same terms.
    return aliens ? aliens->GetAttackArmyCount(true, Consts::SocietyAttackType::BattleWithAliens,
                                               GC().GetCell(Consts::Cells::Capital))
                  : 0;
}

void Aliens::Rise()
{
    // Queued, so dialogs already waiting come first, and the society is looked up only when the
    // battle starts. The callback holds a shared pointer, which keeps this event alive until the
    // result arrives.
    UI().ExecuteInQueue([this] {
        if (SocietyContext* aliens = AliensSociety())
            CombatController::Instance().Initialize(
                Shared(this), *aliens, GC().GetCell(Consts::Cells::Capital),
                Consts::SocietyAttackType::BattleWithAliens,
                [self = Shared(this)](CombatResult result) { self->OnCombatComplete(result); });
    });
}

void Aliens::OnCombatComplete(CombatResult result)
{
    if (result == CombatResult::PlayerWin) {
        // Techs already explored keep their base cost.
        for (const auto& [id, tech] : GC().Techs)
            if (!tech->Explored())
                tech->ModifyBaseCost(TechCostModifierOnWin);
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "event_aliens_win_title",
                         .Message = LM("event_aliens_win_text", LearningGain),
                         .Fresco = "happy-4"});
        _aliensLost = true;
    } else if (result != CombatResult::PlayerRetreatBeforeBattle || _aliensAttacked) {
        // A retreat before the battle has no consequence when the player himself rose, and he may
        // try again. Once the aliens have attacked, it is a defeat like the others.
        PlaySoundInQueue(EventSoundType::Negative, true);
        UI().ShowDialog(
            {.Header = "event_aliens_lose_title", .Message = "event_aliens_lose_text", .Fresco = "reptiloids_lose"});
        UI().ExecuteInQueue([this] { GC().RunEvent("GeneralGameoverEnd"); });
        // The ending waits in the queue behind the defeat dialog, but the state is reset at once,
        // so the next step already finds a new pause.
        if (Ending::MayPlayOn())
            BeginAnew();
    }
}

/// With their next demand on the next turn, or each turn would bring the end again.
void Aliens::BeginAnew()
{
    // The price of research and the count of paid tributes are left as they were, so the demands
    // do not start small again.
    _relationship = TemperOfAliens().Relationship;
    _aliensAttacked = _needTribute = false;
    _pauseBetweenTribute = 1;
    Duration = 0;
}

// The dialogs

std::string Aliens::Message() const
{
    const auto text = [this](const char* state, const std::string& tribute, const std::string& time) {
        return LM("event_aliens_text", LM(state), Global::GetColorByValue(_relationship, true), _relationship,
                  AliensCombatArmy(), tribute, time);
    };
    // With nothing owed there is neither an amount nor a term to show, so both are passed empty.
    if (!_needTribute)
        return text("event_aliens_text_3", "", "");
    const std::string tribute = LM("event_aliens_next_tribute_value", MathUtility::ToShortText(_tributeAmount),
                                   Consts::Resource::ResourceToIcon(_tributeRes));
    // While turns remain the text counts them; from the last turn on it names the goodwill each
    // unpaid turn costs.
    return Duration >= 1 ? text("event_aliens_text_1", tribute, LM("event_aliens_next_tribute_time", Duration))
                         : text("event_aliens_text_2", tribute, LM("event_aliens_relationship", _relationshipPerStep));
}

void Aliens::ShowDialog()
{
    const auto whyLocked = [](bool isShort) { return isShort ? LM("random_pharaoh_button_text_locked") : ""; };
    // The helper is copied into the function, which can be called after ShowDialog has returned.
    const auto pay = [=, this] {
        return LM("event_aliens_button_pay_tooltip", MathUtility::ToShortText(GainOfPaying()),
                  AlienPriceText(_tributeAmount, _tributeRes))
               + whyLocked(_needTribute && TributeLocked()); // the page says when none is due
    };
    const auto research = [=, this] {
        return LM("event_aliens_button_research_tooltip", ArmyLostOnResearch,
                  AlienPriceText(_researchAliensCost, ResearchRes))
               + whyLocked(ResearchLocked());
    };
    const auto rise = [this] { return LM("event_aliens_button_rise_tooltip", GC().Army(), AliensCombatArmy()); };
    // Message, tooltips and locks are functions and not fixed texts, because paying and
    // researching leave the dialog open and change the amounts and what can be afforded.
    UI().ShowDialog(
        {.Header = "event_aliens_title",
         .Message = [this] { return Message(); },
         .Fresco = AliensFresco,
         .Buttons = {
             {.Text = "event_aliens_button_hint", .Tooltip = "event_aliens_button_hint_tooltip", .Method = "ShowHint"},
             {.Text = "event_aliens_button_pay",
              .Tooltip = pay,
              .Method = "PayTribute",
              .Close = false,
              .IsLocked = [this] { return TributeLocked(); }},
             {.Text = "event_aliens_button_research",
              .Tooltip = research,
              .Method = "Research",
              .Close = false,
              .IsLocked = [this] { return ResearchLocked(); }},
             {.Text = "event_aliens_button_rise", .Tooltip = rise, .Method = "Rise"}}});
}

void Aliens::ShowHint()
{
    // The only button leads back by name to ShowDialog, which builds the main dialog afresh.
    UI().ShowDialog({.Header = "event_aliens_hint_title",
                     .Message = "event_aliens_hint_text",
                     .Fresco = AliensFresco,
                     .Buttons = {{.Text = "event_aliens_hint_button_back",
                                  .Tooltip = "event_aliens_hint_button_back_tooltip",
                                  .Method = "ShowDialog"}}});
}

}

template const ClassInfo& ClassOf<Events::AlienYoke>();
template const ClassInfo& ClassOf<Events::Aliens>();
template const ClassInfo& ClassOf<Events::Paleocontact>();
