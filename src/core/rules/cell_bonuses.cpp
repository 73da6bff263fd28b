/*
 * Shifts the base productivity of one resource over a list of cells, pairing cells and buffs by
 * index. The forms with a single number repeat it for each cell and pass it to the list forms.
 */
#include "core/rules/cell_bonuses.h"

#include "world/cell_context.h"

void SetBonusToCells(std::span<CellContext* const> cells, std::string_view resourceName, float buff)
{
    SetBonusToCells(cells, resourceName, std::vector(cells.size(), buff));
}

void SetBonusToCells(std::span<CellContext* const> cells, std::string_view resourceName, std::span<const float> buff)
{
    // The shorter list sets the end: 3 cells with 2 buffs leave the third cell unchanged.
    for (std::size_t i = 0; i < std::min(cells.size(), buff.size()); ++i) {
        CellResourceContext& yield = cells[i]->Resource(resourceName);
        yield.SetProductivity(yield.BaseProductivity() + buff[i]);
    }
}

void RemoveBonusToCells(std::span<CellContext* const> cells, std::string_view resourceName, float buff)
{
    RemoveBonusToCells(cells, resourceName, std::vector(cells.size(), buff));
}

void RemoveBonusToCells(std::span<CellContext* const> cells, std::string_view resourceName, std::span<const float> buff)
{
    for (std::size_t i = 0; i < std::min(cells.size(), buff.size()); ++i)
        if (CellResourceContext& yield = cells[i]->Resource(resourceName); yield.Productivity() != 0)
            yield.SetProductivity(yield.BaseProductivity() - buff[i]);
}

void ProductivityBlock::BlockProductivity(CellResourceContext& yield, bool block)
{
    // The value must be stored before the next statement writes 0. Unblocking before any block
    // writes the initial 0.
    if (block)
        _blockedProductivityValue = yield.BaseProductivity();
    yield.SetProductivity(block ? 0 : _blockedProductivityValue);
}
