import QtQuick
import Varnu

Dialog {
    id: screen

    title: Theme.text("ui_language")
    width: 1000

    Grid {
        anchors.horizontalCenter: parent.horizontalCenter
        columns: 2
        spacing: 16
        Repeater {
            model: screen.visible ? Program.languages() : []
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
