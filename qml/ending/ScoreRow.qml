import QtQuick
import Varnu

// One line of the final scores.
Item {
    id: row

    property string name
    property string status
    property string score
    property string medal
    readonly property var metal: ({ gold: "#f2c230", silver: "#dfe3e6", bronze: "#b9703a" })[medal]

    width: parent.width
    height: 64

    GameText {
        anchors { left: parent.left; right: disc.left; rightMargin: 10; verticalCenter: parent.verticalCenter }
        text: row.name
        size: 28
        fontSizeMode: Text.HorizontalFit
    }
    Rectangle {
        id: disc
        anchors { right: result.left; rightMargin: 12; verticalCenter: parent.verticalCenter }
        width: 42
        height: width
        radius: width / 2
        visible: row.metal !== undefined
        color: row.metal ?? "transparent"
        border { color: Theme.ink; width: 3 }
        Rectangle {
            anchors { fill: parent; margins: 10 }
            radius: width / 2
            color: Qt.darker(disc.color, 1.25)
        }
    }
    GameText {
        id: result
        anchors { right: points.left; verticalCenter: parent.verticalCenter }
        width: 130
        text: row.status
        size: 26
        color: row.medal === "fail" ? Theme.red : disc.visible ? Theme.ink : Theme.faded
        fontSizeMode: Text.HorizontalFit
    }
    IconsRichText {
        id: points
        anchors { right: parent.right; rightMargin: 8; verticalCenter: parent.verticalCenter }
        width: 64
        markup: row.score
        size: 30
        font.bold: true
        horizontalAlignment: Text.AlignRight
    }
    Rectangle { anchors.bottom: parent.bottom; width: parent.width; height: 2; color: Theme.faded; opacity: 0.35 }
}
