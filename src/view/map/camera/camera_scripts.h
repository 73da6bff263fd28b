#pragma once

#include "core/base/routine.h"
#include "view/map/camera/map_camera.h"

class CameraState;
class MapContext;

/// Moves the rig of the camera and zooms. Each map has its own; where it stands is kept in the saved game and
/// nowhere else.
class CameraScripts : public SessionPart<CameraScripts> {
public:
    static constexpr float MinZoom = 25, MaxZoom = 60; // degrees of view
    static constexpr float LookingSpeed = 5;
    /// Seconds that a look rests on what it has shown, unless the player has seen enough.
    static constexpr double LookingDelay = 2;

    /// Of the map that is shown.
    MapCamera::Pose CurrentPose() const;
    /// The x and z of the rig.
    QPointF CurrentPosition() const;
    float CurrentZoom() const { return CurrentPose().FieldOfView; }
    /// The turn of the camera over a map that need not be shown.
    static float YawOn(const MapContext& map);
    /// Both stay within their bounds.
    void SetPosition(QPointF position);
    void SetCurrentZoom(float fieldOfView);
    /// To the right and up the screen, in units of the world.
    void MoveCamera(QPointF delta);
    /// Nothing keeps the player from taking hold of the map.
    bool IsFree() const;

    /// Takes from a tenth of a second to one.
    Routine MoveToPosition(QPointF target, float seconds);
    /// Moves there and rests; meanwhile the player cannot take hold of the map.
    Routine LookTo(QPointF target, float seconds);
    bool InMove() const { return _inMove; }
    /// To one end of the range, in 1 / `zoomSpeed` seconds.
    Routine Zoom(float zoomSpeed, bool zoomClose);
    /// Moves there, then closes in.
    Routine Zoom(float zoomTime, QPointF target);

    /// Remembers the map that is shown, and what of it.
    void SaveCamera();
    /// Goes back there once the effect queue has played.
    void RestoreCamera();

private:
    struct View {
        bool IsCity;
        QPointF Position;
        float Zoom;
    };

    static CameraState& State();
    static CameraState& StateOn(const MapContext& map);

    bool _inMove = false;
    std::optional<View> _saved;
};
