/*
 * Lists the events in memory as text, a count and then one line for each with its id, state,
 * reference count and whether it can be unloaded, and marks a change only when the text differs.
 */
#include "view/hud/cheats/fps_display.h"

#include "core/game_context.h"
#include "events/engine/lazy_event_dictionary.h"
#include "shell/common/qt_text.h"

void FPSDisplay::Step(double)
{
    // Indexed by the number of the state, so the names must keep the order of EventState.
    constexpr const char* States[]{"Off", "Waiting", "Run", "Finished", "Cleared"};
    const auto events = GameContext::Current().Model().AllEvents->Values();
    QString text = QString::number(events.size()) + '\n';
    for (const auto& event : events)
        text += QString("%1 %2 %3 %4\n")
                    .arg(ToQt(event->ID), States[std::clamp(int(event->State), 0, int(EventState::Cleared))],
                         QString::number(event->RefsCount), event->CanBeUnloaded() ? "True" : "False");
    if (std::exchange(_text, text) != text)
        MarkDirty();
}
