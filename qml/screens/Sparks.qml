import QtQuick

// A burst of golden sparks from one point.
Item {
    id: sparks

    property real progress: 0

    function play() { burst.restart() }

    objectName: "sparks"
    visible: burst.running
    opacity: Math.min(1, 2.5 * (1 - progress))

    NumberAnimation { id: burst; target: sparks; property: "progress"; from: 0; to: 1; duration: 900; easing.type: Easing.OutQuad }
    Repeater {
        model: sparks.visible ? 28 : 0
        Rectangle {
            required property int index
            readonly property real reach: (110 + index * 37 % 80) * sparks.progress

            x: Math.cos(index * 2.4) * reach - width / 2
            y: Math.sin(index * 2.4) * reach - height / 2
            width: 10 + index % 3 * 5
            height: width
            rotation: 45 + 180 * sparks.progress
            color: index % 2 ? "#ffd75e" : "#fff6e0"
            border { color: "#b9791f"; width: 2 }
            antialiasing: true
        }
    }
}
