/*
 * Puts a map together for the editor: cells and scenery from ReadMap, then the ground, then the
 * looks of each cell that has a terrain file. Clouds are scattered over the whole map from a seed,
 * and those over a cell are left out when they are asked for.
 */
#include "editor/editor_map.h"

#include <algorithm>
#include <random>

EditorMap::EditorMap(const std::filesystem::path& data, const std::string& name) : MapFile(ReadMap(data, name))
{
    // Whatever is not "Base" lands in Borders, and the last one read wins.
    for (TerrainInfo& ground : ReadTerrainFile(data / "terrain" / (name + ".terrain")))
        (ground.TerrainId == "Base" ? Base : Borders) = std::move(ground);
    for (EditorCell& cell : Cells)
        if (const auto path = data / "terrain/cells" / (cell.ID + ".terrain"); exists(path))
            cell.Terrains = ReadTerrainFile(path);
    GenerateClouds(1);
}

void EditorMap::GenerateClouds(unsigned seed)
{
    std::mt19937 chance(seed);
    const auto between = [&](float low, float high) { return std::uniform_real_distribution(low, high)(chance); };
    // Both ends are included, so three sprites give 0 to 1.
    std::uniform_int_distribution anySprite(0, std::max(0, int(std::size(FogSprites)) - 2));
    // With a width of 1000 the clouds reach from about -50 to 1050, a little beyond each edge.
    const GroundPoint middle{Width / 2, Depth / 2}, half = middle * 1.1f;

    _clouds.clear();
    int order = 1000;
    for (float y = -half.Z; y < half.Z; y += FogSprites[0].Height * 0.25f, --order)
        for (float x = half.X; x > -half.X;) {
            const FogSprite& sprite = FogSprites[anySprite(chance)];
            x -= between(0.9f, 1.1f) * FogSprites[0].Width * 0.25f;
            const GroundPoint place{x, y + between(-0.2f, 0.2f) * sprite.Height};
            _clouds.push_back({sprite, middle + place, {"FOW", order}});
        }
}

std::vector<EditorMap::Cloud> EditorMap::ActiveClouds() const
{
    std::vector<Cloud> active = _clouds;
    std::erase_if(active, [this](const Cloud& cloud) { return CellAt(cloud.Place); });
    // Clouds of one row share their order; a stable sort keeps them as they were generated.
    std::ranges::stable_sort(active, {}, [](const Cloud& cloud) { return cloud.Sorting.Depth(); });
    return active;
}

TerrainData EditorMap::WithLook(const TerrainInfo& ground, std::string_view terrainId) const
{
    TerrainData changed(ground);
    for (const EditorCell& cell : Cells)
        for (const EditorTerrainInfo& look : cell.Terrains)
            if (look.TerrainId == terrainId) {
                changed.LoadAlphaMap(look, cell.Outline);
                changed.LoadHeightMap(look, cell.Outline);
            }
    return changed;
}
