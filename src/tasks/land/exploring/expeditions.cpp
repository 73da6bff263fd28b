/*
 * Searches a cell for hidden strategic deposits and sends expeditions to the known ones. A
 * standing task carries two buttons. The first starts an endless search that rolls each turn,
 * uncovers a random deposit and begins again until none is hidden; the Progress of that search
 * sets both the chance shown and the chance rolled. The second hands over to the expedition event,
 * while PutOn creates the timed journey that ends in the event of that name. Another expedition
 * task has no end, and takes its bonus out of the cell's yield when it is removed.
 */
#include "tasks/land/exploring/expeditions.h"

#include "core/base/random.h"
#include "events/story/quests/strategic_resources_expedition.h"
#include "societies/troubles/cell_states.h"
#include "tasks/task_kind.h"
#include "world/resource_texts.h"

// These lines instantiate ClassOf for the four kinds of task here, though nothing in this file
// calls it.
template const ClassInfo& ClassOf<ExploreStrategicResourceTaskTemplate>();
template const ClassInfo& ClassOf<FindStrategicResourceTaskTemplate>();
template const ClassInfo& ClassOf<StrategicResourcesExpeditionTemplate>();
template const ClassInfo& ClassOf<ExpeditionTaskTemplate>();

namespace {

using DepositSearch = FindStrategicResourceTaskTemplate;

std::vector<CellContext::TaskPtr> HiddenDeposits(const CellContext& cell)
{
    // A copy, so that erasing from it leaves the cell's own list alone. What remains are deposits
    // that are not yet explored.
    std::vector<CellContext::TaskPtr> tasks = cell.AssignedTasks();
    std::erase_if(tasks, [](const auto& task) {
        return !task->Task().IsStrategicResource || task->Task().StrategicResourceExplored;
    });
    return tasks;
}

/// In percent; it may pass 100.
int ChanceToFind(const CellContext& cell)
{
    const auto search = cell.FindTask(DepositSearch::TaskName);
    // Without a search on the cell the progress counts as 0 and the chance is 20. Progress 3 gives
    // 20 + 5 * 3 = 35, progress 17 gives 105.
    return DepositSearch::FindChance + DepositSearch::FindChanceModifier * (search ? search->Task().Progress : 0);
}

std::string TellChanceToFind(std::string_view key, const CellContext& cell)
{
    // The cap is for the player's eyes only; the roll uses the uncapped value. The last argument
    // tells by how much the chance grows each turn.
    return LM(key, std::min(ChanceToFind(cell), 100), DepositSearch::FindChanceModifier);
}

void Uncover(CellTaskContext& deposit)
{
    CellContext& cell = deposit.Cell();
    // Comes first, so that the tooltips refreshed below already find the deposit explored.
    deposit.Set(&CellTask::StrategicResourceExplored, true);
    const std::string name = LM("strategic_resource_" + deposit.Name() + "_name_context");
    UserInterfaceProvider::AddNotification(cell, deposit.Task().TaskIconId, "menu_green",
                                           LM("find_strategic_resource_notification", name));
    for (const auto& work : cell.StrategicImprovements())
        if (work->Id() == "resource_development")
            work->UpdateTooltip();
}

void FindOneDeposit(CellContext& cell)
{
    // Taken before anything is uncovered, so the list still counts the deposit found now: a size
    // of 1 means that none is left, a size of 2 that one is.
    const auto hidden = HiddenDeposits(cell);
    // With nothing hidden there is no element to choose, and the search is only cancelled below.
    if (!hidden.empty())
        Uncover(*RandomElement(hidden));
    // This function is the effect of the search task, so it counts on finding that task on the
    // cell.
    const auto search = cell.FindTask(DepositSearch::TaskName);
    // From -1 the work of this turn brings the progress to 0, and the next roll starts at 20
    // percent again. A plain 0 would end at 1 and give 25.
    if (hidden.size() > 1)
        search->SetProgress(-1); // this turn's work is still to be added
    else
        cell.CancelTask(search, false, true);
}

std::string TellExpedition(std::string_view key, const CellContext& cell, int turns)
{
    // The load is worked out anew for each text. Only the turns come from the caller: the full
    // duration for the button, the turns left for an expedition under way.
    const auto load = ResourceTexts::ToAmounts(GameContext::Current().GetResultForExpedition(cell));
    return LM(key, ResourceTexts::List("+", load), turns, Events::StrategicResourcesExpedition::FoodCost());
}

ActivatedAbilityParameters SearchButton()
{
    // The search template names no worker background, so the new task takes the one of the cell's
    // land.
    const auto search = [](CellContext& cell) {
        TaskTemplate::CreateTaskFrom<DepositSearch>(
            cell, [&](CellTask& task) { task.WorkerBackgroundId = cell.CellLandType().WorkerBackground; });
    };
    const auto text = [](const IEffectSource& ability) {
        return TellChanceToFind("explore_strategic_resource_ability", *ability.Cell());
    };
    return {.Name = "ability_explore_resource_name",
            .DynamicText = text,
            .VisibleCondition = [](CellContext& cell) { return !HiddenDeposits(cell).empty(); },
            .Effect = ActionOnResolveEffect(search)};
}

ActivatedAbilityParameters ExpeditionButton()
{
    const auto text = [](const IEffectSource& ability) {
        const CellContext& cell = *ability.Cell();
        const bool isRisky = Events::StrategicResourcesExpedition::CanEndBadly(cell);
        return TellExpedition("strategic_resource_expedition_tooltip", cell,
                              GameContext::Current().GetExpeditionDuration())
               + (isRisky ? LM("strategic_resource_expedition_risk") : "");
    };
    // Unrest forbids an expedition, and a cell has only one under way at a time. The button stays
    // in sight meanwhile, since its visibility depends on explored deposits alone.
    const auto canSetOut = [](CellContext& cell) {
        return !cell.HasTask(UnrestTaskTemplate::TaskName)
               && !cell.HasTask(StrategicResourcesExpeditionTemplate::TaskName);
    };
    return {.Name = "ability_expedition_name",
            .DynamicText = text,
            .Condition = canSetOut,
            .VisibleCondition = [](CellContext& cell) { return !cell.ExploredStrategicResources().empty(); },
            .Effect = BeginExpeditionEffect()};
}

}

TaskTemplate ExploreStrategicResourceTaskTemplate::CreateTemplate()
{
    return TaskTemplate()
        .Name(TaskName)
        .Text(LM("explore_strategic_resource_text"))
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true, .TaskIconId = "icon_djed", .TaskBackgroundId = "work_green"})
        .ActivatedAbility(SearchButton())
        .ActivatedAbility(ExpeditionButton());
}

TaskTemplate FindStrategicResourceTaskTemplate::CreateTemplate()
{
    // The roll must be below the chance, so a roll of 20 fails at 20 percent. As the chance is not
    // capped here, a long search gets past every roll: at progress 17 it is 105, above the upper
    // bound of 101 given to Random.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](auto&, CellContext& cell) { return TellChanceToFind("find_strategic_resource_text", cell); })
        .AssignRule({.WorkerRequired = false})
        .WithParameters({.Endless = true,
                         .CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_wedjat_blue",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_exploring"})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = [](CellContext& cell) { return Global::Random(0, 101) < ChanceToFind(cell); },
                           .Effect = ActionOnResolveEffect(FindOneDeposit)});
}

void BeginExpeditionEffect::ResolveEffect()
{
    Events::StrategicResourcesExpedition::SendFirst(Cell());
}

void StrategicResourcesExpeditionTemplate::PutOn(CellContext& cell)
{
    const GameContext& game = GameContext::Current();
    const auto deposits = cell.ExploredStrategicResources();
    // Only the first explored deposit decides how the workers look. If there is none, or the game
    // does not know its name, the look set in CreateTemplate stays.
    const StrategicResource* resource =
        deposits.empty() ? nullptr : FindIn(game.StrategicResources, deposits.front()->Name());

    TaskTemplate::CreateTaskFrom<StrategicResourcesExpeditionTemplate>(cell, [&](CellTask& task) {
        // Duration and price are fixed on this task when it is created; the running task is not
        // asked for them again.
        task.Complexity = game.GetExpeditionDuration();
        // The minus turns the cost into a loss: a cost of 10 is entered as -10.
        task.Prices["food"] = -Events::StrategicResourcesExpedition::FoodCost();
        if (resource) {
            task.WorkerAnimationId = resource->WorkerAnimationId;
            task.WorkerBackgroundId = resource->WorkerBackgroundId;
        }
        // On this land type the land's background wins over the resource's, so this step must come
        // after the one above. The animation stays as it was.
        if (cell.LandTypeId() == Consts::LandType::VarnuSea)
            task.WorkerBackgroundId = cell.CellLandType().WorkerBackground;
    });
    cell.UpdateProductivity(); // they eat from the first turn on
}

TaskTemplate StrategicResourcesExpeditionTemplate::CreateTemplate()
{
    // Animation and background are fallbacks that PutOn may replace. The final event has the same
    // name as the task, so the two must be renamed together.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](CellTaskContext& task, CellContext& cell) {
            return TellExpedition("strategic_resource_expedition_progress", cell, task.TurnsLeft());
        })
        .WithParameters({.CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .FinalEventId = "StrategicResourcesExpedition",
                         .TaskIconId = "icon_legs",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = "work_man_exploring",
                         .WorkerBackgroundId = "district_pasture"})
        .Set(&CellTask::WorkerRequired, true)
        .Set(&CellTask::SourceTypeId, "workers");
}

ExpeditionTaskTemplate::ExpeditionTaskTemplate(const StrategicResource& resource)
    : _resourceId(resource.Id), _resourceName(resource.ToLocalizedNameContext())
{
}

const StrategicResource* ExpeditionTaskTemplate::Resource() const
{
    // Looked up by id at each call, which works for a restored task too. The result is null for an
    // unknown id; CanRestore tests for that, while CreateTemplate uses the result unchecked.
    return FindIn(GameContext::Current().StrategicResources, _resourceId);
}

TaskTemplate ExpeditionTaskTemplate::CreateTemplate()
{
    const auto withdraw = [kind = Shared(this)](CellContext& cell) { kind->WithdrawBonus(cell); };

    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([kind = Shared(this)](auto&, CellContext& cell) { return kind->Describe(cell); })
        .AssignRule()
        .WithParameters({.Endless = true,
                         .CancelableWhenEmpty = true,
                         .TaskEffect = true,
                         .TaskIconId = "icon_legs",
                         .TaskBackgroundId = "work_gold",
                         .WorkerAnimationId = Resource()->WorkerAnimationId,
                         .WorkerBackgroundId = Resource()->WorkerBackgroundId})
        .RemovedRule({.Effect = ActionOnResolveEffect(withdraw)});
}

std::string ExpeditionTaskTemplate::Describe(const CellContext& cell) const
{
    // Without the deposit there is nothing to reckon with, and the bare name of the task has to
    // do.
    const auto deposit = cell.GetTask(_resourceId);
    if (!deposit)
        return LM(TaskName);
    // Buff and level together scale the resource's bonus: a buff of 0.5 at level 2 shows it once
    // in full.
    const std::string bonus = Resource()->ToBonusText("+", deposit->ExpeditionBonusBuff * deposit->DevelopmentLevel, 0);
    // Turns a fraction into whole percent and rounds down, so 0.257 is told as 25.
    const int chance = MathUtility::Floor(100 * Global::GetExpeditionChance(cell, *deposit));
    return LM("task_expedition_text", Resource()->ToLocalizedNameContext(),
              LM("strategic_resource_active_bonus", bonus), LM("strategic_resource_expedition_cost", 1),
              LM("strategic_resource_expedition_chance", chance));
}

void ExpeditionTaskTemplate::WithdrawBonus(CellContext& cell) const
{
    const auto deposit = cell.GetTask(_resourceId);
    if (!deposit)
        return;
    // The share is reckoned from the buff and level of this moment, not remembered from an earlier
    // one. With a buff of 0.5, an amount of 4 and level 2, the productivity becomes the base less
    // 4.
    for (const auto& [resourceId, amount] : Resource()->Bonus) {
        CellResourceContext& yield = cell.Resource(resourceId);
        yield.SetProductivity(yield.BaseProductivity()
                              - deposit->ExpeditionBonusBuff * amount * deposit->DevelopmentLevel);
    }
}
