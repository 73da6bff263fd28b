#pragma once

#include "societies/society_context.h"

class CellTaskContext;

/// The one service over all neighbouring peoples.
class SocietyController : public SessionPart<SocietyController> {
public:
    /// Every society but the player's grows, arms and works.
    void Turn();

    /// The share of a cell's output that reaches the player.
    float GetSocietyTaxesModifier(const CellContext& cell) const;
    /// Every explored cell with a society or under attack notifies.
    void UpdateAllSocietiesCells();
    /// Fires what a task does when the society of its cell has changed.
    void NotifyTask(CellTaskContext& task);
};
