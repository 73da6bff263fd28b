/*
 * Keeps the modifiers of each kind of improvement in the game model and carries changes over to
 * the buildings that stand in City. A change goes first into the modifiers, then, for rent, into
 * the consumption lines of the cells, and last into the cells' productivity, after which the
 * subscribers are notified. Production locks of Varnu cells are counted here too.
 */
#include "core/game_context.h"
#include "tasks/improvements/buildings/improvement_costs.h"

ImprovementModifiers& GameContext::GetImprovementModifiers(std::string_view improvementId) const
{
    // The lookup adds a missing entry, so even a first read writes to the game model, and callers
    // always get a modifier object.
    auto& modifiers = _gameModel->ImprovementModifiers[improvementId];
    if (!modifiers)
        modifiers = std::make_shared<ImprovementModifiers>();
    return *modifiers;
}

void GameContext::UpdateProductivity(const std::vector<CellContext*>& cells)
{
    for (CellContext* cell : cells)
        cell->UpdateProductivity();
    NotifySubscribers();
}

void GameContext::AddImprovementBonusModifier(std::string_view improvementId, std::string_view resourceId, float value)
{
    // Adds up, so the same value with the opposite sign takes it back.
    GetImprovementModifiers(improvementId)
        .ResourceModifierFor(resourceId, ImprovementModifiersType::Bonus)
        .AddModifier += value;
    UpdateProductivity(City->CellsWithTask(improvementId));
}

void GameContext::AddImprovementModifiers(std::string_view improvementId, float value)
{
    // Factors multiply: 0.25 twice gives 1.25 * 1.25 = 1.5625. Adding -0.25 after 0.25 gives
    // 0.9375, not 1. An unknown improvement changes no modifier.
    if (const Improvement* improvement = FindIn(Improvements, improvementId))
        for (const ResourceAmount& bonus : improvement->Bonus)
            GetImprovementModifiers(improvementId)
                .ResourceModifierFor(bonus.ResourceId, ImprovementModifiersType::Bonus)
                .MultiplyModifier *= 1 + value;
    UpdateProductivity(City->CellsWithTask(improvementId));
}

void GameContext::AddImprovementRentModifier(std::string_view improvementId, float value)
{
    if (const Improvement* improvement = FindIn(Improvements, improvementId))
        for (const ResourceAmount& rent : improvement->Rent) {
            GetImprovementModifiers(improvementId)
                .ResourceModifierFor(rent.ResourceId, ImprovementModifiersType::Rent)
                .MultiplyModifier *= 1 + value;
            // Follows the change of the modifier, so that the upkeep is worked out anew for the
            // buildings already standing.
            UpdateRent(*improvement, rent);
        }
    UpdateProductivity(City->CellsWithTask(improvementId));
}

void GameContext::UpdateRent(const Improvement& improvement, const ResourceAmount& rent)
{
    // Worked out once, as it depends on the kind and the rent but not on the cell.
    const float upkeep = Improvements::Upkeep(improvement, rent);
    for (const CellContext* cell : City->CellsWithTask(improvement.Id))
        // A blocked building goes on paying nothing; it takes the modifiers when it works again.
        if (!cell->GetTask(improvement.Id)->ImprovementPricesBlocked)
            if (SourceContext* line = Improvements::UpkeepLine(*cell, improvement.Id, rent.ResourceId))
                line->SetConsumption(upkeep);
}

// Taking back needs the same factor and a filter that picks the same kinds: adding with 2 doubles
// the rent modifier, and removing with 2 multiplies it by 0.5, back to where it was.
void GameContext::ChangeBuildingsConsumptions(bool add, float factor, const ImprovementFilter& filter)
{
    if (factor <= 0) // could never be taken back
        return;
    // Also kinds that stand nowhere yet, or one first built meanwhile would pay double for ever.
    for (const auto& [id, improvement] : Improvements) {
        // An empty filter lets every kind through.
        if (filter && !filter(*improvement))
            continue;
        for (const ResourceAmount& rent : improvement->Rent) {
            GetImprovementModifiers(id)
                .ResourceModifierFor(rent.ResourceId, ImprovementModifiersType::Rent)
                .MultiplyModifier *= add ? factor : 1 / factor;
            UpdateRent(*improvement, rent);
            ResourcesContext[rent.ResourceId].NotifySubscribers();
        }
    }
    // Gathered after all kinds are changed, so each built cell is recalculated once even when
    // several of its improvements were touched.
    std::vector<CellContext*> built;
    for (const auto& cell : City->GetAllCells())
        if (!cell->GetImprovements().empty())
            built.push_back(cell.get());
    UpdateProductivity(built);
}

void GameContext::LockProductionVarnuCell(std::string_view cellId)
{
    // A counter rather than a flag: a cell locked twice stays locked after one unlock. A new entry
    // starts at 0.
    ++_gameModel->LockedProductionVarnuCells[cellId];
}

void GameContext::UnlockProductionVarnuCell(std::string_view cellId)
{
    // Without a lock there is nothing to take back, and the cell gets a counter at 0.
    auto& locks = _gameModel->LockedProductionVarnuCells;
    // Must be asked before the next line, whose operator[] adds a missing key.
    const bool wasCounted = locks.contains(cellId);
    locks[cellId] -= wasCounted;
}

bool GameContext::IsVarnuCellProductionLocked(std::string_view cellId) const
{
    // Uses find, so that asking leaves no counter behind; a cell without one counts as unlocked.
    const auto locks = _gameModel->LockedProductionVarnuCells.find(cellId);
    return locks != _gameModel->LockedProductionVarnuCells.end() && locks->second > 0;
}
