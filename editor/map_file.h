#pragma once

#include "view/map/terrain/terrain_data.h"

#include <filesystem>

struct EditorResource {
    std::string ResourceId;
    float Count = 0;
};

using EditorTerrainInfo = TerrainInfo;

/// A cell as the files of its map describe it. Places are world units.
struct EditorCell {
    std::string ID;
    bool ExploredByDefault = false, AccesibleByDefault = false;
    std::string Direction;
    bool HasCult = false;
    std::string LandTypeId, LandscapeId;
    int BaseCapacity = 0;
    std::vector<EditorResource> Resources;
    std::vector<EditorTerrainInfo> Terrains; // its looks; ReadMap leaves them out
    GroundPoint Place;
    std::vector<GroundPoint> Outline;

    bool IsWater() const { return LandscapeId == "h_river" || LandscapeId == "landscape_sea"; }
    bool Holds(GroundPoint point) const { return ContainsPoint(point, Outline); }
};

/// A map of data/maps with its scenery, without a game.
struct MapFile {
    std::string Name;
    float Width = 0, Depth = 0;
    std::vector<EditorCell> Cells;
    std::vector<std::vector<GroundPoint>> Rivers;
    std::vector<GroundPoint> Stands; // of tombs and temples

    /// Null beyond the cells.
    const EditorCell* CellAt(GroundPoint point) const;
};

/// Both throw when a file is missing or damaged.
MapFile ReadMap(const std::filesystem::path& data, const std::string& name);
std::vector<TerrainInfo> ReadTerrainFile(const std::filesystem::path& path);
