#pragma once

#include "editor/polygons.h"
#include "view/map/terrain/terrain_data.h"

enum class GridType { Select = 1, Empty = 2 };

/// Marks squares of the ground with a brush. They show in its first two layers, and the brush in the third.
class TerrainGrid {
public:
    /// One square for each sample, all selected. Paints over the whole of `alphaMap`.
    TerrainGrid(SampleGrid<float>& alphaMap, float gridSize = 1);

    int brushSize = 1;

    /// A drag from here paints the opposite of what lies here.
    void CacheDown(GroundPoint position);
    void Drag(GroundPoint position);
    void Click(GroundPoint position);
    /// Shows where the brush would paint.
    void Brush(GroundPoint position);
    void ClearBrush();

    /// -1 beside the grid.
    int GetIndexByPos(GroundPoint position) const;
    /// The squares under a brush at that one, row by row.
    std::vector<int> GetIndexs(int index) const;
    JamGeom::Mask MaskOf(GridType type) const;

private:
    void setGridType(int index, GridType type);
    void Refresh(std::span<const int> indexes, bool brush);
    GridType OppositeOf(int index) const;

    SampleGrid<float>& _alphaMap;
    float _gridSize;
    std::vector<GridType> _gridDatas;
    int _brushIndex = -1;
    std::vector<int> _highlighted; // the size of the brush may change meanwhile
    GridType _cacheType = GridType::Select;
};
