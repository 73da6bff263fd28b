import QtQuick
import Varnu

// The saved games, the latest on top.
Dialog {
    id: screen

    title: Theme.text("ui_load")

    ListView {
        width: parent.width
        height: Math.min(count * 88 - spacing, 520)
        spacing: 12
        clip: true
        model: screen.visible ? Program.menu.savedGames() : []
        delegate: GameButton {
            required property var modelData

            objectName: modelData.name
            width: ListView.view.width
            text: modelData.title
            onClicked: Program.menu.loadGame(modelData.name)
        }
    }
}
