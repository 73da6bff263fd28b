/*
 * Keeps one mark for each sample of an alpha map and shows it by giving a single layer full
 * weight. A press caches the opposite of the mark under it, and a drag then paints that value
 * wherever it goes. The hover highlight is written to the alpha map alone, so the marks remain the
 * source from which its squares are restored.
 */
#include "editor/terrain_grid.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

TerrainGrid::TerrainGrid(SampleGrid<float>& alphaMap, float gridSize)
    : _alphaMap(alphaMap), _gridSize(gridSize),
      _gridDatas(std::size_t(alphaMap.Rows) * alphaMap.Columns, GridType::Select)
{
    std::vector<int> all(_gridDatas.size());
    std::iota(all.begin(), all.end(), 0);
    Refresh(all, false);
}

void TerrainGrid::CacheDown(GroundPoint position)
{
    if (const int index = GetIndexByPos(position); index >= 0)
        _cacheType = OppositeOf(index);
}

void TerrainGrid::Drag(GroundPoint position)
{
    // Beside the grid the index is -1, for which GetIndexs gives no squares, so a drag may leave
    // the ground and return.
    setGridType(GetIndexByPos(position), _cacheType);
}

void TerrainGrid::Click(GroundPoint position)
{
    if (const int index = GetIndexByPos(position); index >= 0)
        setGridType(index, OppositeOf(index));
}

void TerrainGrid::Brush(GroundPoint position)
{
    const int index = GetIndexByPos(position);
    if (index == _brushIndex)
        return;
    // The old highlight goes first, because ClearBrush also resets the index that is set below.
    ClearBrush();
    _brushIndex = index;
    _highlighted = GetIndexs(index);
    Refresh(_highlighted, true);
}

void TerrainGrid::ClearBrush()
{
    Refresh(std::exchange(_highlighted, {}), false);
    _brushIndex = -1;
}

int TerrainGrid::GetIndexByPos(GroundPoint position) const
{
    // Rounding down sends X = -0.5 to column -1, where a plain cast would give column 0. The range
    // is checked before the cast to int.
    const float column = std::floor(position.X / _gridSize), row = std::floor(position.Z / _gridSize);
    const bool isInside = column >= 0 && row >= 0 && column < _alphaMap.Columns && row < _alphaMap.Rows;
    return isInside ? int(column) + int(row) * _alphaMap.Columns : -1;
}

std::vector<int> TerrainGrid::GetIndexs(int index) const
{
    if (index < 0)
        return {};
    // Size 1 covers one square. From 2 on the side is 2 * (size - 1): size 6 gives half = reach =
    // 5, so 10 by 10 squares, cut off at the edges.
    const int half = (2 * brushSize - 1) / 2, reach = std::max(half, 1);
    const int column = index % _alphaMap.Columns, row = index / _alphaMap.Columns;
    std::vector<int> indexes;
    for (int y = std::max(0, row - half); y < std::min(_alphaMap.Rows, row + reach); ++y)
        for (int x = std::max(0, column - half); x < std::min(_alphaMap.Columns, column + reach); ++x)
            indexes.push_back(x + y * _alphaMap.Columns);
    return indexes;
}

JamGeom::Mask TerrainGrid::MaskOf(GridType type) const
{
    JamGeom::Mask mask(_alphaMap.Columns, _alphaMap.Rows);
    for (int index = 0; index < std::ssize(_gridDatas); ++index)
        if (_gridDatas[index] == type)
            mask.Set({index % _alphaMap.Columns, index / _alphaMap.Columns}, true);
    return mask;
}

void TerrainGrid::setGridType(int index, GridType type)
{
    const std::vector<int> area = GetIndexs(index);
    for (const int square : area)
        _gridDatas[square] = type;
    Refresh(area, false);
}

void TerrainGrid::Refresh(std::span<const int> indexes, bool brush)
{
    for (const int index : indexes) {
        // The layers of a square lie side by side from here, and there must be at least three.
        float* sample = &_alphaMap.At(index / _alphaMap.Columns, index % _alphaMap.Columns);
        std::fill_n(sample, _alphaMap.Layers, 0.f);
        sample[brush ? 2 : _gridDatas[index] == GridType::Select ? 0 : 1] = 1;
    }
}

GridType TerrainGrid::OppositeOf(int index) const
{
    return _gridDatas[index] == GridType::Empty ? GridType::Select : GridType::Empty;
}
