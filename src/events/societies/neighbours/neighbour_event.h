#pragma once

#include "events/engine/game_event.h"

class SocietyContext;

namespace Events {

/// A people of the land map is counted anew from its regions each turn, so what it gains or loses is spread over them.
void AddPeople(SocietyContext& society, int amount);

/// Base of the news from one people of the land map, which is known by one of its cells. When that people is gone,
/// nothing is shown and nothing happens to it.
class NeighbourEvent : public CountedEvent {
protected:
    /// The explored cells of the land map whose people the test accepts.
    std::vector<std::string> CellsOf(const std::function<bool(const SocietyContext&)>& accepts) const;
    /// The event is about the people of that cell.
    void Choose(const std::string& cellId);
    SocietyContext* Target() const;
    void AddGoodwill(float amount) const;

    /// With the sign of their god.
    SideIcon TheirIcon(const char* background, const char* method, const char* tooltip) const;
    /// The notice, sound and dialog of what has come of it.
    void TellOutcome(const char* method, const char* title, EventSoundType sound);
    /// The first button shows where they live.
    void ShowWithTheirPlace(EventDialog dialog);

    std::string _cellId, _targetId, _region;

    BOOST_DESCRIBE_CLASS(NeighbourEvent, (CountedEvent), (), (_cellId, _targetId, _region), ())
};

}
