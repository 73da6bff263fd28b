// Who works where, and how many there are.
#include "playtest/sensible/needs.h"
#include "playtest/sensible/player.h"
#include "tasks/framework/orders.h"

#include <numeric>

namespace {

/// More would find no work.
constexpr int LargestPeople = 70;
constexpr float CultureOfAnIdler = 0.5f;

// Yields and weights elsewhere follow this order of Needs::Goods. Transform does not check its
// target, so Goods may hold six entries at most.
std::array<float, 6> Incomes()
{
    std::array<float, 6> incomes;
    std::ranges::transform(Needs::Goods, incomes.begin(), Needs::Income);
    return incomes;
}

bool IsForGatherers(const CellContext& cell)
{
    return cell.IsExplored() && !HasOrder(cell);
}

}

/// Tries each cell out, as a person does who watches the bar.
void Player::Survey()
{
    _workplaces.clear();
    _gatherers.clear();
    const Cells cells = VisibleCells();
    const bool isStarving = Needs::Outlook("food", 1) < 0;
    for (CellContext* cell : cells)
        if (cell->WorkersCount() > 0 && (IsForGatherers(*cell) || isStarving))
            cell->RemoveWorkers();
    // Measured with the gatherers off their cells. Each trial below is undone before the next, so
    // every difference is what one worker adds.
    const auto without = Incomes();
    for (CellContext* cell : cells) {
        if (!IsForGatherers(*cell) || !Orders::PlaceWorker(*cell))
            continue;
        Workplace place{cell, Incomes()};
        std::ranges::transform(place.Yield, without, place.Yield.begin(), std::minus());
        cell->RemoveWorker();
        // One entry for each slot, with the yield of the first worker: a capacity of 3 gives three
        // equal entries.
        _workplaces.insert(_workplaces.end(), cell->Capacity(), place);
    }
}

void Player::Gather()
{
    // The old list is swapped out, as the loop below builds the new one. A worker whose cell has
    // an order by now stays there and is no longer a gatherer.
    for (CellContext* cell : std::exchange(_gatherers, {}))
        if (IsForGatherers(*cell))
            cell->RemoveWorker();
    std::vector<Workplace> open = _workplaces;
    std::erase_if(open, [](const Workplace& place) { return !IsForGatherers(*place.Cell); });
    while (!open.empty() && Game().BusyWorkers() < Game().Population()) {
        std::array<float, 6> worth;
        // Worked out anew for each placing, since the worth of a good depends on its present
        // income.
        std::ranges::transform(Needs::Goods, worth.begin(), [](Id id) { return Needs::Worth(id, Needs::Income(id)); });
        const auto value = [&](const Workplace& place) {
            return std::inner_product(worth.begin(), worth.end(), place.Yield.begin(), 0.0f);
        };
        const auto best = std::ranges::max_element(open, {}, value);
        if (value(*best) < CultureOfAnIdler * worth.back())
            return;
        if (Orders::PlaceWorker(*best->Cell))
            _gatherers.push_back(best->Cell);
        open.erase(best);
    }
}

void Player::Hire()
{
    // With 10 people and 4 food left after the hire, the first test needs 3. An income of 0 then
    // gives 4 - 4 = 0 and passes; an income of -1 gives 4 - 8 = -4 and fails.
    const auto isAffordable = [this] {
        const float left = Needs::Spare("food") - Game().WorkerFoodCost();
        return left >= 0.3f * Game().Population() && left + 4 * (Needs::Income("food") - 1) > -3;
    };
    while (Game().Population() < std::min(Game().PopulationLimit(), LargestPeople) && Orders::CanAddWorker()
           && isAffordable()) {
        Game().CreateWorker();
        Did("hire");
    }
}

/// Who would starve is better sent away: some food comes back.
void Player::Dismiss()
{
    if (Needs::Outlook("food", 1) >= 0 || !Orders::CanKillWorker())
        return;
    Game().DismissWorker();
    Did("dismiss");
    Survey();
    Gather();
}

bool Player::CanSpareAHand(int turns) const
{
    if (Game().BusyWorkers() < Game().Population())
        return true;
    const int onErrands = Game().BusyWorkers() - int(_gatherers.size());
    if (_gatherers.empty() || onErrands >= 2 + Game().Population() / 3)
        return false;
    // SendWorker would take this last gatherer, whose cell Gather took from _workplaces, so the
    // search finds it. With an outlook of 6 over 3 turns and 1.5 missed in each, 1.5 is left; 6
    // people need more than 1.
    const float missed = std::ranges::find(_workplaces, _gatherers.back(), &Workplace::Cell)->Yield.front();
    return Needs::Outlook("food", turns) - turns * missed > 0.2f * (Game().Population() - 1);
}

bool Player::SendWorker(CellContext& cell)
{
    if (cell.WorkersCount() > 0 || !cell.CanPlaceWorker())
        return cell.WorkersCount() > 0;
    if (Game().BusyWorkers() == Game().Population() && !_gatherers.empty()) {
        _gatherers.back()->RemoveWorker();
        _gatherers.pop_back();
    }
    return Orders::PlaceWorker(cell);
}
