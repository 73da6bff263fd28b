/*
 * Gives the early quests a common way to show themselves. Introduce sets up the icon and opens the
 * derived class's first page; the help, meaning, target and success pages all pass through
 * ShowPage, which asks the derived Fresco for the picture.
 */
#include "events/story/quests/early_quest.h"

#include "events/engine/event.h"
#include "events/engine/interface/page_buttons.h"
#include "events/story/late_trials/last_trial.h"

namespace Events {

// The icon names ShowDialog in a string, and the call at the end runs the same virtual method, so
// a later click brings back the first page.
void EarlyQuest::Introduce(std::string icon, std::string title, bool hidesTooltip)
{
    UI().AddEffect(
        {.Icon = std::move(icon), .Background = "menu_gold", .Method = "ShowDialog", .Tooltip = std::move(title)});
    if (hidesTooltip)
        UI().HideTooltipForEffect();
    PlaySoundInQueue(EventSoundType::Popup, true);
    ShowDialog();
}

void EarlyQuest::ShowPage(DialogText header, DialogText message, std::vector<DialogButton> buttons)
{
    UI().ShowDialog({.Header = std::move(header),
                     .Message = std::move(message),
                     .Fresco = Fresco(),
                     .Buttons = std::move(buttons)});
}

void EarlyQuest::ShowHelpPage(DialogText header, DialogText message)
{
    ShowPage(std::move(header), std::move(message), {MeaningButton("ShowMeaning"), BackButton()});
}

void EarlyQuest::ShowMeaningPage(DialogText header, DialogText message)
{
    ShowPage(std::move(header), std::move(message), {HelpButton(), BackButton()});
}

void EarlyQuest::Celebrate(DialogText header, DialogText message)
{
    PlaySoundInQueue(EventSoundType::Positive, true);
    ShowPage(std::move(header), std::move(message));
}

// The button is returned in either case and merely hidden outside that campaign, so callers need
// no test.
DialogButton EarlyQuest::TargetButton()
{
    return {.Text = "quest_new_society_button_target_text",
            .Tooltip = "quest_new_society_button_target_tooltip",
            .Method = "ShowTarget",
            .Visible = Global::GameParamSelected("company_full")};
}

void EarlyQuest::ShowTarget()
{
    // Taken from the constant of the last trial, so the page follows if that limit changes.
    constexpr int GameTarget = FirstIntermediatePeriod::MaxChaos;
    ShowPage("quest_new_society_target_title", LM("quest_new_society_target_text", GameTarget), {BackButton()});
}

}

template const ClassInfo& ClassOf<Events::EarlyQuest>();
