import QtQuick
import Varnu

Rectangle {
    visible: Program.loading.shown
    color: Theme.plaster

    MouseArea { anchors.fill: parent; hoverEnabled: true }
    Stage {
        Column {
            anchors.centerIn: parent
            spacing: 30
            GameText { anchors.horizontalCenter: parent.horizontalCenter; text: Program.loading.label; size: 60 }
            GameButton {
                anchors.horizontalCenter: parent.horizontalCenter
                objectName: "begin"
                text: Theme.text("ui_play")
                enabled: Program.loading.canBegin
                onClicked: Program.loading.begin()
            }
        }
    }
}
