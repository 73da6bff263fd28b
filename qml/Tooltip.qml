import QtQuick
import Varnu

// A few words beside the parent item. They lie over everything else, keep their size whatever the parent's, and
// stay inside the window.
Item {
    id: tooltip

    property string text
    property bool shown: false
    // Held open by an event.
    property bool locked: false
    // Where it would rather be; it changes sides when there is no room.
    property int side: Qt.TopEdge
    readonly property bool isOpen: visible && text !== "" && (shown || locked)

    anchors.fill: parent

    Loader {
        active: tooltip.isOpen
        sourceComponent: Item {
            TooltipPanel {
                parent: Theme.overlay
                target: tooltip
                text: tooltip.text
                side: tooltip.side
                z: tooltip.locked ? 0 : 1
            }
        }
    }
}
