/*
 * Computes culture, upgrade costs, expedition chances and development costs by short formulas;
 * IncrementUpgradeEventCost and AddAbsoluteBonusFromTech also write their result into the game.
 */
#include "core/rules/global.h"
#include "core/base/math_utility.h"
#include "events/progress/technologies/endless_upgrade.h"

void Global::AddAbsoluteBonusFromTech(const GameEvent& event, Text resourceId, float value)
{
    const auto line = SourceContext::Create(event, "techs");
    GameContext::Current().ResourcesContext[resourceId].AddSource(line);
    line->SetProduction(value);
}

int Global::GetCultureBonusByTurn()
{
    const GameContext& game = GameContext::Current();
    // The factor stays 1 up to turn 50 and grows from there: on turn 100 it is 2, so 1500 people
    // give 3000, of which GetCultureProductionByTurn makes 60.
    const float perHead = std::max(static_cast<float>(game.Turn()) * 0.02f, 1.0f);
    return MathUtility::Ceiling(perHead * static_cast<float>(game.Population()));
}

int Global::GetCultureProductionByTurn()
{
    return MathUtility::Ceiling(static_cast<float>(GetCultureBonusByTurn()) * 0.02f);
}

void Global::IncrementUpgradeEventCost(Text sourceEventId)
{
    constexpr float Self = 1 + SelfUpgradeEventCostIncrement / 100.0f,
                    Others = 1 + OthersUpgradeEventCostIncrement / 100.0f;
    // Ids without an EndlessUpgrade behind them are passed over. The fraction is cut at each raise
    // and does not add up over several.
    const auto raise = [](Text eventId, float factor) {
        if (const auto upgrade =
                std::dynamic_pointer_cast<Events::EndlessUpgrade>(GameContext::Current().FindEvent(eventId)))
            upgrade->Cost = MathUtility::Floor(static_cast<float>(upgrade->Cost) * factor);
    };
    raise(sourceEventId, Self);
    // The source has had its own raise above and must not get a second one.
    for (const Text eventId : UpgradeEvents)
        if (eventId != sourceEventId)
            raise(eventId, Others);
}

float Global::GetExpeditionChance(const CellContext& cell, const CellTask& task)
{
    // With 2 workers, threat 3 and a modifier of 1.1: 1.0 * 0.7 + 0.1 = 0.8. A modifier of 1
    // changes nothing, and the result is not held below 1.
    return (0.9f + 0.05f * static_cast<float>(cell.WorkersCount()))
               * (1 - 0.1f * static_cast<float>(cell.ThreatLevel()))
           + (task.ExpeditionModifier - 1);
}

float Global::GetResourceDevelopmentCost(const CellTask& task)
{
    return static_cast<float>(task.DevelopmentLevel) * 5;
}
