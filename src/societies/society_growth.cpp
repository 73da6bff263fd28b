/*
 * Moves a society on by one turn, in one of two ways depending on its map. On the city map the
 * society has a single population that grows towards a limit, and it may cancel a task on its land
 * and work towards its next improvement. On the land map each cell grows by itself and the
 * society's population is the sum of its cells. Fractional progress is kept in float indexes on
 * the saved record, and an event fires when an index passes a whole number.
 */
#include "core/base/math_utility.h"
#include "core/base/random.h"
#include "core/rules/global.h"
#include "societies/society_context.h"
#include "tasks/land/hazards/curses.h"

#include <cmath>

namespace {

/// What a people hunts down, gathers or settles away on its land.
constexpr std::string_view SimpleTasksToCancel[] = {"task_hippo_name",
                                                    "task_birds_name",
                                                    "task_crocodile_name",
                                                    "task_hyenas_name",
                                                    "task_lion_name",
                                                    "task_fish_name",
                                                    "task_antelope_name",
                                                    "task_urus_name",
                                                    "task_acacia_name",
                                                    "task_papyrus_name",
                                                    "task_savages_name",
                                                    "task_wildcereals_name",
                                                    CursedPlaceTaskTemplate::TaskName,
                                                    "task_fertileglade_name",
                                                    "task_abandonedvillage_name",
                                                    "task_deepquagmire_name"};

/// Moves the index on; true when it has passed a whole number.
bool Advance(float& index, float step)
{
    // With a step of 0.3, an index of 0.8 becomes 1.1 and gives true; the next step to 1.4 gives
    // false.
    const int before = MathUtility::Floor(index);
    index += step;
    return MathUtility::Floor(index) - before == 1;
}

}

void SocietyContext::Turn()
{
    IsOnCityMap() ? TurnOnCityMap() : TurnOnVarnuMap();
}

void SocietyContext::TurnOnCityMap()
{
    // The limit rises first, so this turn's growth already counts with it. In the mummy mode both
    // stand still. The increment is rounded half to even: 0.5 adds nobody, 1.5 adds two.
    if (!Global::GameParamSelected("mode_mummy")) {
        _society->PopulationLimit += _society->PopulationLimitIncrement;
        SetPopulation(std::max(Population() + MathUtility::RoundHalfToEven(GetCityPopulationIncrement()), 0));
    }
    if (!_society->ArmyIncrementLocked)
        Store(&Society::Army, CountArmyWithIncrement());
    CancelSimpleTask();
    ProgressImprovement();
}

void SocietyContext::TurnOnVarnuMap()
{
    const std::vector<CellContext*> cells = GetSocietyCells();
    int people = 0;
    float warriors = 0;
    // Emptied first so that cells lost since the last turn leave no entry behind.
    _society->PopulationPerCell.clear();
    for (CellContext* cell : cells) {
        // Must come before the lines below, which record and add up the cell's new population.
        cell->SetPopulation(std::max(cell->Population() + GetTotalPopulationDelta(*cell), 0));
        _society->PopulationPerCell[cell->ID()] = cell->Population();
        people += cell->Population();
        warriors += GetArmyPerCell(*cell);
    }
    SetPopulation(people);
    if (!_society->ArmyIncrementLocked)
        Store(&Society::Army, NextArmy(warriors));
    // A second loop, so that the totals for people and army are stored before any cell's resources
    // are updated.
    for (CellContext* cell : cells)
        UpdateCellResources(*cell);
}

int SocietyContext::PopulationLimit() const
{
    // The stored limit keeps its fraction, so small increments add up over turns before they make
    // room for one more person.
    return MathUtility::Floor(_society->PopulationLimit);
}

float SocietyContext::PopulationIncrement() const
{
    return IsOnCityMap() ? GetCityPopulationIncrement() : GetVarnuPopulationIncrement();
}

float SocietyContext::GetCityPopulationIncrement() const
{
    // Nobody counts as one, which keeps the divisions below from dividing by zero. They are
    // whole-number divisions: with a limit of 10, two people give 5 and the triple rate; with a
    // limit of 9 they give 4 and the double rate. At or above the limit the increment is 0, so a
    // surplus is not reduced here.
    const int people = Population() == 0 ? 1 : Population(), limit = PopulationLimit();
    if (limit / people >= 5)
        return 3 * PopulationModifier();
    // With a limit of 2 and one person, a doubled modifier of 1 would lead to 3, past the limit;
    // hence the lower bound of 3.
    if (limit >= 3 && limit / people >= 2)
        return 2 * PopulationModifier();
    return limit > people ? PopulationModifier() : 0;
}

float SocietyContext::GetVarnuPopulationIncrement() const
{
    float sum = 0;
    for (const CellContext* cell : GetSocietyCells())
        sum += static_cast<float>(GetTotalPopulationDelta(*cell));
    return sum;
}

int SocietyContext::GetTotalPopulationDelta(const CellContext& cell) const
{
    const float growth = Global::GetRegionPopulationIncrement(cell.ID());
    // Using the absolute growth makes a modifier above 1 help in both directions. At 1.5, a growth
    // of 4 becomes 6 and a loss of 4 becomes a loss of 2. Floor rounds losses away from zero, so
    // -1.5 becomes -2.
    return MathUtility::Floor(growth + std::abs(growth) * (GetPopulationSocietyAndCellModifiers(cell) - 1));
}

float SocietyContext::GetPopulationSocietyAndCellModifiers(const CellContext& cell) const
{
    const float product = PopulationModifier() * cell.PopulationModifier();
    // Two negative modifiers would multiply to a positive one; the sign is forced so that one or
    // both keep the result negative.
    return PopulationModifier() < 0 || cell.PopulationModifier() < 0 ? -std::abs(product) : product;
}

int SocietyContext::PopulationStringPerCell(std::string_view cellId) const
{
    // The lookup adds a zero entry for an unknown cell, and zero is taken as not yet counted. The
    // reference is meant to show what the recalculation writes into the same entry. Although
    // const, the method thus changes the society's record.
    const int& people = _society->PopulationPerCell[cellId];
    if (people == 0)
        RecalculatePopulationPerCell(cellId);
    return people;
}

void SocietyContext::RecalculatePopulationPerCell(std::string_view cellId) const
{
    const CellContext& cell = GameContext::Current().GetCell(cellId);
    // Includes the coming delta: a cell with 10 people and a delta of 2 is stored as 12.
    _society->PopulationPerCell[cellId] = std::max(cell.Population() + GetTotalPopulationDelta(cell), 0);
}

void SocietyContext::CancelSimpleTask()
{
    // Goes on only when the draw is at most 0.2. Then the first cell that has a matching task
    // loses one of them at random, so at most one task goes per turn.
    if (Random::Instance().Rules.Value() > 0.2f)
        return;
    for (CellContext* cell : GetSocietyCells()) {
        // A copy, so filtering it leaves the cell's own list alone.
        auto tasks = cell->AssignedTasks();
        std::erase_if(tasks, [](const auto& task) { return !IsOneOf(task->Name(), SimpleTasksToCancel); });
        if (!tasks.empty())
            return cell->CancelTask(RandomElement(tasks), false, true);
    }
}

void SocietyContext::ProgressImprovement()
{
    if (CanImproveCell()) {
        const SocietyActivity& activity = *Activity();
        float& index = _society->ImprovementIndex;
        // Taken before Advance changes the index, so it names the step just finished: going from
        // 0.8 to 1.1 completes step 0, the first entry of the list.
        const int step = MathUtility::Floor(index);
        if (Advance(index, _society->ImprovementProgress * activity.ImprovementMultiplicator))
            ChooseImprovement(activity, step);
        // Past the last entry the list starts over. With three entries, 2.9 moving to 3.1 still
        // chooses for step 2 and then returns to 0.
        if (MathUtility::Floor(index) >= std::ssize(activity.ImprovementPriority))
            index = 0;
    }
    // Outside the condition, so thicket clearing advances even while no cell can be improved.
    IncrementClearThicketIndex();
}

/// The first of their list that has room and does not stand yet; pastures may come again.
void SocietyContext::ChooseImprovement(const SocietyActivity& activity, int step)
{
    std::vector<std::string> freeLandscapes, built;
    for (const CellContext* cell : GetSocietyCells())
        if (const auto building = cell->GetLastImprovement())
            built.push_back(building->Name());
        else
            freeLandscapes.push_back(cell->LandscapeId());

    const std::vector<std::string>& priority = activity.ImprovementPriority;
    // Only a fallback, which lasts if no entry of the list has a free landscape.
    if (step >= 0 && step < std::ssize(priority))
        CurrentImprovementId = priority[step];
    for (const std::string& id : priority) {
        const Improvement* improvement = FindIn(GameContext::Current().Improvements, id);
        if (!improvement || std::ranges::find_first_of(freeLandscapes, improvement->Landscapes) == freeLandscapes.end())
            continue;
        // Set before the test on purpose of the fallback: if everything with room already stands,
        // the last such entry remains chosen. With A built and B not, both having room, A is set,
        // passed over and replaced by B.
        CurrentImprovementId = id;
        // A pasture that already stands is accepted again only when the draw exceeds 0.4;
        // otherwise the search goes on down the list.
        if ((id == Consts::Builds::Pasture && Random::Instance().Rules.Value() > 0.4f) || !IsOneOf(id, built))
            return;
    }
}

void SocietyContext::IncrementClearThicketIndex()
{
    // Overwritten on each call, so the flag holds for one turn only. At a progress of 1 the index
    // goes 0.3, 0.6, 0.9, 1.2, and the flag is set on the fourth turn.
    RemoveThickets = Advance(_society->RemoveThicketIndex, _society->ImprovementProgress * 0.3f);
}
