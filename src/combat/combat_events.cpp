/*
 * Decides which event, if any, a round of battle tells of. TakeEventOfRound counts the rounds: the
 * first gets an opening event, and later ones get an event at every multiple of EventSpeed.
 * GenerateNextEvent tries deaths of generals and returns from flight first, then panic, then a
 * weighted draw among ordinary clashes. The chosen id goes through GetCombatEvent, which changes
 * the armies' flags and finds the row to show. Those flags and strengths steer the next choice, so
 * the order of these steps matters.
 */
#include "combat/combat_rounds.h"

#include "core/base/log.h"
#include "core/settings/config.h"
#include "events/engine/event.h"

#include <numeric>

namespace {

struct CombatEventsMapper {
    std::vector<CombatEvent> CombatEvents;

    BOOST_DESCRIBE_CLASS(CombatEventsMapper, (), (CombatEvents), (), ())
};

// The rounds hand out pointers into Rows, so these are valid only as long as this session part
// lives.
struct CombatEventTable : SessionPart<CombatEventTable> {
    const std::vector<CombatEvent> Rows = Config::LoadLinker<CombatEventsMapper>("combat_events").CombatEvents;
};

constexpr std::string_view StartCombatEvents[] = {"face_to_face", "taunt", "enemy_ambush"};
constexpr std::string_view SethStartCombatEvents[] = {"face_to_face", "taunt", "enemy_ambush", "player_ambush",
                                                      "player_ambush_fail"};
constexpr std::string_view RandomCombatEvents[] = {"face_to_face",     "enemy_wing",     "player_wing",
                                                   "player_wing_fail", "player_pushing", "enemy_pushing"};
constexpr std::string_view EventsBag[] = {"player_general_dead", "enemy_general_dead"};

/// An army that is losing begins to waver after that many events, and to run after that many.
constexpr int EventsBeforeWaving = 3, EventsBeforeFlight = 5;

/// The lower the factor, the likelier.
bool Roll(float factor, float chance)
{
    // A factor of 0.5 doubles the reach of a chance: 0.25 then succeeds for draws below 0.5.
    return Random::Instance().Rules.Value() * factor < chance;
}

std::size_t Choose(const std::vector<float>& weights)
{
    float rest = std::accumulate(weights.begin(), weights.end(), 0.f) * Random::Instance().Rules.Value();
    std::size_t index = 0;
    // With weights 3, 1.5 and 1.5 and a draw of 0.6, rest starts at 3.6, drops to 0.6 after the
    // first and stops at index 1. An entry of weight 0 is passed over unless it is the last. The
    // bound keeps rounding from running past the end; an empty list would still yield 0, so
    // callers need at least one id.
    for (; index + 1 < weights.size() && rest >= weights[index]; ++index)
        rest -= weights[index];
    return index;
}

}

const CombatEvent* CombatRounds::TakeEventOfRound()
{
    if (++_currentCombatRound == 1)
        return GetCombatEvent(PickStartEvent());
    if (_currentCombatRound % EventSpeed != 0)
        return nullptr;
    const std::string_view id = GenerateNextEvent();
    // Counted after the choice, so RollForPanic sees only earlier events, and counted even when
    // nothing happened. The opening event is not included.
    ++_totalEvents;
    return id.empty() ? nullptr : GetCombatEvent(id);
}

std::string_view CombatRounds::PickStartEvent() const
{
    if (Global::GlobalsEvent().SelectedStartBonusCult == "Seth")
        return PickRandomCombatEvent(SethStartCombatEvents);
    return PickRandomCombatEvent(StartCombatEvents);
}

std::string_view CombatRounds::GenerateNextEvent() const
{
    if (const std::string_view id = RollForGeneralsAndReturns(); !id.empty())
        return id;
    // While either army runs, neither panic nor clashes are drawn. RollForPanic therefore need not
    // check for flight before it starts one.
    if (_player.IsFleeing || _enemy.IsFleeing)
        return {};
    if (const std::string_view id = RollForPanic(); !id.empty())
        return id;
    return PickRandomCombatEvent(RandomCombatEvents);
}

std::string_view CombatRounds::RollForGeneralsAndReturns() const
{
    // Each roll draws from the shared rules generator, and the conditions below roll before they
    // look at the armies. Reordering them changes the sequence of random numbers.
    const auto bad = [this](float chance) { return IsNegativeEventPossible() && Roll(_cheatBadEventMod, chance); };
    const auto good = [this](float chance) { return Roll(_cheatGoodEventMod * _modifiers.GoodEventsBonus, chance); };
    const std::string_view death = RandomElement(EventsBag);
    const bool isOurs = death == "player_general_dead";

    // Our general falls in a standing army only when it has less than half the enemy's strength:
    // 40 against 100 qualifies, 60 does not.
    if (isOurs && bad(0.0625f) && !_player.IsGeneralDead && 2 * _player.Strength < _enemy.Strength)
        return death;
    if (!isOurs && good(0.0625f) && !_enemy.IsGeneralDead)
        return death;
    if (bad(0.25f) && _enemy.IsFleeing && !_enemy.IsGeneralDead)
        return "enemy_return";
    // FleetCount rises with each flight, so our army can come back from its first one only. The
    // enemy has no such limit.
    if (good(0.25f) && _player.IsFleeing && !_player.IsGeneralDead && _player.FleetCount <= 1)
        return "player_return";
    if (isOurs && bad(0.25f) && !_player.IsGeneralDead && _player.IsFleeing)
        return death;
    if (!isOurs && good(0.25f) && !_enemy.IsGeneralDead && _enemy.IsFleeing)
        return death;
    return {};
}

std::string_view CombatRounds::RollForPanic() const
{
    const auto ours = [this](float factor) {
        return IsNegativeEventPossible() && Roll(factor * _modifiers.SethPlayerPanic, 0.5f);
    };
    const auto theirs = [this](float factor) { return Roll(factor * _modifiers.SethEnemyPanic, 0.5f); };
    const bool isStronger = _player.Strength > _enemy.Strength, isWeaker = _player.Strength < _enemy.Strength;

    // A dead general can make an army waver at any time and at any strength. The later checks need
    // enough earlier events and unequal strengths, so equal armies do not panic through them.
    if (ours(_cheatBadEventMod) && _player.IsGeneralDead && !_player.IsWaving)
        return "player_waving";
    if (theirs(_cheatGoodEventMod) && _enemy.IsGeneralDead && !_enemy.IsWaving)
        return "enemy_waving";
    if (_totalEvents < EventsBeforeWaving)
        return {};
    if (theirs(1) && isStronger && !_enemy.IsWaving)
        return "enemy_waving";
    if (ours(1) && isWeaker && !_player.IsWaving)
        return "player_waving";
    if (_totalEvents < EventsBeforeFlight)
        return {};
    if (theirs(_cheatGoodEventMod * _modifiers.GoodEventsBonus) && isStronger)
        return "enemy_flee";
    if (ours(_cheatBadEventMod) && isWeaker)
        return "player_flee";
    return {};
}

std::string_view CombatRounds::PickRandomCombatEvent(std::span<const std::string_view> ids) const
{
    std::vector<float> weights;
    for (const std::string_view id : ids)
        weights.push_back(WeightOf(id));
    return ids[Choose(weights)];
}

float CombatRounds::WeightOf(std::string_view id) const
{
    constexpr float Usual = 1.5f;
    const float bad = 1 - _cheatBadEventMod;
    // With GoodEventsBonus at 0.5 and both cheat factors at 1, good is 2 and bad is 0: player_wing
    // weighs 3.5 and enemy_ambush 1.5 - 0.8 = 0.7. GoodEventsBonus must not be zero.
    const float good = 1 / _modifiers.GoodEventsBonus + (_cheatGoodEventMod < 1 ? 1 : 0);
    if (id == "face_to_face")
        return 3;
    if (id == "enemy_ambush" || id == "player_ambush_fail")
        return Usual + (bad - 0.4f * good);
    if (id == "player_ambush")
        return Usual + good * (GameEventController::Instance().IsEventActive("SethCult") ? 1.5f : 1);
    if (id == "enemy_wing")
        return Usual + bad;
    if (id == "player_wing")
        return Usual + good;
    if (id == "player_wing_fail")
        return 2 * _enemy.Strength < _player.Strength ? 0 : Usual + bad;
    // Only an army at least as strong as the other can push; at equal strength both events keep
    // their weight.
    if (id == "player_pushing")
        return _player.Strength < _enemy.Strength ? 0 : Usual + good;
    if (id == "enemy_pushing")
        return _enemy.Strength < _player.Strength ? 0 : Usual + bad;
    return Usual;
}

// Changes the army as well as looking up the row, so call it once per event. The prefix picks the
// army and the suffix the change; face_to_face matches no suffix and alters nothing. The flags are
// set even if the row is missing.
const CombatEvent* CombatRounds::GetCombatEvent(std::string_view id)
{
    Army& army = id.starts_with("player") ? _player : _enemy;
    if (id.ends_with("_general_dead")) {
        army.IsGeneralDead = true;
    } else if (id.ends_with("_waving")) {
        army.IsWaving = true;
    } else if (id.ends_with("_return")) {
        army.IsFleeing = false;
    } else if (id.ends_with("_flee")) {
        army.IsFleeing = true;
        ++army.FleetCount;
    }

    const std::vector<CombatEvent>& events = CombatEventTable::Instance().Rows;
    const auto found = std::ranges::find(events, id, &CombatEvent::Id);
    if (found != events.end())
        return &*found;
    LogError("Combat event not found: " + std::string(id));
    return nullptr;
}
