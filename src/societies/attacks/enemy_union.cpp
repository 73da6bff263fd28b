/*
 * Manages the union of societies against the player: who may join, who leads it, how strong it is
 * and how it ends. Membership is just a flag in each society's record, and the members, the leader
 * and the total army are worked out from it on each call. Joining sets the flag; leaving clears it
 * and cancels the union's tasks on the society's cells. When the leader is removed the whole union
 * breaks, and an event carries the reason and the leader's name.
 */
#include "core/base/random.h"
#include "core/game_context.h"
#include "core/settings/localization_manager.h"
#include "events/societies/neighbours/enemy_unions.h"
#include "societies/society_controller.h"
#include "societies/troubles/break_union.h"
#include "societies/troubles/enemy_union_task.h"

namespace {

// Clears the flag and then cancels both union tasks on every cell of the society, so none of them
// outlives the membership.
void LeaveUnion(SocietyContext& society)
{
    society.Record()->EnemyUnion = false;
    for (CellContext* cell : society.GetSocietyCells()) {
        cell->CancelTask(cell->FindTask(EnemyUnionTaskTemplate::TaskName), false, true);
        cell->CancelTask(cell->FindTask(BreakEnemyUnionTaskTemplate::TaskName), false, true);
    }
}

}

// Present members are refused, so lists built with this hold newcomers only. The origin cell may
// be missing and is checked before it is asked whether it is explored.
bool SocietyContext::CanBeAddedToUnion() const
{
    const CellContext* origin = GetSocietyOriginCell();
    return IsIndependent() && !IsOnCityMap() && IsOrdinary() && !PlayerRelationship().IsFriendly() && !EnemyUnion()
           && origin && origin->IsExplored();
}

SocietyController::Societies SocietyController::GetEnemyUnion() const
{
    return FindSocieties(&SocietyContext::EnemyUnion);
}

// The member with the largest army leads, and on a tie the first one found. As nothing is stored,
// the lead can pass to another member when armies change.
SocietyContext* SocietyController::GetEnemyUnionLeader() const
{
    const Societies members = GetEnemyUnion();
    return members.empty() ? nullptr : *std::ranges::max_element(members, {}, &SocietyContext::Army);
}

int SocietyController::GetTotalEnemyUnionArmy() const
{
    int army = 0;
    for (const SocietyContext* member : GetEnemyUnion())
        army += member->Army();
    return army;
}

std::string SocietyController::GetTotalEnemyUnionArmyLocalizedString() const
{
    return LM("enemy_union_army_text", GetTotalEnemyUnionArmy());
}

// Equal armies do not count as weaker. Without a union the total is 0, so any player army above 0
// gives true.
bool SocietyController::IsEnemyUnionWeakerThanPlayer() const
{
    return GetTotalEnemyUnionArmy() < GameContext::Current().Army();
}

// Gives the first match in the order of the search, which need not be the weakest society.
SocietyContext* SocietyController::FindSocietyWeakerThanPlayer() const
{
    const Societies weaker = FindSocieties([](const SocietyContext& society) {
        return society.IsIndependent() && society.Army() < GameContext::Current().Army();
    });
    return weaker.empty() ? nullptr : weaker.front();
}

// Shuffled, so a caller that takes societies from the front gets a random choice.
SocietyController::Societies SocietyController::GetSocietiesForUnion() const
{
    Societies societies = FindSocieties(&SocietyContext::CanBeAddedToUnion);
    Shuffle(societies);
    return societies;
}

SocietyController::Societies SocietyController::AddSocietiesToUnion(bool randomFilter)
{
    const Societies joining = FindSocieties([&](const SocietyContext& society) {
        const SocietyRelationshipContext& relation = society.PlayerRelationship();
        // The relation has to be below 67, so 66 may join and 67 may not. With the filter, a
        // hostile society joins on a roll of up to 0.8 and others on one of up to 0.5; without it
        // all that qualify join.
        return society.CanBeAddedToUnion() && relation.Level() < 67
               && (!randomFilter || Random::Instance().Rules.Value() <= (relation.IsHostile() ? 0.8f : 0.5f));
    });
    for (const SocietyContext* society : joining)
        society->Record()->EnemyUnion = true;
    return joining;
}

// The leader is tested first, because it is a member too and would otherwise leave alone while the
// union went on.
void SocietyController::RemoveSocietyFromUnion(SocietyContext& society)
{
    if (&society == GetEnemyUnionLeader())
        BreakEnemyUnion(BreakUnionReason::LeaderDestroyed);
    else if (society.EnemyUnion())
        LeaveUnion(society);
}

void SocietyController::BreakEnemyUnion(BreakUnionReason reason)
{
    // Has to be fetched before the members leave, because afterwards no leader can be found and
    // the news needs its name.
    const SocietyContext* leader = GetEnemyUnionLeader();
    if (!leader)
        return;
    // The list is made once before the loop, so clearing the flags does not disturb it.
    for (SocietyContext* member : GetEnemyUnion())
        LeaveUnion(*member);
    if (const auto news = GameContext::Current().RunEvent<Events::EnemyUnionBroken>()) {
        news->Reason = reason;
        news->LeaderCultName = leader->CultOnlyName();
    }
}

void SocietyController::ShowEnemyUnionEndResult(BreakUnionReason reason, const std::string& leaderCultName) const
{
    EventDialogController::Instance().Display({.Header = "event_break_enemy_union_header",
                                               .Message = GetEnemyUnionEndText(reason, leaderCultName),
                                               .Fresco = "happy-4"});
}

// The general result, which has the leader's name, is placed inside the text for the reason.
// Reasons other than the two about the leader share the last text.
std::string SocietyController::GetEnemyUnionEndText(BreakUnionReason reason, const std::string& leaderCultName)
{
    const std::string result = LM("event_break_enemy_union_broken_result_text", leaderCultName);
    if (reason == BreakUnionReason::LeaderDestroyed)
        return LM("event_break_enemy_union_leader_destroyed_text", leaderCultName, result);
    if (reason == BreakUnionReason::LeaderBecomeFriendly)
        return LM("event_break_enemy_union_leader_friendly_text", leaderCultName, result);
    return LM("event_break_enemy_union_broken_text", result);
}
