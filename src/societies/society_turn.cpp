/*
 * Runs the turn of the societies other than the player's and spreads their people over the city
 * map. Turn lets each living society act, then builds and clears land for those on the city map,
 * and finally has PlaceWorkers settle them anew. PlaceWorkers ranks the cells in reach by
 * GetCellWeight, fills the best first and gives up held cells that stay empty. The same method
 * serves PlaceWorkersToDefendCell, which sets figures aside for one cell beforehand.
 */
#include "core/base/log.h"
#include "core/rules/global.h"
#include "core/settings/localization_manager.h"
#include "events/engine/interface/user_interface_provider.h"
#include "societies/society_controller.h"
#include "tasks/framework/task_template.h"
#include "tasks/improvements/buildings/construction.h"
#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/land/nature/land_change.h"
#include "world/task_names.h"

namespace {

bool HasRoomFor(const Improvement& improvement, const CellContext& cell)
{
    // The hills are for the living.
    const bool isShunned =
        improvement.Id == Consts::Builds::Cemetery && cell.LandscapeId() == Consts::LandscapeType::Hills;
    return IsOneOf(cell.LandscapeId(), improvement.Landscapes) && !isShunned && !cell.HasAnyImprovement();
}

bool IsOvergrown(const CellContext* cell)
{
    using Land = Consts::LandType;
    return IsOneOf(cell->LandTypeId(), {Land::Wildgrove, Land::Thicket, Land::SwampGathering, Land::SwampHunting});
}

/// The cells within the society's reach that it may use, the best first.
std::vector<CellContext*> FindCandidates(const SocietyContext& society, const CellContext& origin,
                                         const std::vector<CellContext*>& held)
{
    // The search reaches as deep as the society's record says; PlaceWorkers deepens it when free
    // land runs out.
    const GameContext& game = GameContext::Current();
    std::vector<std::pair<float, CellContext*>> weighed;
    for (const auto& [id, ring] : game.GetConnectedCells(origin.ID(), society.Record()->FindConnectedCellsDepth))
        if (CellContext* cell = game.FindCell(id);
            cell && SocietyController::FilterCityMapCells(*cell, society.SocietyId()))
            weighed.emplace_back(SocietyController::GetCellWeight(society, *cell, held, ring), cell);
    // Stable, so cells of equal weight keep the order in which the connected cells came.
    std::ranges::stable_sort(weighed, std::greater(), [](const auto& entry) { return entry.first; });

    std::vector<CellContext*> candidates;
    for (const auto& [weight, cell] : weighed)
        candidates.push_back(cell);
    return candidates;
}

/// A building site that nobody has begun gives way; false where work has been done.
bool ClearSite(CellContext& cell)
{
    // Wonders are left alone however little has been done. The final question is asked after the
    // cancelling, so a site that gave way counts as free.
    const auto site = cell.FindTask(TaskNames::ImprovementProgress);
    if (site && site->Task().Progress < 1 && !cell.HasTask(TaskNames::WonderProgress))
        cell.CancelTask(site, true, true);
    return !cell.ImprovementInProgress();
}

}

void SocietyController::Turn()
{
    const bool spreads = !Global::GameParamSelected("mode_mummy");
    // Societies without cells are removed after the loop, so the list being walked keeps no
    // pointer to one already gone.
    Societies homeless;
    for (SocietyContext* society : FindSocieties(std::not_fn(&SocietyContext::PlayerSociety))) {
        if (!society->IsAlive())
            continue;
        society->Turn();
        const std::vector<CellContext*> cells = society->GetSocietyCells();
        if (cells.empty()) {
            homeless.push_back(society);
        } else if (society->IsOnCityMap()) {
            WorkOnCityMap(*society, cells);
            if (spreads)
                PlaceWorkers(*society, cells);
        }
    }
    for (const SocietyContext* society : homeless)
        RemoveSociety(society->SocietyId());
}

void SocietyController::WorkOnCityMap(SocietyContext& society, const std::vector<CellContext*>& cells)
{
    // The choice is cleared at once, so it lapses this turn even if no cell has room for it.
    const std::string chosen = std::exchange(society.CurrentImprovementId, {});
    if (const Improvement* improvement = FindIn(GameContext::Current().Improvements, chosen)) {
        const auto site = std::ranges::find_if(cells, [&](auto* cell) { return HasRoomFor(*improvement, *cell); });
        if (site != cells.end())
            CreateImprovement(**site, *improvement);
    }
    // Clears at most one overgrown cell a turn. The search runs after the building, which has
    // already cleared its own site.
    if (const auto wild = std::ranges::find_if(cells, IsOvergrown); society.RemoveThickets && wild != cells.end())
        RemoveThickets(**wild);
}

void SocietyController::CreateImprovement(CellContext& cell, const Improvement& improvement)
{
    // The land is cleared before the finished building is placed. There is no building time: the
    // completed task is created directly and receives its yields, and then tasks that an
    // improvement rules out are cancelled.
    RemoveThickets(cell);
    TaskTemplate::CreateTaskFrom(std::make_shared<ImprovementCompletedTaskTemplate>(improvement), cell,
                                 [&](CellTask& task) { Improvements::GiveYields(improvement, task); });
    for (const auto& task : cell.AssignedTasks())
        if (task->Task().CancelableByImprovement)
            cell.CancelTask(task, false, true);
}

void SocietyController::RemoveThickets(CellContext& cell)
{
    Events::CellSource::Resolve(cell, ChangeLandEffect());
}

void SocietyController::PlaceWorkersToDefendCell(CellContext& target, int amount)
{
    SocietyContext* society = GameContext::Current().Societies().Find(target.SocietyId());
    if (!society)
        return LogError("Society does not exist: " + target.SocietyId());
    if (society->IsOnCityMap())
        PlaceWorkers(*society, society->GetSocietyCells(), DefendedCell{&target, amount});
}

// Settles the whole population anew. With 5 people, one stays at the origin and 4 are left; if the
// best cell holds 3, the next gets 1. The list of cells is a copy, since it shrinks to those that
// nobody settled.
void SocietyController::PlaceWorkers(SocietyContext& society, std::vector<CellContext*> cells,
                                     std::optional<DefendedCell> defended)
{
    CellContext* origin = society.GetSocietyOriginCell();
    if (!origin) {
        LogError("Society has no origin cell " + society.SocietyId());
        return RemoveSociety(society.SocietyId());
    }
    // Counts start from zero because PlaceWorker adds to what is there.
    for (CellContext* cell : cells)
        cell->SetNpcAmount(0);
    std::erase(cells, origin);
    origin->SetNpcAmount(1);
    int people = std::max(society.Population(), 1) - 1;

    std::vector<CellContext*> candidates = FindCandidates(society, *origin, cells);
    // No free cell is left among the candidates, or there are none at all. The wider reach counts
    // from the next call, as this list is already made.
    if (std::ranges::all_of(candidates, &CellContext::HasSociety))
        ++society.Record()->FindConnectedCellsDepth;
    if (defended) {
        // The origin's one figure has already been counted. Of 4 people left, 3 defenders at the
        // origin take 2 more, and elsewhere they take 3. The rest may fall below zero, which the
        // loop below treats as none.
        people -= defended->Figures - (defended->Cell == origin);
        defended->Cell->SetNpcAmount(defended->Figures);
        std::erase(candidates, defended->Cell);
        std::erase(cells, defended->Cell);
    }

    for (CellContext* cell : candidates) {
        if (people < 1)
            break;
        if (!ClearSite(*cell))
            continue;
        std::erase(cells, cell);
        // The first person is placed before Capacity is asked, so a chosen cell gets at least one.
        do
            PlaceWorker(society, *cell);
        while (--people > 0 && cell->NpcAmount() < cell->Capacity());
    }

    // What remains was held before but got nobody. Workers or an improvement keep such a cell in
    // the society with one figure, which is not taken from the population; otherwise the cell is
    // given up.
    for (CellContext* deserted : cells)
        if (deserted->WorkersCount() > 0 || deserted->HasAnyImprovement())
            deserted->SetNpcAmount(1);
        else
            RemoveSociety(*deserted);
}

void SocietyController::PlaceWorker(SocietyContext& society, CellContext& cell)
{
    if (cell.SocietyId().empty())
        AddCellToSociety(cell, society);
    cell.SetNpcAmount(cell.NpcAmount() + 1);
    // People of a society that is not independent uncover the cell they settle, and the player is
    // told.
    if (society.IsIndependent() || cell.IsExplored())
        return;
    cell.Explore();
    GameContext::Current().RunEvent("ExploreManager", &cell);
    UserInterfaceProvider::AddNotification(cell, "icon_wedjat_blue", "menu_green",
                                           LM("notification_explore_done_text"));
}

bool SocietyController::FilterCityMapCells(const CellContext& cell, Text societyId)
{
    // The society may return to its own cell even if it is built on, but a free cell must have no
    // improvement.
    return cell.WorkersCount() == 0
           && (cell.SocietyId() == societyId || (cell.SocietyId().empty() && !cell.HasAnyImprovement()));
}

float SocietyController::GetCellWeight(const SocietyContext& society, const CellContext& cell,
                                       const std::vector<CellContext*>& prevCells, int depth)
{
    float weight = 0;
    // The 100 puts built cells it already holds far ahead, while 0.1 merely tips the balance
    // between otherwise equal ones.
    if (std::ranges::find(prevCells, &cell) != prevCells.end())
        weight = cell.WorkersCount() > 0 || cell.HasAnyImprovement() ? 100 : 0.1f;
    weight += IsOneOf(cell.CellLandType().Activity, society.Activities()) ? 2 : 1;
    // An unheld cell with a fitting activity starts at 2 and becomes 4 at depth 1 or 5 at depth 2.
    // The yields are added afterwards and so are not multiplied.
    weight += depth < 2 ? weight : 1.5f * weight;

    using Of = Consts::Resource;
    const auto yield = [&](Text id) { return cell.Resource(id).Productivity(); };
    return weight + yield(Of::Food) + 0.8f * yield(Of::Production) + yield(Of::Luxury) + yield(Of::Culture)
           + yield(Of::Authority);
}
