/*
 * Paints a map's cloud cover as a small picture and answers for single places how clear they are.
 * The constructor measures, for each cell, how far the pixels around it lie from its outline.
 * Cover then only needs the current shares: it lays every piece into four layers, merges these
 * into the red channel (clearness) and the green one (river mist), and blurs the result.
 * ClearnessAt and IsOpen read the red channel back, where 255 is fully open.
 */
#include "view/map/sky/cloud_sheet.h"

#include "view/map/map_geometry.h"
#include "world/map.h"

namespace {

// 256 units of margin are 32 pixels on each side. Lay centres its slope on the rim, so the haze is
// full up to 110 - 55 = 55 units from a cell and gone at 165, which is Reach. Reach must stay
// below Margin, or the haze would be cut off at the picture's edge.
constexpr int UnitsPerPixel = 8, Margin = 256;
constexpr float HazeMiddle = CloudSheet::BeyondRim + 55, HazeDepth = 110, Reach = HazeMiddle + HazeDepth / 2;

/// A third of each pixel goes to its neighbours in the row; the result lies on its side.
QImage BlurAndTurn(const QImage& image)
{
    // Width and height are swapped because pixel (x, y) goes to (y, x). A second call therefore
    // blurs the other direction and sets the picture upright again.
    QImage turned(image.height(), image.width(), image.format());
    uchar* const target = turned.bits();
    const qsizetype targetLine = turned.bytesPerLine();
    const int last = image.width() - 1;
    for (int y = 0; y < image.height(); ++y) {
        const uchar* line = image.constScanLine(y);
        for (int x = 0; x <= last; ++x)
            for (int part = 0; part < 4; ++part) {
                // At either end of a row the offset is 0 and the pixel counts twice, so nothing
                // outside the row is read. Three times 255 over 3 is still 255, on which IsOpen
                // relies.
                const uchar* at = line + 4 * x + part;
                target[x * targetLine + 4 * y + part] = uchar((at[x > 0 ? -4 : 0] + *at + at[x < last ? 4 : 0]) / 3);
            }
    }
    return turned;
}

}

float CloudCover::ClearnessAt(QPointF place) const
{
    const QPointF pixel = (place - Area.topLeft()) / UnitsPerPixel;
    const int x = int(pixel.x()), y = int(pixel.y());
    // Places outside the picture count as covered.
    return Picture.valid(x, y) ? Picture.constScanLine(y)[4 * x] / 255.f : 0;
}

bool CloudCover::IsOpen(QPointF place) const
{
    // Its pixels run into each other.
    const QPointF pixel = (place - Area.topLeft()) / UnitsPerPixel - QPointF(0.5, 0.5);
    // Pixel centres lie at halves, hence the shift: 20 units from the left edge is 20 / 8 - 0.5 =
    // 2, the centre of pixel 2. The four pixels are those that linear filtering would mix here.
    const int left = qFloor(pixel.x()), top = qFloor(pixel.y());
    for (const QPoint at :
         {QPoint(left, top), QPoint(left + 1, top), QPoint(left, top + 1), QPoint(left + 1, top + 1)}) {
        // Outside the picture the nearest pixel at its edge decides, unlike in ClearnessAt.
        const int x = std::clamp(at.x(), 0, Picture.width() - 1), y = std::clamp(at.y(), 0, Picture.height() - 1);
        if (Picture.constScanLine(y)[4 * x] < 255)
            return false;
    }
    return true;
}

CloudSheet::CloudSheet(const MapContext& map)
    : _area(QRectF({}, MapGeometry(map).TerrainSize()).adjusted(-Margin, -Margin, Margin, Margin)),
      _size((_area.size() / UnitsPerPixel).toSize())
{
    const MapGeometry geometry(map);
    // The last step applies first: pixel (0, 0) becomes (0.5, 0.5), then (4, 4), then is moved by
    // the area's corner, so distances are measured at pixel centres.
    const QTransform toWorld =
        QTransform::fromTranslate(_area.x(), _area.y()).scale(UnitsPerPixel, UnitsPerPixel).translate(0.5, 0.5);
    const QTransform toPixels = toWorld.inverted();
    for (const auto& cell : map.GetAllCells()) {
        const QPolygonF outline = geometry.OutlineOf(*cell);
        const QRectF around = outline.boundingRect().adjusted(-Reach, -Reach, Reach, Reach);
        // The piece keeps a bare pointer, so the map's cells must outlive the sheet. Its pixels
        // are cut to the picture, which lets Lay write to a layer without checking bounds.
        Piece piece{cell.get(),
                    toPixels.map(MapGeometry::Flat(geometry.PlaceOf(*cell))),
                    toPixels.mapRect(around).toAlignedRect() & QRect({}, _size),
                    {}};
        // Row by row, the order in which Lay indexes the distances.
        for (int y = piece.Pixels.top(); y <= piece.Pixels.bottom(); ++y)
            for (int x = piece.Pixels.left(); x <= piece.Pixels.right(); ++x) {
                const QPointF point = toWorld.map(QPointF(x, y));
                const auto distance = float(MapGeometry::DistanceToOutline(point, outline));
                piece.Distances.push_back(outline.containsPoint(point, Qt::OddEvenFill) ? -distance : distance);
            }
        _pieces.push_back(std::move(piece));
    }
}

void CloudSheet::Lay(Layer& layer, const Piece& piece, float share, float rim, float softness) const
{
    // Also keeps the division by the share below from meeting 0.
    if (share <= 0)
        return;
    const QRect& pixels = piece.Pixels;
    for (int y = pixels.top(); y <= pixels.bottom(); ++y)
        for (int x = pixels.left(); x <= pixels.right(); ++x) {
            // Looks up where this pixel would lie in the full shape: at share 0.5, a pixel 10 from
            // the place takes the distance measured at 20, so the shape appears at half its size.
            const QPointF grown = piece.Place + (QPointF(x, y) - piece.Place) / share;
            // No distances exist beyond the piece. The bottom right of a QRect is its last pixel,
            // so what passes here still rounds to a measured one.
            if (!QRectF(pixels.topLeft(), pixels.bottomRight()).contains(grown))
                continue;
            const QPoint at = grown.toPoint() - pixels.topLeft();
            const float distance = piece.Distances[at.y() * pixels.width() + at.x()];
            float& value = layer[y * _size.width() + x];
            // With rim 13 and softness 8, the value is full up to distance 9, half at 13 and 0
            // from 17 on. Taking the maximum lets neighbouring cells join without adding up.
            value = std::max(value, share * std::clamp(0.5f + (rim - distance) / softness, 0.f, 1.f));
        }
}

CloudCover CloudSheet::Cover(const Share& clearness, const Share& riverMist) const
{
    Layer haze(_size.width() * _size.height()), holes = haze, unknown = haze, mist = haze;
    for (const Piece& piece : _pieces) {
        const float open = clearness(*piece.Cell);
        Lay(haze, piece, open, HazeMiddle, HazeDepth);
        Lay(holes, piece, open, 13, UnitsPerPixel);
        // A cell counts as unknown until it is entirely open, so the haze of its neighbours does
        // not thin the cloud over it while its own hole is still growing.
        Lay(unknown, piece, open < 1 ? 1 : 0, 4, UnitsPerPixel);
        Lay(mist, piece, riverMist(*piece.Cell), 1, UnitsPerPixel);
    }
    // Supplies size and format; only red and green are overwritten below. Four bytes a pixel leave
    // no padding between rows, so one pointer can run through picture and layers together.
    QImage picture = NoCover().Picture;
    uchar* pixel = picture.bits();
    for (std::size_t i = 0; i < haze.size(); ++i, pixel += 4) {
        // Beyond the rim of the map one sees some way into the distance; over unknown cells not at all.
        pixel[0] = uchar(255 * std::max(holes[i], haze[i] * (1 - unknown[i])));
        // Mist gives way as the hole opens: with full mist and half a hole, half the mist remains.
        pixel[1] = uchar(255 * mist[i] * (1 - holes[i]));
    }
    return {BlurAndTurn(BlurAndTurn(picture)), _area};
}

CloudCover CloudSheet::NoCover() const
{
    // Red alone at 255 means clear everywhere and no mist.
    QImage picture(_size, QImage::Format_RGBX8888);
    picture.fill(Qt::red);
    return {picture, _area};
}
