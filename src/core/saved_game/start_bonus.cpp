/*
 * Writes the description or the selection into the bonus that the context shares, then notifies
 * the subscribers.
 */
#include "core/saved_game/start_bonus.h"

#include "core/base/describe.h"

template const ClassInfo& ClassOf<StartBonus>();

void StartBonusContext::SetDescription(std::string text)
{
    _bonus->Description = std::move(text);
    NotifySubscribers();
}

void StartBonusContext::SetSelected(bool selected)
{
    _bonus->Selected = selected;
    NotifySubscribers();
}
