/*
 * Runs the building of a wonder from the first turn to the handing over. BuildWonderEffect creates
 * a work task whose Complexity is the number of steps and whose Prices are the cost of a turn. The
 * other two effects change that same task: one toggles its pace and price, the other strikes off a
 * step for goods and a life. HandOver then passes the wonder to the sandbox, a quest or
 * CompleteWonderEffect.
 */
#include "tasks/improvements/wonders/wonder_construction.h"

#include "core/base/log.h"
#include "events/campaign/wonders/wonder_quest.h"
#include "events/engine/globals.h"
#include "publisher/steam_wrapper.h"
#include "tasks/improvements/buildings/improvement_costs.h"
#include "tasks/improvements/wonders/wonder_completion.h"
#include "tasks/improvements/wonders/wonder_project.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<WonderInProgressTaskTemplate>();

namespace {

/// So many lives given for one wonder are an achievement.
constexpr int NotableSacrifices = 4;

// Null, with an error in the log, when no work goes on; both callers then do nothing.
CellContext::TaskPtr RequireWork(const CellContext& cell)
{
    const auto work = cell.FindTask(WonderInProgressTaskTemplate::TaskName);
    if (!work)
        LogError("Task not found: " + std::string(WonderInProgressTaskTemplate::TaskName) + " at " + cell.ID());
    return work;
}

/// The land under a building site yields nothing of what the wonder is built from.
ResourceModifiers GetResourceModifiers(const Wonder& wonder)
{
    ResourceModifiers modifiers;
    for (const ResourceAmount& cost : wonder.GetCost())
        modifiers[cost.ResourceId].MultiplyModifier = 0;
    return modifiers;
}

/// The gangs leave no ruin beside their work.
void RepairRuin(CellContext& cell)
{
    const auto building = cell.GetLastImprovement();
    const std::string ruin = building ? Improvements::RuinName(building->Name()) : "";
    if (cell.HasTask(ruin))
        Events::CellSource::Resolve(cell,
                                    CompoundEffect({ChangeImprovementCostEffect(true, true), RemoveTaskEffect(ruin)}));
}

/// The last stone is laid: whoever has ordered the wonder completes it.
void HandOver(CellContext& cell, const std::shared_ptr<Wonder>& wonder)
{
    // Ruin and project go first, whichever way the wonder is completed. After that exactly one of
    // three follows: the sandbox records it and runs its event, a quest completes it, or
    // CompleteWonderEffect is queued at the full level of 1.
    RepairRuin(cell);
    cell.CancelTask(cell.FindTask(CreateWonderTaskTemplate::TaskName), false, true);

    Events::Globals& globals = Global::GlobalsEvent();
    if (Global::GameParamSelected("mode_mummy"))
        ++globals.TombsAndCemeteriesCounter;
    if (Global::GameParamSelected("company_sandbox")) {
        // The record is filled before the event runs, so that its handlers can find the model and
        // the cell in the list.
        const auto completed = globals.Sandbox_CompletedWonders.emplace_back(std::make_shared<CompletedWonder>());
        completed->WonderModelId = ToJson(wonder->ModelID()).as_string();
        completed->CellId = cell.ID();
        GameContext::Current().RunEvent("SandboxOnWonderCompleted");
    } else if (const auto quest = Events::WonderQuest::Of(*wonder)) {
        quest->CompleteCurrentWonderBase(cell);
    } else {
        // The queue may run this later, so it keeps the cell's id and a share in the wonder rather
        // than references.
        EffectQueue::Instance().AddAction([cellId = cell.ID(), wonder] {
            Events::CellSource::Resolve(GameContext::Current().GetCell(cellId), CompleteWonderEffect(wonder));
        });
    }
}

void ClearSite(CellContext& cell, const Wonder& wonder)
{
    // Undoes what lasts beyond the task: the entry made by SpeedUpWonderEffect and the ramps shown
    // while no step was done.
    Global::RemoveSpeedUpWonder(wonder.Id);
    MapObjectContext* ramps = GameContext::Current().GetMapForCell(cell.ID())->FindMapObject(wonder.InfrastructureId);
    if (ramps && ramps->IsVisible())
        ramps->Hide();
}

}

int WonderInProgressTaskTemplate::TurnsFor(int steps, const CellTask& work)
{
    // Rounded up, as a begun turn counts whole: 5 steps at a pace of 2 are 2.5, so 3 turns.
    // DurationModifier must not be 0.
    return MathUtility::Ceiling(static_cast<float>(steps) / work.DurationModifier);
}

int WonderInProgressTaskTemplate::TurnsLeft(const CellTask& work)
{
    return TurnsFor(work.Complexity - work.Progress, work);
}

TaskTemplate WonderInProgressTaskTemplate::CreateTemplate()
{
    const std::shared_ptr<Wonder> wonder = GetWonder();
    const auto isFresh = [](CellContext& cell) { return cell.GetTask(TaskName)->Progress == 0; };

    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([wonder](CellTaskContext& task, CellContext&) {
            return LM("task_wonder_progress_name_text", Wonders::Title(wonder->Id), Wonders::CostText(task.Task()),
                      TurnsLeft(task.Task()));
        })
        .AssignRule()
        .WithParameters({.TaskEffect = true,
                         .TaskIconId = Wonders::IconOf(*wonder),
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_tomb_builder",
                         .WorkerBackgroundId = "district_builder"})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = isFresh,
                           .Effect = ShowMapObjectEffect(wonder->InfrastructureId)})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredOnAssign(),
             .Effect = ChangeModifierModifiersEffect(std::string(TaskName), GetResourceModifiers(*wonder), {"cells"})})
        .TriggeredAbility({.Effect = ActionOnResolveEffect([wonder](CellContext& cell) { HandOver(cell, wonder); })})
        .RemovedRule({.Effect = ActionOnResolveEffect([wonder](CellContext& cell) { ClearSite(cell, *wonder); })});
}

void BuildWonderEffect::ResolveEffect()
{
    if (Global::Switches().InstantBuildingModeEnabled)
        return HandOver(Cell(), _wonder);

    const auto kind = std::make_shared<WonderInProgressTaskTemplate>(*_wonder);
    const auto work = TaskTemplate::CreateTaskFrom(kind, Cell(), [this](CellTask& task) {
        task.Complexity = _wonder->GetDuration();
        task.SourceTypeId = "building";
        task.TargetImprovementId = _wonder->Id;
        // Costs are kept as negative prices: a cost of 4 a turn is stored as -4. PriceOf turns the
        // sign back.
        for (const auto& [resourceId, amount] : _wonder->GetCost())
            task.Prices[resourceId] = -amount;
    });
    if (const auto quest = Events::WonderQuest::Of(*_wonder); quest && work)
        quest->SetCurrentWonderTask(&work->Task());
}

bool SpeedUpWonderEffect::IsSpedUp(const CellTask& work)
{
    return work.DurationModifier > 1;
}

void SpeedUpWonderEffect::ResolveEffect()
{
    const auto work = RequireWork(Cell());
    if (!work)
        return;
    // Must be read before the modifiers are set, because DurationModifier is also the mark of
    // being sped up.
    const bool hurries = !IsSpedUp(work->Task());
    work->Set(&CellTask::DurationModifier, hurries ? Pace : 1);
    // (100 + 120) / 100 = 2.2. Ten steps then take 5 turns at 2.2 prices, 11 in all instead of 10.
    work->Set(&CellTask::PriceModifier, hurries ? (100 + Surcharge) / 100.0f : 1);
    hurries ? Global::AddSpeedUpWonder(_wonderId) : Global::RemoveSpeedUpWonder(_wonderId);
    Cell().UpdateProductivity();
}

int GoAllOutWonderEffect::TurnsSaved(const CellTask& work)
{
    using Work = WonderInProgressTaskTemplate;
    const int turns = Work::TurnsLeft(work);
    // With 7 steps left at a pace of 2, 4 turns become 3 and one is saved; with 8 left, 4 stay 4
    // and none is. A last turn cannot be saved.
    return turns > Turns ? turns - Work::TurnsFor(work.Complexity - work.Progress - Turns, work) : 0;
}

std::vector<ResourceAmount> GoAllOutWonderEffect::PriceOf(const CellTask& work)
{
    std::vector<ResourceAmount> price;
    for (const auto& [resourceId, perTurn] : work.Prices)
        price.push_back({resourceId, -perTurn * CreateWonderTaskTemplate::GoAllOutModifier});
    return price;
}

bool GoAllOutWonderEffect::CanPay(const CellTask& work)
{
    return std::ranges::all_of(PriceOf(work), [](const ResourceAmount& due) {
        return GameContext::Current().ResourcesContext.CanPay(due.ResourceId, due.Amount);
    });
}

void GoAllOutWonderEffect::ResolveEffect()
{
    GameContext& game = GameContext::Current();
    const auto work = RequireWork(Cell());
    // Everything is checked before anything is spent, so a refusal costs neither goods nor a life.
    if (!work || !CanPay(work->Task()))
        return;
    for (const auto& [resourceId, amount] : PriceOf(work->Task()))
        game.ResourcesContext[resourceId].Add(-amount);
    const bool wasWorkedOn = Cell().RemoveWorker();
    Cell().InvokeKilled();
    game.KillWorker();
    if (wasWorkedOn)
        Cell().AddWorker(); // an idle hand, or the site would lose the turn that was saved
    // The work grows shorter instead of further: 3 of 10 steps become 3 of 9, and Level rises from
    // 0.3 to 0.33.
    work->SetComplexity(work->Task().Complexity - Turns);
    // Counted before the comparison, so the fourth life for one wonder already earns it.
    if (++Global::GlobalsEvent().KilledWorkersPerPyramid[_wonderId] >= NotableSacrifices)
        SteamWrapper::SetAchievement("BUILD_SPEEDUP");
}
