/*
 * Decides which orders the player may give on a cell, what is lost when work ends early, and
 * whether workers can be placed, taken in or sent away. LockOn is the centre: it asks whether the
 * task is offered, then looks for mummies, strangers and missing workers, and returns the first
 * obstacle. CanUpgrade builds on it by passing no task. Nothing is remembered between calls; the
 * answers come from the cell, its society and the running game, and only PlaceWorker changes
 * anything.
 */
#include "tasks/framework/orders.h"

#include "core/base/math_utility.h"
#include "core/rules/global.h"
#include "societies/society_context.h"
#include "tasks/improvements/buildings/build_menu.h"
#include "tasks/improvements/strategic/strategic_improvement_upgrade.h"
#include "tasks/land/exploring/expeditions.h"
#include "tasks/land/exploring/travels.h"
#include "world/task_names.h"

namespace {

// These tasks skip the society test below, whoever holds the land.
constexpr std::string_view OpenToStrangers[] = {
    TaskNames::CreateSociety,     "task_blockade_name",           "task_land_type_name",        "task_travels_name",
    "task_abandonedvillage_name", "task_varnu_cursed_lands_name", "task_varnu_petroglyph_name", "task_mummy_name",
    "task_enemy_union_name"};

// Consulted only for cells without an improvement; where one stands, IsOffered has already
// decided.
constexpr std::string_view LandsTooWildToBuild[] = {Consts::LandType::Thicket, Consts::LandType::Wildgrove,
                                                    Consts::LandType::SwampGathering, Consts::LandType::SwampHunting};

// Nothing is denied where there is no society. Exploring a strategic resource is refused only by
// an independent society that is not friendly. Anything else, the works of the region included,
// needs a controlled society, so a dependent one allows the first and refuses the second.
bool IsSocietyDeniedToClick(const CellContext& cell, const CellTask* task)
{
    const SocietyContext* society = SocietyContext::Of(cell);
    if (!society || (task && IsOneOf(task->Name, OpenToStrangers)))
        return false;
    if (task && task->Name == "explore_strategic_resource_task")
        return society->ControlType() == SocietyControlType::Independent && !society->PlayerRelationship().IsFriendly();
    return society->ControlType() != SocietyControlType::Controlled;
}

// A null task is not denied here, so mummies do not hold up the works of the region.
bool IsMummyDeniedToClick(const CellContext& cell, const CellTask* task)
{
    constexpr std::string_view mummies = "task_mummy_name";
    return task && task->Name != mummies && cell.HasTask(mummies) && Global::GameParamSelected("mode_mummy");
}

/// To two places: nobody sees that less is missing.
bool CanPay(std::string_view resourceId, float cost)
{
    const float count = GameContext::Current().ResourcesContext[resourceId].Count();
    // Both sides are cut down to whole hundredths: a stock of 5.001 pays a cost of 5.004, as both
    // give 500, but 4.99 gives 499 and does not.
    return MathUtility::Floor(count * 100) >= MathUtility::Floor(cost * 100);
}

}

OrderLock Orders::LockOn(const CellContext& cell, const CellTask* task)
{
    // Without a task there is nothing to offer, so exploration alone is asked for.
    if (task ? !IsOffered(cell, *task) : !cell.IsExplored())
        return OrderLock::NotOffered;
    if (IsMummyDeniedToClick(cell, task))
        return OrderLock::Mummies;
    if (IsSocietyDeniedToClick(cell, task))
        return OrderLock::Strangers;
    // Tested last, so NoWorker means that sending somebody there would remove the only obstacle.
    return cell.WorkersCount() == 0 ? OrderLock::NoWorker : OrderLock::None;
}

bool Orders::IsOffered(const CellContext& cell, const CellTask& task)
{
    // In the fog exploring is the one task on offer; the tests below can count on an explored
    // cell.
    if (!cell.IsExplored())
        return task.Name == TaskNames::Explore;
    // Only where buildings are managed in detail does a building's own icon offer what comes on top of it.
    if (task.Name == TaskNames::BuildMenu && cell.HasAnyImprovement())
        return !UpdateImprovementAbilities::IsMicromanaged() && !task.ActivatedAbilities.empty();
    if (task.Name == TaskNames::BuildMenu)
        return !IsOneOf(cell.LandTypeId(), LandsTooWildToBuild);
    return task.Name != "task_wildgrove_name" || SocietyAllowedBuild(cell);
}

bool Orders::IsOffered(const CellContext& cell, const StrategicImprovementContext& work)
{
    // One finished strategic improvement shuts out all others. The sea, and cells without the
    // improvement group task, take none at all.
    if (cell.LandscapeId() == Consts::LandscapeType::Sea || !cell.HasTask(TaskNames::ImprovementGroup)
        || std::ranges::any_of(cell.StrategicImprovements(), &StrategicImprovementContext::Builded))
        return false;
    // This work also needs a strategic resource that has already been explored on the cell.
    return work.Id() != "resource_development" || !cell.ExploredStrategicResources().empty();
}

bool Orders::CanUpgrade(const CellContext& cell, const StrategicImprovementContext& work)
{
    // The null task leaves exploration, the society and the workers to be checked by LockOn; the
    // work itself is judged by the other two calls.
    return LockOn(cell, nullptr) == OrderLock::None && IsOffered(cell, work) && work.CanBeUpgraded();
}

bool Orders::SocietyAllowedBuild(const CellContext& cell)
{
    const SocietyContext* society = SocietyContext::Of(cell);
    // Stricter than for an expedition: a dependent society refuses building in any case.
    return SocietyAllowedExpedition(cell) && !(society && society->ControlType() == SocietyControlType::Dependent);
}

bool Orders::SocietyAllowedExpedition(const CellContext& cell)
{
    const SocietyContext* society = SocietyContext::Of(cell);
    return !society
           || (society->ControlType() != SocietyControlType::Independent
               && society->PlayerRelationship().Level() != 100);
}

WorkLoss Orders::LossWith(const CellTask& work)
{
    if (IsOneOf(work.Name, {TaskNames::ImprovementProgress, TaskNames::WonderProgress,
                            StrategicImprovementUpgradeTaskTemplate::TaskName}))
        return WorkLoss::Spending;
    if (IsOneOf(work.Name, {StrategicResourcesExpeditionTemplate::TaskName, TravelProgressTaskTemplate::TaskName}))
        return WorkLoss::Load;
    return WorkLoss::None;
}

WorkLoss Orders::LossOn(const CellContext& cell)
{
    const auto work = cell.ActiveEffectTask();
    // An idle cell has nothing to lose.
    return work ? LossWith(work->Task()) : WorkLoss::None;
}

bool Orders::CancelsWithClick(const CellTask& task)
{
    return !IsOneOf(task.Name, {TaskNames::Explore, "task_improve_region_population_name"});
}

bool Orders::PlaceWorker(CellContext& cell)
{
    // The cell is asked first, and AddWorker's own answer is passed on, so true means that the
    // worker was accepted.
    return cell.CanPlaceWorker() && cell.AddWorker();
}

bool Orders::CanAddWorker()
{
    GameContext& game = GameContext::Current();
    // The lock in the interface state refuses even with full stores; otherwise food and luxury
    // must both suffice.
    return !game.UIState().State().CreateWorkerLocked && CanPay("food", game.WorkerFoodCost())
           && CanPay("luxury", game.WorkerLuxuryCost());
}

bool Orders::CanKillWorker()
{
    GameContext& game = GameContext::Current();
    // The last inhabitant cannot be sent away: a population of 2 allows it, 1 does not.
    return game.Population() > 1 && !game.UIState().State().DeleteWorkerLocked;
}
