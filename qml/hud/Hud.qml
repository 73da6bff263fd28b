import QtQuick
import Varnu

// What the people have, the turn and the way on or back, and what events ask.
Item {
    Frame {
        anchors { left: parent.left; right: parent.right; top: parent.top; margins: 10 }
        height: 110
        Row {
            anchors { left: parent.left; leftMargin: 44; verticalCenter: parent.verticalCenter }
            spacing: 34
            Repeater {
                model: Program.game.stock
                Row {
                    required property var modelData

                    spacing: 10
                    Image { width: 44; height: 44; source: parent.modelData.icon }
                    GameText { anchors.verticalCenter: parent.verticalCenter; text: parent.modelData.count; font.bold: true }
                    GameText {
                        anchors.verticalCenter: parent.verticalCenter
                        text: parent.modelData.change
                        size: 24
                        color: parent.modelData.falls ? Theme.red : "#3d6b22"
                    }
                }
            }
        }
    }
    Flow {
        anchors { left: parent.left; top: parent.top; bottom: parent.bottom; margins: 24; topMargin: 140 }
        flow: Flow.TopToBottom
        spacing: 10
        Repeater {
            model: Program.game.icons
            Row {
                id: news

                required property var modelData
                required property int index

                spacing: 8
                Image {
                    objectName: "icon" + news.index
                    width: 84
                    height: 84
                    source: news.modelData.ground
                    Image { anchors { fill: parent; margins: 10 } source: news.modelData.icon }
                    MouseArea { anchors.fill: parent; onClicked: Program.game.pressIcon(news.index) }
                }
                Frame {
                    name: "tooltip"
                    anchors.verticalCenter: parent.verticalCenter
                    width: Math.min(520, words.implicitWidth) + 50
                    height: words.height + 30
                    visible: words.text !== ""
                    GameText {
                        id: words
                        anchors.centerIn: parent
                        width: Math.min(520, implicitWidth)
                        text: news.modelData.tooltip
                        textFormat: Text.StyledText
                        wrapMode: Text.Wrap
                        size: 24
                    }
                }
            }
        }
    }
    Column {
        anchors { right: parent.right; bottom: parent.bottom; margins: 30 }
        spacing: 12
        Frame {
            anchors.right: parent.right
            width: date.implicitWidth + 110
            height: 104
            TitleText {
                id: date
                anchors.centerIn: parent
                objectName: "date"
                text: Program.game.date
                size: 36
            }
        }
        GameButton {
            objectName: "leave"
            anchors.right: parent.right
            text: Theme.text("ui_exit")
            onClicked: Program.game.leave()
        }
        GameButton {
            objectName: "endTurn"
            anchors.right: parent.right
            width: Math.max(420, implicitWidth)
            isRed: true
            text: Program.game.turnLabel
            enabled: Program.game.canEndTurn
            onClicked: Program.game.endTurn()
        }
    }
    EventSheet {
        anchors.centerIn: parent
        visible: dialog.buttons !== undefined
        dialog: Program.game.dialog
    }
}
