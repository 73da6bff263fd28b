import QtQuick
import Varnu

// A ring of light around the parent.
Item {
    id: glow

    property color color: "#ffc21f"
    property real thickness: 6

    anchors.fill: parent

    Repeater {
        model: [1, 0.4, 0.15]
        Rectangle {
            required property int index
            required property real modelData

            anchors { fill: parent; margins: -(index + 1) * glow.thickness * 0.8 }
            radius: 4 + (index + 1) * glow.thickness
            color: "transparent"
            border { color: glow.color; width: (index + 1) * glow.thickness * 0.8 + 1 }
            opacity: modelData
        }
    }
}
