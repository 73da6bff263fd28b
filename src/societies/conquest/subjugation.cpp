/*
 * Describes a war of subjugation and applies its result. The march and the battle come from
 * MarchKind, which calls Outcome for the callback that leads to OnSubjugationComplete. A victory
 * changes the society's control type and leaves its cells in its hands.
 */
#include "societies/conquest/subjugation.h"

#include "societies/diplomacy/assimilation.h"
#include "societies/society_controller.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<SubjugationSocietyTaskTemplate>();

std::string SubjugationSocietyTaskTemplate::GetTaskDescription(const SocietyContext& society, bool active,
                                                               int turnsLeft, const CellContext& cell)
{
    // The dues are stored as a share and multiplied by 100 for display, so 0.2 would read as 20.
    return LM(active ? "ability_raid_subjugation_active_name" : "ability_raid_subjugation_name",
              society.GetCultName(true, CultNameContext::Map), "",
              AttackSocietyEffect::GetBattleSidesAmountText(society, Consts::SocietyAttackType::Subjugation, cell),
              LM("ability_raid_subjugation_result", SocietyController::DependentSocietyDues * 100,
                 Assimilation::WholePeopleText()),
              LM("ability_raid_subjugation_result_relationship"), "", TurnsText(active, turnsLeft));
}

MarchKind::Order SubjugationSocietyTaskTemplate::Orders() const
{
    return {TaskName, "icon_weapons", Consts::SocietyAttackType::Subjugation};
}

std::string SubjugationSocietyTaskTemplate::Description(int turnsLeft) const
{
    return GetTaskDescription(Neighbour(), true, turnsLeft, Cell());
}

CombatCallback SubjugationSocietyTaskTemplate::Outcome()
{
    return [kind = Shared(this)](CombatResult result) { kind->OnSubjugationComplete(result); };
}

void SubjugationSocietyTaskTemplate::OnSubjugationComplete(CombatResult result) const
{
    if (result == CombatResult::PlayerRetreatBeforeBattle)
        return;
    // The cell may have passed to others since the march began. Then nobody is subjugated, and a
    // victory only offends whoever holds the cell now.
    if (result == CombatResult::PlayerWin && Cell().SocietyId() == _societyId) {
        SocietyContext& society = Neighbour();
        society.SetControlType(SocietyControlType::Dependent);
        SocietyController::Instance().RemoveSocietyFromUnion(society);
        Events::CellSource::Resolve(Cell(), ChangeAssimilationAmount::ForWholePeople());
        society.ExploreAllCells(false);
    }
    // Reached after victory and defeat alike; only the retreat above avoids it.
    OffendOwner(RelationLost);
}
