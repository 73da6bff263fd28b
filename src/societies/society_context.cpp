#include "societies/society_context.h"

#include "core/base/consts.h"
#include "core/game_context.h"
#include "core/base/math_utility.h"

SocietyContext::SocietyContext(std::shared_ptr<Society> society) : _society(std::move(society))
{
    if (SocietyId() == "player")
        _society->PlayerSociety = true;
}

bool SocietyContext::PlayerControlledSociety() const
{
    return CultId() == Consts::Cults::Horus || ControlType() != SocietyControlType::Independent;
}

int SocietyContext::PopulationLimit() const
{
    return MathUtility::Floor(_society->PopulationLimit);
}

std::vector<CellContext*> SocietyContext::GetSocietyCells() const
{
    const GameContext& game = GameContext::Current();
    std::vector<CellContext*> cells;
    for (const auto& cell : (IsOnCityMap() ? game.City : game.Varnu)->GetAllCells())
        if (cell->SocietyId() == SocietyId())
            cells.push_back(cell.get());
    return cells;
}

bool SocietyContext::HasExploredCells() const
{
    return std::ranges::any_of(GetSocietyCells(), &CellContext::IsExplored);
}

void SocietyContext::NotifySocietyTasks()
{
    for (CellContext* cell : GetSocietyCells())
        cell->UpdateProductivity();
}

void SocietyContext::UpdateCellResources(CellContext& cell)
{
    cell.UpdateProductivity();
}

float SocietyContext::GetRemoveArmyModifier(const CellContext&) const
{
    return 0;
}

float SocietyContext::GetArmyPerCell(const CellContext&) const
{
    return 0;
}
