/*
 * Spreads blockades over the land map when the event begins. UpdateState passes over the regions
 * and lets TryBlock judge each by the roads that lead to it. A region that gets the blockade task
 * counts as blocked for those behind it, so the passes repeat. FindBlocker names the enemy society
 * for the task, and that society's record keeps the id of the region.
 */
#include "core/base/log.h"
#include "events/random/show_place.h"
#include "societies/society_context.h"
#include "societies/troubles/cell_states.h"

namespace Events {

/// Cuts off each region to which all roads lead through enemies, or through regions that are cut off.
class GeneralBlockade : public GameEvent {
public:
    void Begin() override { UpdateState(); }
    void LaterStep() override
    {
        _blockedRegions.clear();
        _unblockedRegions.clear();
    }
    bool IsEnded() override { return false; }

    void ShowBlockedRegion() { ShowNextPlace(UI(), _blockedRegions); }
    void ShowUnblockedRegion() { ShowNextPlace(UI(), _unblockedRegions); }

private:
    void UpdateState();
    bool TryBlock(CellContext& cell);
    const CellContext& FindBlocker(const CellContext& cell) const;

    std::vector<std::string> _blockedRegions, _unblockedRegions; // still to be shown

    BOOST_DESCRIBE_CLASS(GeneralBlockade, (GameEvent), (ShowBlockedRegion, ShowUnblockedRegion), (),
                         (_blockedRegions, _unblockedRegions))
};

namespace {

std::vector<const CellContext*> RoadsTo(const CellContext& cell)
{
    const GameContext& game = GameContext::Current();
    std::vector<const CellContext*> roads;
    // A region the game has no data on yields no roads, and ids without a cell are left out.
    if (const Region* region = FindIn(game.Regions, cell.ID()))
        for (const std::string& id : region->BlockedBy)
            if (const CellContext* road = game.FindCell(id))
                roads.push_back(road);
    return roads;
}

bool IsHeldByEnemy(const CellContext& cell)
{
    const SocietyContext* society = SocietyContext::Of(cell);
    return society && society->IsIndependent() && society->PlayerRelationship().IsHostile();
}

bool IsCellBlocked(const CellContext* cell)
{
    // The capital never counts as blocked, whatever tasks it has, so a region with a road from it
    // stays open.
    return cell->ID() != Consts::Cells::Capital
           && (cell->HasTask(BlockadeTaskTemplate::TaskName) || IsHeldByEnemy(*cell));
}

}

void GeneralBlockade::UpdateState()
{
    // Passes go on until one blocks nothing. Say B is reached only through A, and A only through
    // an enemy: if B is visited first, pass one blocks A, pass two B, and pass three ends the
    // loop.
    for (bool hasSpread = true; std::exchange(hasSpread, false);)
        for (const auto& cell : GC().Varnu->GetAllCells())
            hasSpread |= TryBlock(*cell);
}

bool GeneralBlockade::TryBlock(CellContext& cell)
{
    const auto roads = RoadsTo(cell);
    // all_of is true for an empty list, so a region without roads needs its own test, or it would
    // be blocked.
    if (cell.ID() == Consts::Cells::Capital || cell.HasTask(BlockadeTaskTemplate::TaskName) || roads.empty()
        || !std::ranges::all_of(roads, IsCellBlocked))
        return false;
    const CellContext& blocker = FindBlocker(cell);
    if (!blocker.HasSociety() || !TaskTemplate::CreateTaskFrom(std::make_shared<BlockadeTaskTemplate>(blocker), cell))
        return false;
    blocker.SocietyContext()->Record()->BlockedRegions.push_back(cell.ID());
    return true;
}

/// The nearest enemy on the way back to the capital.
const CellContext& GeneralBlockade::FindBlocker(const CellContext& cell) const
{
    std::vector<const CellContext*> way = RoadsTo(cell);
    // The list grows while it is walked, hence the index, as growth can invalidate iterators.
    // Nearer regions come first, and AddUniq keeps roads that run in a circle from being walked
    // forever.
    for (std::size_t step = 0; step < way.size(); ++step) {
        if (IsHeldByEnemy(*way[step]))
            return *way[step];
        for (const CellContext* road : RoadsTo(*way[step]))
            AddUniq(way, road);
    }
    LogError("General blockade: unreached blocker for " + cell.ID());
    return cell;
}

}

template const ClassInfo& ClassOf<Events::GeneralBlockade>();
