/*
 * Builds two rites of Seth against a neighbour. The scare runs beside an attack on the cell and
 * shares the list ScaredBySethCells with the code that fights battles: the cell is entered on
 * assignment and leaves the list through Lift. Authority is charged at the end, by Settle, and not
 * while the rite goes on. The curse has no set end; it presses on the population and wears down an
 * army on the city map until the society is gone.
 */
#include "societies/troubles/seth_powers.h"

#include "combat/combat_controller.h"
#include "core/base/random.h"
#include "events/engine/globals.h"
#include "societies/conquest/march.h"
#include "societies/society_context.h"
#include "tasks/task_kind.h"
#include "world/task_names.h"

template const ClassInfo& ClassOf<ScareEnemyWithSethTaskTemplate>();
template const ClassInfo& ClassOf<SethCurseTaskTemplate>();

namespace {

// The scare passes false because it runs for a set number of turns, the curse true.
TaskParameters Rite(bool isEndless)
{
    return {.Endless = isEndless,
            .CancelableWhenEmpty = true,
            .TaskEffect = true,
            .TaskIconId = "icon_set_animal",
            .TaskBackgroundId = "work_gold",
            .WorkerAnimationId = "work_man_worshiping"};
}

ResourceContext& Maat()
{
    return GameContext::Current().ResourcesContext[Consts::Resource::Authority];
}

}

// The scare

ScareEnemyWithSethTaskTemplate::ScareEnemyWithSethTaskTemplate(const SocietyContext& attacker,
                                                               std::string_view attackReason, const CellContext& cell)
    : SocietyKind(attacker, cell), _attackReason(attackReason)
{
    // Takes over the turns left to the attack, so that the rite lasts as long as the threat.
    if (const auto attack = cell.FindTask(TaskNames::UnderAttack))
        _duration = attack->TurnsLeft();
}

// A tenth of the worship price in authority, rounded up: 42 gives 5. Without a price in authority
// the scare is free. Seth has to be among the cults.
float ScareEnemyWithSethTaskTemplate::ScareCost()
{
    const CultContext& seth = *FindIn(GameContext::Current().Cults, Consts::Cults::Seth);
    const auto price = seth.Prices().find(Consts::Resource::Authority);
    return price == seth.Prices().end() ? 0 : MathUtility::Ceiling(seth.WorshipPrice(price->second) * 0.1f);
}

// Takes off both the task and the fright, and tells whether the cell was still on the list. Settle
// relies on that answer.
bool ScareEnemyWithSethTaskTemplate::Lift(CellContext& cell)
{
    cell.CancelTask(cell.FindTask(TaskName), false, true);
    return std::erase(Global::GlobalsEvent().ScaredBySethCells, cell.ID()) > 0;
}

// Charges only if the fright still stood, so a second call for the same cell costs nothing.
void ScareEnemyWithSethTaskTemplate::Settle(CellContext& cell)
{
    if (Lift(cell))
        Maat().Add(-ScareCost());
}

std::string ScareEnemyWithSethTaskTemplate::Description(const CellTaskContext& task) const
{
    // Filled in by GetPlayerArmy, so that call has to come before the flag is read for the note on
    // supply.
    bool isSupplyHard = false;
    const int ours = CombatController::GetPlayerArmy(false, _attackReason, &Cell(), isSupplyHard);
    return LM("ability_scare_seth_society_active_text", ours,
              Neighbour().GetAttackArmyCount(false, _attackReason, Cell()), ScareCost(),
              Global::GetTurnsLeftString(task))
           + (isSupplyHard ? AttackSocietyEffect::GetSupplyComplexityText(Cell()) : "");
}

TaskTemplate ScareEnemyWithSethTaskTemplate::CreateTemplate()
{
    // The fright outlasts the task: the battle is fought when both have left the cell.
    const auto frighten = [](CellContext& cell) { AddUniq(Global::GlobalsEvent().ScaredBySethCells, cell.ID()); };
    // There are two ways out, both tested turn by turn. Once the attack has left the cell, Settle
    // ends the scare and charges for it; if authority no longer covers the cost, Lift ends it
    // without a charge.
    return TaskTemplate()
        .Name(TaskName)
        .Complexity(_duration)
        .DynamicText([kind = Shared(this)](CellTaskContext& task, CellContext&) { return kind->Description(task); })
        .WithParameters(Rite(false))
        .AssignRule({.WorkerRequired = false})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnAssign(), .Effect = ActionOnResolveEffect(frighten)})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = TargetSelector::NoTask(std::string(TaskNames::UnderAttack)),
                           .Effect = ActionOnResolveEffect(Settle)})
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredEveryTurn(),
             .Condition =
                 [](CellContext&) { return !GameContext::Current().ResourcesContext.CanPay("authority", ScareCost()); },
             .Effect = ActionOnResolveEffect(Lift)});
}

// The curse

SethCurseTaskTemplate::SethCurseTaskTemplate(const SocietyContext& society, const CellContext& cell)
    : SocietyKind(society, cell), _modifyCellPopulation(!cell.CityCell())
{
}

// Gives an empty text when the cell has no society, since there is no name to show.
std::string SethCurseTaskTemplate::GetDescription(bool active, const CellContext& cell)
{
    if (!cell.HasSociety())
        return {};
    return LM(active ? "ability_seth_curse_society_active_name" : "ability_seth_curse_society_name",
              cell.SocietyContext()->GetCultName(true, CultNameContext::Map), CurseValue,
              cell.CityCell() ? "<icon=varnuian/>" : "<icon=population/>");
}

// Takes one from the army on the city map but leaves the last: 3 becomes 2, then 1, and stays
// there.
void SethCurseTaskTemplate::RemoveWarrion() const
{
    if (SocietyContext& society = Neighbour(); society.IsOnCityMap() && society.Army() > 1)
        society.SetArmy(society.Army() - 1);
}

TaskTemplate SethCurseTaskTemplate::CreateTemplate()
{
    // The rite is endless, so the check for a lost society is what takes it off here.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText([](CellTaskContext&, CellContext& cell) { return GetDescription(true, cell); })
        .WithParameters(Rite(true))
        .AssignRule({.WorkerRequired = false})
        .ModifySocietyPopulation(-CurseValue, _modifyCellPopulation)
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredEveryTurn(),
             .Condition = &CellContext::HasSociety,
             .Effect = ActionOnResolveEffect([kind = Shared(this)](CellContext&) { kind->RemoveWarrion(); })})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = HasNoSociety,
                           .Effect = RemoveTaskEffect(std::string(TaskName))});
}
