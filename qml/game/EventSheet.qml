import QtQuick
import Varnu

// What an event tells, and the player's answers with what each of them brings.
Panel {
    id: sheet

    required property var dialog
    readonly property bool hasFresco: (dialog.fresco ?? "") !== ""

    name: "dialog"
    width: Math.min(1480, parent.width - 40)
    height: column.height + 130
    scale: Math.min(1, (parent.height - 20) / height) // long ones stay whole

    Column {
        id: column
        anchors.centerIn: parent
        width: parent.width - 160
        spacing: 24

        TitleText {
            objectName: "eventHeader"
            width: parent.width
            text: sheet.dialog.header ?? ""
            visible: text !== ""
            color: Theme.red
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            width: parent.width
            spacing: 36
            Image {
                id: fresco
                visible: sheet.hasFresco
                width: sourceSize.width > sourceSize.height ? 600 : 330
                fillMode: Image.PreserveAspectFit
                source: sheet.dialog.fresco ?? ""
                Image {
                    anchors.fill: parent
                    source: sheet.dialog.foreground ?? ""
                }
            }
            GameText {
                objectName: "eventMessage"
                width: parent.width - (fresco.visible ? fresco.width + parent.spacing : 0)
                text: sheet.dialog.message ?? ""
                textFormat: Text.StyledText
                wrapMode: Text.Wrap
            }
        }
        Column {
            width: parent.width
            spacing: 10
            Repeater {
                model: sheet.dialog.buttons ?? []
                Row {
                    required property var modelData
                    required property int index

                    width: parent.width
                    spacing: 28
                    GameButton {
                        id: answer
                        objectName: "answer" + parent.index
                        width: Math.max(460, implicitWidth)
                        size: 30
                        text: parent.modelData.text
                        enabled: !parent.modelData.isLocked
                        onClicked: Program.game.answer(parent.index)
                    }
                    GameText {
                        width: parent.width - answer.width - parent.spacing
                        anchors.verticalCenter: parent.verticalCenter
                        text: parent.modelData.tooltip
                        textFormat: Text.StyledText
                        wrapMode: Text.Wrap
                        size: 26
                    }
                }
            }
        }
        GameButton {
            anchors.horizontalCenter: parent.horizontalCenter
            objectName: "closeEvent"
            visible: sheet.dialog.hasCloseButton ?? false
            enabled: sheet.dialog.canClose ?? false
            text: Theme.text("ui_close_button")
            onClicked: Program.game.closeDialog()
        }
    }
}
