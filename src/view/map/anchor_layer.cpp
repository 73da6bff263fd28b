#include "view/map/anchor_layer.h"

/// What lies behind the camera, or all but beside it, has no place on the screen: then a place on the way there.
static QVector3D InFrontOf(const MapCamera& camera, QVector3D world)
{
    constexpr float Nearest = 0.1f; // the camera's target is 1 away
    const QVector3D target = camera.Target(), view = target - camera.Eye();
    const float distance = QVector3D::dotProduct(world - camera.Eye(), view) / view.lengthSquared();
    return distance > Nearest ? world : target + (world - target) * ((1 - Nearest) / (1 - distance));
}

void AnchorLayer::SetCamera(MapCamera* camera)
{
    if (_camera)
        _camera->disconnect(this);
    _camera = camera;
    if (camera)
        connect(camera, &MapCamera::changed, this, &QQuickItem::polish);
    emit cameraChanged();
    polish();
}

void AnchorLayer::itemChange(ItemChange change, const ItemChangeData& data)
{
    if (change == ItemChildAddedChange)
        if (auto* anchor = qobject_cast<AnchorItem*>(data.item)) {
            connect(anchor, &AnchorItem::placeChanged, this, &QQuickItem::polish);
            polish();
        }
    QQuickItem::itemChange(change, data);
}

void AnchorLayer::updatePolish()
{
    if (!_camera)
        return;
    QVector3D ahead = _camera->CurrentPose().Rig - _camera->Eye();
    ahead = QVector3D(ahead.x(), 0, ahead.z()).normalized();
    for (QQuickItem* child : childItems()) {
        auto* anchor = qobject_cast<AnchorItem*>(child);
        if (!anchor)
            continue;
        const QVector3D screen = _camera->ToScreen(anchor->stays ? InFrontOf(*_camera, anchor->world) : anchor->world);
        const qreal reach = anchor->reach;
        const bool isNear =
            screen.z() > 0 && boundingRect().adjusted(-reach, -reach, reach, reach).contains(screen.toPointF());
        anchor->setVisible(anchor->shown && (isNear || anchor->stays));
        if (!anchor->isVisible() && isVisible())
            continue;
        anchor->setPosition(screen.toPoint()); // whole pixels keep texts sharp
        // Rounded, or every move of the camera would sort the layer anew.
        anchor->setZ((anchor->raised ? 10'000 : 0) - qRound(QVector3D::dotProduct(anchor->world, ahead)));
    }
}
