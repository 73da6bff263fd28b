import QtQuick
import Varnu

Item {
    Stage {
        Column {
            anchors.centerIn: parent
            spacing: 16
            GameText {
                anchors.horizontalCenter: parent.horizontalCenter
                text: Theme.text("game_title")
                size: 130
                font { family: Theme.titleFont; bold: true }
            }
            GameButton { objectName: "newGame"; width: 460; text: Theme.text("ui_new_game"); onClicked: Program.menu.newGame() }
            GameButton { objectName: "load"; width: 460; text: Theme.text("ui_load"); enabled: Program.menu.canLoad }
            GameButton { objectName: "language"; width: 460; text: "English / 中文"; onClicked: Program.selectLanguage(Texts.language === "zh_CN" ? "en_us" : "zh_CN") }
            GameButton { objectName: "quit"; width: 460; text: Theme.text("ui_exit"); onClicked: Qt.quit() }
        }
    }
}
