#pragma once

#include "view/workers/worker_2d_view.h"

#include <optional>

class CellContext;

/// Who is seen on a cell, and at what work.
struct CellFigures {
    /// One of the player's people, as he works here or would.
    static Figure Worker(const CellContext& cell);
    /// The cell's own people, its attackers or its mummies.
    static std::optional<Figure> Npc(const CellContext& cell);
    /// The peoples of the land map show only while there is fighting.
    static bool IsNpcCardsHidden(const CellContext& cell);
};
