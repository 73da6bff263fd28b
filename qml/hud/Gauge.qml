import QtQuick
import Varnu

// A number of the bar with its picture and, where there is room, its name. It only tells.
ButtonWithTooltip {
    id: gauge

    property url picture
    property string tile
    property string label
    property string amount
    property string trend
    property bool isWide: true
    readonly property real side: isWide ? 62 : 52

    height: 80
    clicks: false
    tooltipSide: Qt.BottomEdge

    Image {
        anchors.verticalCenter: parent.verticalCenter
        width: gauge.side
        height: width
        source: Pictures.get("IconBackgrounds", gauge.tile + (gauge.isTooltipShown ? "_mouseover" : ""))
        mipmap: true
        Image { anchors { fill: parent; margins: 7 } source: gauge.picture; mipmap: true }
    }
    Item {
        anchors { fill: parent; leftMargin: gauge.side + 6; rightMargin: 6 }

        GameText {
            width: parent.width
            y: (gauge.isWide || gauge.trend ? 23 : 40) - height / 2
            text: gauge.isWide ? gauge.label : gauge.amount
            size: gauge.isWide ? 22 : 30
            color: gauge.isWide ? Theme.faded : Theme.ink
            font.bold: true
            fontSizeMode: Text.HorizontalFit
        }
        IconsRichText {
            objectName: "figures"
            width: parent.width
            y: 54 - height / 2
            markup: gauge.isWide ? gauge.amount + " " + gauge.trend : gauge.trend
            size: gauge.isWide ? 29 : 24
            font.bold: true
            fontSizeMode: Text.HorizontalFit
            wrapMode: Text.NoWrap
        }
    }
}
