import QtQuick
import Varnu

// The icons and people of all cells.
MarkerLayer {
    id: markers

    required property CellsView view
    // The id of the cell whose marker makes way for a wonder.
    property string hiddenCell

    unit: Theme.scale
    farOut: camera.pixelsPerUnit / Theme.scale < 2.4
    barAbove: Theme.barHeight
    barBelow: Theme.bottomBarHeight

    Binding { target: markers.view; property: "farOut"; value: markers.farOut }

    Repeater {
        model: markers.view.cells
        MarkerItem {
            id: anchor

            required property CellView modelData
            readonly property CellMarker marker: loader.item as CellMarker

            objectName: modelData.cellId
            world: modelData.world
            shown: modelData.shown
            raised: modelData.opened !== "" || (modelData.selected && !markers.view.hasOpened)
            reach: 360 * Theme.scale
            stays: modelData.holdsTurn
            body: loader
            extent: marker ? marker.extent : Qt.rect(0, 0, 0, 0)
            zoom: modelData.zoom
            staysInSight: !modelData.explored
            onSlid: (pixels) => modelData.slide = pixels
            opacity: modelData.cellId === markers.hiddenCell ? 0 : 1
            Behavior on opacity { NumberAnimation { duration: 1000 } }

            Loader {
                id: loader
                active: anchor.modelData.hasMarker
                transformOrigin: Item.TopLeft
                sourceComponent: CellMarker { cell: anchor.modelData; menuParent: anchor }
            }
        }
    }
}
