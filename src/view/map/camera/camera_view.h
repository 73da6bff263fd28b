#pragma once

#include "core/map_view.h"
#include "shell/common/context_view.h"
#include "view/map/camera/map_camera.h"

/// Makes the camera follow its rig, and lends the rules the moves with which they show a cell.
class CameraView : public ContextView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MapCamera* camera MEMBER _camera REQUIRED)
public:
    explicit CameraView(QObject* parent = nullptr);
    ~CameraView() override;

    Q_INVOKABLE void lookToStartCell() const;

private:
    void Step(double seconds) override;

    MapCamera* _camera = nullptr;
    MapDragController& _moves = MapDragController::Instance();
};
