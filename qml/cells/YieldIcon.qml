import QtQuick
import Varnu

// One resource with its amount. A tap tells why it is what it is.
Item {
    id: amount

    required property CellView cell
    required property string key
    required property string iconId
    required property string backgroundId
    required property string label
    required property string tone
    required property string tooltip

    objectName: key
    width: number.x + number.width + 6
    height: 40

    // This small, a picture is lost on a tile of its own colour: only the grey one of a lost yield is drawn.
    IconTile {
        y: 1
        width: 38
        height: 38
        inset: isLost ? 4 : 0
        iconId: amount.iconId
        backgroundId: isLost ? amount.backgroundId : ""

        readonly property bool isLost: amount.backgroundId.endsWith("_disabled")
    }
    GameText {
        id: number
        objectName: "amount"
        x: 40
        anchors.verticalCenter: parent.verticalCenter
        text: amount.label
        size: 26
        font.bold: true
        color: amount.tone === "green" ? "#9df06a" : amount.tone === "red" ? "#ff8670" : Theme.white
    }
    HoverArea {
        id: area
        anchors { fill: parent; bottomMargin: -12 }
        onClicked: amount.cell.tapYield(amount.key)
    }
    Loader {
        anchors.fill: parent
        active: amount.cell.opened === amount.key || area.isPointedAt
        sourceComponent: Tooltip { text: amount.tooltip; shown: true; side: Qt.BottomEdge }
    }
}
