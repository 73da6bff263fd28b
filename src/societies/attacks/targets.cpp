/*
 * Chooses the cell a society attacks next and winds up attacks that end or are called off.
 * FindCellForAttack collects weighted targets through the helper for the society's own map, then
 * settles between them by weight and by depth from the society's cells. The same target test,
 * built from CellCanBeAttacked and CanAttackSociety, filters both maps. Ending and cancelling
 * share the society's AttackedCells list, which has to agree with who is still marching on each
 * cell.
 */
#include "core/base/consts.h"
#include "core/game_context.h"
#include "events/societies/wars/attack_cancelled.h"
#include "societies/attacks/cell_under_society_attack.h"
#include "societies/society_context.h"
#include "societies/troubles/seth_powers.h"
#include "tasks/land/hazards/crimes.h"
#include "world/task_names.h"

namespace {

using Weights = OrderedMap<CellContext*, float>;
using IsTarget = std::function<bool(const CellContext&)>;

// An empty society id marks a cell that no society holds, and CanAttackSociety reads it as the
// player's. With attackOnlyPlayer set, those are the cells left in.
Weights GetWeightCityCells(bool attackOnlyPlayer, const IsTarget& isTarget)
{
    Weights weights;
    for (const auto& cell : GameContext::Current().City->GetAllCells())
        if ((!attackOnlyPlayer || cell->SocietyId().empty()) && isTarget(*cell))
            weights[cell.get()] = SocietyContext::WeightCell(*cell);
    return weights;
}

/// On the land map a cell is worth the less the farther it lies from the first of their cells that reaches it.
Weights GetWeightVarnuCells(const std::vector<CellContext*>& societyCells, bool attackOnlyPlayer,
                            const IsTarget& isTarget)
{
    constexpr int Reach = 10;
    // Indexed by ring - 1, with the ring capped at 5: ring 3 gives 0.6, ring 8 gives 0.2. A ring
    // must be at least 1 to stay inside the array. The society's own cells never get that far,
    // because isTarget turns down its own id.
    constexpr float ByRing[] = {1, 0.8f, 0.6f, 0.4f, 0.2f};
    const GameContext& game = GameContext::Current();
    Weights weights;
    for (const CellContext* own : societyCells)
        for (const auto& [id, ring] : game.GetConnectedCells(own->ID(), Reach)) {
            CellContext* cell = game.Varnu->FindCell(id);
            if (!cell || weights.contains(cell) || !isTarget(*cell))
                continue;
            // Here the player's side also takes in cells of a society that the player controls,
            // which the city map's test leaves out. A cell of weight 5 in ring 2 counts as 4.
            if (!attackOnlyPlayer || !cell->HasSociety() || cell->SocietyContext()->PlayerControlledSociety())
                weights[cell] = ByRing[std::min<int>(ring, std::ssize(ByRing)) - 1] * SocietyContext::WeightCell(*cell);
        }
    return weights;
}

/// How far each cell that is joined to them lies from the farthest of those.
OrderedMap<std::string, int> DepthsFrom(const std::vector<CellContext*>& cells)
{
    OrderedMap<std::string, int> depths;
    // A cell two rings from one of their cells and six from another gets depth 6, so low depths
    // belong to cells close to the whole territory and not just to its edge.
    for (const CellContext* cell : cells)
        for (const auto& [id, ring] : GameContext::Current().GetConnectedCells(cell->ID(), 99))
            depths[id] = std::max(depths[id], ring);
    return depths;
}

}

// Returns null when no cell passes the tests, and also when none of those that pass is joined to
// the society's cells.
CellContext* SocietyContext::FindCellForAttack(bool attackOnlyPlayer, const CellMatch& cellMatch) const
{
    const std::vector<CellContext*> own = GetSocietyCells();
    const auto isTarget = [&](const CellContext& cell) {
        return CellCanBeAttacked(cell) && CanAttackSociety(cell.SocietyId()) && (!cellMatch || cellMatch(cell.ID()));
    };
    const Weights weights = IsOnCityMap() ? GetWeightCityCells(attackOnlyPlayer, isTarget)
                                          : GetWeightVarnuCells(own, attackOnlyPlayer, isTarget);
    if (weights.empty())
        return nullptr;

    const auto depths = DepthsFrom(own);
    CellContext* best = nullptr;
    float bestWeight = 0;
    int bestDepth = 0;
    // A candidate replaces the best one only if it is no lighter and also no deeper, so a heavier
    // cell that lies deeper is passed over. On a full tie the later one wins, which makes the
    // order of the map count.
    for (const auto& [cell, weight] : weights) {
        const auto depth = depths.find(cell->ID());
        if (depth != depths.end() && (!best || (weight >= bestWeight && depth->second <= bestDepth)))
            std::tie(best, bestWeight, bestDepth) = std::tuple(cell, weight, depth->second);
    }
    return best;
}

float SocietyContext::WeightCell(const CellContext& cell)
{
    // Example: food 2, production 1, luxury 1 and an improvement give 2 + 1 + 2 + 2 = 7. The same
    // cell despoiled drops to -3, which still leaves it a possible target.
    float weight = cell.IsSocietyOrigin() && !cell.CityCell() ? -3 : 0;
    weight += cell.Resource(Consts::Resource::Food).Productivity();
    weight += cell.Resource(Consts::Resource::Production).Productivity();
    weight += 2 * cell.Resource(Consts::Resource::Luxury).Productivity();
    if (cell.HasTask(DespoiledTaskTemplate::TaskName))
        weight -= 10;
    return cell.HasAnyImprovement() ? weight + 2 : weight;
}

bool SocietyContext::CellCanBeAttacked(const CellContext& cell)
{
    return cell.IsExplored() && !cell.IsOpenWater() && !cell.HasTask(TaskNames::UnderAttack)
           && !cell.HasTask("task_unrest_name");
}

bool SocietyContext::CanAttackSociety(std::string_view societyId) const
{
    if (societyId == SocietyId())
        return false;
    const std::string_view targetId = societyId.empty() ? PlayerId : societyId;
    // The target is looked up only if this society is in the union itself; members of the union do
    // not attack each other, whatever their relationship.
    const SocietyContext* target = EnemyUnion() ? GameContext::Current().Societies().Find(targetId) : nullptr;
    if (target && target->EnemyUnion())
        return false;
    const SocietyRelationshipContext* relation = FindRelationship(targetId);
    // Without a recorded relationship the attack is allowed. Level 32 still permits it, 33 does
    // not.
    return !relation || relation->Level() < 33;
}

void SocietyContext::EndAttack(CellContext& attackedCell)
{
    // If this society is itself marching on the cell, the id stays on its list. Settle runs only
    // when nobody marches there any more.
    const SocietyContext* next = CellUnderSocietyAttack::MarchingOn(attackedCell);
    if (next != this)
        std::erase(_society->AttackedCells, attackedCell.ID());
    if (!next)
        ScareEnemyWithSethTaskTemplate::Settle(attackedCell);
}

void SocietyContext::CancelAttack(CellContext& attackedCell, std::string_view cancelledIconId, bool silentCancel)
{
    const SocietyContext* marching = CellUnderSocietyAttack::MarchingOn(attackedCell);
    if (marching && marching != this) // their own attack is over, and this one is none of their business
        return EndAttack(attackedCell);
    // The task goes first because EndAttack asks again who is marching: an answer naming this
    // society would keep the cell on its list.
    attackedCell.CancelTask(attackedCell.FindTask(TaskNames::UnderAttack), false, true);
    EndAttack(attackedCell);
    attackedCell.SetNpcAmount(0);
    if (!silentCancel)
        Events::AttackCancelled::Tell(*this, attackedCell.ID(), cancelledIconId);
}

void SocietyContext::CancelAllAttacks(std::string_view cancelledIconId, bool silentCancel)
{
    // Walks a copy, since CancelAttack erases from the live list. The second test skips ids that
    // an earlier cancellation has already taken off.
    for (const std::string& id : std::vector(AttackedCells()))
        if (CellContext* cell = GameContext::Current().FindCell(id); cell && IsOneOf(id, AttackedCells()))
            CancelAttack(*cell, cancelledIconId, silentCancel);
}
