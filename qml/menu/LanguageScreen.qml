import QtQuick
import Varnu

Panel {
    id: screen

    signal closed

    name: "dialog"
    width: 1000
    height: column.height + 150

    Column {
        id: column
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 66 }
        spacing: 30

        TitleText { anchors.horizontalCenter: parent.horizontalCenter; text: Theme.text("ui_language"); color: Theme.red }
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
        GameButton {
            anchors.horizontalCenter: parent.horizontalCenter
            objectName: "closeLanguage"
            text: Theme.text("ui_close_button")
            onClicked: screen.closed()
        }
    }
}
