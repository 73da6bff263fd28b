#include "view/map/terrain/terrain_item.h"

#include "view/map/terrain/ground_mesh.h"
#include "view/map/terrain/ground_painter.h"
#include "view/map/map_geometry.h"

#include <QQuickOpenGLUtils>
#include <QQuickWindow>
#include <QSGSimpleTextureNode>

namespace {

constexpr SpritePainter::Stripe SelectedLine[]{{-1.6f, 0x003b2516}, {-0.9f, 0xd03b2516}, {-0.4f, 0xffffd45e},
                                               {1.5f, 0xffffe79a},  {2.1f, 0x80ffdf80},  {13, 0x00ffdf80}};
constexpr SpritePainter::Stripe DropTargetLine[]{{-1.8f, 0x002f6a93}, {-1.1f, 0xf02f6a93}, {-0.3f, 0xf02f6a93},
                                                 {0.2f, 0xffffffff},  {1.9f, 0xffffffff},  {2.5f, 0x98d8f4ff},
                                                 {18, 0x00d8f4ff}};
constexpr float CoarseFromZoom = 42;
constexpr qreal GrassStep = 16; // the camera moves so far before the grass follows

class TerrainRenderer : public QQuickFramebufferObject::Renderer, QOpenGLFunctions {
public:
    /// A large window gets a finer painting of the ground.
    explicit TerrainRenderer(bool isFine) : _paintingSide(isFine ? 3584 : 2048), _painter(_sprites, isFine ? 512 : 256)
    {
        initializeOpenGLFunctions();
        _vertices.create();
        _indices.create();
    }

    void synchronize(QQuickFramebufferObject* item) override;
    void render() override;

private:
    void UpdateGround();
    void UpdateSprites();
    void UpdateStanding();
    void UpdateOpenGround();
    void DrawGround();
    void DrawFaces(const std::vector<std::uint32_t>& faces, const GroundPainting& painting);
    void DrawFaces(const std::vector<std::uint32_t>& faces, const GroundPainting& painting, Shader& shader);

    MapScene _scene, _drawn;
    QMatrix4x4 _viewProjection;
    QPolygonF _seen;
    QPointF _middle;
    std::optional<QPointF> _middleOfGrass; // none on a map without any
    bool _isCoarse = false, _isMapInView = true;
    float _drift = 0;

    int _paintingSide;
    SpritePainter _sprites;
    GroundPainter _painter;
    GroundPainting _map, _beyond;
    std::optional<GroundMesh> _mesh;
    QOpenGLBuffer _vertices, _indices{QOpenGLBuffer::IndexBuffer};
    std::vector<bool> _isOpen; // for each point of the mesh: not even the thinnest cloud lies there
    Shader _shader{"ground", {"place"}}, _openShader{"open_ground", {"place"}};
    Texture _clouds = LoadGroundTexture("clouds", 512), _highClouds = LoadGroundTexture("clouds_high", 512), _cover;
    SpritePainter::Batch _standing, _marks;
};

void TerrainRenderer::synchronize(QQuickFramebufferObject* item)
{
    const auto& terrain = *static_cast<TerrainItem*>(item);
    const QRectF stillToPaint = _scene.Repaint;
    _scene = terrain.view->TakeScene();
    _scene.Repaint |= stillToPaint;

    const MapCamera& camera = *terrain.camera;
    const bool hasMoved = std::exchange(_viewProjection, camera.ViewProjection()) != camera.ViewProjection();
    if (const auto& ground = _scene.Terrain.Ground; ground && (hasMoved || ground != _drawn.Terrain.Ground))
        _isMapInView = TerrainCulling(ground->Corner(), ground->Size(), MapGeometry::CellHeight)
                           .isAnySphereVisible(TerrainCulling::Camera(_viewProjection.constData(), 16));
    _middle = MapGeometry::Flat(camera.Target());
    _isCoarse = _scene.IsLighter || camera.CurrentPose().FieldOfView > CoarseFromZoom;
    const QRectF window({}, camera.Viewport());
    _seen.clear();
    for (const QPointF corner : {window.topLeft(), window.topRight(), window.bottomRight(), window.bottomLeft()})
        _seen << MapGeometry::Flat(camera.GroundAt(corner, MapGeometry::CellHeight - 7));
}

void TerrainRenderer::render()
{
    QQuickOpenGLUtils::resetOpenGLState();
    if (_scene.Terrain) {
        UpdateGround();
        UpdateSprites();
        _scene.Repaint = {};
        _drawn = _scene;
    }
    framebufferObject()->bind();
    glViewport(0, 0, framebufferObject()->width(), framebufferObject()->height());
    glClearColor(0.92f, 0.88f, 0.79f, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    if (_scene.Terrain) {
        // The hills are too low to hide anything, so all is drawn from the back to the front, without depth.
        const QPointF right = _scene.Bearing.Right, ahead = _scene.Bearing.Ahead;
        DrawGround();
        _sprites.Draw(_marks, _viewProjection, {}, {});
        _sprites.Draw(_standing, _viewProjection, QVector3D(right.x(), 0, right.y()),
                      QVector3D(ahead.x(), 1, ahead.y()) * Bearing::Slant);
        _sprites.Draw(_marks, _viewProjection, {}, {}, {0.55f, 0.55f, 0.55f, 0.55f}); // through trees and clouds
    }
    QQuickOpenGLUtils::resetOpenGLState();
}

void TerrainRenderer::UpdateGround()
{
    if (_scene.Terrain.Borders != _drawn.Terrain.Borders // another map
        || _scene.Hidden.River != _drawn.Hidden.River) {
        _map = {};
        _beyond = {};
        _painter.Paint(_beyond, *_scene.Terrain.Borders, _scene, 1024);
    }
    _painter.Paint(_map, *_scene.Terrain.Ground, _scene, _paintingSide);
    if (_scene.Terrain != _drawn.Terrain) {
        const std::vector<QVector3D>& vertices = _mesh.emplace(_scene.Terrain).Vertices();
        _vertices.bind();
        _vertices.allocate(vertices.data(), int(vertices.size() * sizeof(QVector3D)));
        UpdateOpenGround();
    }
}

void TerrainRenderer::UpdateSprites()
{
    if (const QImage& cover = _scene.Clouds.Picture; cover.cacheKey() != _drawn.Clouds.Picture.cacheKey()) {
        _cover = MakeTexture(cover.constBits(), cover.size());
        UpdateOpenGround();
        UpdateStanding();
    } else if (_middleOfGrass
               && (QLineF(*_middleOfGrass, _middle).length() > GrassStep || _scene.IsLighter != _drawn.IsLighter)) {
        UpdateStanding();
    }
    if (_scene.Selected != _drawn.Selected || _scene.DropTarget != _drawn.DropTarget
        || _scene.Terrain != _drawn.Terrain) {
        SpritePainter::Triangles marks;
        _sprites.AddLine(marks, _scene.Selected, SelectedLine, _scene.Terrain);
        _sprites.AddLine(marks, _scene.DropTarget, DropTargetLine, _scene.Terrain);
        _marks.Set(marks);
    }
}

void TerrainRenderer::UpdateStanding()
{
    const TerrainGrassDistance grass{_scene.IsLighter ? TerrainGrassDistance::Lighter : TerrainGrassDistance::Usual};
    QList<Sprite> sprites = _scene.Sprites;
    _middleOfGrass.reset();
    for (Sprite& sprite : sprites)
        if (sprite.Picture == u"grass") {
            sprite.Width *= grass.SizeAt(float(QLineF(MapGeometry::Flat(sprite.Foot), _middle).length()));
            _middleOfGrass = _middle;
        }
    sprites.removeIf([](const Sprite& sprite) { return sprite.Width == 0; });
    SpritePainter::Triangles standing;
    _sprites.AddSprites(standing, sprites);
    _standing.Set(standing);
}

void TerrainRenderer::UpdateOpenGround()
{
    const CloudCover& clouds = _scene.Clouds;
    const std::vector<QVector3D>& points = _mesh->Vertices();
    _isOpen.resize(points.size());
    std::transform(points.begin(), points.end(), _isOpen.begin(),
                   [&](QVector3D point) { return clouds.IsOpen(MapGeometry::Flat(point)); });
}

void TerrainRenderer::DrawGround()
{
    // The clouds drift a little with each picture: they rest when all else does.
    constexpr float DriftPerPicture = 1.f / 30 / 600;
    _drift = std::fmod(_drift + DriftPerPicture, 1.f);

    _vertices.bind();
    _indices.bind();
    const GroundMesh::Faces faces = _mesh->FacesIn(_seen, _isCoarse);
    if (_isMapInView && !_scene.Hidden.Ground)
        DrawFaces(faces.OnMap, _map);
    if (!_scene.Hidden.Borders)
        DrawFaces(faces.Beyond, _beyond);
    _vertices.release();
    _indices.release();
}

void TerrainRenderer::DrawFaces(const std::vector<std::uint32_t>& faces, const GroundPainting& painting)
{
    std::vector<std::uint32_t> open, clouded;
    for (auto face = faces.begin(); face != faces.end(); face += 3) {
        const bool isOpen = std::all_of(face, face + 3, [this](std::uint32_t point) { return _isOpen[point]; });
        (isOpen ? open : clouded).insert(isOpen ? open.end() : clouded.end(), face, face + 3);
    }
    _openShader.Use();
    DrawFaces(open, painting, _openShader);

    _shader.Use();
    _shader.SetTexture("cover", _cover->textureId());
    _shader.SetTexture("clouds", _clouds->textureId());
    _shader.SetTexture("clouds_high", _highClouds->textureId());
    _shader.SetArea("covered", _scene.Clouds.Area);
    _shader.setUniformValue("right", _scene.Bearing.Right);
    _shader.setUniformValue("drift", _drift);
    DrawFaces(clouded, painting, _shader);
}

void TerrainRenderer::DrawFaces(const std::vector<std::uint32_t>& faces, const GroundPainting& painting, Shader& shader)
{
    shader.SetTexture("painting", painting.Canvas->texture());
    shader.SetArea("painted", painting.Area);
    shader.setUniformValue("matrix", _viewProjection);
    shader.setAttributeBuffer(0, GL_FLOAT, 0, 3);
    shader.enableAttributeArray(0);
    _indices.allocate(faces.data(), int(faces.size() * sizeof(std::uint32_t)));
    glDrawElements(GL_TRIANGLES, GLsizei(faces.size()), GL_UNSIGNED_INT, nullptr);
    shader.disableAttributeArray(0);
}

}

TerrainItem::TerrainItem(QQuickItem* parent) : QQuickFramebufferObject(parent)
{
    setMirrorVertically(true); // OpenGL counts rows from below
}

QQuickFramebufferObject::Renderer* TerrainItem::createRenderer() const
{
    return new TerrainRenderer(height() * window()->effectiveDevicePixelRatio() > 900);
}

void TerrainItem::componentComplete()
{
    QQuickFramebufferObject::componentComplete();
    Show(*view, *camera);
}

void TerrainItem::Show(MapSceneSource& source, MapCamera& eye)
{
    view = &source;
    camera = &eye;
    connect(view, &MapSceneSource::sceneChanged, this, &QQuickItem::update);
    connect(camera, &MapCamera::changed, this, &QQuickItem::update);
}

/// The picture goes into the window pixel for pixel and covers it: filtering and blending would be work for nothing.
QSGNode* TerrainItem::updatePaintNode(QSGNode* before, UpdatePaintNodeData* data)
{
    QSGNode* node = QQuickFramebufferObject::updatePaintNode(before, data);
    if (auto* picture = dynamic_cast<QSGSimpleTextureNode*>(node); picture && picture->opaqueMaterial()) {
        picture->setFiltering(QSGTexture::Nearest);
        picture->opaqueMaterial()->setFlag(QSGMaterial::Blending, false);
    }
    return node;
}
