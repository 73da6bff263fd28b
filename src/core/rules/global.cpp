/*
 * Answers rule questions from the start choices and turn of the current game and from the
 * variables of one shared Globals event. InitGlobal copies the chosen start cards into that event,
 * and calls such as ChallengeRandom and StartCell later read or fill it there. Population figures
 * come from a constant table of eras picked by turn. Seeding reads the device clock, so a platform
 * must be set before it.
 */
#include "core/rules/global.h"

#include "core/settings/localization_manager.h"
#include "core/settings/global_config.h"
#include "core/base/platform.h"
#include "core/base/random.h"
#include "events/engine/game_event_controller.h"
#include "events/engine/globals.h"

#include <array>

namespace {

/// Found once for each game, as rules ask for it all the time.
struct KnownGlobals : SessionPart<KnownGlobals> {
    std::shared_ptr<Events::Globals> Event;
};

bool IsSelected(const Table<StartBonusContext>& choices, std::string_view id)
{
    const StartBonusContext* choice = FindIn(choices, id);
    return choice && choice->Selected();
}

/// The player's choice in that column; the first card where he has made none.
std::string SelectedBonus(int column)
{
    const StartBonusContext* found = nullptr;
    // The first card of the column stands until a selected one replaces it, and a selected one is
    // not replaced. With only B selected among A, B and C, A is found first, then B, and C changes
    // nothing.
    for (const auto& [id, bonus] : GameContext::Current().Bonuses)
        if (bonus->Column() == column && (!found || (bonus->Selected() && !found->Selected())))
            found = bonus.get();
    return found ? found->ID() : "";
}

std::uint32_t SeedFromClock()
{
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, 10000000>>;
    constexpr std::int64_t TicksBefore1970 = 621355968000000000;
    const auto now = std::chrono::duration_cast<Ticks>(Platform::Current().Clock.Now().time_since_epoch());
    // The cast keeps the low 32 bits; at 100 nanoseconds a tick they repeat after about 429
    // seconds.
    return static_cast<std::uint32_t>(TicksBefore1970 + now.count());
}

/// How many people live in the land in an era, and how their number changes in a turn.
struct Era {
    int LastTurn, Population;
    float Increment;
    bool Falling;
};
// LastTurn is inclusive and the rows must rise: turn 75 is in the first era, turn 76 in the
// second. The open last row makes sure that a search finds an era.
constexpr Era Eras[] = {
    {75, 650000, 670, true},    {150, 600000, 4460, false}, {200, 930000, 2040, true},
    {288, 830000, 6530, false}, {381, 1640000, 4000, true}, {std::numeric_limits<int>::max(), 1420000, 2000, false},
};

const Era& CurrentEra()
{
    const int turn = GameContext::Current().Turn();
    return *std::ranges::find_if(Eras, [&](const Era& era) { return turn <= era.LastTurn; });
}

}

bool Global::SethInspirationEnabled()
{
    return GameEventController::Instance().IsEventActive("SethInspiration");
}

void Global::InitGlobal()
{
    Events::Globals& globals = GlobalsEvent();
    // Freewill is asked first, so it wins if both cards are selected.
    globals.SelectedStartBonusSeed = BonusSelected("start_random_freewill")       ? "NoSeed"
                                     : BonusSelected("start_random_lastjudgment") ? "HalfSeed"
                                                                                  : "Seed";
    globals.start_bonus_id_1 = SelectedBonus(1);
    globals.start_bonus_id_2 = SelectedBonus(2);
    globals.start_bonus_id_3 = SelectedBonus(3);
    globals.start_bonus_id_4 = SelectedBonus(4);
    SetSelectedMainCult(globals.start_bonus_id_4);
    InitSeedRandom();
}

void Global::SetSelectedMainCult(Text bonus4)
{
    constexpr std::array<std::pair<Text, Text>, 3> cults{
        {{"start_spirits_frendly", "Horus"}, {"start_spirits_neutral", "Ptah"}, {"start_spirits_evil", "Seth"}}};
    // A card outside the table leaves the earlier cult in place.
    for (const auto& [bonus, cult] : cults)
        if (bonus == bonus4)
            GlobalsEvent().SelectedStartBonusCult = cult;
}

void Global::InitSeedRandom()
{
    ::Random::Instance().Reseed(SeedFromClock());
}

Events::Globals& Global::GlobalsEvent()
{
    // The lookup is kept for the session. The event must exist by the first call, as the result is
    // dereferenced at once.
    auto& event = KnownGlobals::Instance().Event;
    if (!event)
        event = GameContext::Current().GetEvent<Events::Globals>();
    return *event;
}

int Global::Random(int min, int max)
{
    return ::Random::Instance().Rules.Range(min, max);
}

int Global::ChallengeRandom(int min, int max)
{
    // Only HalfSeed gets a throwaway generator; Seed and NoSeed both draw from the shared one.
    if (GlobalsEvent().SelectedStartBonusSeed != "HalfSeed")
        return Random(min, max);
    return RandomState(SeedFromClock()).Range(min, max);
}

bool Global::GameParamSelected(Text id)
{
    const auto& parameters = GameContext::Current().GameParams;
    if (!parameters.contains(id))
        return false;
    // Who builds every thing himself works on a large scale too.
    if (id == "micromanagement_large_scale_works" && IsSelected(parameters, "micromanagement_construction"))
        return true;
    return IsSelected(parameters, id);
}

bool Global::BonusSelected(Text id)
{
    return IsSelected(GameContext::Current().Bonuses, id);
}

const std::string& Global::StartCell()
{
    std::string& cell = GlobalsEvent().StartCell;
    // Drawn on first use and stored in the event, so later calls give the same cell.
    if (cell.empty())
        cell = RandomElement(StartedCells);
    return cell;
}

int Global::TotalVarnuPopulation()
{
    return CurrentEra().Population;
}

float Global::VarnuPopulationIncrement()
{
    const Era& era = CurrentEra();
    // In a falling era a higher modifier slows the decline. With an increment of 670 and a
    // modifier of 1 the result is 670 - 1340 = -670; with 1.1 it is 737 - 1340 = -603.
    const float growth = GlobalsEvent().PopulationIncrementModifier * era.Increment;
    return era.Falling ? growth - era.Increment - era.Increment : growth;
}

int Global::AncestorsScoreDebuff()
{
    constexpr std::array debuffs{0, 1, 3, 6};
    const int count = GameContext::Current().AncestorsOblivionTriggeredCounter();
    // A count of 2 gives 3; a count outside the table gives 0.
    return count >= 0 && count < static_cast<int>(debuffs.size()) ? debuffs[count] : 0;
}

Global::Text Global::GetColorByValue(float value, bool biggerIsBetter)
{
    // 33 and 67 themselves are yellow.
    if (value < 33)
        return biggerIsBetter ? "red" : "green";
    if (value > 67)
        return biggerIsBetter ? "green" : "red";
    return "yellow";
}

void Global::SetEndlessModeEnabled(bool value)
{
    // Written before the notice, so that subscribers already read the new value.
    GlobalsEvent().EndlessModeEnabled = value;
    GameContext::Current().NotifySubscribers();
}

void Global::SetEndlessActionsEnabled(bool value)
{
    GlobalsEvent().EndlessActionsEnabled = value;
    GameContext::Current().NotifySubscribers();
}
