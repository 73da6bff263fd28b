/*
 * Changes the decentralization count and derives from it the costs, chances and army buff, and
 * also works out what an expedition brings and how long it lasts. The benefits are not stored:
 * each getter asks Benefit, which reads the current count. Expedition results come from the
 * explored strategic resources of the target cell, scaled by its wadi and dried well tasks and by
 * a global modifier.
 */
#include "core/game_context.h"
#include "core/rules/global.h"
#include "core/base/math_utility.h"
#include "events/engine/globals.h"
#include "events/world/economy/decentralization.h"
#include "societies/society_context.h"
#include "tasks/framework/task_yield.h"
#include "tasks/land/hazards/thirst.h"
#include "tasks/land/places/waters.h"

namespace {

/// The share of decentralization that a benefit has, once the count reaches its threshold.
float Benefit(const ResourcesContext& resources, float threshold, float share)
{
    const ResourceContext& decentralization = resources["decentralization"];
    // Below the threshold, or while the resource is locked, the benefit is 0. From there it grows
    // with the whole count, not with the part above the threshold: 40 at a share of 0.2 gives 8.
    const bool isAtWork = decentralization.IsUnlocked() && decentralization.Count() >= threshold;
    return isAtWork ? decentralization.Count() * share : 0;
}

}

void GameContext::AddToDecentralization(float value)
{
    ResourceContext& decentralization = ResourcesContext["decentralization"];
    // Kept from before SetCount, because the test below needs the old value to notice the step
    // from under 1.
    const float before = decentralization.Count();
    // The count stays within 1 to 100: 95 plus 10 gives 100, and 3 minus 5 gives 1.
    decentralization.SetCount(std::clamp(before + value, 1.0f, 100.0f));

    if (decentralization.IsUnlocked() && before < 1 && before + value >= 1) {
        const auto event = GetEvent<Events::Decentralization>();
        event->ShowFreeExpedition();
        event->ShowArmyBuff();
    }
    for (const auto& cell : Varnu->GetAllCells()) {
        if (!cell->IsExplored() || !cell->HasSociety())
            continue;
        const SocietyContext* society = cell->SocietyContext();
        if (society && society->ControlType() != SocietyControlType::Independent)
            for (const auto& improvement : cell->StrategicImprovements())
                improvement->UpdateTooltip();
    }
}

float GameContext::GetImprovementCostFromDecentralization() const
{
    // With threshold 0 and share 1 this is the count itself, as long as the resource is unlocked.
    return Benefit(ResourcesContext, 0, 1);
}
float GameContext::GetFreeImprovementChanceFromDecentralization() const
{
    return Benefit(ResourcesContext, Events::Decentralization::FreeImprLevel, 0.2f);
}
float GameContext::GetFreeExpeditionChanceFromDecentralization() const
{
    return Benefit(ResourcesContext, Events::Decentralization::FreeExpeditionLevel, 0.2f);
}
float GameContext::GetArmyBuffFromDecentralization() const
{
    return Benefit(ResourcesContext, Events::Decentralization::ArmyBuffLevel, 0.5f);
}

OrderedMap<std::string, float> GameContext::GetResultForExpedition(const CellContext& target) const
{
    float bonus = 1;
    if (const auto wadi = target.FindTask(WadiTaskTemplate::TaskName))
        bonus = wadi->Task().ExpeditionBonusBuff;
    // Scales whatever the wadi has set, so both tasks can act on the same expedition.
    if (target.HasTask(DriedWellTaskTemplate::TaskName))
        bonus *= 1 - TaskYield::DriedWellDebuff / 100;

    OrderedMap<std::string, float> result;
    // Resources not yet explored, or missing from the table, bring nothing. Amounts of the same
    // resource add up over the tasks.
    for (const auto& task : target.AssignedTasks())
        if (task->Task().IsStrategicResource && task->Task().StrategicResourceExplored)
            if (const StrategicResource* resource = FindIn(StrategicResources, task->Task().StrategicResourceId))
                for (const ResourceAmount& amount : resource->Bonus)
                    result[amount.ResourceId] += amount.Amount;
    // An amount of 2 with a global modifier of 1 and a bonus of 1.5 becomes 45.
    for (auto& [id, amount] : result)
        amount = Global::GlobalsEvent().ExpeditionBonusModifier * 15 * bonus * amount;
    return result;
}

int GameContext::GetExpeditionDuration() const
{
    const auto buff = static_cast<float>(Global::GlobalsEvent().ExpeditionBuffFromTrial);
    // The buff is a percentage and part of a unit counts as a whole: with a buff of 10, a duration
    // of 15 would be 13.5 and so 14.
    return MathUtility::Ceiling((1 - buff * 0.01f) * Global::ExpeditionDuration);
}
