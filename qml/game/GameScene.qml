import QtQuick
import Varnu

Item {
    Stage {
        Column {
            anchors.centerIn: parent
            spacing: 30
            GameText { objectName: "turn"; text: Theme.text("ui_turn", Program.game.turn); size: 60 }
            GameButton { objectName: "endTurn"; text: Theme.text("ui_end_turn"); onClicked: Program.game.endTurn() }
            GameButton { objectName: "leave"; text: Theme.text("ui_exit"); onClicked: Program.game.leave() }
        }
    }
}
