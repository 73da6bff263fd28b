import QtQuick
import Varnu

// What helps and what hinders in the coming battle.
Frame {
    id: panel

    required property BattleView view

    objectName: "features"
    name: "tooltip"
    width: row.width + 36
    height: row.height + 24
    visible: features.count > 0

    Row {
        id: row
        anchors.centerIn: parent
        spacing: 10

        Repeater {
            id: features
            model: panel.view.features
            ButtonWithTooltip {
                id: feature

                required property int key
                required property string iconId
                required property string backgroundId
                required property string words

                objectName: "feature" + key
                width: 84
                height: 84
                clicks: false
                onActivated: if (Hand.isFinger) Theme.tapped = feature
                background: Image {
                    source: Pictures.get("IconBackgrounds", feature.backgroundId)
                    mipmap: true
                    Image { anchors { fill: parent; margins: 8 } source: "../controls/glow.svg" }
                    Image { anchors { fill: parent; margins: 13 } source: Pictures.get("icons", feature.iconId); mipmap: true }
                }

                Tooltip { text: feature.words; shown: feature.isTooltipShown; fades: true; side: Qt.BottomEdge }
            }
        }
    }
}
