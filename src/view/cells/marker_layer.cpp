#include "view/cells/marker_layer.h"

#include "shell/common/map_pointer.h"

namespace {

/// Markers have their full size from this many interface units to one of the world.
constexpr qreal FullSizeZoom = 4.7;
constexpr qreal LargestScale = 1;
/// So far a marker may leave its place to stay in sight, in units of the world.
constexpr qreal LongestSlide = 72;
constexpr qreal Gap = 6;

/// The largest scale at which two stretches of a line stay apart.
qreal ScaleToClear(qreal distance, qreal oneFrom, qreal oneTo, qreal otherFrom, qreal otherTo)
{
    return std::abs(distance) / (Gap + std::max<qreal>(0, distance > 0 ? oneTo - otherFrom : otherTo - oneFrom));
}

qreal ScaleToClear(const MarkerItem& one, const MarkerItem& other)
{
    const QPointF distance = other.position() - one.position();
    const QRectF &a = one.extent, &b = other.extent;
    return std::max(ScaleToClear(distance.x(), a.left(), a.right(), b.left(), b.right()),
                    ScaleToClear(distance.y(), a.top(), a.bottom(), b.top(), b.bottom()));
}

/// As much of the slide as leaves the marker clear of another on its way.
qreal SlideUpTo(const MarkerItem& other, const MarkerItem& marker, qreal slide, qreal scale)
{
    const QPointF distance = other.position() - marker.position();
    const QRectF &a = marker.extent, &b = other.extent;
    if (distance.y() * slide <= 0 || ScaleToClear(distance.x(), a.left(), a.right(), b.left(), b.right()) >= scale)
        return slide;
    const qreal between = slide > 0 ? a.bottom() - b.top() : b.bottom() - a.top();
    const qreal room = std::max(0.0, std::abs(distance.y()) - scale * (Gap + between));
    return std::clamp(slide, -room, room);
}

}

MarkerItem::MarkerItem(QQuickItem* parent) : AnchorItem(parent)
{
    connect(this, &MarkerItem::shapeChanged, this, &AnchorItem::placeChanged);
}

MarkerLayer::MarkerLayer(QQuickItem* parent) : AnchorLayer(parent)
{
    connect(this, &MarkerLayer::unitChanged, this, &QQuickItem::polish);
}

void MarkerLayer::updatePolish()
{
    AnchorLayer::updatePolish();
    if (!Camera())
        return;
    std::vector<MarkerItem*> markers;
    for (QQuickItem* child : childItems())
        if (auto* marker = qobject_cast<MarkerItem*>(child); marker && marker->isVisible() && marker->body)
            markers.push_back(marker);

    for (MarkerItem* marker : markers) {
        // Marks grow under a card that is held over them. What it is to be dropped on must not slip away then.
        if (!MapPointer::Instance().disableDrag)
            marker->Slide = SlideIntoSight(*marker, markers);
        marker->setY(marker->y() + marker->Slide);
        emit marker->slid(marker->Slide);
    }
    for (MarkerItem* marker : markers) {
        qreal scale = _unit * ScaleAt(marker->world);
        for (const MarkerItem* other : markers)
            if (other != marker && !other->extent.isEmpty())
                scale = std::min(scale, ScaleToClear(*marker, *other));
        marker->body->setScale(std::max(scale, _unit * SmallestScale) * marker->zoom);
    }
}

qreal MarkerLayer::SlideIntoSight(const MarkerItem& marker, const std::vector<MarkerItem*>& all) const
{
    const qreal scale = _unit * ScaleAt(marker.world),
                longest = marker.staysInSight ? LongestSlide * Camera()->PixelsPerUnit() : 0;
    const qreal underTop = _barAbove * _unit - (marker.y() + marker.extent.top() * scale);
    const qreal underBottom = marker.y() + marker.extent.bottom() * scale - (height() - _barBelow * _unit);
    qreal slide = std::clamp(underTop, 0.0, longest) - std::clamp(underBottom, 0.0, longest);
    for (const MarkerItem* other : all)
        if (other != &marker && !other->extent.isEmpty())
            slide = SlideUpTo(*other, marker, slide, std::max(scale, _unit * ScaleAt(other->world)));
    return std::trunc(slide);
}

/// Shrinks more slowly than the ground does, to stay readable. From afar all are of one size.
qreal MarkerLayer::ScaleAt(QVector3D world) const
{
    const MapCamera& camera = *Camera();
    const qreal nearness = camera.ToScreen(camera.Target()).z() / camera.ToScreen(world).z();
    return std::clamp(std::sqrt(camera.PixelsPerUnit() * nearness / _unit / FullSizeZoom), SmallestScale,
                      _isFarOut ? SmallestScale : LargestScale);
}
