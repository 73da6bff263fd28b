#pragma once

#include "editor/editor_map.h"
#include "editor/terrain_copy_test.h"
#include "editor/terrain_grid.h"
#include "editor/terrain_switcher.h"
#include "view/map/map_scene_source.h"

/// One map on the workbench: the tools, and the scene that shows what they did.
class EditorScene : public MapSceneSource {
public:
    EditorScene(const std::filesystem::path& data, const std::string& name);

    EditorMap Map;
    TerrainInfo Ground; // what the tools paint on
    TerrainCopyTest Painter{Ground};
    std::optional<TerrainGrid> Grid;
    TerrainSwitcher Switcher;
    bool HasClouds = true;
    bool IsPosing = false; // for its picture: without clouds and selection

    const EditorCell* Selected() const { return _selected; }
    /// Its outline becomes the painter's line, and its middle the place of the pyramid.
    void Select(const EditorCell* cell);
    /// The grid takes the ground's paint, and leaves it as the files have it.
    void ToggleGrid();
    void RunFrame(float seconds);

    /// After a change of what stands on the ground.
    void ShowSprites();
    /// After a change of the ground, there or everywhere.
    void ShowGround(const QRectF& area = {});

private:
    Sprite SpriteAt(std::string_view picture, GroundPoint place, float width) const;
    void AddTrimmings();

    const EditorCell* _selected = nullptr;
    QList<Sprite> _plants;
};

QPolygonF ToPolygon(std::span<const GroundPoint> points);
