/*
 * Computes the camera's matrix from pose, viewport and shake, and converts between world and
 * screen with it. The setters end in Update, which rebuilds the matrix before it emits a signal,
 * so listeners can convert at once.
 */
#include "view/map/camera/map_camera.h"

#include "view/map/map_geometry.h"

#include <QtMath>

static constexpr float EyeHeight = 380, EyeDistance = 380;

void MapCamera::SetPose(const Pose& pose)
{
    // The exchange returns the old pose, whose field of view tells whether this was a zoom.
    if (pose != _pose)
        Update(std::exchange(_pose, pose).FieldOfView != pose.FieldOfView);
}

void MapCamera::SetViewport(QSizeF size)
{
    // An empty size would lead to divisions by zero; the last usable one is kept.
    if (size.isEmpty())
        return;
    _viewport = size;
    Update(true);
}

void MapCamera::SetShake(QPointF offset)
{
    if (std::exchange(_shake, offset) != offset)
        Update(false);
}

QVector3D MapCamera::Target() const
{
    return {_pose.Rig.x(), MapGeometry::CellHeight, _pose.Rig.z()};
}

float MapCamera::Distance() const
{
    // Steps back in narrow windows: 1000 by 1000 gives a factor of 1.25, while 1920 by 1080 stays
    // at 1.
    return _pose.Distance * std::max(1.f, float(1.25 * _viewport.height() / _viewport.width()));
}

QVector3D MapCamera::Eye() const
{
    const float yaw = qDegreesToRadians(_pose.Yaw);
    return Target() + QVector3D(-EyeDistance * std::sin(yaw), EyeHeight, -EyeDistance * std::cos(yaw)) * Distance();
}

QVector3D MapCamera::ToScreen(QVector3D world) const
{
    const QVector4D clip = _viewProjection * QVector4D(world, 1);
    // Behind the eye there is no place on screen; the zero in z tells the caller so.
    if (clip.w() <= 0)
        return {};
    return {float((1 + clip.x() / clip.w()) * _viewport.width() / 2),
            float((1 - clip.y() / clip.w()) * _viewport.height() / 2), clip.w()};
}

QVector3D MapCamera::GroundAt(QPointF screen, float height) const
{
    const QVector3D eye = Eye();
    // Pixels become the range -1 to 1, with y turned upwards, on the far plane.
    const QVector3D far(float(2 * screen.x() / _viewport.width() - 1), float(1 - 2 * screen.y() / _viewport.height()),
                        1);
    const QVector3D ray = _viewProjection.inverted().map(far) - eye;
    // Stretches the ray until it meets the height: from 400 down to 0 with a ray falling 800, half
    // of it.
    return eye + ray * ((height - eye.y()) / ray.y());
}

float MapCamera::PixelsPerUnit() const
{
    const float heightSeen =
        2 * Distance() * std::hypot(EyeHeight, EyeDistance) * std::tan(qDegreesToRadians(_pose.FieldOfView / 2));
    return float(_viewport.height()) / heightSeen;
}

void MapCamera::Update(bool hasZoomed)
{
    _viewProjection.setToIdentity();
    // The shake is a share of the window's height in both directions: 0.01 at 1080 pixels moves
    // the picture 10.8. Coming first in the matrix, it acts last, on the finished picture.
    _viewProjection.translate(float(2 * _shake.x() * _viewport.height() / _viewport.width()), float(2 * _shake.y()));
    _viewProjection.perspective(_pose.FieldOfView, float(_viewport.width() / _viewport.height()), 100 * Distance(),
                                4000 * Distance());
    _viewProjection.scale(-1, 1, 1); // the world is left-handed
    _viewProjection.lookAt(Eye(), Target(), {0, 1, 0});
    emit changed();
    if (hasZoomed)
        emit zoomChanged();
}
