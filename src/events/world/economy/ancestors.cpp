/*
 * Lets the player trade forgotten ancestors for maat and cheaper upkeep, and explains the maat
 * duty with hints on where to build. The number of uses lives in the game context, while the maat
 * gained gathers in one authority line that the reckoning of the duty reads back through GetBonus.
 * Dialogs lead to each other by method names given as strings, so a renamed method needs its
 * strings changed too. The help page is shared, and its caller supplies the search for a temple
 * site.
 */
#include "events/world/economy/ancestors.h"

#include "events/campaign/ending/ending.h"
#include "events/engine/event.h"
#include "events/world/economy/consumption.h"
#include "events/world/economy/shortage.h"

namespace Events {

// The counter goes up before anything else, so the dialog at the end already counts this use.
void AncestorsOblivion::Begin()
{
    if (!CanWeStart())
        return;
    GC().SetAncestorsOblivionTriggeredCounter(Uses() + 1);

    // What an omen or a wrath takes comes back by itself, and then there is enough to spare.
    const GameEventController& events = GameEventController::Instance();
    const float spare = events.IsEventActive("RandomBadOmen") || events.IsEventActive("GeneralWrathOfGods") ? 0 : 2;
    // Later uses add to the line of the first one. With production at -7 and neither event active,
    // the line grows by 7 + 2 = 9.
    SourceContext& line = Line("authority") ? *Line("authority") : AddLine("authority", "oblivion");
    line.SetProduction(line.Production() + (spare + std::abs(Resource("authority").Production())));
    ModifyBuildingsRent();

    PlaySoundInQueue(EventSoundType::Negative, true);
    UI().AddNotification({.Icon = "icon_maat",
                          .Background = "menu_gray",
                          .Method = "ShowDialog",
                          .Tooltip = "event_ancestors_oblivion_notification"});
    ShowDialog();
}

void AncestorsOblivion::ModifyBuildingsRent()
{
    // The old discount is taken back with exactly the value it was given, before the new total is
    // applied. The factors are therefore 0.85, 0.70 and 0.55 after one, two and three uses, not
    // powers of 0.85.
    if (_totalRentBuff > 0) {
        GC().ChangeBuildingsConsumptions(false, 1 - _totalRentBuff / 100);
        Global::RemoveModifier(Global::WonderRentDiscount, _totalRentBuff);
    }
    _totalRentBuff += BuildingRentModifier;
    GC().ChangeBuildingsConsumptions(true, 1 - _totalRentBuff / 100);
    Global::AddWonderRentDiscount(_totalRentBuff);
}

void AncestorsOblivion::ShowDialog()
{
    // The text key ends in the number of uses, so after Begin it runs from 1 to MaxOblivionCount,
    // and each use needs its own text.
    const std::string forgotten = LM("event_ancestors_oblivion_text_ancestors_group_" + std::to_string(Uses()));
    const std::string score =
        Ending::HasScores() ? LM("event_ancestors_oblivion_score", Global::AncestorsScoreDebuff()) : "";
    UI().ShowDialog({.Header = "event_ancestors_oblivion_header",
                     .Message = LM("event_ancestors_oblivion_text", forgotten, Uses(), MaxOblivionCount,
                                   Uses() * BuildingRentModifier, score),
                     .Fresco = "forefather_forgotten",
                     .Buttons = {{.Text = "event_ancestors_oblivion_button_text",
                                  .Tooltip = "event_ancestors_oblivion_button_tooltip",
                                  .Method = "ShowHelpDialog"}}});
}

void AncestorsOblivion::ShowHelpDialog()
{
    UI().ShowDialog({.Header = "event_ancestors_oblivion_header",
                     .Message = "event_ancestors_oblivion_help_text",
                     .Fresco = "chief_teaches",
                     .Buttons = {{.Text = "event_ancestors_oblivion_help_button_text",
                                  .Tooltip = "event_ancestors_oblivion_help_button_tooltip",
                                  .Method = "ShowDialog"}}});
}

float AncestorsOblivion::GetBonus() const
{
    return Line("authority") ? Line("authority")->Production() : 0;
}

std::string AncestorsOblivion::GetButtonTooltipText() const
{
    // Shows the state after the next use: with two uses behind, one of three is left and the
    // discount offered is 45 percent.
    return LM("event_ancestors_oblivion_button_start_tooltip", MaxOblivionCount - Uses(), MaxOblivionCount,
              (Uses() + 1) * BuildingRentModifier,
              Ending::HasScores() ? LM("event_ancestors_oblivion_lowers_score") : "");
}

int AncestorsOblivion::Uses() const
{
    return GC().AncestorsOblivionTriggeredCounter();
}

// The finder is taken by value and moved into its button, so the caller need not keep it alive.
EventDialog MaatHelp(std::function<const CellContext*()> findTempleSite)
{
    const auto findCemeterySite = [] { return FindBuildingSite({"ability_cemetery_name"}); };
    return {.Header = "lack_of_maat_warning_help_title",
            .Message = "lack_of_maat_warning_help_text",
            .Fresco = "priests_offering_dead",
            .Buttons = {PlaceButton("lack_of_maat_warning_help_cemetery", findCemeterySite),
                        PlaceButton("lack_of_maat_warning_help_temple", std::move(findTempleSite))}};
}

/// Tells what the ancestors claim, and where the maat for it may come from.
class AncestralDuty : public GameEvent {
public:
    void Begin() override
    {
        PlaySoundInQueue(EventSoundType::Popup, true);
        ShowDialog();
    }

    void ShowDialog()
    {
        UI().ShowDialog({.Header = "event_ancestral_duty_header",
                         .Message = LM("event_ancestral_duty_text", MathUtility::ToShortText(GC().GetMaatConsumption()),
                                       Consumption::MaatConsumptionPeriod),
                         .Fresco = "priests_funeral",
                         .Buttons = {{.Text = "event_ancestral_duty_button",
                                      .Tooltip = "event_ancestral_duty_button_tooltip",
                                      .Method = "ShowMaatHelp"}}});
    }

    void ShowMaatHelp()
    {
        EventDialog page = MaatHelp([] { return FindOwnCell(IsReadyForTemple); });
        // The shared page has no way back of its own, so this caller adds one to its first dialog.
        page.Buttons.push_back(BackButton("ShowDialog"));
        UI().ShowDialog(std::move(page));
    }

private:
    static bool IsReadyForTemple(const CellContext& cell)
    {
        // A cell may have no improvement yet, so the pointer is tested before its name is read.
        const auto highest = cell.GetLastImprovement();
        return cell.HasTask("houses") && highest
               && IsOneOf(highest->Name(), {"advanced_planning", "workshop", "jewellery_workshop"});
    }

    BOOST_DESCRIBE_CLASS(AncestralDuty, (GameEvent), (ShowDialog, ShowMaatHelp), (), ())
};

}

template const ClassInfo& ClassOf<Events::AncestorsOblivion>();
// AncestralDuty is defined only in this source, so its getter has to be instantiated here, where
// the type is complete.
template const ClassInfo& ClassOf<Events::AncestralDuty>();
