/*
 * Turns a map and the state of its tools into the scene that is drawn. ShowGround rebuilds the
 * ground and its plants and ends in ShowSprites, which gathers everything that stands there and
 * signals the change. New paint therefore needs ShowGround, while a selection or a frame of the
 * pyramid needs only ShowSprites.
 */
#include "editor/window/editor_scene.h"

#include "shell/common/qt_text.h"
#include "view/map/terrain/terrain_plants.h"

// In building order. The switcher gets one target for each, and ShowSprites pairs them by index.
static constexpr std::string_view PyramidStages[]{"wonder_site", "wonder_right_pyramid_begun",
                                                  "wonder_right_pyramid_unfinished", "wonder_right_pyramid",
                                                  "wonder_right_pyramid_white_stone"};

QPolygonF ToPolygon(std::span<const GroundPoint> points)
{
    QPolygonF polygon;
    std::ranges::transform(points, std::back_inserter(polygon), FromGround);
    return polygon;
}

EditorScene::EditorScene(const std::filesystem::path& data, const std::string& name)
    : Map(data, name), Ground(Map.Base), Switcher(std::size(PyramidStages))
{
    // The borders must be there before ShowGround, which scatters the plants by them.
    _scene.Terrain.Borders = std::make_shared<TerrainData>(Map.Borders);
    for (const EditorCell& cell : Map.Cells)
        _scene.Outlines << ToPolygon(cell.Outline);
    ShowGround();
}

void EditorScene::Select(const EditorCell* cell)
{
    _selected = cell;
    Painter.Line = cell ? cell->Outline : std::vector<GroundPoint>();
    ShowSprites();
}

void EditorScene::ToggleGrid()
{
    // The grid refers to the alpha map inside Ground. Assigning changes the contents but keeps the
    // object, so that reference stays valid.
    Ground = Map.Base;
    if (Grid)
        Grid.reset();
    else
        Grid.emplace(Ground.AlphaMap, float(Ground.Width) / Ground.AlphaMap.Columns).brushSize = 6;
    ShowGround();
}

void EditorScene::RunFrame(float seconds)
{
    if (Switcher.PyramidBuilder.Build(seconds))
        ShowSprites();
}

void EditorScene::ShowGround(const QRectF& area)
{
    Terrain& terrain = _scene.Terrain;
    terrain.Ground = std::make_shared<TerrainData>(Map.WithLook(Ground, Switcher.Second ? "field_grain" : ""));
    // No plants stand while the grid is on, so the marks are not covered.
    _plants.clear();
    if (!Grid)
        for (const Plant& plant : ScatterPlants(*terrain.Ground, *terrain.Borders, Map.Name == "city")) {
            Sprite& sprite = _plants.emplace_back(SpriteAt(plant.Picture, plant.Place, plant.Width));
            sprite.Shade = plant.Shade;
            sprite.IsMirrored = plant.IsMirrored;
        }
    // A null area stands for the whole map. Areas are united, so an earlier one that still waits
    // is not lost.
    _scene.Repaint |= area.isNull() ? QRectF(0, 0, Map.Width, Map.Depth) : area;
    ShowSprites();
}

void EditorScene::ShowSprites()
{
    _scene.Standing = _plants;
    AddTrimmings();
    // Copied before the pyramid and the clouds are added, so Standing holds only plants and
    // trimmings.
    _scene.Sprites = _scene.Standing;
    const GroundPoint site = _selected ? _selected->Place : GroundPoint{Map.Width / 2, Map.Depth / 2};
    for (std::size_t i = 0; i < std::size(PyramidStages); ++i)
        if (const auto [isActive, alpha] = Switcher.PyramidBuilder.Targets[i]; isActive)
            _scene.Sprites.emplace_back(SpriteAt(PyramidStages[i], site, 110)).Opacity = alpha;
    // The stages of the pyramid share one foot. A stable sort keeps them in building order, so a
    // later stage comes after the one it replaces.
    std::ranges::stable_sort(_scene.Sprites, std::greater(), [](const Sprite& sprite) { return sprite.Foot.z(); });
    _scene.Selected = _selected && !IsPosing ? ToPolygon(_selected->Outline) : QPolygonF();
    if (HasClouds && !IsPosing)
        for (const EditorMap::Cloud& cloud : Map.ActiveClouds()) {
            // The clouds join after the sorting and so stay at the end of the list. One with a
            // height of 40 has its foot 10 below its place.
            const GroundPoint foot = cloud.Place - GroundPoint{0, cloud.Sprite.Height / 4};
            _scene.Sprites << SpriteAt(cloud.Sprite.Picture, foot, cloud.Sprite.Width);
        }

    // No sheet of fog. That its picture is a new one tells the painter of the new sprites.
    _scene.Clouds = {QImage(1, 1, QImage::Format_RGBX8888), QRectF(0, 0, Map.Width, Map.Depth)};
    _scene.Clouds.Picture.fill(Qt::red);
    emit sceneChanged();
    emit OnTerrainUpdated();
}

void EditorScene::AddTrimmings()
{
    for (const EditorCell& cell : Map.Cells) {
        if (Switcher.Buildings && !cell.IsWater())
            _scene.Standing << SpriteAt("house", cell.Place, 34);
        if (Switcher.Pasture && cell.LandscapeId == "h_floodplain")
            for (const GroundPoint way : {GroundPoint{-24, -14}, {22, -18}, {2, -28}})
                _scene.Standing << SpriteAt("cow", cell.Place + way, 16);
    }
    if (Switcher.Buildings)
        for (const GroundPoint stand : Map.Stands)
            _scene.Standing << SpriteAt("wonder_mastaba", stand, 22);
}

Sprite EditorScene::SpriteAt(std::string_view picture, GroundPoint place, float width) const
{
    return {.Picture = ToQt(picture), .Foot = _scene.Terrain.SurfaceAt(FromGround(place)), .Width = width};
}
