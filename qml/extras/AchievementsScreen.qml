import QtQuick
import Varnu

// All achievements; those that the player has are painted.
Sheet {
    id: screen

    readonly property AchievementsView view: AchievementsView {}

    objectName: "achievementsScreen"
    title: Theme.text("ui_achievements")
    contentWidth: 15 * 108 + 20
    contentHeight: grid.height

    Scroller {
        id: list
        anchors.fill: parent
        contentHeight: grid.height

        Grid {
            id: grid
            anchors.horizontalCenter: parent.horizontalCenter
            columns: Math.floor((list.width - 20) / 108)
            spacing: 8
            Repeater {
                model: screen.view.achievements()
                Token {
                    required property var modelData

                    objectName: modelData.id
                    width: 100
                    picture: Pictures.get("IconAchievements", modelData.id)
                    isEarned: modelData.isUnlocked
                    tooltip: list.dragging ? "" : modelData.description
                }
            }
        }
    }
}
