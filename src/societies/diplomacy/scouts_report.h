#pragma once

#include "tasks/framework/effect.h"

/// Shows what the scouts know of the society of the cell.
class ExploreSocietyEffect : public Effect {
protected:
    void ResolveEffect() override;
};
