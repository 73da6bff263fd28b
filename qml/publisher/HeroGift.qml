import QtQuick
import Varnu

// What a hero brings in a turn, in one short line.
Row {
    id: gift

    property var bonuses: []
    readonly property var given: bonuses.filter(bonus => bonus.isGiven)

    spacing: 4
    GameText { anchors.verticalCenter: parent.verticalCenter; text: gift.given[0]?.amount ?? ""; size: 24 }
    Repeater {
        model: gift.given
        Image {
            required property var modelData

            width: 30
            height: 30
            source: Pictures.get("text_icons", modelData.icon)
            fillMode: Image.PreserveAspectFit
            mipmap: true
        }
    }
}
