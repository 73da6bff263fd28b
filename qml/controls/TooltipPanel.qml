import QtQuick
import Varnu

// What a Tooltip shows. It follows its target, which may move with the map.
Note {
    id: panel

    required property Item target
    required property int side

    function place() {
        if (!target || !parent)
            return
        const gap = 8
        const around = target.mapToItem(parent, 0, 0, target.width, target.height)
        const within = (value, room) => Math.round(Math.max(gap, Math.min(value, room - gap)))
        const beside = (first, before, after, room) => (first ? before >= gap : after > room - gap) ? before : after
        const roomX = parent.width - width, roomY = parent.height - height
        const isUpright = side === Qt.TopEdge || side === Qt.BottomEdge
        x = within(isUpright ? around.x + (around.width - width) / 2
                             : beside(side === Qt.LeftEdge, around.left - gap - width, around.right + gap, roomX), roomX)
        y = within(isUpright ? beside(side === Qt.TopEdge, around.top - gap - height, around.bottom + gap, roomY)
                             : around.y + (around.height - height) / 2, roomY)
    }

    objectName: "tooltip"
    Component.onCompleted: place()

    Connections {
        target: panel.Window.window
        function onAfterAnimating() { panel.place() }
    }
}
