#include "combat/combat_controller.h"

#include "core/game_context.h"
#include "societies/society_context.h"

float CombatController::GetTotalFortressBonus()
{
    float loss = 0;
    for (const auto& cell : GameContext::Current().Varnu->GetAllCells()) {
        const SocietyContext* society = cell->HasSociety() ? cell->SocietyContext() : nullptr;
        if (society && society->ControlType() == SocietyControlType::Controlled)
            loss += 1 - cell->BonusFromFortress();
    }
    return std::max(1 - loss, 0.0f);
}
