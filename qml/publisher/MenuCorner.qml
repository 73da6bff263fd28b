import QtQuick
import Varnu

// In a corner of the main menu: who is signed in, and the game's pages.
Column {
    spacing: 8

    TitleText {
        objectName: "username"
        width: 400
        text: Program.services.username
        size: 34
        elide: Text.ElideRight
        maximumLineCount: 1
    }
    Repeater {
        model: Program.services.links()
        WordButton {
            required property var modelData

            width: 260
            text: modelData.name
            onActivated: Program.services.openLink(modelData.url)
        }
    }
}
