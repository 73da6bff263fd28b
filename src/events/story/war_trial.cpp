#include "events/story/war_trial.h"

#include "societies/society_context.h"
#include "world/task_names.h"

namespace Events {

bool WarTrial::IsTimeUp() const
{
    if (Duration >= 1)
        return false;
    const SocietyContext* enemy = SocietyContext::UpperVarnu();
    const auto attack = GC().GetCell(Consts::Cells::Capital).FindTask(TaskNames::UnderAttack);
    return !(enemy && IsOneOf(Consts::Cells::Capital, enemy->AttackedCells()) && attack && attack->TurnsLeft() > 0);
}

void WarTrial::AwaitBattle()
{
    // A battle that has come due is in the queue already, and a defence cannot be put off.
    After(0, [this] { WinUnopposed(); });
}

}

template const ClassInfo& ClassOf<Events::WarTrial>();
