/*
 * Sends the upper land's army against one region, provided both exist and no attack is under way
 * there.
 */
#include "events/story/upper_varnu_attack.h"

#include "events/engine/event.h"
#include "societies/society_context.h"
#include "world/task_names.h"

namespace Events {

void UpperVarnuAttack::MarchOn(std::string_view cellId, March march)
{
    const SocietyContext* upperVarnu = SocietyContext::UpperVarnu();
    const CellContext* cell = GC().FindCell(cellId);
    if (!upperVarnu || !cell || cell->HasTask(TaskNames::UnderAttack))
        return;
    // SetOut is given neither attacker nor target, so both fields must be filled first.
    AttackingSocietyId = upperVarnu->SocietyId();
    TargetCellId = cell->ID();
    march.IsIconOfTheCell = false;
    SetOut(march);
}

}

template const ClassInfo& ClassOf<Events::UpperVarnuAttack>();
