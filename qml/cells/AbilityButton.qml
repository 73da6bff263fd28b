import QtQuick
import Varnu

// One order in the menu of an icon. When it cannot be given it is grey, and still tells why.
HoverArea {
    id: button

    required property string key
    required property string name
    required property string iconId
    required property string backgroundId
    required property string tooltip
    required property string tappedTooltip
    required property bool interactable
    required property bool canOrder
    property bool isTapped
    readonly property bool waits: isTapped && canOrder
    readonly property string words: isTapped ? tappedTooltip : tooltip

    objectName: name
    width: 88
    height: 88
    preventStealing: true // a hand that slips still gives the order

    Rectangle {
        anchors { fill: parent; margins: -2 }
        visible: button.isTapped
        radius: 13
        color: button.waits ? Theme.green : Theme.ink
    }
    IconTile {
        anchors { fill: parent; margins: 3 }
        opacity: button.interactable ? 1 : 0.7
        iconId: button.iconId
        backgroundId: button.backgroundId + (!button.interactable ? "_disabled" : button.pressed ? "_mousedown"
                                             : button.isPointedAt || button.isTapped ? "_mouseover" : "")
    }
    CornerBadge {
        anchors { right: parent.right; top: parent.top; margins: -6 }
        width: 38
        visible: button.waits
        name: "confirm"
    }
}
