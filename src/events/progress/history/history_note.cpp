/*
 * Plays out a history note when its event ends: the game is changed first, then the player gets a
 * notification that leads to the page, or the page itself.
 */
#include "events/progress/history/history_note.h"

#include "events/engine/event.h"

template const ClassInfo& ClassOf<Events::HistoryNote>();

namespace Events {

void HistoryNote::End()
{
    // Comes before the page, since Value() may read what Happen() has just worked out.
    Happen();
    if (_page.Icon.empty()) {
        PlaySoundInQueue(_page.Sound, true);
        return ShowDialog();
    }
    UI().AddNotification({.Icon = std::string(_page.Icon),
                          .Background = "menu_gray",
                          .Method = "ShowDialog",
                          .Tooltip = std::string(_page.Key) + "_title"});
}

void HistoryNote::ShowDialog()
{
    const std::string key(_page.Key);
    UI().ShowDialog({.Header = key + "_title",
                     .Message = LM(key + "_text", Value()),
                     .Fresco = std::string(_page.Fresco),
                     .Layout = std::string(_page.Layout)});
}

}
