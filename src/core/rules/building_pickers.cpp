/*
 * Finds city cells by the names of their assigned tasks, gathering the matches in map order before
 * drawing one at random. The pointers returned are borrowed from the city map and must not be kept
 * past its cells.
 */
#include "core/rules/building_pickers.h"

#include "core/base/random.h"
#include "core/game_context.h"

namespace {

// The order of the cell's own tasks decides, not that of the types.
CellContext::TaskPtr FirstBuildOf(const CellContext& cell, const std::vector<std::string_view>& types)
{
    for (const auto& task : cell.AssignedTasks())
        if (std::ranges::count(types, task->Name()))
            return task;
    return nullptr;
}

std::vector<CellContext*> CityCellsThat(auto qualify)
{
    std::vector<CellContext*> cells;
    for (const auto& cell : GameContext::Current().City->GetAllCells())
        if (qualify(*cell))
            cells.push_back(cell.get());
    return cells;
}

CellContext* OneCellOf(const std::vector<CellContext*>& cells)
{
    return cells.empty() ? nullptr : RandomElement(cells);
}

}

std::vector<CellContext*> GetListCellWithAnyBuild(const std::vector<std::string_view>& types)
{
    return CityCellsThat([&](const CellContext& cell) { return FirstBuildOf(cell, types) != nullptr; });
}

CellContext* GetRandomCellWithAnyBuild(const std::vector<std::string_view>& types)
{
    return OneCellOf(GetListCellWithAnyBuild(types));
}

CellContext* GetRandomCellWithBuild(const std::vector<std::string_view>& types)
{
    // With an empty list every city cell qualifies here, while the pickers for any build then find
    // none.
    return OneCellOf(CityCellsThat([&](const CellContext& cell) {
        return std::ranges::all_of(types, [&](std::string_view type) { return cell.HasTask(type); });
    }));
}

CellContext::TaskPtr GetUnderTopBuild(const CellContext& cell)
{
    const auto workshop = FirstBuildOf(cell, {"workshop", "jewellery_workshop"});
    // A palace or temple without a workshop gives null, even if the cell has houses.
    if (FirstBuildOf(cell, {"palace", "temple"}))
        return workshop;
    return workshop ? cell.FindTask("houses") : nullptr;
}
