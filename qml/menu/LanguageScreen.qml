import QtQuick
import Varnu

// Each language under its own name; the one in use is red.
Sheet {
    title: Theme.text("ui_language")
    contentWidth: grid.width
    contentHeight: grid.height

    Grid {
        id: grid
        columns: 2
        spacing: 16
        padding: 16
        Repeater {
            model: Program.languages()
            GameButton {
                required property var modelData

                objectName: modelData.code
                width: 400
                isRed: modelData.isChosen
                text: modelData.name
                onClicked: Program.selectLanguage(modelData.code)
            }
        }
    }
}
