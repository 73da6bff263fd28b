import QtQuick
import Varnu

// What a hero brings in a turn.
Grid {
    id: grid

    property var bonuses: []

    columns: 3
    rowSpacing: 6
    Repeater {
        model: grid.bonuses
        Row {
            id: bonus

            required property var modelData

            width: 190
            spacing: 8
            opacity: modelData.isGiven ? 1 : 0.45
            Image { width: 48; height: 48; source: Pictures.get("text_icons", bonus.modelData.icon); fillMode: Image.PreserveAspectFit; mipmap: true }
            GameText { anchors.verticalCenter: parent.verticalCenter; text: bonus.modelData.amount; font.bold: bonus.modelData.isGiven }
        }
    }
}
