/*
 * Counts families towards the assimilation quest and words the tooltip lines that promise them.
 * The per-turn bonuses pass through one filter that turns them to zero while the event
 * CultureUnion is active; the amount for a whole people bypasses it. Effects and texts alike come
 * to nothing unless the quest runs.
 */
#include "societies/diplomacy/assimilation.h"

#include "events/engine/game_event_controller.h"
#include "events/story/quests/quest_assimilation.h"
#include "tasks/task_kind.h"

namespace {

/// While the neighbours unite in their own culture, nobody settles among us.
int UnlessTheyUnite(int bonus)
{
    return GameEventController::Instance().IsEventActive("CultureUnion") ? 0 : bonus;
}

}

bool Assimilation::IsRunning()
{
    return GameEventController::Instance().IsEventActive("QuestAssimilation");
}

int Assimilation::FromRelationImprovementBonus()
{
    return UnlessTheyUnite(FromGifts);
}

int Assimilation::FromTradeBonus()
{
    return UnlessTheyUnite(FromTrade);
}

std::string Assimilation::PerTurnText(int bonus, const CellContext& cell)
{
    const int families = bonus * cell.WorkersCount();
    return IsRunning() && families > 0 ? LM("quest_assimilation_relation_improvement_bonus", families) : "";
}

std::string Assimilation::WholePeopleText()
{
    return IsRunning() ? LM("quest_assimilation_subjugation_bonus", FromWholePeople) : "";
}

ChangeAssimilationAmount ChangeAssimilationAmount::ForWholePeople()
{
    return {[] { return Assimilation::FromWholePeople; }, false};
}

void ChangeAssimilationAmount::ResolveEffect()
{
    // Gifts with three workers count 20 * 3 = 60; a whole people counts 100, however many work
    // there.
    if (const auto quest = Events::QuestAssimilation::Running(); quest && _amount)
        quest->Assimilate((_multiplyWorkers ? Cell().WorkersCount() : 1) * _amount());
}
