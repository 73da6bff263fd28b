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
    // Comes and goes in half a second instead of at once.
    property bool fades: false
    // Where it would rather be; it changes sides when there is no room.
    property int side: Qt.TopEdge
    property Item story: null
    readonly property bool isOpen: visible && text !== "" && (shown || locked) && !Hand.areTooltipsOff

    // One that is held open on the map or its buttons stays behind the sheets that come up meanwhile.
    function ground() {
        for (let item = parent; item; item = item.parent)
            if ("isSheet" in item)
                return Theme.overlay
        return (locked || !Hand.areTooltipsOnTop) && Theme.pinBoard ? Theme.pinBoard : Theme.overlay
    }

    anchors.fill: parent
    opacity: isOpen ? 1 : 0
    Behavior on opacity { enabled: tooltip.fades; NumberAnimation { duration: 500 } }

    Loader {
        active: tooltip.opacity > 0
        sourceComponent: Item {
            TooltipPanel {
                parent: tooltip.ground()
                target: tooltip
                text: tooltip.text
                side: tooltip.side
                points: tooltip.locked
                story: tooltip.story
                opacity: tooltip.opacity
                z: tooltip.locked ? 0 : 1
            }
        }
    }
}
