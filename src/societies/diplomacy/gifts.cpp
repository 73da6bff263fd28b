/*
 * Spends luxury turn by turn to raise a society's goodwill, and counts the workers towards the
 * assimilation quest on the way. The price is settled when the task is created, while the gain in
 * goodwill is worked out again whenever it is needed. The order of the abilities carries the
 * logic: first the reasons to end, then the gains that depend on payment, and last the reset of
 * the shortage flag.
 */
#include "societies/diplomacy/gifts.h"

#include "societies/diplomacy/assimilation.h"
#include "societies/diplomacy/envoys.h"
#include "societies/diplomacy/society_effects.h"
#include "societies/diplomacy/society_menu.h"
#include "societies/society_context.h"
#include "societies/troubles/cell_states.h"
#include "tasks/task_kind.h"

template const ClassInfo& ClassOf<ImproveRelationWithSocietyTaskTemplate>();

float ImproveRelationWithSocietyTaskTemplate::GetLuxuryCost(const SocietyContext& society, const CellContext& cell)
{
    // On the city map 30 people cost 30 * 0.4 = 12; elsewhere a threat level of 3 costs 3 * 2 + 4
    // = 10. The minimum below applies to both.
    const float cost = society.IsOnCityMap() ? society.Population() * 0.4f : cell.ThreatLevel() * 2 + 4;
    return std::max(cost, SocietyContext::MinimalDiplomacyLuxuryCost);
}

std::string ImproveRelationWithSocietyTaskTemplate::GetImprovementCostText(const SocietyContext& society,
                                                                           const CellContext& cell)
{
    return Global::GetExpensesPerTurnString(GetLuxuryCost(society, cell), Consts::Resource::Luxury);
}

float ImproveRelationWithSocietyTaskTemplate::GetRelationImprovementValue(const CellContext& cell,
                                                                          const SocietyContext& society)
{
    // The base of 3 is first adjusted for the society, and the result then goes through the wander
    // rule for the cell. Description and effect both call this method, so the text promises what
    // the turn brings.
    return RuleWanderTask::Apply(
        CreateSocietyTaskTemplate::GetModifiedRelationImprovement(RelationPerTurnBonus, society), cell);
}

std::string ImproveRelationWithSocietyTaskTemplate::Description(const CellTaskContext& task) const
{
    // The expense comes from the task itself and not from GetLuxuryCost, which may give another
    // figure by now.
    return LM("task_improve_society_relation_name", ShortName(),
              CreateSocietyTaskTemplate::GetRelationGrowString(GetRelationImprovementValue(Cell(), Neighbour())),
              Assimilation::PerTurnText(Assimilation::FromRelationImprovementBonus(), Cell()),
              Global::GetExpensesPerTurnString(Envoys::AgreedCost(task), Consts::Resource::Luxury));
}

TaskTemplate ImproveRelationWithSocietyTaskTemplate::CreateTemplate()
{
    const auto kind = Shared(this);
    const auto arePaid = [](CellContext& cell) { return Envoys::ArePaid(cell, TaskName); };
    const AddRelationshipEffect winGoodwill(
        [kind](CellContext& cell) { return GetRelationImprovementValue(cell, kind->Neighbour()); });
    // The function is passed, not its result, so a union that begins or ends during the task
    // changes the next count. The effect is used twice below: on paid turns, and together with the
    // removal of the task once goodwill reaches 100.
    const ChangeAssimilationAmount winFamilies(Assimilation::FromRelationImprovementBonus, true);

    return TaskTemplate()
        .Name(TaskName)
        .DynamicText(
            [kind](CellTaskContext& task, CellContext&) { return kind->Description(task) + Envoys::ShortageText(); })
        .WithParameters(Envoys::Parameters("icon_offering", "work_blue"))
        .AssignRule()
        .ModifySocietyPopulation(2, false)
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = HasNoSociety,
                           .Effect = RemoveTaskEffect(std::string(TaskName))})
        // The last turn ends the task before it gets to its families.
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = [kind](CellContext&) { return kind->Goodwill() >= BestGoodwill; },
                           .Effect = CompoundEffect({winFamilies, RemoveTaskEffect(std::string(TaskName), {}, true)})})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(), .Condition = arePaid, .Effect = winGoodwill})
        .TriggeredAbility(Envoys::WarnOfShortage())
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(), .Condition = arePaid, .Effect = winFamilies})
        .TriggeredAbility(Envoys::ForgetShortage(TaskName));
}
