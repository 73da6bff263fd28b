import QtQuick
import Varnu

// The first drag: a trail from the idle workers to the start cell, along which a figure travels a few times.
Loader {
    id: hint

    required property MapCamera camera

    DragHintView { id: view }

    active: view.shown && !Hand.areTooltipsOff
    sourceComponent: Item {
        id: trail

        readonly property point from: Qt.point(width / 2, height - 90)
        readonly property point to: Qt.point(cell.x / Theme.scale, cell.y / Theme.scale)
        property real progress: 0

        // A bow to the right of the straight way, from 0 to 1.
        function at(part) {
            return Qt.point(from.x + (to.x - from.x) * part + 760 * part * (1 - part), from.y + (to.y - from.y) * part)
        }

        objectName: "dragHint"

        AnchorLayer {
            width: trail.width * Theme.scale
            height: trail.height * Theme.scale
            camera: hint.camera
            AnchorItem { id: cell; world: view.target }
        }
        Repeater {
            model: 15
            Rectangle {
                required property int index
                readonly property point place: trail.at((index + 2) / 18)

                x: place.x - radius
                y: place.y - radius
                width: 2 * radius
                height: 2 * radius
                radius: 7 + index / 3
                color: Theme.white
                border { color: Theme.ink; width: 2.5 }
            }
        }
        Rectangle {
            x: trail.to.x - radius
            y: trail.to.y - radius
            width: 2 * radius
            height: 2 * radius
            radius: 56
            color: "transparent"
            border { color: Theme.white; width: 6 }
        }
        Rectangle {
            x: trail.at(trail.progress).x - radius
            y: trail.at(trail.progress).y - radius
            width: 2 * radius
            height: 2 * radius
            radius: 36
            visible: travel.running
            color: Theme.gold
            border { color: Theme.ink; width: 3 }
            Image { anchors { fill: parent; margins: 8 } source: Pictures.get("icons", "icon_varnuian_stand"); mipmap: true }
        }
        NumberAnimation { id: travel; target: trail; property: "progress"; from: 0; to: 1; duration: 1800; loops: 4; running: true; easing.type: Easing.InOutQuad }
        Note { x: trail.to.x + 130; y: trail.to.y - height / 2 + 10; text: view.words }
    }
}
