#include "societies/diplomacy/assimilation.h"

#include "events/engine/game_event_controller.h"
#include "tasks/task_kind.h"

namespace {

constexpr auto AssimilationQuest = "QuestAssimilation";

/// While the neighbours unite in their own culture, nobody settles among us.
int UnlessTheyUnite(int bonus)
{
    return GameEventController::Instance().IsEventActive("CultureUnion") ? 0 : bonus;
}

}

bool Assimilation::IsRunning()
{
    return GameEventController::Instance().IsEventActive(AssimilationQuest);
}

int Assimilation::FromRelationImprovementBonus()
{
    return UnlessTheyUnite(20);
}

int Assimilation::FromTradeBonus()
{
    return UnlessTheyUnite(5);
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
    if (!Assimilation::IsRunning() || !_amount)
        return;
    const auto quest = GameContext::Current().FindEvent(AssimilationQuest);
    const int times = _multiplyWorkers ? Cell().WorkersCount() : 1;
    quest->Set("AssimilatedAmount", quest->Get<int>("AssimilatedAmount") + times * _amount());
    quest->Update();
}
