import QtQuick
import Varnu

// The icons and people of all cells.
AnchorLayer {
    id: layer

    required property CellsView view

    Repeater {
        model: layer.view.cells
        AnchorItem {
            id: anchor

            required property CellView modelData

            world: modelData.world
            shown: modelData.shown
            raised: modelData.selected
            Loader {
                active: anchor.shown
                scale: Theme.scale
                transformOrigin: Item.TopLeft
                sourceComponent: CellMarker { cell: anchor.modelData }
            }
        }
    }
}
