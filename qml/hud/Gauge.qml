import QtQuick
import Varnu

// A number of the bar with its picture and, where there is room, its name. It only tells.
ButtonWithTooltip {
    id: gauge

    property url picture
    property string tile: "work_blue"
    property string label
    property string amount
    property string trend
    property bool isWide: true
    readonly property real side: width >= 185 ? 62 : width < 120 && trend ? 42 : 52
    // The scale at which its numbers have room. Gauges that stand together share the smallest.
    readonly property real fit: Math.min(1, room.width / numbers.width)
    property real numberScale: fit

    height: 80
    clicks: false
    tooltipSide: Qt.BottomEdge

    Image {
        anchors.verticalCenter: parent.verticalCenter
        width: gauge.side
        height: width
        source: Pictures.get("IconBackgrounds", gauge.tile + (gauge.isTooltipShown ? "_mouseover" : ""))
        mipmap: true
        Image { anchors { fill: parent; margins: 6 } source: gauge.picture; mipmap: true }
    }
    Item {
        id: room
        anchors { fill: parent; leftMargin: gauge.side + 6; rightMargin: 6 }

        GameText {
            objectName: "name"
            y: 7
            height: 30
            visible: gauge.isWide
            text: gauge.label
            size: 22
            color: Theme.faded
            font.bold: true
            scale: Math.min(1, room.width / width)
            transformOrigin: Item.Left
            verticalAlignment: Text.AlignVCenter
        }
        Grid {
            id: numbers
            y: (gauge.isWide ? 54 : 40) - height / 2
            columns: gauge.isWide ? 2 : 1
            columnSpacing: 7
            rowSpacing: -6
            verticalItemAlignment: Grid.AlignVCenter
            scale: gauge.numberScale
            transformOrigin: Item.Left

            GameText { objectName: "amount"; text: gauge.amount; font.bold: true }
            IconsRichText {
                objectName: "trend"
                visible: gauge.trend !== ""
                markup: gauge.isWide ? "(" + gauge.trend + ")" : gauge.trend
                size: 23
                color: Theme.faded
                font.bold: true
            }
        }
    }
}
