import QtQuick
import Varnu

// For developers: the events in memory. It lies in the window itself, and measures in pixels.
Loader {
    id: overlay

    objectName: "loadedEvents"
    x: Math.floor(parent.width / 2) - 300
    width: Math.floor(parent.width / 2) + 300
    height: Math.floor(2 * parent.height / 30)
    active: Array.from(Qt.application.arguments).includes("--events")
    sourceComponent: GameText {
        objectName: "list"
        text: events.text
        size: Math.floor(2 * overlay.parent.height / 80)
        color: "red"
        horizontalAlignment: Text.AlignHCenter

        FPSDisplay { id: events }
    }
}
