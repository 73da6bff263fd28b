/*
 * Finds or founds the upper people and changes its army. No state is stored here: each call asks
 * SocietyContext::UpperVarnu again, so the people may vanish between calls, and Amount then gives
 * 0 while Add does nothing.
 */
#include "events/story/civil_war/separatists.h"

#include "core/base/consts.h"
#include "core/game_context.h"
#include "societies/society_controller.h"
#include "societies/troubles/cell_states.h"

SocietyContext* Separatists::Rise()
{
    constexpr float Goodwill = 60;
    SocietyContext* society = SocietyContext::UpperVarnu();
    if (!society) {
        SocietyController& societies = SocietyController::Instance();
        CellContext& seat = GameContext::Current().GetCell(Consts::Cells::Hierakonpolis);
        // Whoever holds the seat must go first, as the new people is founded on that same cell.
        societies.RemoveSociety(seat);
        society = societies.CreateSocietyAtVarnuMap(seat.ID(), SocietyContext::UpperVarnuCult);
    }
    // Founding can fail. A people that was already there has its goodwill set to 60 as well.
    if (society)
        society->PlayerRelationship().SetLevelSilent(Goodwill);
    return society;
}

int Separatists::Amount()
{
    const SocietyContext* society = SocietyContext::UpperVarnu();
    return society ? society->Army() : 0;
}

void Separatists::Add(int amount)
{
    if (SocietyContext* society = SocietyContext::UpperVarnu()) {
        society->SetArmy(society->Army() + amount);
        society->NotifySocietyTasks(); // too few to march turn back now, and not at the next load
    }
}

void Separatists::CancelTasks(bool removeWorkers)
{
    for (CellContext* cell : GameContext::Current().Varnu->CellsWithTask(SeparatismTaskTemplate::TaskName))
        cell->CancelTask(cell->FindTask(SeparatismTaskTemplate::TaskName), removeWorkers, true);
}
