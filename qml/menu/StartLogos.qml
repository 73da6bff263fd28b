import QtQuick
import Varnu

// The logo in the dark chamber of the first scene; then the light comes on over the menu.
Item {
    readonly property MenuView view: Program.menu

    MouseArea { anchors.fill: parent; hoverEnabled: true }
    BootScene {
        anchors.fill: parent
        hasBar: false
        opacity: parent.view.logosEnding ? 0 : 1
        Behavior on opacity { NumberAnimation { duration: 900 } }
    }
    Stage {
        Image {
            anchors.centerIn: parent
            width: 640
            height: 640
            opacity: Program.menu.logoAlpha
            source: Pictures.get("logos", "logo_tolvane")
        }
    }
}
