#include "view/map/anchor_layer.h"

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
        const QVector3D screen = _camera->ToScreen(anchor->world);
        const qreal reach = anchor->reach;
        anchor->setVisible(anchor->shown && screen.z() > 0
                           && boundingRect().adjusted(-reach, -reach, reach, reach).contains(screen.toPointF()));
        if (!anchor->isVisible() && isVisible())
            continue;
        anchor->setPosition(screen.toPoint()); // whole pixels keep texts sharp
        // Rounded, or every move of the camera would sort the layer anew.
        anchor->setZ((anchor->raised ? 10'000 : 0) - qRound(QVector3D::dotProduct(anchor->world, ahead)));
    }
}
