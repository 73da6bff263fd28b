import QtQuick
import Varnu

// The land: its ground, what is built on it and the clouds over it.
Rectangle {
    id: map

    required property MapCamera camera

    color: Theme.green

    CameraView { id: cameraView; camera: map.camera }
    MapInput { anchors.fill: parent; camera: map.camera }
    Shortcut { sequence: "Tab"; enabled: !Program.loading.shown; onActivated: cameraView.lookToStartCell() }
}
