/*
 * Picks a people for an event, keeps its ids, and runs the two forms an event can take. CanWeStart
 * must come first, as it fills in the society, name and cell that the texts, the changes and the
 * find button rely on. An offer then draws its odds and stakes in Begin and waits while the player
 * prays or answers; End turns an unanswered offer into a refusal unless it was withdrawn. A notice
 * changes the game in Begin and its dialog only reports that. Societies and cells are looked up by
 * id at each use, since they may be gone.
 */
#include "events/societies/offers/cult_relation.h"

#include "events/engine/event.h"
#include "events/story/early_trials/culture_union.h"
#include "societies/diplomacy/assimilation.h"
#include "societies/society_context.h"
#include "societies/troubles/cell_states.h"

template const ClassInfo& ClassOf<Events::BaseCultRelationEvent>();
template const ClassInfo& ClassOf<Events::CultRelationOffer>();
template const ClassInfo& ClassOf<Events::CultRelationNotice>();

namespace Events {

namespace {

// The bound itself does not count as friendly: a level of 33 fails, 33.5 passes.
constexpr float FriendlyAbove = 33;

/// A people with more cells is the likelier. Null without any.
const SocietyContext* PickRandomSociety(bool needsFriend)
{
    // The draw is over cells, not peoples, and unexplored cells have no part in it. With 6
    // explored cells of one people and 2 of another, the first is picked 6 times in 8.
    const auto cells = GameContext::Current().City->CellsWhere([&](const CellContext& cell) {
        return cell.IsExplored() && cell.HasSociety()
               && (!needsFriend || cell.SocietyContext()->PlayerRelationship().Level() > FriendlyAbove);
    });
    return cells.empty() ? nullptr : RandomElement(cells)->SocietyContext();
}

// Prefers the origin cell and falls back to a random explored one, so the find button does not
// give away unexplored land. Null if no cell is explored.
const CellContext* PickSocietyCell(const SocietyContext& society)
{
    if (const CellContext* origin = society.GetSocietyOriginCell(); origin && origin->IsExplored())
        return origin;
    // A copy, so the erasing below leaves the society's own list alone.
    auto cells = society.GetSocietyCells();
    std::erase_if(cells, [](const CellContext* cell) { return !cell->IsExplored(); });
    return cells.empty() ? nullptr : RandomElement(cells);
}

}

bool BaseCultRelationEvent::CanWeStart()
{
    const SocietyContext* society = PickRandomSociety(_story.NeedsFriend);
    // Set before the check below, because IsSocietyInCultureUnion compares the trial's target with
    // this id. It is overwritten even when the event then does not start.
    _society = society ? society->SocietyId() : "";
    if (!society || IsSocietyInCultureUnion())
        return false;
    _cultName = society->CultOnlyName();
    const CellContext* cell = PickSocietyCell(*society);
    _societyCellId = cell ? cell->ID() : "";
    // Nothing good comes from a people that wavers between two rulers.
    return cell && !(_story.IsGood && cell->HasTask(RuleWanderTask::TaskName));
}

SocietyContext* BaseCultRelationEvent::Society() const
{
    SocietyContext* society = GC().FindSociety(_society);
    return society && society->IsAlive() ? society : nullptr;
}

bool BaseCultRelationEvent::IsSocietyInCultureUnion() const
{
    const auto trial = GC().GetEvent<CultureUnion>();
    // A waiting trial has no target yet, so the one it would choose now is asked for. Once it
    // runs, its own target counts, and in any other state nobody is excluded.
    const SocietyContext* target = trial->State == EventState::Waiting ? CultureUnion::ChooseSociety()
                                   : trial->IsRun()                    ? trial->GetTargetSociety()
                                                                       : nullptr;
    return target && target->SocietyId() == _society;
}

int BaseCultRelationEvent::GetAssimilationBonus()
{
    return Global::Random(20, 51);
}

void BaseCultRelationEvent::AddRelation(float points) const
{
    if (const SocietyContext* society = Society())
        society->PlayerRelationship().AddLevel(points);
}

void BaseCultRelationEvent::AddAssimilation(int bonus) const
{
    // Works on the cell drawn in CanWeStart, not on the whole society; if the cell is not found,
    // nothing changes.
    if (const CellContext* cell = GC().FindCell(_societyCellId))
        CellSource::Resolve(*cell, ChangeAssimilationAmount([bonus] { return bonus; }, false));
}

std::string BaseCultRelationEvent::StoryText(const char* ending) const
{
    return LM(std::string(_story.Key) + ending, _cultName);
}

std::string BaseCultRelationEvent::GetAssimilationBonusString(bool positive, int value)
{
    // Empty rather than null, so callers can put the result into a sentence without testing for
    // the quest themselves.
    if (!Assimilation::IsRunning())
        return {};
    return LocalizationManager::Mark(',')
           + LM("random_event_cultrelation_assimilation_bonus", positive ? "+" : "-", value);
}

void BaseCultRelationEvent::Open(int turns, const char* method)
{
    Duration = turns;
    // Set once per event, so each prayer during an offer costs the same. A maximum of 120 gives
    // 2.4, which rounds up to 3.
    PrayCost = MathUtility::Ceiling(0.02f * GC().GetMaxMaatCultCost());
    Announce({.Icon = _story.IconId,
              .Background = _story.IsGood ? "menu_green" : "menu_red",
              .Method = method,
              .Tooltip = StoryText("_header")});
}

void BaseCultRelationEvent::Tell(std::string header, DialogText message, std::vector<DialogButton> buttons)
{
    // Goes after the caller's own buttons. The cell is looked up when the button is pressed, not
    // now, as the dialog may stay open for a while.
    buttons.push_back({.Text = "ui_find", .Tooltip = LM("ui_find_cult_tooltip", _cultName), .Action = [this] {
                           if (const CellContext* cell = GC().FindCell(_societyCellId); cell && cell->IsExplored())
                               MapDragController::Instance().LookTo(nullptr, *cell);
                       }});
    UI().ShowDialog({.Header = std::move(header),
                     .Message = std::move(message),
                     .Fresco = _story.FrescId,
                     .Buttons = std::move(buttons)});
}

// Offers

void CultRelationOffer::Begin()
{
    Duration = 0;
    // Cleared before the early return: End does nothing while _eventIgnored is false, so an offer
    // whose people are gone leaves no trace.
    _eventIgnored = _endSilently = false;
    if (!Society()) // an event that began in the same pass has removed them
        return;
    _eventIgnored = true;
    // Everything the dialog will name is settled before Open announces the offer, and stays the
    // same afterwards except for the chance, which prayer raises.
    FixReward();
    _eventSuccessProbability = Random::Instance().Rules.Range(30.0f, 100.0f);
    _relationshipBonus = Random::Instance().Rules.Range(10.0f, 30.0f);
    _assimilationBonus = GetAssimilationBonus();
    Open(3, "ShowStartDialog");
}

void CultRelationOffer::ShowStartDialog()
{
    // The message is a function, not a finished string, because prayer leaves the dialog open and
    // the text must then show the new chance.
    Tell(StoryText("_header"), [this] { return GetMessage() + Global::GetTurnsLeftString(Duration); },
         {{.Text = "random_event_cultrelation_button_approve",
           .Tooltip = "random_event_cultrelation_button_approve_tooltip",
           .Action = [this] { OnApprove(); }},
          {.Text = "random_event_cultrelation_button_refuse",
           .Tooltip = "random_event_cultrelation_button_refuse_tooltip",
           .Action = [this] { OnRefuse(); }},
          {.Text = "random_event_cultrelation_button_pray",
           .Tooltip = LM("random_event_cultrelation_button_pray_tooltip", PrayStep, PrayCost),
           .Action = [this] { OnPray(); },
           .Close = false,
           .IsLocked = [this] { return _eventSuccessProbability >= 100; },
           .IsTooDear = [this] { return !IsPrayAvailable(); }}});
}

std::string CultRelationOffer::GetMessage() const
{
    const float chance = _eventSuccessProbability;
    // A chance of exactly 50 is already yellow, and one of exactly 75 is green.
    const auto color = chance < 50 ? "red" : chance < 75 ? "yellow" : "green";
    return StoryText("_text")
           + LM("random_event_cultrelation_gods_approve", color, MathUtility::RoundHalfToEven(chance))
           + GainsText("random_event_cultrelation_if_succeed") + LossesText("random_event_cultrelation_if_failed");
}

std::string CultRelationOffer::GainsText(const char* key) const
{
    // The key decides whether this reads as a promise or as a result. The reward is named only
    // without the quest, matching the choice OnApprove makes when it pays out.
    return LM(key, MathUtility::RoundHalfToEven(_relationshipBonus),
              GetAssimilationBonusString(true, _assimilationBonus), Assimilation::IsRunning() ? "" : RewardText());
}

std::string CultRelationOffer::LossesText(const char* key) const
{
    // Failure costs the full relationship but half the assimilation, in whole numbers: 25 gives
    // 12. OnApprove halves in the same way, so change both together.
    return LM(key, MathUtility::RoundHalfToEven(_relationshipBonus),
              GetAssimilationBonusString(false, _assimilationBonus / 2));
}

std::string CultRelationOffer::ResultHeader(const char* key) const
{
    return LM(key) + ' ' + StoryText("_header");
}

bool CultRelationOffer::IsPrayAvailable() const
{
    return CanPay("authority", PrayCost) && _eventSuccessProbability < 100;
}

void CultRelationOffer::OnPray()
{
    // Capped at 100: from 95 a prayer adds only 5, at the full price.
    _eventSuccessProbability = std::min(_eventSuccessProbability + PrayStep, 100.0f);
    Resource("authority").Add(-PrayCost);
}

void CultRelationOffer::OnApprove()
{
    // Marks the offer as answered, so End will not refuse it as well. OnRefuse does the same.
    _eventIgnored = false;
    Duration = 0;
    // With a chance of 65.4 a draw of 65 succeeds and 66 fails. At 100 no draw from this range is
    // greater, so success is certain.
    if (_eventSuccessProbability < Global::Random(0, 100)) {
        PlaySoundInQueue(EventSoundType::Negative, true);
        Tell(ResultHeader("random_event_cultrelation_result_failed_header"),
             StoryText("_failure") + LossesText("random_event_cultrelation_failed"));
        AddRelation(-_relationshipBonus);
        return AddAssimilation(-(_assimilationBonus / 2));
    }
    PlaySoundInQueue(EventSoundType::Positive, true);
    Tell(ResultHeader("random_event_cultrelation_result_succed_header"),
         StoryText("_success") + GainsText("random_event_cultrelation_succeed"));
    AddRelation(_relationshipBonus);
    // One or the other, never both: while the quest runs, settlers take the place of the offer's
    // own reward.
    Assimilation::IsRunning() ? AddAssimilation(_assimilationBonus) : GiveReward();
}

// Reached from the button and from End. A refusal changes neither relationship nor assimilation;
// it only shows its text.
void CultRelationOffer::OnRefuse()
{
    _eventIgnored = false;
    Duration = 0;
    PlaySoundInQueue(EventSoundType::Negative, true);
    Tell(ResultHeader("random_event_cultrelation_result_refuse_header"), StoryText("_cancel"));
}

void CultRelationOffer::Step()
{
    --Duration;
    if (!Society())
        EndNow();
}

void CultRelationOffer::Update()
{
    if (Society() && !IsSocietyInCultureUnion())
        return;
    // Must be set before EndNow, as End reads it to tell a withdrawn offer from one left
    // unanswered.
    _endSilently = true;
    EndNow();
}

void CultRelationOffer::End()
{
    if (!_eventIgnored)
        return;
    // The question may still be on screen; it is closed even for a silent end, so that an expired
    // offer cannot be answered.
    if (UI().IsShowedLayoutShown())
        UI().HideDialog();
    if (_endSilently)
        return;
    UI().AddNotification({.Icon = Told().IconId,
                          .Background = "menu_red",
                          .Tooltip = ResultHeader("random_event_cultrelation_result_refuse_header")});
    OnRefuse();
}

// Notices

void CultRelationNotice::Begin()
{
    Duration = -1;
    if (!Society()) // an event that began in the same pass has removed them
        return;
    // Comes before Open, so the change holds even if the player does not read the notice, and the
    // numbers ChangeText needs are ready.
    Apply();
    Open(1, "ShowDialog");
}

void CultRelationNotice::ShowDialog()
{
    Tell(StoryText("_header"), StoryText("_text") + ChangeText());
}

}
