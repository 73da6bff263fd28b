/*
 * Runs one turn from learning to the last harvest and gives the other concerns their common way to
 * act. They look for a button with FindOffer and press it through Order, which sends a worker,
 * takes the cell off the gatherers and calls Gather again. Each deed ends in Did, which lets the
 * game settle and answers what it asks before the next decision is made.
 */
#include "playtest/sensible/player.h"

#include "tasks/framework/abilities.h"
#include "tasks/framework/orders.h"

bool HasOrder(const CellContext& cell)
{
    return cell.ActiveEffectTask() || cell.ImprovementInProgress();
}

std::shared_ptr<ActivatedAbility> FindOffer(const CellContext& cell, std::string_view abilityName)
{
    for (const auto& ability : cell.ActivatedAbilities())
        if (ability->Name() == abilityName && ability->CanShow())
            if (const OrderLock lock = Orders::LockOn(cell, ability->Task().get());
                lock == OrderLock::None || lock == OrderLock::NoWorker)
                return ability;
    return nullptr;
}

void Player::Move()
{
    Learn();
    Worship();
    OpenIcons();
    Hire();

    // With everybody at work the stores tell what the realm can afford. Orders then take people away, the most
    // pressing first.
    Survey();
    Gather();
    Dismiss();
    BuildWonders();
    TendTheLand();
    FightMummies();
    Build();
    DealWithNeighbours();
    Explore();
    WorkTheRegions();
    WorkOnWonders();

    Gather();
    // An empty deed is not counted, but the game still settles and its questions are answered
    // before the turn ends.
    Did("");
}

Player::Cells Player::VisibleCells() const
{
    Cells cells = Game().AllCells();
    std::erase_if(cells, [this](const CellContext* cell) {
        return !cell->IsVisible() || (!cell->CityCell() && Buttons().MapButtonLocked);
    });
    return cells;
}

bool Player::Order(CellContext& cell, Id abilityName)
{
    const auto ability = FindOffer(cell, abilityName);
    const bool wasManned = cell.WorkersCount() > 0;
    if (!ability || !SendWorker(cell))
        return false;
    if (!ability->Press()) {
        // Somebody who stood here before stays. Only a worker sent for this order is taken back,
        // and Gather finds him a place.
        if (!wasManned && cell.RemoveWorker())
            Gather();
        return false;
    }
    std::erase(_gatherers, &cell);
    Did(abilityName);
    Gather();
    return true;
}

void Player::Did(Id deed)
{
    if (!deed.empty())
        ++_deeds[std::string(deed)];
    _driver.Settle();
    _answer ? _answer() : Answer();
}
