#pragma once

#include "world/cell_context.h"

// Cells of the city map by the names of their tasks. A random one is null when there is none. The rules ask
// MapContext::CellsWithTask instead.
std::vector<CellContext*> GetListCellWithAnyBuild(const std::vector<std::string_view>& types);
CellContext* GetRandomCellWithAnyBuild(const std::vector<std::string_view>& types);
/// One that has all of them.
CellContext* GetRandomCellWithBuild(const std::vector<std::string_view>& types);

/// The workshop under a palace or temple, or the houses under a workshop. Null when that level is empty.
CellContext::TaskPtr GetUnderTopBuild(const CellContext& cell);
