import QtQuick
import Varnu

// A game is running: its turn, and the way on or back.
Scene {
    Rectangle { anchors.fill: parent; color: Theme.plaster }
    Stage {
        Band { anchors.top: parent.top }
        Panel {
            anchors.centerIn: parent
            width: 760
            height: 420
            Column {
                anchors.centerIn: parent
                spacing: 30
                TitleText {
                    anchors.horizontalCenter: parent.horizontalCenter
                    objectName: "turn"
                    text: Theme.text("ui_turn", String(Program.game.turn))
                    size: 64
                }
                GameButton { objectName: "endTurn"; width: 420; isRed: true; text: Theme.text("ui_end_turn"); onClicked: Program.game.endTurn() }
                GameButton { objectName: "leave"; width: 420; text: Theme.text("ui_exit"); onClicked: Program.game.leave() }
            }
        }
        Band { anchors.bottom: parent.bottom }
    }
}
