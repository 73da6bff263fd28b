#pragma once

#include "view/map/camera/map_camera.h"

/// Where the last picture of the ground lies while the camera moves on. To move it costs far less than to draw the
/// ground anew, and it looks the same for as long as the window stays on it.
class KeptPicture {
public:
    /// From now on it shows what the camera sees, and on each side of that so much of the window's size.
    void Take(const MapCamera& camera, QSizeF margin);

    /// The camera has only moved since then.
    bool HasSizeOf(const MapCamera& camera) const;
    /// It is what the camera sees, pixel for pixel.
    bool IsExact(const MapCamera& camera) const { return camera.ViewProjection() == _seen; }
    /// The whole window lies on it.
    bool Covers(const MapCamera& camera) const;
    /// Where a point of the world lies on it, as a share of the window for which it was drawn.
    QPointF SpotOf(QVector3D world) const;

private:
    QMatrix4x4 _seen;
    MapCamera::Pose _pose;
    QRectF _covered;
};
