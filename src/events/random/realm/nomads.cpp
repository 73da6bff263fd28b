/*
 * Handles two random events that bring the realm people or goods. For the nomads, Begin draws a
 * group and its customs, ShowEvent offers the answers, and Accept, Refuse or Captivate settles the
 * matter; Step refuses on the player's behalf if no answer came. Only Accept prolongs the event,
 * lowering culture until End reports that the strangers have settled in. The raid has no such
 * stages: its Begin draws the loot, adds it and shows the result in one go.
 */
#include "events/campaign/calendar/calendar.h"
#include "events/engine/event.h"
#include "societies/society_context.h"

namespace Events {

namespace {

// The group is counted in workers or in people, depending on _usePopulation. The small group
// brings 1 worker, or 2000 to 3000 people.
constexpr struct {
    const char* Text;
    int Workers, LeastHundreds; // of people on the land map; up to ten hundreds more come
} NomadGroups[] = {
    {"group_amount_text_small", 1, 20}, {"group_amount_text_big", 2, 40}, {"group_amount_text_verybig", 3, 60}};

constexpr struct {
    const char* Text;
    float CultureLost;
} NomadCustoms[] = {
    {"culture_differences_small", 0.2f}, {"culture_differences_big", 0.35f}, {"culture_differences_verybig", 0.5f}};

}

/// Hungry strangers ask for land. Until they have settled in, the realm makes less culture.
class RandomNomads : public CountedEvent {
public:
    static constexpr int AcceptDuration = 5;

    bool Good() override { return true; }

    // The strangers need somewhere to go: one explored cell that has an improvement but no society
    // is enough.
    bool CanWeStart() override
    {
        return GC().City->FindCellWhere([](const CellContext& cell) {
            return cell.IsExplored() && !cell.HasSociety() && cell.HasAnyImprovement();
        });
    }

    void Begin() override
    {
        Duration = 1;
        _callRandomChoice = 1;
        _accept = false;
        // Must be known before SelectEvent, which picks the unit of _groupAmount by it. It is kept
        // for the whole event, so that AddPopulation later reads the amount in the same unit, even
        // if MenesProjects ends in between.
        _usePopulation = GC().WasEventEnded("MenesProjects");
        SelectEvent();
        Announce({.Icon = "icon_varnuian_survived",
                  .Background = "menu_green",
                  .Method = "ShowEvent",
                  .Tooltip = "random_event_nomads_title"});
    }

    void ShowEvent()
    {
        UI().ShowDialog({.Header = "random_event_nomads_title",
                         .Message = LM("random_event_nomads_text", _groupText, _groupCultText, Duration),
                         .Fresco = "hungry_nomads",
                         .Buttons = {{.Text = "random_event_nomads_name_accept",
                                      .Tooltip = LM("random_event_nomads_tooltip_accept", _acceptBonus, PercentLost(),
                                                    AcceptDuration),
                                      .Method = "Accept"},
                                     {.Text = "random_event_nomads_name_refuse",
                                      .Tooltip = "random_event_nomads_tooltip_refuse",
                                      .Method = "Refuse"},
                                     {.Text = "random_event_nomads_name_captivate",
                                      .Tooltip = LM("random_event_nomads_tooltip_captivate", _acceptBonus),
                                      .Method = "Captivate",
                                      .Visible = CanSlavery()}}});
    }

    void Accept()
    {
        // The answer is noted first, so that a later Step doesn't refuse a group already taken in.
        NoteAnswer();
        AddPopulation();
        ChangeByPercentUntilEnd("culture", -PercentLost());
        _accept = true;
        // Replaces what is left of the single step given for answering. Step now counts down from
        // 5, and the culture penalty lasts as long as the event does.
        Duration = AcceptDuration;
        // The new icon is announced a moment later, after NoteAnswer has asked for the old one to
        // be deleted.
        After(0.1, [this] {
            Announce({.Icon = "icon_ankh",
                      .Background = "menu_red",
                      .Method = "ShowEventResult",
                      .Tooltip = "random_event_nomads_result1_header"});
        });
    }

    void Refuse()
    {
        NoteAnswer();
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = "random_event_nomads_result2_header",
                         .Message = "random_event_nomads_result2_message",
                         .Fresco = "hungry_nomads"});
    }

    void Captivate()
    {
        // Captives cost no culture and leave Duration alone. As _accept stays false, End adds no
        // notification after this dialog.
        NoteAnswer();
        AddPopulation();
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog({.Header = "random_event_nomads_result3_header",
                         .Message = LM("random_event_nomads_result3_message", _acceptBonus),
                         .Fresco = "happy-4"});
    }

    void ShowEventResult()
    {
        UI().ShowDialog({.Header = "random_event_nomads_result1_header",
                         .Message = LM("random_event_nomads_result1_message", PercentLost(), Duration),
                         .Fresco = "hungry_nomads"});
    }

    void Step() override
    {
        // Without an answer, the first step takes Duration from 1 to 0 and refuses. Refuse clears
        // _callRandomChoice through NoteAnswer, so this can't happen twice in a run.
        --Duration;
        if (_callRandomChoice > 0)
            Refuse();
    }

    void End() override
    {
        if (_accept)
            UI().AddNotification({.Icon = "icon_ankh",
                                  .Background = "menu_gray",
                                  .Method = "ShowResultAccepted",
                                  .Tooltip = "random_event_nomads_result1_1_header"});
    }

    void ShowResultAccepted()
    {
        PlaySoundInQueue(EventSoundType::Positive, true);
        UI().ShowDialog({.Header = "random_event_nomads_result1_1_header",
                         .Message = LM("random_event_nomads_result1_1_message", PercentLost()),
                         .Fresco = "happy-4"});
    }

private:
    // Turns the stored fraction into whole percent, so 0.35 becomes 35. The texts and the penalty
    // in Accept both use it and therefore agree.
    int PercentLost() const { return MathUtility::RoundHalfToEven(_groupCultDebuff * 100); }

    bool CanSlavery() const
    {
        const TechContext* slavery = FindIn(GC().Techs, "tech_slavery");
        // The cult and the explored technology are both required. The pointer is tested before it
        // is used, in case the technology isn't found.
        return Global::GlobalsEvent().SelectedStartBonusCult == "Seth" && slavery && slavery->Explored();
    }

    void SelectEvent()
    {
        const auto& group = RandomElement(NomadGroups);
        _groupText = LM(group.Text);
        // For the big group, a draw of 7 gives (40 + 7) * 100 = 4700 people. In workers there is
        // no draw: the same group is always 2.
        _groupAmount = _usePopulation ? (group.LeastHundreds + Global::Random(0, 11)) * 100 : group.Workers;
        _acceptBonus = _usePopulation ? LM("random_event_nomads_tooltip_accept_bonus_2", _groupAmount)
                                      : LM("random_event_nomads_tooltip_accept_bonus_1", _groupAmount);
        const auto& customs = RandomElement(NomadCustoms);
        _groupCultText = LM(customs.Text);
        _groupCultDebuff = customs.CultureLost;
    }

    void NoteAnswer()
    {
        _callRandomChoice = 0;
        UI().DeleteEffect();
    }

    void AddPopulation()
    {
        // Before the land map counts, newcomers simply join the realm's population. Afterwards
        // they settle in the capital's cell.
        if (!_usePopulation)
            return GC().SetPopulation(GC().Population() + _groupAmount);
        CellContext& capital = GC().GetCell(Consts::Cells::Capital);
        capital.SetPopulation(capital.Population() + _groupAmount);
        // The society's figures per cell depend on the new population, so they are recalculated
        // after it is set and before subscribers hear of the change.
        if (const SocietyContext* society = SocietyContext::Of(capital))
            society->RecalculatePopulationPerCell(capital.ID());
        capital.NotifySubscribers();
    }

    std::string _groupText, _groupCultText, _acceptBonus; // in the language in which they came
    // Workers or people, depending on _usePopulation; the number means nothing without that flag.
    int _groupAmount = 0;
    float _groupCultDebuff = 0;
    int _callRandomChoice = 0; // 1 until the player has answered
    bool _accept = false;
    bool _usePopulation = false; // they settle on the land map

    BOOST_DESCRIBE_CLASS(RandomNomads, (CountedEvent),
                         (ShowEvent, Accept, Refuse, Captivate, ShowEventResult, ShowResultAccepted), (),
                         (_groupText, _groupCultText, _acceptBonus, _groupAmount, _groupCultDebuff, _callRandomChoice,
                          _accept, _usePopulation))
};

/// Our boats come back from the delta with loot, in the quiet years between the early trials.
class RandomRaidsInDelta : public GameEvent {
public:
    bool Good() override { return true; }

    bool CanWeStart() override
    {
        // True from the end of the former event until the next one begins. Both checks on the next
        // are needed, since an event that has ended is no longer active.
        const auto isBetween = [this](const char* former, const char* next) {
            return GC().WasEventEnded(former) && !GameEventController::Instance().IsEventActive(next)
                   && !GC().WasEventEnded(next);
        };
        return GC().Turn() == CampaignTurns::RandomRaidsInDelta || isBetween("CultureUnion", "VarnuConquerTrial")
               || isBetween("VarnuConquerTrial", "VarnuUnionTrial");
    }

    void Begin() override
    {
        static constexpr std::string_view Loot[] = {"production", "luxury", "food", "army"};
        int amount = Global::Random(5, 11);
        const int target = Global::Random(1, 5);
        // The target is 1 to 4 and also picks the text key, so the order of Loot must match the
        // numbered texts. A target of 2 means luxury.
        const std::string_view resourceId = Loot[target - 1];
        // Luxury comes in smaller lots: its amount is drawn again, from 3 to 6 instead of 5 to 10.
        if (resourceId == Consts::Resource::Luxury)
            amount = Global::Random(3, 7);
        Resource(resourceId).Add(amount);
        PlaySoundInQueue(EventSoundType::Popup, true);
        UI().ShowDialog(
            {.Header = "random_raids_in_delta_title",
             .Message = LM("random_raids_in_delta_text", LM("random_raids_in_delta_target_" + std::to_string(target)),
                           amount, Consts::Resource::ResourceToIcon(resourceId)),
             .Fresco = "colonization_by_water"});
    }

    BOOST_DESCRIBE_CLASS(RandomRaidsInDelta, (GameEvent), (), (), ())
};

}

template const ClassInfo& ClassOf<Events::RandomNomads>();
template const ClassInfo& ClassOf<Events::RandomRaidsInDelta>();
