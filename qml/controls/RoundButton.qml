import QtQuick
import Varnu

// A painted disc with a picture on it.
ButtonWithTooltip {
    id: button

    // "menu_" and blue, gold, gray, green, orange, red or violet.
    property string disc: "menu_gold"
    property alias picture: symbol.source
    // For pictures that may have the colour of their disc.
    property bool glows: false
    readonly property string look: !interactable ? "_regular" : down ? "_mousedown" : hovered ? "_mouseover" : "_regular"

    implicitWidth: 96
    implicitHeight: width
    background: Image {
        source: Pictures.get("buttons", (button.interactable ? button.disc : "menu_gray") + button.look)
        mipmap: true
        Image { anchors { fill: parent; margins: parent.width * 0.1 } visible: button.glows; source: "glow.svg" }
        Image {
            id: symbol
            anchors { fill: parent; margins: parent.width * 0.17 }
            opacity: button.interactable ? 1 : 0.45
            mipmap: true
        }
    }
}
