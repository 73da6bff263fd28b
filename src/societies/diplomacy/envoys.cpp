/*
 * Gives the luxury-paid tasks their common parts: placing a task with its price, reading that
 * price back and dealing with turns that lack luxury. The flag NotEnoughMinerals on the task links
 * them: ArePaid reads it and ForgetShortage clears it. ForgetShortage therefore has to come after
 * the abilities that ask ArePaid, or they would take an unpaid turn for a paid one.
 */
#include "societies/diplomacy/envoys.h"

#include "events/engine/game_event.h"
#include "societies/society_controller.h"
#include "tasks/task_kind.h"

void Envoys::Send(std::shared_ptr<TaskTemplateSource> kind, CellContext& cell, float luxuryCost)
{
    TaskTemplate::CreateTaskFrom(std::move(kind), cell, [&](CellTask& task) {
        task.SourceTypeId = "diplomacy";
        // Prices hold expenses as negative numbers: a cost of 8 is stored as -8, and AgreedCost
        // turns the sign back.
        task.Prices[Consts::Resource::Luxury] = -luxuryCost;
    });
}

float Envoys::AgreedCost(const CellTaskContext& task)
{
    const auto price = task.Task().Prices.find(Consts::Resource::Luxury);
    return price == task.Task().Prices.end() ? 0 : -price->second;
}

TaskParameters Envoys::Parameters(std::string iconId, std::string backgroundId)
{
    return {.Endless = true,
            .CancelableWhenEmpty = true,
            .TaskEffect = true,
            .TaskIconId = std::move(iconId),
            .TaskBackgroundId = std::move(backgroundId),
            .WorkerAnimationId = "work_man_negotiation"};
}

float Envoys::UnionFactor(const SocietyContext& society)
{
    if (!society.EnemyUnion())
        return 1;
    // Where others would win 40, the leader of the union yields 10 and its other members 20.
    return &society == SocietyController::Instance().GetEnemyUnionLeader() ? 0.25f : 0.5f;
}

bool Envoys::ArePaid(const CellContext& cell, std::string_view taskName)
{
    const auto task = cell.GetTask(taskName);
    return task && !task->NotEnoughMinerals;
}

TriggeredAbilityParameters Envoys::WarnOfShortage()
{
    // With 5 in stock and a production of -6 the sum is -1 and the warning goes out; a sum of
    // exactly 0 still pays for the turn.
    const auto runsShort = [](CellContext&) {
        const ResourceContext& luxury = GameContext::Current().ResourcesContext[Consts::Resource::Luxury];
        // Once it is spent, the realm has an icon that says so.
        return luxury.Count() + luxury.Production() < 0
               && !GameContext::Current().FindEvent("LackOfLuxury")->Get<bool>("_activated");
    };
    return {.TimingRule = DefaultExpiredEveryTurn(), .Condition = runsShort, .Effect = [] {
                return SendNotificationEffect(LM("lack_of_luxury_title"), "icon_luxury", "menu_red");
            }};
}

std::string Envoys::ShortageText()
{
    return GameContext::Current().ResourcesContext[Consts::Resource::Luxury].StoppedWorksText();
}

TriggeredAbilityParameters Envoys::ForgetShortage(std::string_view taskName)
{
    // The closure keeps a view of the name, not a copy, so the text must outlive the ability, as
    // the constant TaskName does.
    const auto forget = [taskName](CellContext& cell) { cell.GetTask(taskName)->NotEnoughMinerals = false; };
    return {.TimingRule = DefaultExpiredEveryTurn(), .Effect = ActionOnResolveEffect(forget)};
}
