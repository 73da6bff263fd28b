/*
 * Remembers the view for which the ground was last drawn and maps world points into that picture,
 * so that callers can tell whether the present window still lies on it. Take must come first.
 */
#include "view/map/terrain/kept_picture.h"

#include "view/map/map_geometry.h"

void KeptPicture::Take(const MapCamera& camera, QSizeF margin)
{
    _seen = camera.ViewProjection();
    _pose = camera.CurrentPose();
    // A margin of 0.1 gives -0.1 to 1.1.
    _covered = {-margin.width(), -margin.height(), 1 + 2 * margin.width(), 1 + 2 * margin.height()};
}

bool KeptPicture::HasSizeOf(const MapCamera& camera) const
{
    MapCamera::Pose pose = camera.CurrentPose();
    // Only `Rig` may differ; all else in the pose must match.
    pose.Rig = _pose.Rig;
    return pose == _pose;
}

bool KeptPicture::Covers(const MapCamera& camera) const
{
    const QRectF window({}, camera.Viewport());
    const QPointF corners[]{window.topLeft(), window.topRight(), window.bottomRight(), window.bottomLeft()};
    return std::ranges::all_of(corners, [&](QPointF corner) {
        return _covered.contains(SpotOf(camera.GroundAt(corner, MapGeometry::CellHeight)));
    });
}

QPointF KeptPicture::SpotOf(QVector3D world) const
{
    const QVector4D clip = _seen * QVector4D(world, 1);
    return {0.5 + clip.x() / clip.w() / 2, 0.5 - clip.y() / clip.w() / 2};
}
