/*
 * Moves cells between societies and takes whole societies off the maps. Giving a cell sets its
 * owner, hands over its buildings if they were the player's, and creates the society's task there;
 * freeing a cell cancels that task and resets sources and buildings. Losing a cell may cost a
 * people just that cell or its existence, which RemoveSociety decides. The list of leaving
 * societies stops a removal from starting twice, and the removed ones are kept because the sandbox
 * rule counts them.
 */
#include "combat/combat_controller.h"
#include "core/rules/global.h"
#include "events/engine/globals.h"
#include "societies/diplomacy/society_menu.h"
#include "societies/society_controller.h"
#include "societies/troubles/land_of_ancestors.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/buildings/improvement_costs.h"
#include "world/task_names.h"

namespace {

constexpr std::string_view TasksToNotifyOnSocietyChanged[] = {
    "task_trade_society_name",     TaskNames::JoinSociety,          TaskNames::UnderAttack,
    "task_patronize_society_name", TaskNames::ImproveRelation,      "task_annexation_society_name",
    "task_raid_society_name",      "task_subjugation_society_name", "task_improve_region_population_name"};

/// Without an id the buildings of the cell are the player's.
void HandOverBuildings(const CellContext& cell, const std::string& societyId)
{
    for (const auto& improvement : cell.GetImprovements()) {
        // A building with a ruin task has its housing neither added nor removed, yet its upkeep
        // payer changes like that of the others.
        if (!cell.HasTask(Improvements::RuinName(improvement->Id)))
            societyId.empty() ? Improvements::AddHousing(*improvement, cell)
                              : Improvements::RemoveHousing(*improvement, cell);
        Improvements::SetUpkeepPayer(cell, *improvement, societyId);
    }
}

/// A game without a story opens the land map when three peoples of the city map are gone.
void OpenLandOfSandbox()
{
    const GameContext& game = GameContext::Current();
    const auto gone = std::ranges::count_if(game.RemovedSocieties, [](const auto& removed) {
        return removed.second->IsOnCityMap() && !removed.second->PlayerSociety();
    });
    // The flag is exchanged only once three are gone, so it is not set early. If it was true
    // already, the function ends here and the capital is not handed over again.
    if (gone < 3 || std::exchange(Global::GlobalsEvent().is_hierakonpolis_united, true))
        return;
    if (CellContext& capital = game.GetCell(Consts::Cells::Capital); capital.HasSociety()) {
        capital.SocietyContext()->SetControlType(SocietyControlType::Controlled);
        capital.SocietyContext()->UpdateCellResources(capital);
    }
}

}

void SocietyController::ClaimCell(CellContext& cell, const SocietyContext& society)
{
    // An empty id means that the player held the cell, and only then do the buildings change
    // hands. The test must come before SetSocietyId, which overwrites the id.
    if (cell.SocietyId().empty())
        HandOverBuildings(cell, society.SocietyId());
    cell.SetSocietyId(society.SocietyId());
}

void SocietyController::GiveCell(CellContext& cell, SocietyContext& society, bool varnuMap)
{
    ClaimCell(cell, society);
    const auto setUp = [&](CellTask& task) {
        task.SocietyId = society.SocietyId();
        task.SourceTypeId = GetSourceTypeByControl(society, cell);
        task.PriceModifiers = cell.DuesModifiers();
        if (varnuMap)
            InitCellResources(cell, task);
    };
    const auto menu = std::make_shared<CreateSocietyTaskTemplate>(society, cell);
    // No task may come back, and then the society gets no dependency, though the cell is already
    // its own.
    if (const auto task = TaskTemplate::CreateTaskFrom(menu, cell, setUp))
        society.AddDependecy(*task);
}

void SocietyController::InitCellResources(const CellContext& cell, CellTask& task)
{
    using Of = Consts::Resource;
    const auto& bonus = cell.CellLandType().Bonus;
    // Each of these resources gets a price, 0 where the land type has no bonus for it, so the task
    // has the same keys on all land.
    for (const Text id : {Of::Authority, Of::Production, Of::Luxury, Of::Food, Of::Culture, Of::Army}) {
        const auto found = std::ranges::find(bonus, id, &ResourceAmount::ResourceId);
        task.Prices[id] = found == bonus.end() ? 0 : found->Amount;
    }
}

void SocietyController::AddSocietyTask(CellContext& cell, SocietyContext& society, bool varnuMap)
{
    GiveCell(cell, society, varnuMap);
    if (varnuMap)
        return;
    TaskTemplate::CreateTaskFrom<LandOfAncestorsTaskTemplate>(cell);
    cell.SetNpcAmount(1);
}

void SocietyController::AddCellToSociety(CellContext& cell, SocietyContext& society)
{
    if (cell.SocietyId() != society.SocietyId()) // or a people could lose its last cell, and its life, to itself
        RemoveSociety(cell);
    // Whatever is not a city cell counts as land, and its task then gets prices from the land
    // type.
    AddCellToSociety(cell, society, !cell.CityCell());
}

void SocietyController::AddCellToSociety(CellContext& cell, SocietyContext& society, bool varnuMap)
{
    GameContext& game = GameContext::Current();
    GiveCell(cell, society, varnuMap);
    // GiveCell has run by now, so the event finds the cell with its new owner. Unexplored cells
    // bring no first contact.
    if (cell.CityCell() && cell.IsExplored() && !IsOneOf(society.SocietyId(), game.SocietyFirstContacted()))
        game.RunEvent("SocietyFirstContactByPlayer", &cell);
}

void SocietyController::AddSocietyFromNearCell(CellContext& cell)
{
    // The first fitting neighbour wins, in the order of GetNeighbours. Both cells must lie on the
    // same shore; if none fits, the cell stays as it was.
    for (const CellContext* near : GameContext::Current().GetNeighbours(cell))
        if (near->HasSociety() && near->SocietyContext()->IsOrdinary()
            && Global::VarnuCellAtLeftShore(near->ID()) == Global::VarnuCellAtLeftShore(cell.ID()))
            return AddCellToSociety(cell, *near->SocietyContext());
}

void SocietyController::RemoveSociety(Text societyId)
{
    GameContext& game = GameContext::Current();
    const auto society = game.Societies().FindItem(societyId);
    // A repeated call for the same people, made while the steps below are running, ends here.
    if (!society || IsOneOf(societyId, _leavingSocieties))
        return;
    const std::string& id = society->SocietyId(); // the argument may be a cell's, which is about to be cleared
    _leavingSocieties.push_back(id);
    if (society.get() == GetEnemyUnionLeader())
        BreakEnemyUnion(BreakUnionReason::LeaderDestroyed);
    for (CellContext* cell : game.FindCellsWithSociety(id))
        FreeCell(*cell);

    // The society is filed as removed before it leaves the live list, and its tasks are notified
    // only afterwards, when IsAlive already says no. This entry and the local pointer also keep
    // the id valid for the calls that follow.
    game.RemovedSocieties[id] = society;
    game.Model().RemovedSocieties.push_back(society->Record());
    game.Societies().Remove(id);
    std::erase(_leavingSocieties, id);
    society->NotifySocietyTasks(); // its attacks are called off
    CombatController::Instance().CallOffAttacksOn(id);
    // This comes last because OpenLandOfSandbox counts RemovedSocieties, which must include this
    // people by then.
    if (society->IsOnCityMap() && Global::GameParamSelected("company_sandbox"))
        OpenLandOfSandbox();
}

void SocietyController::RemoveSociety(CellContext& cell)
{
    const SocietyContext* society = SocietyContext::Of(cell);
    if (!society || society->PlayerSociety() || IsOneOf(society->SocietyId(), _leavingSocieties))
        return;
    // A people of the city map falls as a whole with its origin cell, even if it holds four more;
    // a land people with five cells just loses the one. The last cell is vital for both.
    const bool isVital = (cell.IsSocietyOrigin() && society->IsOnCityMap())
                         || GameContext::Current().FindCellsWithSociety(society->SocietyId()).size() == 1;
    if (isVital && society->IsAlive())
        RemoveSociety(society->SocietyId());
    else
        FreeCell(cell);
}

void SocietyController::FreeCell(CellContext& cell)
{
    cell.CancelTask(cell.FindTask(TaskNames::CreateSociety), true, true);
    cell.SetIsSocietyOrigin(false);
    cell.SetSocietyId({});
    cell.CancelTask(cell.FindTask(LandOfAncestorsTaskTemplate::TaskName), true, true);
    cell.SetNpcAmount(0);
    ReturnCellSourceId(cell);
    ResetConsumptionForBuildings(cell);
    // The owner is cleared and the sources are reset by now, so tasks that react see the final
    // state. Productivity is worked out after them, as they may change it.
    for (const auto& task : cell.AssignedTasks())
        task->Fire(TaskTimingPhase::OnSourceChanged);
    cell.UpdateProductivity();
}

void SocietyController::ReturnCellSourceId(CellContext& cell)
{
    bool hasChanged = false;
    // The |= operator switches every resource; a short-circuiting || would stop switching after
    // the first change.
    cell.CellResources().ForEach(
        [&](CellResourceContext& resource) { hasChanged |= resource.SwitchSourceId(DefaultSourceTypeId); });
    if (hasChanged)
        cell.UpdateProductivity();
}

void SocietyController::ResetConsumptionForBuildings(CellContext& cell)
{
    HandOverBuildings(cell, {});
    // Only improvement tasks go back to this source; other tasks on the cell keep theirs.
    for (const auto& task : cell.AssignedTasks())
        if (task->Task().IsImprovement)
            task->SwitchSourceId("builds");
}

void SocietyController::NotifyTask(CellTaskContext& task)
{
    if (IsOneOf(task.Name(), TasksToNotifyOnSocietyChanged))
        task.Fire(TaskTimingPhase::OnSourceChanged);
}

void SocietyController::UpdateAllSocietiesCells()
{
    const GameContext& game = GameContext::Current();
    // Covers both maps, but skips unexplored cells and those that are neither held by a society
    // nor under attack.
    for (const auto& map : {game.Varnu, game.City})
        for (const auto& cell : map->GetAllCells())
            if (cell->IsExplored() && (cell->HasSociety() || cell->IsCellAttacked()))
                cell->NotifySubscribers();
}
