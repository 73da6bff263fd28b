/*
 * Keeps the state of one expedition: its name, whether it is completed, and whether the travel it
 * depends on allows it to start.
 */
#include "world/travel.h"

#include "core/base/describe.h"
#include "core/game_context.h"
#include "core/settings/localization_manager.h"

template const ClassInfo& ClassOf<Travel>();

const std::string& TravelContext::Name()
{
    if (_travel->Name.empty())
        _travel->Name = LM("travel_title_" + Id());
    return _travel->Name;
}

void TravelContext::SetCompleted(bool value)
{
    _travel->Completed = value;
    NotifySubscribers();
}

bool TravelContext::CanActivate() const
{
    if (Requirement().empty())
        return true;
    const TravelContext* required = FindIn(GameContext::Current().Travels, Requirement());
    // A required id that Travels does not hold keeps this travel closed.
    return required && required->Completed();
}
