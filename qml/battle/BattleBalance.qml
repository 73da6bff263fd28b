import QtQuick
import Varnu

// Lapis for the player, red ochre for the enemy.
Item {
    id: balance

    property real share
    property alias label: words.text
    // There is nothing to share.
    property bool isEmpty: false

    height: 64
    Behavior on share { NumberAnimation { duration: 200 } }

    ButtonFace { anchors.fill: parent; isRed: !balance.isEmpty; look: balance.isEmpty ? "disabled" : "regular" }
    Item {
        width: parent.width * balance.share
        height: parent.height
        clip: true
        ButtonFace { width: balance.width; height: parent.height }
    }
    Rectangle {
        x: parent.width * balance.share - width / 2
        y: -3
        width: 12
        height: parent.height + 4
        radius: 5
        visible: balance.share > 0.02 && balance.share < 0.98
        color: Theme.gold
        border { color: Theme.ink; width: 2 }
    }
    Frame {
        name: "tooltip"
        anchors.centerIn: parent
        width: Math.max(130, words.width + 48)
        height: 56
        TitleText { id: words; objectName: "balance"; anchors.centerIn: parent; size: 30 }
    }
}
