import QtQuick
import Varnu

// What stands on one cell, in interface units around the cell's place: its people in the middle, the work under
// way over their heads, the other tasks at their sides and the yields at their feet.
Item {
    id: marker

    required property CellView cell
    // Takes the menu of an opened icon, which does not shrink with the marker.
    required property Item menuParent

    readonly property bool hasPeople: people.count > 0
    readonly property real side: Math.max(hasPeople ? people.width : 0, central.width) / 2
    readonly property real foot: hasPeople ? people.height / 2 : Math.max(central.height, left.height) / 2
    readonly property rect extent: {
        const x = Math.min(left.x, plate.x), y = Math.min(central.y, left.y, hasPeople ? -foot : 0) - 6
        return Qt.rect(x, y, Math.max(right.x + right.width, -plate.x) + 6 - x, plate.y + plate.height - y)
    }

    // The selected cell stands on a sheet of its own.
    Rectangle {
        id: sheet
        x: marker.extent.x - 10
        y: marker.extent.y - 8
        width: marker.extent.width + 14
        height: marker.extent.height + 18
        visible: opacity > 0
        opacity: (marker.cell.zoom - 1) / 0.4
        radius: 18
        color: "#a01d120b"
        border { color: Theme.gold; width: 2 }
    }

    CellWorkers { id: people; cell: marker.cell; anchors.centerIn: parent }

    Column {
        id: left
        x: -marker.side - width
        y: marker.foot - height
        Repeater { model: marker.cell.leftColumn; EffectIcon { cell: marker.cell; menuParent: marker.menuParent; clearOf: sheet; hintSide: Qt.LeftEdge } }
    }
    Column {
        id: right
        x: marker.side
        y: marker.foot - height
        Repeater { model: marker.cell.rightColumn; EffectIcon { cell: marker.cell; menuParent: marker.menuParent; clearOf: sheet; hintSide: Qt.RightEdge } }
    }
    Grid {
        id: central
        x: -width / 2
        y: marker.hasPeople && height > 0 ? 14 - marker.foot - height : -height / 2
        columns: centralIcons.count > 4 ? Math.ceil(centralIcons.count / 2) : 4
        Repeater {
            id: centralIcons
            model: marker.cell.centralRow
            EffectIcon { cell: marker.cell; menuParent: marker.menuParent; clearOf: sheet }
        }
    }

    YieldPlate { id: plate; x: -width / 2; y: marker.foot + 3; cell: marker.cell }

    Loader {
        x: marker.extent.x
        y: marker.extent.y
        width: marker.extent.width
        height: marker.extent.height
        active: marker.cell.tutorialTooltip !== ""
        sourceComponent: Tooltip { text: marker.cell.tutorialTooltip; locked: true }
    }
}
