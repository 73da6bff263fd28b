/*
 * Two schedulers that bring events with the neighbouring societies. SocietyEventManager gathers
 * weighted candidates according to the state of the land, lets chance choose and passes the winner
 * to Queue. SocietyWarEventManager knows only the raid and repeats it at intervals. Each remembers
 * the event it started last and starts no other while that one is going on.
 */
#include "events/engine/schedulers/society_event_manager.h"

#include "core/base/log.h"
#include "events/engine/event.h"
#include "societies/society_controller.h"

template const ClassInfo& ClassOf<Events::SocietyEventManager>();
template const ClassInfo& ClassOf<Events::SocietyWarEventManager>();

namespace Events {

namespace {

struct Candidate {
    std::string_view EventId;
    float Weight;
};

constexpr std::string_view CultRelations[] = {"CooperativeHunting", "ExpulsionOfStranger", "IntertribalMarriage",
                                              "JointRitual",        "NewKnowledge",        "RiseOfStranger"};
constexpr std::string_view FirstContact = "SocietyFirstContact";
// Equals the weight of War with ten hostile societies: 1 + 0.5 * 10 = 6.
constexpr float EarlyWeight = 6;

constexpr Candidate EventsAfterNomUnion[] = {{"SocietyStrengthening", 1},    {"SocietyFavor", 1},
                                             {"SocietyDynasticMarriage", 1}, {"SocietyRelationsDeterioration", 1},
                                             {"RandomSocietyGift", 1},       {"SocietyBan", 1},
                                             {"SocietyNationWar", 1}};

constexpr std::string_view War = "WarEvent", Raid = "SocietyRaidPlayer";
constexpr int HostileSocietiesForWar = 20;

/// A free people of the land map that the player knows.
bool HatesPlayer(const SocietyContext& society)
{
    return !society.IsOnCityMap() && society.IsIndependent() && !society.NonColonized()
           && society.PlayerRelationship().Level() < 10 && society.HasExploredCells();
}

/// The scheduler's last event is not over yet.
bool IsGoingOn(std::string_view eventId)
{
    const auto& scheduler = GameEventController::Instance();
    // The test for being active comes first, so GetEvent is dereferenced only for an event that
    // is.
    return scheduler.IsEventActive(eventId) && !scheduler.GetEvent(eventId)->IsEnded();
}

int NextRaid()
{
    return Global::Random(8, 17);
}

}

void SocietyEventManager::Begin()
{
    SetRuleForEventsStart();
    _turnToActive = GetNextActiveTurn(10, 15);
}

void SocietyEventManager::Step()
{
    const auto& scheduler = GameEventController::Instance();
    const auto& globals = Global::GlobalsEvent();
    // Leaves before the countdown, so the interval stands still meanwhile and goes on from the
    // same number later.
    if (globals.RandomEventsBlocked || scheduler.IsEventActive("CivilWarTrial")
        || scheduler.IsEventActive("CultureUnion"))
        return;
    // The count goes on below zero while the last event lasts, so the next draw comes on the first
    // step after its end.
    if (--_turnToActive > 0 || IsGoingOn(_currentEventId) || (globals.tutorial_mode && GC().Turn() < 8))
        return;
    _turnToActive = GetNextActiveTurn(10, 15);
    // A count that ran out during the opening turns of the tutorial is only renewed on turn 8, not
    // answered with an event at once.
    if (globals.tutorial_mode && GC().Turn() == 8)
        return;
    const std::string_view drawn = GetNextEvent();
    // The interval is already renewed, so a draw without result waits for the next one.
    if (drawn.empty())
        return LogWarning("No event to run (SocietyEventManager)");
    Queue(drawn);
    _currentEventId = drawn;
}

std::string_view SocietyEventManager::GetNextEvent()
{
    const auto& globals = Global::GlobalsEvent();
    std::vector<Candidate> candidates;
    // In endless mode before the union neither list applies, and War is the only possible
    // candidate.
    if (globals.is_hierakonpolis_united) {
        candidates.assign(std::begin(EventsAfterNomUnion), std::end(EventsAfterNomUnion));
    } else if (!globals.EndlessModeEnabled) {
        candidates = {{FirstContact, EarlyWeight}, {RandomElement(CultRelations), EarlyWeight}};
    }
    if (!globals.CivilWar_DisableWarActions && !GameEventController::Instance().IsEventActive(War)) {
        const int hostile = std::ssize(SocietyController::FindSocieties(HatesPlayer));
        // From 20 hostile societies on, War skips both the draw and the rule in Accepts. With 19
        // it still competes, at a weight of 1 + 9.5 = 10.5.
        if (hostile >= HostileSocietiesForWar && GameEventController::CanStart(War))
            return War;
        candidates.push_back({War, 1 + 0.5f * hostile});
    }

    std::string_view best;
    float highest = 0;
    for (const auto& [eventId, weight] : candidates) {
        if (!Accepts(eventId))
            continue;
        // The highest product wins, so weights are not shares. FirstContact at 6 with a draw of
        // 0.4 makes 2.4 and loses to War at 3 with 0.9, which makes 2.7. If nothing is accepted,
        // the result stays empty.
        if (const float draw = Random::Instance().Rules.Value() * weight; draw > highest) {
            highest = draw;
            best = eventId;
        }
    }
    return best;
}

void SocietyWarEventManager::Begin()
{
    _turnToActive = NextRaid();
}

// Makes the raid due, but the other conditions in Step still hold, so none may come.
void SocietyWarEventManager::ExecuteRandomEvent()
{
    _turnToActive = 0;
    Step();
}

void SocietyWarEventManager::Step()
{
    const auto& globals = Global::GlobalsEvent();
    // Raids rest from the opening of the land until Menes has finished his works.
    if ((globals.is_hierakonpolis_united && !GC().WasEventEnded("MenesProjects")) || globals.CivilWar_DisableWarActions)
        return;
    if (--_turnToActive > 0 || IsGoingOn(_currentEventId))
        return;
    // Renewed before the test, so a raid that cannot start is put off for a whole interval and not
    // tried again next turn.
    _turnToActive = NextRaid();
    if (!GameEventController::CanStart(Raid))
        return;
    // Goes to the controller directly and not through Queue, so a raid does not count as the last
    // event for the rule.
    GameEventController::Instance().AddEventToQueue(Raid);
    _currentEventId = Raid;
}

}
