#pragma once

#include "core/game_context.h"
#include "societies/society_context.h"

/// The regions of the land map whose people are the player's tributaries or subjects.
inline std::vector<CellContext*> HeldRegions()
{
    return GameContext::Current().Varnu->CellsWhere([](const CellContext& cell) {
        const SocietyContext* society = SocietyContext::Of(cell);
        return society && !society->IsIndependent();
    });
}
