/*
 * Packs the pictures from two folders into one sheet and turns sprites, floors and lines into
 * triangles that all draw from it with one shader. Reading needs no graphics context and may run
 * ahead on another thread; the constructor collects the result and uploads it. After that the Add
 * methods append vertices to a list, Batch::Set uploads the list and Draw draws it. Lines use a
 * white patch on the same sheet. Colours are premultiplied with their alpha, as the blending in
 * Draw expects.
 */
#include "view/map/terrain/sprite_painter.h"

#include "shell/common/sprite_provider.h"
#include "view/map/terrain/line_utility.h"

#include <QDir>
#include <QPainter>

namespace {

constexpr QSize SheetSize(2048, 2048);
constexpr int Padding = 6;    // or small copies of a picture take colour from its neighbours
constexpr int WhiteSide = 8;  // of the patch in the corner with which lines are drawn
constexpr int SunkPixels = 5; // or a picture would float over its shadow

struct Cutting {
    QString Name;
    QImage Whole;
    QRect Painted;
    QPoint Foot;
};

QRect PaintedPart(const QImage& image)
{
    int left = image.width(), right = 0, top = image.height(), bottom = 0;
    for (int y = 0, width = image.width(); y < image.height(); ++y) {
        // Alpha is the fourth byte of a pixel, which holds for the format that LoadCuttings
        // converts to.
        const uchar* alpha = image.constScanLine(y) + 3;
        int first = 0, last = width - 1;
        while (first < width && alpha[4 * first] < 8)
            ++first;
        // Without this the search from the right would run past the start of an empty row.
        if (first == width)
            continue;
        while (alpha[4 * last] < 8)
            --last;
        left = std::min(left, first);
        right = std::max(right, last);
        top = std::min(top, y);
        bottom = y;
    }
    return {QPoint(left, top), QPoint(right, bottom)};
}

/// The highest first: so they fill the rows of the sheet best.
std::vector<Cutting> LoadCuttings()
{
    std::vector<Cutting> cuttings;
    for (const QString folder : {"/scenery", "/map_objects"})
        for (const QFileInfo& file : QDir(SpriteProvider::Root + folder).entryInfoList(QDir::Files)) {
            const QImage image = QImage(file.filePath()).convertToFormat(QImage::Format_RGBA8888_Premultiplied);
            const QRect painted = PaintedPart(image);
            // A plant stands on its lowest point, a building on the middle of its ground.
            const int foot =
                folder == "/scenery" ? painted.bottom() - SunkPixels : image.height() - image.width() * 3 / 10;
            // An image of 200 by 300 gives a building the foot (100, 240).
            cuttings.push_back({file.baseName(), image, painted, {image.width() / 2, foot}});
        }
    std::ranges::stable_sort(cuttings, std::greater(), [](const Cutting& one) { return one.Painted.height(); });
    return cuttings;
}

void AddQuad(SpritePainter::Triangles& to, const SpritePainter::Vertex (&corners)[4])
{
    for (const int corner : {0, 1, 2, 0, 2, 3})
        to.push_back(corners[corner]);
}

// A vertex with no offset, so `right` and `up` leave it in place, and with a spot 2 pixels into
// the white patch, so that only its own colour shows.
SpritePainter::Vertex Plain(QVector3D at, QRgb paint)
{
    const QRgb colour = qPremultiply(paint);
    return {at.x(),
            at.y(),
            at.z(),
            0,
            0,
            2.f / SheetSize.width(),
            2.f / SheetSize.height(),
            {uchar(qRed(colour)), uchar(qGreen(colour)), uchar(qBlue(colour)), uchar(qAlpha(colour))}};
}

/// The way from a corner of an outline to the same corner of one that lies 1 further in.
QPointF Inward(const QPolygonF& outline, qsizetype corner)
{
    constexpr float Longest = 2.2f; // or a sharp corner would grow a spike
    const auto at = [&](qsizetype step) { return ToGround(outline[(corner + step) % outline.size()]); };
    // The normal points to the right, so the inside must lie to the left as one follows the
    // outline. A square corner gives a length of 1.41 and stays; a length of 4 is cut to 2.2.
    const GroundPoint outward = JamGeom::LineUtility::CornerNormal(at(outline.size() - 1), at(0), at(1));
    return -FromGround(outward) / std::max(1.f, std::sqrt(Dot(outward, outward)) / Longest);
}

}

void SpritePainter::Batch::Set(const Triangles& triangles)
{
    Buffer.create();
    Buffer.bind();
    Count = int(triangles.size());
    Buffer.allocate(triangles.data(), Count * int(sizeof(Vertex)));
}

SpritePainter::SpritePainter()
{
    initializeOpenGLFunctions();
    // Waits if the reading is still under way. `get` empties the future, so a further painter
    // reads the pictures itself.
    Sheet sheet = _reading.valid() ? _reading.get() : ReadPictures();
    _pictures = std::move(sheet.Pictures);
    _sheet = MakeTexture(sheet.Whole.constBits(), sheet.Whole.size(), true);
    // At level 3 the white patch of 8 pixels is down to one texel; a smaller copy would mix it
    // with its surroundings.
    _sheet->setMipMaxLevel(3);
}

void SpritePainter::BeginToReadPictures()
{
    if (!_reading.valid())
        _reading = std::async(std::launch::async, ReadPictures);
}

SpritePainter::Sheet SpritePainter::ReadPictures()
{
    Sheet sheet{QImage(SheetSize, QImage::Format_RGBA8888_Premultiplied), {}};
    sheet.Whole.fill(Qt::transparent);
    QPainter painter(&sheet.Whole);
    painter.fillRect(0, 0, WhiteSide, WhiteSide, Qt::white);
    QPoint next(WhiteSide + Padding, Padding);
    int rowEnd = 0;
    for (const auto& [name, whole, painted, foot] : LoadCuttings()) {
        if (next.x() + painted.width() + Padding > SheetSize.width())
            next = {Padding, rowEnd + Padding};
        Q_ASSERT_X(next.y() + painted.height() <= SheetSize.height(), "SpritePainter", "the sheet is full");
        painter.drawImage(next, whole, painted);
        // Two spare pixels on each side keep soft edges whole. Spot and extent must grow alike, or
        // the picture would be stretched; of the padding of 6, 2 pixels remain between neighbours.
        const auto around = [](QRectF area) { return area.adjusted(-2, -2, 2, 2); };
        // Both directions of the extent are divided by the width, which keeps the proportions: in
        // an image 200 wide with its foot at (100, 240), a painted part that starts at (20, 40)
        // begins at (-0.41, -1.01).
        sheet.Pictures[name] = {
            QTransform::fromScale(1.0 / SheetSize.width(), 1.0 / SheetSize.height())
                .mapRect(around({next, painted.size()})),
            QTransform::fromScale(1.0 / whole.width(), 1.0 / whole.width()).mapRect(around(painted.translated(-foot)))};
        rowEnd = std::max(rowEnd, next.y() + painted.height());
        next.rx() += painted.width() + Padding;
    }
    painter.end();
    return sheet;
}

void SpritePainter::AddSprites(Triangles& to, const QList<Sprite>& sprites) const
{
    to.reserve(to.size() + 6 * sprites.size());
    for (const Sprite& sprite : sprites) {
        // An unknown name gives empty rectangles, and so a quad without size.
        const Picture picture = _pictures.value(sprite.Picture);
        // Opacity and shade must lie within 0 to 1 to fit a byte; 0.5 and 0.8 give an alpha of 127
        // and a light of 101.
        const auto alpha = std::uint8_t(255 * sprite.Opacity), light = std::uint8_t(alpha * sprite.Shade);
        const auto corner = [&](qreal across, qreal down) {
            const QRectF &extent = picture.Extent, &spot = picture.OnSheet;
            // Only the place changes sides, not the spot on the sheet, which flips the picture
            // about its foot.
            const float aside = float(extent.x() + across * extent.width()) * (sprite.IsMirrored ? -1 : 1);
            // With `Along` set, the picture is spread out in the world here, as wide as `Along` is
            // long; otherwise it is left to spread along the `right` of Draw.
            const QVector3D at = sprite.Foot + sprite.Along * aside;
            return Vertex{at.x(),
                          at.y(),
                          at.z(),
                          sprite.Along.isNull() ? aside * sprite.Width : 0,
                          float(extent.y() + down * extent.height()) * -sprite.Width,
                          float(spot.x() + across * spot.width()),
                          float(spot.y() + down * spot.height()),
                          {light, light, light, alpha}};
        };
        AddQuad(to, {corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)});
    }
}

void SpritePainter::AddFloor(Triangles& to, const Floor& floor) const
{
    constexpr QRgb Kerb = 0xb03b2516;
    const Stripe kerbed[]{{1.4f, floor.Colour}, {0.8f, Kerb}, {0, Kerb}, {-0.6f, Kerb & RGB_MASK}};
    const Stripe fading[]{{3, floor.Colour}, {-3, floor.Colour & RGB_MASK}};
    const auto stripes = floor.HasKerb ? std::span<const Stripe>(kerbed) : fading;
    constexpr qreal Covered = 210; // by the picture of a floor, in world units
    const QRectF picture = _pictures.value(floor.IsPaved ? "paving" : "earth").OnSheet;
    const auto painted = [&](QPointF at, QRgb colour) {
        Vertex vertex = Plain(QVector3D(at.x(), 0, at.y()), colour);
        // The picture spreads about the middle of the floor; 105 units away is half of it, cut to
        // 0.48 to stay off the neighbours on the sheet.
        const QPointF share = (at - floor.Middle) / Covered;
        vertex.U = float(picture.center().x() + std::clamp(share.x(), -0.48, 0.48) * picture.width());
        vertex.V = float(picture.center().y() + std::clamp(share.y(), -0.48, 0.48) * picture.height());
        return vertex;
    };
    for (qsizetype i = 0; i < floor.Outline.size(); ++i) {
        const auto vertex = [&](qsizetype corner, const Stripe& stripe) {
            const QVector2D at(floor.Outline[corner % floor.Outline.size()]);
            // Insets run towards the middle, negative ones away from it.
            const QVector2D inside = at + (QVector2D(floor.Middle) - at).normalized() * stripe.Inset;
            return painted(inside.toPointF(), stripe.Colour);
        };
        // A fan from the middle, then the stripes around it: each point of the outline must be in
        // sight of the middle.
        to.insert(to.end(), {painted(floor.Middle, floor.Colour), vertex(i, stripes[0]), vertex(i + 1, stripes[0])});
        for (std::size_t s = 1; s < stripes.size(); ++s)
            AddQuad(to, {vertex(i, stripes[s - 1]), vertex(i + 1, stripes[s - 1]), vertex(i + 1, stripes[s]),
                         vertex(i, stripes[s])});
    }
}

void SpritePainter::AddLine(Triangles& to, const QPolygonF& outline, std::span<const Stripe> stripes,
                            const Terrain& terrain, const QList<qsizetype>& edgesLeftOut) const
{
    constexpr qreal PieceLength = 10; // short enough to follow the ground
    constexpr float NarrowStripe = 5;
    const QPointF middle = outline.boundingRect().center();
    for (qsizetype i = 0; i < outline.size(); ++i) {
        if (edgesLeftOut.contains(i))
            continue;
        const qsizetype next = (i + 1) % outline.size();
        // Neighbouring edges have the same way inward at their common corner, so that their
        // stripes join without a gap.
        const QLineF edge(outline[i], outline[next]), inward(Inward(outline, i), Inward(outline, next));
        // An edge of 25 gets 3 pieces; one without length gets none, so that `share` never divides
        // by zero.
        const int pieces = qCeil(edge.length() / PieceLength);
        const auto vertex = [&](int piece, const Stripe& stripe) {
            const qreal share = qreal(piece) / pieces;
            const QPointF onEdge = edge.pointAt(share);
            // Far inside, the stripes of two edges would cross.
            const QPointF way = stripe.Inset > NarrowStripe ? QVector2D(middle - onEdge).normalized().toPointF()
                                                            : inward.pointAt(share);
            return Plain(terrain.SurfaceAt(onEdge + way * stripe.Inset), stripe.Colour);
        };
        for (int piece = 0; piece < pieces; ++piece)
            for (std::size_t s = 1; s < stripes.size(); ++s)
                AddQuad(to, {vertex(piece, stripes[s - 1]), vertex(piece + 1, stripes[s - 1]),
                             vertex(piece + 1, stripes[s]), vertex(piece, stripes[s])});
    }
}

void SpritePainter::Draw(Batch& batch, const QMatrix4x4& matrix, QVector3D right, QVector3D up, QVector4D tint)
{
    if (batch.Count == 0)
        return;
    _shader.Use();
    _shader.SetTexture("sheet", _sheet->textureId());
    _shader.setUniformValue("matrix", matrix);
    _shader.setUniformValue("right", right);
    _shader.setUniformValue("up", up);
    _shader.setUniformValue("tint", tint);
    batch.Buffer.bind();
    _shader.setAttributeBuffer(0, GL_FLOAT, offsetof(Vertex, X), 3, sizeof(Vertex));
    _shader.setAttributeBuffer(1, GL_FLOAT, offsetof(Vertex, Right), 2, sizeof(Vertex));
    _shader.setAttributeBuffer(2, GL_FLOAT, offsetof(Vertex, U), 2, sizeof(Vertex));
    _shader.setAttributeBuffer(3, GL_UNSIGNED_BYTE, offsetof(Vertex, Colour), 4, sizeof(Vertex));
    for (const int attribute : {0, 1, 2, 3})
        _shader.enableAttributeArray(attribute);
    glEnable(GL_BLEND);
    // The source has its alpha multiplied in already, so it is added as it is.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDrawArrays(GL_TRIANGLES, 0, batch.Count);
    glDisable(GL_BLEND);
    for (const int attribute : {0, 1, 2, 3})
        _shader.disableAttributeArray(attribute);
    // GroundPainter::PaintLayers reads its corners from plain memory, which works only while no
    // buffer is bound.
    batch.Buffer.release();
}
