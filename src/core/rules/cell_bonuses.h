#pragma once

#include <span>
#include <string_view>

class CellContext;
class CellResourceContext;

// Lasting changes to base yields. A list of buffs has one for each cell.
void SetBonusToCells(std::span<CellContext* const> cells, std::string_view resourceName, float buff);
void SetBonusToCells(std::span<CellContext* const> cells, std::string_view resourceName, std::span<const float> buff);
/// A cell that yields nothing just now is passed over.
void RemoveBonusToCells(std::span<CellContext* const> cells, std::string_view resourceName, float buff);
void RemoveBonusToCells(std::span<CellContext* const> cells, std::string_view resourceName,
                        std::span<const float> buff);

/// Takes a base yield away and gives it back. It is not saved: what must outlast a load uses the yield's locks.
class ProductivityBlock {
public:
    void BlockProductivity(CellResourceContext& yield, bool block);

private:
    float _blockedProductivityValue = 0;
};
