#pragma once

#include <QMatrix4x4>
#include <QObject>
#include <QSizeF>
#include <QtQml/qqmlregistration.h>

/// The eye over the map: one for drawing the ground, placing what stands on it and finding what is under the
/// pointer. It hangs behind a rig that moves over the ground, and looks at it. Plain geometry; what moves it is
/// somebody else's business. Screen points are pixels of the window.
class MapCamera : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QSizeF viewport READ Viewport WRITE SetViewport NOTIFY changed)
    Q_PROPERTY(float pixelsPerUnit READ PixelsPerUnit NOTIFY zoomChanged)
public:
    struct Pose {
        QVector3D Rig{320.9f, 10, 262.3f};
        float Yaw = 45; // degrees from the north to the east
        float FieldOfView = 30;
        float Distance = 1; // times the usual one; from far away a whole map can be seen

        bool operator==(const Pose&) const = default;
    };

    using QObject::QObject;

    const Pose& CurrentPose() const { return _pose; }
    void SetPose(const Pose& pose);
    QSizeF Viewport() const { return _viewport; }
    void SetViewport(QSizeF size);
    /// Moves the picture, in heights of the screen, while the camera stays where it is.
    void SetShake(QPointF offset);

    /// What is in the middle of the screen: the rig's place, at the height of the markers.
    QVector3D Target() const;
    QVector3D Eye() const;
    const QMatrix4x4& ViewProjection() const { return _viewProjection; }
    /// The z of the result is the distance along the view: 0 or less behind the camera.
    QVector3D ToScreen(QVector3D world) const;
    /// Where the ray through a screen point meets the level of that height.
    QVector3D GroundAt(QPointF screen, float height) const;
    /// How large a unit of the world is in the middle of the screen.
    float PixelsPerUnit() const;

signals:
    void changed();
    void zoomChanged();

private:
    /// The pose's. In a window narrower than 5:4 the eye steps back, to see as far to the sides as in that one.
    float Distance() const;
    void Update(bool hasZoomed);

    Pose _pose;
    QPointF _shake;
    QSizeF _viewport{1280, 720};
    QMatrix4x4 _viewProjection;
};
