import QtQuick
import Varnu

// What stands on one cell, in interface units around the cell's place.
Item {
    id: marker

    required property CellView cell

    objectName: cell.cellId

    CellWorkers { cell: marker.cell; anchors.centerIn: parent }
}
