/*
 * Draws the map's scene into a picture somewhat larger than the window and shows it on a net of
 * triangles, so that small camera moves need no new drawing. A camera change or DrawAnew asks for
 * an update; updatePaintNode then has the renderer's synchronize decide whether the kept picture
 * still serves, and lays it out for the present camera. If it does not serve, render brings
 * paintings, mesh and sprites up to date and draws them. Item and renderer share Picture and a few
 * flags, which the renderer touches in synchronize, while Qt holds the GUI thread.
 */
#include "view/map/terrain/terrain_item.h"

#include "view/map/terrain/ground_mesh.h"
#include "view/map/terrain/ground_painter.h"
#include "view/map/map_geometry.h"

#include <QElapsedTimer>
#include <QOpenGLFramebufferObject>
#include <QQuickOpenGLUtils>
#include <QQuickWindow>
#include <QRegularExpression>
#include <QSGSimpleTextureNode>

namespace {

constexpr SpritePainter::Stripe SelectedLine[]{{-1.6f, 0x003b2516}, {-0.9f, 0xd03b2516}, {-0.4f, 0xffffd45e},
                                               {1.5f, 0xffffe79a},  {2.1f, 0x80ffdf80},  {13, 0x00ffdf80}};
constexpr SpritePainter::Stripe DropTargetLine[]{{-1.8f, 0x002f6a93}, {-1.1f, 0xf02f6a93}, {-0.3f, 0xf02f6a93},
                                                 {0.2f, 0xffffffff},  {1.9f, 0xffffffff},  {2.5f, 0x98d8f4ff},
                                                 {18, 0x00d8f4ff}};
constexpr int BeyondSide = 1024;
constexpr float CoarseFromZoom = 42;
constexpr qreal GrassStep = 16;  // the camera moves so far before the grass follows
constexpr int LongestMove = 250; // milliseconds: what stands high leans more and more in a picture that is only moved

/// Pixels of the picture on each side of the window.
QSize MarginAround(QSize window)
{
    // A window of 1600 by 960 gets 100 and 60 pixels, so its picture is 1800 by 1080. The
    // framebuffer, the drawn part and the net of LayOut must agree on this, so they take it from
    // here.
    constexpr qreal Share = 1.0 / 16;
    return window * Share;
}

/// Whether a picture costs the processor next to nothing.
bool HasGraphicsCard()
{
    const GLubyte* name = QOpenGLContext::currentContext()->functions()->glGetString(GL_RENDERER);
    static const QRegularExpression software("llvmpipe|softpipe|swiftshader|software|basic render|gdi generic",
                                             QRegularExpression::CaseInsensitiveOption);
    return !QString(reinterpret_cast<const char*>(name)).contains(software);
}

class TerrainRenderer : public QQuickFramebufferObject::Renderer, QOpenGLFunctions {
public:
    explicit TerrainRenderer(QSize window)
    {
        ChooseFineness(window);
        initializeOpenGLFunctions();
        _vertices.create();
        _indices.create();
        _sinceDrawn.start();
    }

    QOpenGLFramebufferObject* createFramebufferObject(const QSize&) override
    {
        return new QOpenGLFramebufferObject(_window + 2 * MarginAround(_window));
    }
    void synchronize(QQuickFramebufferObject* item) override;
    void render() override;

private:
    /// A large window gets a finer painting of the ground, and keeps it.
    void ChooseFineness(QSize window);
    void UpdateGround();
    void UpdateSprites();
    void UpdateStanding();
    void UpdateOpenGround();
    void DrawGround();
    /// Sorts the faces, and tells how many corners those have on which no cloud lies.
    std::size_t PutOpenFirst(std::vector<std::uint32_t>& faces) const;
    void DrawFaces(Shader& shader, const GroundPainting& painting, std::size_t from, std::size_t to);

    QSize _window; // in pixels
    QRect _part;   // of the picture, that is to be drawn
    QElapsedTimer _sinceDrawn;
    // What is to be drawn, and what was drawn last. The update methods compare the two to find
    // what must be made anew.
    MapScene _scene, _drawn;
    QMatrix4x4 _viewProjection;
    QPolygonF _seen;
    QPointF _middle;
    std::optional<QPointF> _middleOfGrass; // none on a map without any
    bool _isCoarse = false, _isMapInView = true;
    float _drift = 0;

    int _paintingSide = 0;
    SpritePainter _sprites;
    std::optional<GroundPainter> _painter;
    GroundPainting _map, _beyond, _otherMap, _otherBeyond;
    std::optional<GroundMesh> _mesh;
    QOpenGLBuffer _vertices, _indices{QOpenGLBuffer::IndexBuffer};
    std::vector<bool> _isOpen; // for each point of the mesh: not even the thinnest cloud lies there
    Shader _shader{"ground", {"place"}}, _openShader{"open_ground", {"place"}};
    Texture _clouds = LoadGroundTexture("clouds", 512), _highClouds = LoadGroundTexture("clouds_high", 512), _cover;
    SpritePainter::Batch _standing, _marks;
};

// An empty _part tells render to leave the kept picture alone; otherwise the scene and the
// camera's values are copied here, since render runs while the GUI thread may change the item.
void TerrainRenderer::synchronize(QQuickFramebufferObject* item)
{
    auto& terrain = *static_cast<TerrainItem*>(item);
    const MapCamera& camera = *terrain.camera;
    KeptPicture& picture = terrain.Picture;
    const bool isNew = std::exchange(_window, terrain.PixelSize()) != terrain.PixelSize();
    if (isNew) {
        invalidateFramebufferObject();
        terrain.DriftsAtRest = HasGraphicsCard();
    }
    // The exchange stands first, so the flag is cleared even when the size is new; the other way
    // round it would stay set and cost a second drawing.
    const bool hasChanged = std::exchange(terrain.HasChanged, false) || isNew;
    const bool onlyMoves = !hasChanged && picture.HasSizeOf(camera);
    const bool isFresh = !terrain.IsAtRest && !_sinceDrawn.hasExpired(LongestMove);
    _part = {};
    if (onlyMoves && (picture.IsExact(camera) || (isFresh && picture.Covers(camera))))
        return;

    // What changes or zooms mostly goes on to: a margin would be drawn for nothing.
    const QSize margin = MarginAround(_window), drawn = onlyMoves ? margin : QSize(0, 0);
    // For a move this is the whole picture, 1800 by 1080 from (0, 0); otherwise it is the window's
    // own 1600 by 960 at (100, 60). The margins above and below are equal, so it does not matter
    // that OpenGL counts from below.
    _part = {QPoint(margin.width() - drawn.width(), margin.height() - drawn.height()), _window + 2 * drawn};
    const QSizeF beyond(qreal(drawn.width()) / _window.width(), qreal(drawn.height()) / _window.height());
    picture.Take(camera, beyond);

    // If the last scene was taken but not painted, its area to repaint is still due and would be
    // lost with it.
    const QRectF stillToPaint = _scene.Repaint;
    _scene = terrain.view->TakeScene();
    _scene.Repaint |= stillToPaint;

    QMatrix4x4 viewProjection;
    // The viewport may be larger than the window, so the view is shrunk by as much: with 1600 of
    // 1800 pixels the window's edges come to 0.889 rather than 1, and what lies beyond them fills
    // the margin.
    viewProjection.scale(float(_window.width()) / _part.width(), float(_window.height()) / _part.height());
    viewProjection *= camera.ViewProjection();
    const bool hasMoved = std::exchange(_viewProjection, viewProjection) != viewProjection;
    if (const auto& ground = _scene.Terrain.Ground; ground && (hasMoved || ground != _drawn.Terrain.Ground))
        _isMapInView = TerrainCulling(ground->Corner(), ground->Size(), MapGeometry::CellHeight)
                           .isAnySphereVisible(TerrainCulling::Camera(_viewProjection.constData(), 16));
    _middle = MapGeometry::Flat(camera.Target());
    _isCoarse = _scene.IsLighter || camera.CurrentPose().FieldOfView > CoarseFromZoom;
    const QSizeF viewport = camera.Viewport();
    const qreal left = -beyond.width() * viewport.width(), top = -beyond.height() * viewport.height();
    const QRectF seen(QPointF(left, top), QPointF(viewport.width() - left, viewport.height() - top));
    _seen.clear();
    for (const QPointF corner : {seen.topLeft(), seen.topRight(), seen.bottomRight(), seen.bottomLeft()})
        _seen << MapGeometry::Flat(camera.GroundAt(corner, MapGeometry::CellHeight - 7));
}

void TerrainRenderer::render()
{
    if (_part.isEmpty())
        return;
    QQuickOpenGLUtils::resetOpenGLState();
    if (_scene.Terrain) {
        ChooseFineness(_window);
        // The ground comes before the sprites, as UpdateSprites may call UpdateOpenGround, which
        // needs the mesh made here.
        UpdateGround();
        UpdateSprites();
        _scene.Repaint = {};
        // Both updates compare _scene with _drawn, so this copy waits until they are through.
        _drawn = _scene;
    }
    // The paintings have canvases of their own, so the item's framebuffer and viewport are set
    // after the updates.
    framebufferObject()->bind();
    glViewport(_part.x(), _part.y(), _part.width(), _part.height());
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

void TerrainRenderer::ChooseFineness(QSize window)
{
    const bool isFine = window.height() > 900;
    const int side = isFine ? 3584 : 2048;
    // The side can only grow: a window of 901 pixels' height gets 3584 and keeps it when it
    // shrinks to 900, so resizing to and fro does not paint the ground again and again.
    if (side <= _paintingSide)
        return;
    _paintingSide = side;
    _painter.emplace(_sprites, isFine ? 512 : 256);
    // Emptied so that both maps are painted at the new side; the borders have the same side in
    // either case.
    _map = {};
    _otherMap = {};
}

void TerrainRenderer::UpdateGround()
{
    const TerrainData &ground = *_scene.Terrain.Ground, &borders = *_scene.Terrain.Borders;
    // This must come before the painting, or the new map would be painted over the canvas of the
    // old one.
    if (_scene.Terrain.Borders != _drawn.Terrain.Borders) { // the other map
        std::swap(_map, _otherMap);
        std::swap(_beyond, _otherBeyond);
    }
    _painter->Paint(_map, ground, _scene, _paintingSide);
    if (!_beyond.Canvas || !_map.Area.contains(_scene.Repaint)) // nor does it contain an empty one
        _painter->Paint(_beyond, borders, _scene, BeyondSide);
    // The other map is painted ahead of time, so that a change to it finds its paintings ready for
    // the swap above.
    if (_scene.Other && !_otherMap.Canvas) {
        _painter->Paint(_otherMap, *_scene.Other->Terrain.Ground, *_scene.Other, _paintingSide);
        _painter->Paint(_otherBeyond, *_scene.Other->Terrain.Borders, *_scene.Other, BeyondSide);
    }
    if (_scene.Terrain != _drawn.Terrain) {
        const std::vector<QVector3D>& vertices = _mesh.emplace(_scene.Terrain).Vertices();
        _vertices.bind();
        _vertices.allocate(vertices.data(), int(vertices.size() * sizeof(QVector3D)));
        // There is one flag for each point of the mesh, so the old flags would not match the new
        // indices.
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
        // Grass is sized by its distance from the middle of the view, so it is done anew once the
        // camera is more than 16 units from where it was last done, or when the lighter look is
        // switched.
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
    // A copy, because the widths are scaled in place: starting from the scene's own widths keeps
    // the grass from shrinking further with each call.
    QList<Sprite> sprites = _scene.Sprites;
    _middleOfGrass.reset();
    for (Sprite& sprite : sprites)
        if (sprite.Picture == u"grass") {
            sprite.Width *= grass.SizeAt(float(QLineF(MapGeometry::Flat(sprite.Foot), _middle).length()));
            // Set even if the grass comes out at width 0 and is removed below; otherwise
            // UpdateSprites would not call again when the camera draws nearer.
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
    // After a rest the clouds go on from where they were.
    constexpr float DriftPerMillisecond = 0.001f / 600;
    // After 200 milliseconds the drift grows by 0.00033, after a minute's rest by no more than
    // 0.00042, the share of 250. The restart also sets the age by which synchronize judges a moved
    // picture.
    const auto passed = float(std::min<qint64>(_sinceDrawn.restart(), LongestMove));
    _drift = std::fmod(_drift + DriftPerMillisecond * passed, 1.f);

    GroundMesh::Faces faces = _mesh->FacesIn(_seen, _isCoarse);
    if (!_isMapInView || _scene.Hidden.Ground)
        faces.OnMap.clear();
    if (_scene.Hidden.Borders)
        faces.Beyond.clear();
    // Counted in corners, not faces. With 300 corners on the map, 120 of them open, and 90 beyond,
    // 30 of them open, the joined list is drawn as 0 to 120, 120 to 300, 300 to 330 and 330 to
    // 390.
    const std::size_t openOnMap = PutOpenFirst(faces.OnMap), openBeyond = PutOpenFirst(faces.Beyond);
    const std::size_t onMap = faces.OnMap.size(), all = onMap + faces.Beyond.size();
    faces.OnMap.insert(faces.OnMap.end(), faces.Beyond.begin(), faces.Beyond.end());

    _vertices.bind();
    _indices.bind();
    // The memory is kept: without a graphics card, to get it anew takes longer than to fill it.
    if (const int size = int(all * sizeof(std::uint32_t)); size > _indices.size())
        _indices.allocate(faces.OnMap.data(), size);
    else
        _indices.write(0, faces.OnMap.data(), size);
    DrawFaces(_openShader, _map, 0, openOnMap);
    DrawFaces(_shader, _map, openOnMap, onMap);
    DrawFaces(_openShader, _beyond, onMap, onMap + openBeyond);
    DrawFaces(_shader, _beyond, onMap + openBeyond, all);
    _vertices.release();
    _indices.release();
}

// One clouded corner puts a face among the clouded. The list must hold whole triangles, as it is
// walked in steps of three.
std::size_t TerrainRenderer::PutOpenFirst(std::vector<std::uint32_t>& faces) const
{
    std::vector<std::uint32_t> open, clouded;
    for (auto face = faces.begin(); face != faces.end(); face += 3) {
        const bool isOpen = std::all_of(face, face + 3, [this](std::uint32_t point) { return _isOpen[point]; });
        (isOpen ? open : clouded).insert(isOpen ? open.end() : clouded.end(), face, face + 3);
    }
    std::ranges::copy(clouded, std::ranges::copy(open, faces.begin()).out);
    return open.size();
}

void TerrainRenderer::DrawFaces(Shader& shader, const GroundPainting& painting, std::size_t from, std::size_t to)
{
    if (from == to)
        return;
    shader.Use();
    shader.SetTexture("painting", painting.Canvas->textureId());
    shader.SetArea("painted", painting.Area);
    shader.setUniformValue("matrix", _viewProjection);
    if (&shader == &_shader) {
        shader.SetTexture("cover", _cover->textureId());
        shader.SetTexture("clouds", _clouds->textureId());
        shader.SetTexture("clouds_high", _highClouds->textureId());
        shader.SetArea("covered", _scene.Clouds.Area);
        shader.setUniformValue("right", _scene.Bearing.Right);
        shader.setUniformValue("drift", _drift);
    }
    // Reads from the buffer bound at this moment, so DrawGround keeps _vertices and _indices bound
    // until its last call. The offset below is in bytes: corner 120 starts at 480.
    shader.setAttributeBuffer(0, GL_FLOAT, 0, 3);
    shader.enableAttributeArray(0);
    glDrawElements(GL_TRIANGLES, GLsizei(to - from), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(from * sizeof(std::uint32_t)));
    shader.disableAttributeArray(0);
}

}

TerrainItem::TerrainItem(QQuickItem* parent) : QQuickFramebufferObject(parent)
{
    setTextureFollowsItemSize(false); // it is larger
    if (QQuickWindow::graphicsApi() == QSGRendererInterface::OpenGL)
        SpritePainter::BeginToReadPictures();
    _rest.setSingleShot(true);
    connect(&_rest, &QTimer::timeout, this, [this] {
        IsAtRest = true;
        if (!Picture.IsExact(*camera))
            update();
    });
    connect(&_drift, &QTimer::timeout, this, [this] {
        // SeesClouds may look at 169 places, so it is asked last.
        if (DriftsAtRest && window() && window()->isExposed() && SeesClouds())
            DrawAnew();
    });
}

QQuickFramebufferObject::Renderer* TerrainItem::createRenderer() const
{
    return new TerrainRenderer(PixelSize());
}

void TerrainItem::componentComplete()
{
    QQuickFramebufferObject::componentComplete();
    Show(*view, *camera);
}

/// On a screen of another scale Qt begins with an empty picture.
void TerrainItem::itemChange(ItemChange change, const ItemChangeData& value)
{
    if (change == ItemDevicePixelRatioHasChanged)
        DrawAnew();
    QQuickFramebufferObject::itemChange(change, value);
}

void TerrainItem::Show(MapSceneSource& source, MapCamera& eye)
{
    constexpr std::chrono::milliseconds UntilRest(150), BetweenDrifts(200);
    view = &source;
    camera = &eye;
    connect(view, &MapSceneSource::sceneChanged, this, &TerrainItem::DrawAnew);
    // Each change starts the 150 milliseconds over, so the camera counts as resting once it has
    // been still for that long.
    connect(camera, &MapCamera::changed, this, [this] {
        IsAtRest = false;
        _rest.start(UntilRest);
        update();
    });
    // Shorter than LongestMove, so the cap in DrawGround does not hold the clouds back while these
    // ticks arrive on time.
    _drift.start(BetweenDrifts);
}

bool TerrainItem::SeesClouds() const
{
    constexpr int Places = 12; // along each side of the window
    const MapScene& scene = view->Scene();
    if (!scene.Terrain || scene.IsLighter)
        return false;
    for (int row = 0; row <= Places; ++row)
        for (int column = 0; column <= Places; ++column)
            if (!scene.Clouds.IsOpen(MapGeometry::Flat(SeenAt({width() * column / Places, height() * row / Places}))))
                return true;
    return false;
}

void TerrainItem::DrawAnew()
{
    // Without the flag synchronize might find the kept picture exact and draw nothing.
    HasChanged = true;
    update();
}

QSize TerrainItem::PixelSize() const
{
    // 800 by 600 at a ratio of 1.25 are 1000 by 750. The result is at least one pixel each way,
    // since synchronize divides by it. The item must be in a window.
    return (size() * window()->effectiveDevicePixelRatio()).toSize().expandedTo({1, 1});
}

QSGNode* TerrainItem::updatePaintNode(QSGNode* before, UpdatePaintNodeData* data)
{
    // This runs the renderer's synchronize, so Picture already describes the drawing to come when
    // the filter and the net are chosen.
    QSGNode* node = QQuickFramebufferObject::updatePaintNode(before, data);
    if (auto* picture = dynamic_cast<QSGSimpleTextureNode*>(node); picture && picture->opaqueMaterial()) {
        // It covers the window, and at rest it goes there pixel for pixel: more would be work for nothing.
        picture->opaqueMaterial()->setFlag(QSGMaterial::Blending, false);
        picture->setFiltering(Picture.IsExact(*camera) ? QSGTexture::Nearest : QSGTexture::Linear);
        LayOut(*picture);
    }
    return node;
}

QVector3D TerrainItem::SeenAt(QPointF point) const
{
    // The ground's height is known for a place, not for a line of sight: so the line is first cut
    // at CellHeight, then again at the height of the surface found there. This one step comes near
    // the visible point without searching for it.
    const QVector3D level = camera->GroundAt(point, MapGeometry::CellHeight);
    const Terrain& terrain = view->Scene().Terrain;
    return terrain ? camera->GroundAt(point, terrain.SurfaceAt(MapGeometry::Flat(level)).y()) : level;
}

/// In so many pieces that the picture follows the ground, although each lies flat.
void TerrainItem::LayOut(QSGGeometryNode& picture) const
{
    constexpr int Pieces = 16, Lines = Pieces + 1;
    // Qt's node starts out with four corners, so the net of 289 points is made once and later just
    // gets new values.
    if (picture.geometry()->vertexCount() != Lines * Lines) {
        auto* net =
            new QSGGeometry(QSGGeometry::defaultAttributes_TexturedPoint2D(), Lines * Lines, 6 * Pieces * Pieces);
        net->setDrawingMode(QSGGeometry::DrawTriangles);
        quint16* index = net->indexDataAsUShort();
        // Two triangles a piece: the one in row 2, column 3 begins at point 2 * 17 + 3 = 37 and
        // gives 37, 54, 38 and 38, 54, 55. The last point is 288, which fits 16 bits.
        for (int row = 0; row < Pieces; ++row)
            for (int column = 0; column < Pieces; ++column)
                for (const int corner : {0, Lines, 1, 1, Lines, Lines + 1})
                    *index++ = quint16(row * Lines + column + corner);
        picture.setGeometry(net);
        picture.setFlag(QSGNode::OwnsGeometry);
    }
    const QSize window = PixelSize(), margin = MarginAround(window), whole = window + 2 * margin;
    QSGGeometry::TexturedPoint2D* point = picture.geometry()->vertexDataAsTexturedPoint2D();
    for (int row = 0; row < Lines; ++row)
        for (int column = 0; column < Lines; ++column) {
            // The net stays even in the window while its places in the picture move. SpotOf is
            // used as a share of the window: with 1600 pixels and a margin of 100, share 0 becomes
            // 100 / 1800 = 0.056 and share 1 becomes 0.944, while -0.0625 is the picture's very
            // edge.
            const QPointF at(width() * column / Pieces, height() * row / Pieces), spot = Picture.SpotOf(SeenAt(at));
            // OpenGL counts rows from below.
            (point++)->set(float(at.x()), float(at.y()),
                           float((margin.width() + spot.x() * window.width()) / whole.width()),
                           float((margin.height() + (1 - spot.y()) * window.height()) / whole.height()));
        }
    // The points were written straight into the geometry, which the scene graph does not notice by
    // itself.
    picture.markDirty(QSGNode::DirtyGeometry);
}
