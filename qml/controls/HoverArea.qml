import QtQuick
import Varnu

// A MouseArea that knows when the mouse has left. Its own containsMouse stays true when the area came on screen
// under the pointer, as markers do on a travelling map.
MouseArea {
    readonly property alias isHovered: pointer.hovered
    // What it stands for may be told.
    readonly property bool isPointedAt: isHovered && Hand.isPointing

    signal leftPressed

    hoverEnabled: true // or a finger's second tap may be lost
    // With a handler inside it hears every button, whatever acceptedButtons says.
    onPressed: (mouse) => {
        mouse.accepted = mouse.button === Qt.LeftButton
        if (mouse.accepted)
            leftPressed()
    }

    HoverHandler { id: pointer }
}
