/*
 * Renders the ground seen from above into a texture that can be kept from frame to frame. Paint
 * makes the canvas on the first call, narrows the work to what has changed, and holds it there
 * with a scissor while two passes run: the shader for the ground itself, then floors, borders and
 * shadows blended on top. Both passes take the same direction to the sun, so the light on the
 * hills and the shadows agree. An OpenGL context must be current throughout.
 */
#include "view/map/terrain/ground_painter.h"

#include "view/map/map_geometry.h"

/// A groove with a light lip, as in a relief. Each cell draws its own half.
static constexpr SpritePainter::Stripe Border[]{
    {0, 0x883b2516}, {0.45f, 0x703b2516}, {0.9f, 0x58fff3d0}, {1.8f, 0x38fff3d0}, {5, 0x00fff3d0}};

/// A band that runs out into the land.
static std::array<SpritePainter::Stripe, 4> Frontier(QRgb colour)
{
    // The same colour without alpha: the band is full up to 2.8, has an alpha of 0x50 (about 31 %)
    // at 3.5 and none at 16.
    const QRgb clear = colour & RGB_MASK;
    return {{{0, colour}, {2.8f, colour}, {3.5f, clear | 0x50000000}, {16, clear}}};
}

/// From the upper left of the screen, as in all pictures.
static QPointF ToSun(const Bearing& bearing)
{
    return -0.8 * bearing.Right + 0.6 * bearing.Ahead;
}

static QVector3D Level(QPointF way)
{
    return {float(way.x()), 0, float(way.y())};
}

GroundPainter::GroundPainter(SpritePainter& sprites, int pictureSide) : _sprites(sprites)
{
    initializeOpenGLFunctions();
    for (const std::string_view name : GroundLayer::Pictures)
        _pictures.emplace_back(name, LoadGroundTexture(name, pictureSide));
    for (const char* name : {"water", "clouds_high"})
        _pictures.emplace_back(name, LoadGroundTexture(name, pictureSide));
}

void GroundPainter::Paint(GroundPainting& painting, const TerrainData& ground, const MapScene& scene, int side)
{
    const bool isNew = !painting.Canvas;
    if (isNew)
        Stretch(painting, ground, side);
    // `HasRiver` still tells of the last painting: when it equals the wish to hide the river, the
    // river has just appeared or vanished, and the whole picture is due.
    const bool isWhole = isNew || painting.HasRiver == scene.Hidden.River;
    painting.HasRiver = !scene.Hidden.River;
    const QRectF part = isWhole ? painting.Area : scene.Repaint & painting.Area;
    if (part.isEmpty())
        return;
    QOpenGLTexture& canvas = *painting.Canvas;
    // Each way by itself: the canvas has whole pixels, and its last row must not be left out.
    const qreal across = canvas.width() / painting.Area.width(), along = canvas.height() / painting.Area.height();
    const QPointF corner = part.topLeft() - painting.Area.topLeft();
    // Rounded outwards, so that pixels which the part covers only partly are painted too: 10.3 to
    // 20.6 becomes 10 to 21.
    const QRect pixels =
        QRectF(corner.x() * across, corner.y() * along, part.width() * across, part.height() * along).toAlignedRect();
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, canvas.textureId(), 0);
    // The viewport spans the whole canvas even for a small part, so that everything keeps its
    // place; only the scissor limits what changes.
    glViewport(0, 0, canvas.width(), canvas.height());
    glEnable(GL_SCISSOR_TEST);
    glScissor(pixels.x(), pixels.y(), pixels.width(), pixels.height());
    PaintLayers(painting, ground, scene);
    PaintLinesAndShadows(painting, scene, part);
    glDisable(GL_SCISSOR_TEST);
    // This also binds the default framebuffer again, but the viewport stays that of the canvas.
    glDeleteFramebuffers(1, &frame);
    canvas.generateMipMaps();
}

void GroundPainter::Stretch(GroundPainting& painting, const TerrainData& ground, int side)
{
    painting.Area = {ground.Corner().X, ground.Corner().Z, ground.Size().X, ground.Size().Z};
    GLint largest = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
    const auto [width, depth] = ground.Size();
    // As many pixels as side times side, whatever the shape: 400 by 100 units with a side of 1000
    // give a scale of 5, or 2000 by 500. The second term keeps the longer side within the largest
    // texture.
    const float scale = std::min(side / std::sqrt(width * depth), largest / std::max(width, depth));
    const QSize pixels = (painting.Area.size() * scale).toSize();
    // All levels at once: without a graphics card a canvas that gets them later lies in memory twice.
    painting.Canvas = std::make_unique<QOpenGLTexture>(QOpenGLTexture::Target2D);
    // Format, size and levels must be set before the storage is allocated, and the size before the
    // levels are counted from it.
    painting.Canvas->setFormat(QOpenGLTexture::RGBA8_UNorm);
    painting.Canvas->setSize(pixels.width(), pixels.height());
    painting.Canvas->setMipLevels(painting.Canvas->maximumMipLevels());
    painting.Canvas->allocateStorage();
    painting.Canvas->setMinMagFilters(QOpenGLTexture::LinearMipMapNearest, QOpenGLTexture::Linear);
    painting.Canvas->setWrapMode(QOpenGLTexture::ClampToEdge);
}

void GroundPainter::PaintLayers(const GroundPainting& painting, const TerrainData& ground, const MapScene& scene)
{
    const Bearing& bearing = scene.Bearing;
    std::vector<Texture> survey;
    for (const auto& picture : ground.Survey({float(ToSun(bearing).x()), float(ToSun(bearing).y())}))
        survey.push_back(MakeTexture(picture.data(), {ground.Columns(), ground.Rows()}));

    _shader.Use();
    for (const auto& [name, texture] : _pictures)
        _shader.SetTexture(name.c_str(), texture->textureId());
    for (std::size_t i = 0; i < survey.size(); ++i)
        _shader.SetTexture(("survey" + std::to_string(i)).c_str(), survey[i]->textureId());
    _shader.SetArea("area", painting.Area);
    // Samples lie at the corners of their cells, but texels are centred: moved back by half a
    // spacing, the middle of each texel meets its sample.
    _shader.SetArea("surveyed", painting.Area.translated(-ground.Spacing() / 2, -ground.Spacing() / 2));
    _shader.setUniformValue("right", bearing.Right);
    _shader.setUniformValue("river", scene.Hidden.River ? 0.f : 1.f);

    static constexpr float Corners[]{0, 0, 1, 0, 0, 1, 1, 1};
    _shader.setAttributeArray(0, Corners, 2);
    _shader.enableAttributeArray(0);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    _shader.disableAttributeArray(0);
}

void GroundPainter::PaintLinesAndShadows(const GroundPainting& painting, const MapScene& scene, const QRectF& part)
{
    const QRectF& area = painting.Area;
    const float east = float(2 / area.width()), north = float(2 / area.height());
    // Maps the area to -1..1 and drops the height: with x from 0 to 400, `east` is 0.005, so 0
    // goes to -1 and 400 to 1.
    const QMatrix4x4 fromAbove(east, 0, 0, float(-area.center().x()) * east,   //
                               0, 0, north, float(-area.center().y()) * north, //
                               0, 0, 0, 0,                                     //
                               0, 0, 0, 1);
    SpritePainter::Triangles lines, shadows;
    // Floors fade out up to 3 units beyond their outline, hence the margin.
    for (const Floor& floor : scene.Floors)
        if (floor.Outline.boundingRect().intersects(part.adjusted(-4, -4, 4, 4)))
            _sprites.AddFloor(lines, floor);
    for (const auto& [outline, colour, innerEdges] : scene.Territories)
        if (outline.boundingRect().intersects(part))
            _sprites.AddLine(lines, outline, Frontier(colour), scene.Terrain, innerEdges);
    for (const QPolygonF& outline : scene.Outlines)
        if (outline.boundingRect().intersects(part))
            _sprites.AddLine(lines, outline, Border, scene.Terrain);
    // A sprite outside the part can still throw its shadow into it.
    const QRectF within = part.adjusted(-60, -60, 60, 60);
    QList<Sprite> near = scene.Standing;
    near.removeIf([&](const Sprite& sprite) { return !within.contains(MapGeometry::Flat(sprite.Foot)); });
    _sprites.AddSprites(shadows, near);

    SpritePainter::Batch batch;
    batch.Set(lines);
    _sprites.Draw(batch, fromAbove, {}, {});
    batch.Set(shadows);
    // Laid flat and away from the sun, a sprite 10 high throws a shadow 6.2 long.
    _sprites.Draw(batch, fromAbove, Level(scene.Bearing.Right), Level(ToSun(scene.Bearing)) * -0.62f,
                  {0.03f, 0.04f, 0.07f, 0.3f});
}
