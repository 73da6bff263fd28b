#pragma once

#include "editor/map_file.h"
#include "editor/rendering.h"

/// A map with all its ground, and clouds around its cells.
class EditorMap : public MapFile {
public:
    struct FogSprite {
        std::string_view Picture;
        float Width, Height;
    };
    struct Cloud {
        FogSprite Sprite;
        GroundPoint Place;
        SortingLayerExtension Sorting;
    };
    /// The first sets the spacing; the last is never drawn.
    static constexpr FogSprite FogSprites[]{{"cloud_1", 130, 130}, {"cloud_2", 130, 130}, {"cloud_3", 130, 130}};

    EditorMap(const std::filesystem::path& data, const std::string& name);

    TerrainInfo Base, Borders;

    void GenerateClouds(unsigned seed);
    /// Those over no cell, in the order of drawing.
    std::vector<Cloud> ActiveClouds() const;
    /// The ground with that look on every cell that has it.
    TerrainData WithLook(const TerrainInfo& ground, std::string_view terrainId) const;

private:
    std::vector<Cloud> _clouds;
};
