/*
 * Runs two raids that belong to story events. In both, CanWeStart checks that the story event is
 * active and stores the target cell, and Begin then passes the turns, the outcome and the texts to
 * SetOut, so Begin relies on CanWeStart having succeeded. Weakening picks its own cell on the city
 * map and remembers it in the globals, while RuinousRaid takes the cell it is run for and an
 * attacker set from outside.
 */
#include "combat/wars/story_raids.h"

#include "core/base/log.h"
#include "events/engine/event.h"
#include "societies/society_context.h"

template const ClassInfo& ClassOf<Events::Weakening>();
template const ClassInfo& ClassOf<Events::RuinousRaid>();

namespace Events {

namespace {

constexpr int StoryRaidTurns = 2;
// Kept apart because SetOut takes the description and the losses separately, while Threat joins
// them.
constexpr auto WeakeningText = "task_cell_under_society_attack_raid_weakening_text",
               WeakeningLosses = "task_cell_under_society_attack_raid_weakening_losts";

/// Also when they have left the map.
const SocietyContext* NarmersPeople()
{
    if (const SocietyContext* living = SocietyContext::UpperVarnu())
        return living;
    // Reached only when no living society was found. A removed one is recognised by its
    // OriginCultId.
    for (const auto& [id, removed] : GameContext::Current().RemovedSocieties)
        if (removed->OriginCultId() == SocietyContext::UpperVarnuCult)
            return removed.get();
    return nullptr;
}

std::string RuinousRaidLosses()
{
    return LM("task_cell_under_society_attack_raid_text", AiAbilities::GetRuinousRaidResourcesLost());
}

}

SocietyContext* Weakening::Attacker() const
{
    return GC().FindSociety(UpperVarnuSocietyId);
}

std::string_view Weakening::AttackReason() const
{
    return Consts::SocietyAttackType::NarmerWeakening;
}

std::string Weakening::Threat(const SocietyContext&) const
{
    return LM(WeakeningText) + LM(WeakeningLosses);
}

bool Weakening::CanWeStart()
{
    if (!GameEventController::Instance().IsEventActive("VarnuUnionTrial"))
        return false;
    const SocietyContext* narmer = NarmersPeople();
    if (!narmer)
        return Refuse(LogError, "Failed to find UpperVarnuSociety");
    // Attacker finds the society through this id, so it has to be stored before Begin runs.
    UpperVarnuSocietyId = narmer->SocietyId();

    // An improvement doubles the weight: an improved cell of weight 5 counts as 10 and beats a
    // bare one of 8.
    const auto weight = [](const CellContext* cell) {
        return SocietyContext::WeightCell(*cell) * (cell->HasAnyImprovement() ? 2 : 1);
    };
    const CellContext* best = nullptr;
    // Cells held by a society or already chosen by an earlier raid are passed over. On equal
    // weight the later cell wins. Once no cell is left, the raid refuses to start.
    for (const CellContext* cell : GC().City->CellsWhere(SocietyContext::CellCanBeAttacked))
        if (!cell->HasSociety() && !IsOneOf(cell->ID(), Global::GlobalsEvent().NarmerWeakeningCells)
            && (!best || weight(cell) >= weight(best)))
            best = cell;
    if (!best)
        return Refuse(LogError, "No cell to attack");
    TargetCellId = best->ID();
    return true;
}

void Weakening::Begin()
{
    // Noted at the start and not on success, so a raid that is beaten off also uses up its cell.
    Global::GlobalsEvent().NarmerWeakeningCells.push_back(TargetCellId);
    // The army is redrawn before the raid sets out.
    Attacker()->RandomizeArmy();
    SetOut({.Turns = StoryRaidTurns,
            .Outcome = AiAbilities::SocietyRaidWeakeningPlayer,
            .IfLost = LM(WeakeningLosses),
            .Description = LM(WeakeningText),
            .IsIconOfTheCell = false});
}

std::string_view RuinousRaid::AttackReason() const
{
    return Consts::SocietyAttackType::RuinousRaid;
}

std::string RuinousRaid::Threat(const SocietyContext& raider) const
{
    return RaidThreat(raider, RuinousRaidLosses());
}

bool RuinousRaid::CanWeStart()
{
    if (!GameEventController::Instance().IsEventActive("FirstIntermediatePeriod"))
        return false;
    // AttackingSocietyId must be filled in before the start is tried; an empty one is logged as an
    // error.
    if (AttackingSocietyId.empty())
        return Refuse(LogError, "Society to attack not set");
    if (!CurrentCell())
        return Refuse(LogError, "No cells to attack");
    TargetCellId = CurrentCellId();
    return true;
}

void RuinousRaid::Begin()
{
    // Stays at zero if the raid is called off, since SetOut is then skipped. The question is asked
    // for the ordinary Raid type, so what calls off common raids stops this one too.
    Duration = 0;
    if (!IsCalledOff(Consts::SocietyAttackType::Raid))
        SetOut({.Turns = StoryRaidTurns,
                .Outcome = AiAbilities::SocietyRuinousRaidPlayer,
                .IfLost = RuinousRaidLosses(),
                .Description = RaidDescription(*Attacker())});
}

// Takes the icon down, as there is no society left for its dialog to tell of.
void RuinousRaid::OnNothingToShow()
{
    UI().DeleteEffect();
    LogError("RuinousRaid. ShowDialog: society is missing.");
}

}
