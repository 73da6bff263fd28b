#pragma once

#include "events/engine/schedulers/event_manager.h"

namespace Events {

/// Draws the random events: every few turns one of the common ones, or one that befalls the wonder under
/// construction. Bad ones may also be forced by what the realm lacks or a goddess wants.
class RandomEventManager : public EventManager {
public:
    void Begin() override;
    void Step() override;

    /// An expedition has brought its own event; the next one waits.
    void ExpeditionEventExecuted(std::string eventId);
    void ActivateSethProtection();

private:
    using Ids = std::vector<std::string_view>;

    int NextInterval() { return GetNextActiveTurn(4, 7); }
    bool MayFollow(std::string_view eventId) override;
    Ids Accepted(bool ofWonder);
    Ids Candidates(bool isRegular);
    Ids WonderCandidates();
    std::string_view SelectEventId(Ids ids);

    BOOST_DESCRIBE_CLASS(RandomEventManager, (EventManager), (ExpeditionEventExecuted, ActivateSethProtection), (), ())
};

/// Spends a charge of Seth's protection on the evil that is about to come; false when there is none left. The event
/// of that interface hears of it by `ActivateSethProtection`, and then tells the player.
bool SethTurnsAway(UIProxy ui);
void ShowSethProtection(UIProxy ui);

}
