import QtQuick
import Varnu

// Ends the turn. Until the next may end, its colour runs back into it.
Ledge {
    id: corner

    required property ButtonsController view
    property alias keyLockers: key.lockers

    width: 460
    height: 116
    openEdges: Qt.RightEdge | Qt.BottomEdge

    WordButton {
        id: button
        objectName: "endTurn"
        anchors { fill: parent; leftMargin: 30; topMargin: 24; rightMargin: 12; bottomMargin: 8 }
        leftPadding: 92
        isRed: true
        size: 38
        text: corner.view.turnLabel
        enabled: !corner.view.isTurnPlaying
        interactable: !corner.view.turn.isLocked
        tooltip: corner.view.turn.tooltip
        tooltipLocked: corner.view.turn.isTooltipLocked
        onActivated: corner.view.endTurn()

        BindKey { id: key; key: Qt.Key_Space }
        Item {
            z: -0.5
            width: button.width * corner.view.rest
            height: button.height
            visible: corner.view.rest < 1
            clip: true
            ButtonFace { width: button.width; height: button.height; isRed: true; look: "pressed" }
        }
        Image {
            x: 34
            anchors.verticalCenter: parent.verticalCenter
            width: 54
            height: 54
            source: Pictures.get("icons", "icon_timer")
            mipmap: true
        }
    }
}
