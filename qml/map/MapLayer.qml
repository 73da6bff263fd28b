import QtQuick
import Varnu

// The land: its ground, what is built on it and the clouds over it.
Item {
    id: map

    required property MapCamera camera
    // The id of the cell whose marker makes way for a wonder.
    readonly property string hiddenCell: sceneView.hiddenCell

    CameraView { id: cameraView; camera: map.camera }
    MapSceneView { id: sceneView; objectName: "mapScene" }

    Rectangle { anchors.fill: parent; color: Theme.green; visible: GraphicsInfo.api === GraphicsInfo.Software }
    TerrainItem { objectName: "terrain"; anchors.fill: parent; view: sceneView; camera: map.camera }
    Shortcut { sequence: "Tab"; enabled: map.enabled; onActivated: cameraView.lookToStartCell() }
}
