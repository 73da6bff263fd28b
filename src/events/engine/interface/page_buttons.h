#pragma once

#include "events/engine/interface/event_dialog.h"

// The buttons that lead between an event's own dialog, its help and the history behind it.
namespace Events {

inline DialogButton HelpButton(std::string method = "ShowHelp")
{
    return {.Text = "quest_button_help_text", .Tooltip = "quest_button_help_tooltip", .Method = std::move(method)};
}

inline DialogButton MeaningButton(std::string method = "ShowInfo")
{
    return {.Text = "quest_meaning_text", .Tooltip = "quest_meaning_tooltip", .Method = std::move(method)};
}

inline DialogButton BackButton(std::string method = "ShowDialog")
{
    return {.Text = "quest_new_society_button_back_text",
            .Tooltip = "quest_new_society_button_back_tooltip",
            .Method = std::move(method)};
}

}
