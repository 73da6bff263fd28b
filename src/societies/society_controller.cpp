#include "societies/society_controller.h"

#include "core/game_context.h"

// As long as the player has no neighbours, nobody grows and nobody takes a share.

void SocietyController::Turn()
{
}

float SocietyController::GetSocietyTaxesModifier(const CellContext&) const
{
    return 1;
}

void SocietyController::UpdateAllSocietiesCells()
{
    const GameContext& game = GameContext::Current();
    for (const auto& map : {game.Varnu, game.City})
        for (const auto& cell : map->GetAllCells())
            if (cell->IsExplored() && (cell->HasSociety() || cell->IsCellAttacked()))
                cell->NotifySubscribers();
}

void SocietyController::NotifyTask(CellTaskContext&)
{
}
