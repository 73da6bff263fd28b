import QtQuick
import Varnu

// The icon of a task. It shines when an order can be given. Only what cannot wait has a badge: harm, and what
// has its turns counted.
Item {
    id: effect

    required property CellView cell
    required property Item menuParent
    required property Item clearOf
    required property string key
    required property string iconId
    required property string backgroundId
    required property string label
    required property string tooltip
    required property string openedTooltip
    required property string lockedTooltip
    required property bool hasButtons
    required property bool isReady
    required property bool needsWorker
    required property bool offersBuilding
    required property bool activated
    required property bool fadesIn

    // A pinned hint stands away from the people.
    property int hintSide: Qt.TopEdge
    property real faded: 0
    readonly property bool isPressing: backgroundId === "work_red" || label !== ""
    readonly property bool isOpen: cell.opened === key
    readonly property bool showsMenu: isOpen && hasButtons
    readonly property bool tells: isOpen || area.isPointedAt

    objectName: key
    width: cell.caption !== "" ? 88 : 70
    height: width
    enabled: activated
    opacity: !activated ? 0 : fadesIn ? faded : 1

    NumberAnimation { target: effect; property: "faded"; running: effect.fadesIn; from: 0; to: 1; duration: 500 }

    Rectangle {
        anchors { fill: parent; margins: effect.isOpen ? -4 : 1 }
        visible: effect.isReady || effect.isOpen
        radius: 11
        color: effect.isOpen ? "white" : "#ffe98a"
    }
    IconTile {
        anchors { fill: parent; margins: 3 }
        iconId: effect.iconId
        backgroundId: effect.backgroundId + (area.pressed && effect.hasButtons ? "_mousedown" : effect.tells ? "_mouseover" : "")
    }
    Loader {
        anchors { right: parent.right; top: parent.top; margins: -5 }
        active: effect.isPressing && (effect.isReady || effect.needsWorker)
        sourceComponent: CornerBadge { name: effect.isReady ? "order" : "worker" }
    }
    Loader {
        anchors { right: parent.right; bottom: parent.bottom; margins: -3 }
        active: effect.label !== ""
        sourceComponent: TurnsLeft { text: effect.label }
    }
    Loader {
        anchors { right: parent.right; bottom: parent.bottom; margins: -3 }
        active: effect.offersBuilding && effect.isReady
        sourceComponent: CornerBadge { name: "build" }
    }

    HoverArea {
        id: area
        anchors.fill: parent
        onClicked: effect.cell.tapIcon(effect.key)
    }
    Loader {
        anchors.fill: parent
        active: effect.activated && !effect.showsMenu && (effect.tells || effect.lockedTooltip !== "")
        sourceComponent: Tooltip {
            text: !effect.tells ? effect.lockedTooltip : (effect.isOpen && effect.openedTooltip) || effect.tooltip
            shown: effect.tells
            locked: !effect.tells
            side: locked ? effect.hintSide : Qt.TopEdge
        }
    }
    Loader {
        active: effect.showsMenu
        sourceComponent: Item {
            AbilityMenu { parent: effect.menuParent; cell: effect.cell; target: effect; clearOf: effect.clearOf; text: effect.openedTooltip }
        }
    }
}
