/*
 * Proclaims the new kingdom, with a text and a culture gift that depend on how the earlier
 * struggles went. CanWeStart turns the outcomes into _state, from 1 for the best to 5, and Begin
 * and ShowDialog use it to pick a row, so it has to succeed before either runs. The best outcome
 * also puts further societies under control. A second event, run when the chiefdom quest is over,
 * does a similar thing for the lower land.
 */
#include "events/story/quests/new_kingdom.h"

#include "core/base/log.h"
#include "events/engine/event.h"
#include "events/engine/interface/page_buttons.h"
#include "societies/society_context.h"

namespace Events {

namespace {

struct Proclamation {
    const char* Text;
    int Gift; // culture
};
// The order is fixed by CanWeStart: state 1 reads the first row and state 5 the last.
constexpr Proclamation Proclamations[] = {
    {"event_new_kingdom_effect_1", 100}, // Narmer was beaten early, and the chiefdom stands
    {"event_new_kingdom_effect_2", 60},  // he was beaten, and the chiefdom stands
    {"event_new_kingdom_effect_2", 30},  // he was beaten
    {"event_new_kingdom_effect_3", 0},   // the chiefdom stands
    {"event_new_kingdom_effect_3", 0},
};
constexpr float KingdomCulture = 2; // each turn, for good

void ControlSociety(SocietyContext* society)
{
    if (!society)
        return;
    society->SetControlType(SocietyControlType::Controlled);
    society->ExploreAllCells(true);
}

}

bool NewKingdom::CanWeStart()
{
    // The limit itself is excluded, so 118 means turn 119 at the earliest; ByCheat lifts the limit
    // but not the other conditions.
    const auto isAfter = [this](int turn) { return GC().Turn() > turn || ByCheat; };
    ChiefdomQuestCompleted = GC().WasEventEnded("QuestNewChiefdom");
    if (isAfter(118) && ChiefdomQuestCompleted && VarnuConquered && VarnuUnionTrialEnded)
        _state = 1;
    else if (isAfter(122))
        _state = (VarnuUnionTrialEnded ? 2 : 4) + (ChiefdomQuestCompleted ? 0 : 1);
    return _state > 0;
}

void NewKingdom::Begin()
{
    Resource("culture").Add(RowOf(Proclamations, _state - 1).Gift);
    if (_state == 1)
        RuleTheValley();
    Global::AbsolutBonusSet(*this, "culture", KingdomCulture, "events");
    PlaySoundInQueue(EventSoundType::Popup, true);
    ShowDialog();
    Global::GlobalsEvent().NewKingdom_DisableWarActions = true;
    UI().ExecuteInQueue("AfterEnd");
}

void NewKingdom::RuleTheValley()
{
    for (const char* cellId : {"ED01", "ED02"})
        ControlSociety(SocietyContext::Of(GC().GetCell(cellId)));
    // A missing society is only logged, as ControlSociety ignores null and the proclamation goes
    // on.
    if (!SocietyContext::UpperVarnu())
        LogError("Failed to find upper varnu");
    ControlSociety(SocietyContext::UpperVarnu());
}

void NewKingdom::AfterEnd()
{
    GC().NotifySubscribers();
}

void NewKingdom::ShowDialog()
{
    // A gift of 0, as in states 4 and 5, leaves the bonus sentence out of the text.
    const auto& [text, gift] = RowOf(Proclamations, _state - 1);
    ShowPage(
        LM("event_new_kingdom_text", LM(text), KingdomCulture, gift > 0 ? LM("event_new_kingdom_bonus", gift) : ""),
        MeaningButton());
}

void NewKingdom::ShowInfo()
{
    ShowPage("event_new_kingdom_info", BackButton());
}

void NewKingdom::ShowPage(std::string text, DialogButton button)
{
    UI().ShowDialog({.Header = "event_new_kingdom_title",
                     .Message = std::move(text),
                     .Fresco = "cult_horus",
                     .Layout = "left",
                     .Buttons = {std::move(button)}});
}

/// The three chiefdoms of the lower land follow the player's, and the land map opens.
class UniteHierakonpolis : public GameEvent {
public:
    void Begin() override
    {
        Global::GlobalsEvent().is_hierakonpolis_united = true;
        for (const char* cellId : {"ED03", "ED01", "ED02"}) {
            // What a victorious Narmer holds would bring his whole kingdom with it.
            SocietyContext* society = SocietyContext::Of(GC().GetCell(cellId));
            // Empty cells are skipped, and so is upper Varnu, whichever of the three cells it
            // holds.
            if (society && society != SocietyContext::UpperVarnu())
                society->SetControlType(SocietyControlType::Controlled);
        }
        GC().GetCell("ED01").Explore();
        GC().GetCell("ED02").Explore();
        GC().RunEvent("LowerVarnuExplored");
    }

    BOOST_DESCRIBE_CLASS(UniteHierakonpolis, (GameEvent), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::NewKingdom>();
template const ClassInfo& ClassOf<Events::UniteHierakonpolis>();
