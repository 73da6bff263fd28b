/*
 * Runs the talks in which a people of the best goodwill is asked, by a roll on each paid turn, to
 * join the player or to accept protection. The base class supplies the cost, the chance and the
 * roll, while each kind of talks brings its own best chance, its running total and the effect of
 * consent. CreateTemplate ties these to the turn and to changes of the source, with lambdas that
 * work on one shared kind object, so the total raised by a roll is the one the task's text shows.
 * Falling goodwill breaks off either kind, and so does reaching the control type it aims at.
 */
#include "societies/diplomacy/talks.h"

#include "events/societies/neighbours/allegiance.h"
#include "societies/diplomacy/assimilation.h"
#include "societies/diplomacy/envoys.h"
#include "societies/diplomacy/society_effects.h"
#include "societies/society_context.h"
#include "tasks/task_kind.h"

// Explicit instantiation makes this translation unit emit the ClassOf definitions for the three
// kinds.
template const ClassInfo& ClassOf<TalksKind>();
template const ClassInfo& ClassOf<JoinSocietyTaskTemplate>();
template const ClassInfo& ClassOf<PatronizeSocietyTaskTemplate>();

namespace {

// Serves both the offer and the running task. The callers differ in the cost they pass: the offer
// computes it now, the running task passes what was agreed.
std::string ProtectionTerms(float possibility, float luxuryCost, float increment)
{
    return LM("ability_patronize_society_probability_cost", possibility, MathUtility::ToShortText(luxuryCost),
              MathUtility::ToShortText(increment));
}

}

float TalksKind::GetLuxuryCost(const SocietyContext& society, const CellContext& cell)
{
    // On the city map the price follows the size of the people: 50 heads cost 10 luxury. Elsewhere
    // it follows the threat level, so a level of 3 costs 7. The minimum below keeps a tiny or
    // empty people from negotiating for nothing.
    const float cost = society.IsOnCityMap() ? society.Population() * 0.2f : cell.ThreatLevel() + 4;
    return std::max(cost, SocietyContext::MinimalDiplomacyLuxuryCost);
}

std::string TalksKind::GetExtraEffect()
{
    return Assimilation::WholePeopleText();
}

float TalksKind::Possibility(float best, const SocietyContext& society, const CellContext& cell)
{
    const float factor = Envoys::UnionFactor(society);
    // Away from the city map distance in numbers of people plays no part: with a best chance of 20
    // and a threat level of 5, an unhindered player starts at 15 percent.
    if (!society.IsOnCityMap())
        return factor * (best - cell.ThreatLevel());
    // A curse can leave a people without anybody to count.
    return std::min(factor * best * GameContext::Current().Population() / std::max(society.Population(), 1), best);
}

bool TalksKind::Try(std::string_view taskName, float possibility, float& added, float increment) const
{
    // An unpaid turn costs the roll and the growth alike, but the total gathered so far is kept.
    if (!Envoys::ArePaid(Cell(), taskName))
        return false;
    // The roll comes before the growth, so the first try uses the bare chance: with 20 and an
    // increment of 2 the tries stand at 20, 22, 24. The method is const yet changes the caller's
    // total through the reference.
    const bool agree = possibility + added > Global::Random(0, 100);
    added += increment;
    return agree;
}

// Union

JoinSocietyTaskTemplate::JoinSocietyTaskTemplate(const SocietyContext& society, const CellContext& cell)
    : TalksKind(society, cell), _joinPossibilityIncrement(GetJoinPossibilityIncrement(society, cell))
{
}

float JoinSocietyTaskTemplate::GetJoinPossibility(const SocietyContext& society, const CellContext& cell)
{
    return Possibility(20, society, cell);
}

float JoinSocietyTaskTemplate::GetJoinPossibilityIncrement(const SocietyContext& society, const CellContext& cell)
{
    // A tenth of the starting chance, so 20 percent grows by 2 points a try. The constructor
    // stores the result, which makes the growth linear, while the base chance is computed anew
    // each turn.
    return GetJoinPossibility(society, cell) * GrowthPerTry;
}

std::string JoinSocietyTaskTemplate::GetJoinCostText(const SocietyContext& society, const CellContext& cell)
{
    return Global::GetExpensesPerTurnString(GetLuxuryCost(society, cell), Consts::Resource::Luxury);
}

std::string JoinSocietyTaskTemplate::Description(const CellTaskContext& task) const
{
    // The chance shown is today's base plus the gathered total, but the cost is the one agreed for
    // this task, not a fresh GetLuxuryCost.
    return LM("ability_join_society_active_name", FullName(),
              GetJoinPossibility(Neighbour(), Cell()) + _joinPossibilityIncrementTotal,
              GetExtraEffect() + Global::GetExpensesPerTurnString(Envoys::AgreedCost(task), Consts::Resource::Luxury),
              MathUtility::ToShortText(_joinPossibilityIncrement));
}

TaskTemplate JoinSocietyTaskTemplate::CreateTemplate()
{
    const auto kind = Shared(this);
    const auto isOver = [kind](CellContext&) {
        return kind->Goodwill() < BestGoodwill || kind->Is(SocietyControlType::Controlled);
    };
    // This condition has side effects: each evaluation rolls and raises the total. It belongs on
    // the per-turn rule alone, since asking it elsewhere would grant extra tries.
    const auto theyAgree = [kind](CellContext& cell) {
        return kind->Try(TaskName, GetJoinPossibility(kind->Neighbour(), cell), kind->_joinPossibilityIncrementTotal,
                         kind->_joinPossibilityIncrement);
    };

    // Union and the assimilation of the whole people share one compound effect, so both hang on
    // the same successful roll.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText(
            [kind](CellTaskContext& task, CellContext&) { return kind->Description(task) + Envoys::ShortageText(); })
        .WithParameters(Envoys::Parameters("icon_regalia", "work_gold"))
        .AssignRule()
        .ModifySocietyPopulation(1, false)
        .TriggeredAbility(
            {.TimingRule = DefaultExpiredOnSourceChanged(),
             .Condition = isOver,
             .Effect = [kind] { return kind->BreakOff(TaskName, "ability_join_society_cancelled_notification"); }})
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = theyAgree,
                           .Effect = CompoundEffect({JoinSocietyEffect(), ChangeAssimilationAmount::ForWholePeople()})})
        .TriggeredAbility(Envoys::WarnOfShortage())
        .TriggeredAbility(Envoys::ForgetShortage(TaskName));
}

// Protection

PatronizeSocietyTaskTemplate::PatronizeSocietyTaskTemplate(const SocietyContext& society, const CellContext& cell)
    : TalksKind(society, cell), _patronizePossibilityIncrement(GetPatronizePossibilityIncrement(society, cell))
{
}

float PatronizeSocietyTaskTemplate::GetPatronizePossibility(const SocietyContext& society, const CellContext& cell)
{
    // Protection starts from 30 where union starts from 20, so under equal conditions away from
    // the threat term it is easier to win and its chance also grows faster.
    return Possibility(30, society, cell);
}

float PatronizeSocietyTaskTemplate::GetPatronizePossibilityIncrement(const SocietyContext& society,
                                                                     const CellContext& cell)
{
    return GetPatronizePossibility(society, cell) * GrowthPerTry;
}

std::string PatronizeSocietyTaskTemplate::GetPatronizeCostText(const SocietyContext& society, const CellContext& cell,
                                                               float totalIncrement)
{
    return ProtectionTerms(GetPatronizePossibility(society, cell) + totalIncrement, GetLuxuryCost(society, cell),
                           GetPatronizePossibilityIncrement(society, cell));
}

std::string PatronizeSocietyTaskTemplate::Description(const CellTaskContext& task) const
{
    const float possibility = GetPatronizePossibility(Neighbour(), Cell()) + _patronizePossibilityIncrementTotal;
    return LM("ability_patronize_society_active", FullName(),
              GetExtraEffect()
                  + ProtectionTerms(possibility, Envoys::AgreedCost(task), _patronizePossibilityIncrement));
}

void PatronizeSocietyTaskTemplate::Patronize()
{
    // Set before the event is raised, so that a later break-off finds it and does not announce the
    // talks as cancelled.
    _patronized = true;
    // The ids are filled in only if RunEvent hands back a run.
    if (const auto run = GameContext::Current().RunEvent<Events::SocietyPatronized>(&Cell())) {
        run->SocietyId = _societyId;
        run->CellId = _cellId;
    }
}

TaskTemplate PatronizeSocietyTaskTemplate::CreateTemplate()
{
    const auto kind = Shared(this);
    const auto theyAgree = [kind](CellContext& cell) {
        return kind->Try(TaskName, GetPatronizePossibility(kind->Neighbour(), cell),
                         kind->_patronizePossibilityIncrementTotal, kind->_patronizePossibilityIncrement);
    };
    // The flag is read when the talks end, not when the template is built, so consent given in
    // between is taken into account.
    const auto breakOff = [kind] {
        return kind->BreakOff(TaskName, kind->_patronized ? "" : "ability_patronize_society_cancelled_notification");
    };

    // Consent does not itself remove the task: Patronize marks the success and raises the event,
    // and the talks end once the society is found to be Dependent or its goodwill drops.
    return TaskTemplate()
        .Name(TaskName)
        .DynamicText(
            [kind](CellTaskContext& task, CellContext&) { return kind->Description(task) + Envoys::ShortageText(); })
        .WithParameters(Envoys::Parameters("icon_crown", "work_gold"))
        .AssignRule()
        .ModifySocietyPopulation(1, false)
        .TriggeredAbility({.TimingRule = DefaultExpiredEveryTurn(),
                           .Condition = theyAgree,
                           .Effect = CompoundEffect({ActionOnResolveEffect([kind](CellContext&) { kind->Patronize(); }),
                                                     ChangeAssimilationAmount::ForWholePeople()})})
        .TriggeredAbility(Envoys::WarnOfShortage())
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = [kind](CellContext&) { return kind->Goodwill() < BestGoodwill; },
                           .Effect = breakOff})
        .TriggeredAbility({.TimingRule = DefaultExpiredOnSourceChanged(),
                           .Condition = [kind](CellContext&) { return kind->Is(SocietyControlType::Dependent); },
                           .Effect = [kind] { return kind->BreakOff(TaskName); }})
        .TriggeredAbility(Envoys::ForgetShortage(TaskName));
}
