import QtQuick
import Varnu

// The idle workers, between the buttons that send one away and take one in.
Ledge {
    id: bar

    required property CardController hand
    // The one in the player's hand is not among them.
    readonly property int waiting: view.idle - (hand.isFromBox ? 1 : 0)

    objectName: "populationBar"
    width: 500
    height: 116
    openEdges: Qt.BottomEdge

    PopulationViewController { id: view }

    RoundButton {
        objectName: "killWorker"
        anchors { left: parent.left; leftMargin: 28; bottom: parent.bottom; bottomMargin: 8 }
        width: 84
        disc: "menu_red"
        picture: Qt.resolvedUrl("worker_minus.svg")
        interactable: view.canKill
        tooltip: view.killTooltip
        tooltipLocked: view.killTooltipLocked
        onActivated: view.killWorker()
    }
    RoundButton {
        objectName: "addWorker"
        anchors { right: parent.right; rightMargin: 28; bottom: parent.bottom; bottomMargin: 8 }
        width: 84
        disc: "menu_green"
        picture: Qt.resolvedUrl("worker_plus.svg")
        interactable: view.canAdd
        tooltip: view.addTooltip
        tooltipLocked: view.addTooltipLocked
        onActivated: view.createWorker()
    }
    Frame {
        name: "slot"
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 10 }
        width: 252
        height: 80
        Glow { visible: bar.hand.isBoxLanding && !bar.hand.isFromBox }
        Image {
            anchors.centerIn: parent
            width: 64
            height: 64
            source: Pictures.get("icons", "icon_varnuian_stand")
            opacity: 0.35
            mipmap: true
        }
    }
    HoverArea {
        id: box

        readonly property int shown: Math.min(4, bar.waiting)

        objectName: "idleWorkers"
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        width: 252
        height: 150
        preventStealing: true
        cursorShape: view.idle > 0 ? Qt.OpenHandCursor : Qt.ArrowCursor
        onLeftPressed: bar.hand.pressBox()
        // Above the bar only the cards can be pressed: beside them lies the map.
        containmentMask: QtObject {
            function contains(point: point): bool {
                const reach = point.y > box.height - bar.height ? box.width / 2 : box.shown > 0 ? 29 + 21 * box.shown : 0
                return point.y >= 0 && point.y < box.height && Math.abs(point.x - box.width / 2) < reach
            }
        }

        // A hand of cards.
        Repeater {
            model: 4
            WorkerCard {
                required property int index
                readonly property real offset: index - (box.shown - 1) / 2

                x: (box.width - width) / 2 + offset * 42
                y: 2 + offset * offset * 2
                rotation: offset * 5
                transformOrigin: Item.Bottom
                visible: index < box.shown
                look: view.look
                isWorking: false
                isLit: index === box.shown - 1 && box.isHovered && !bar.hand.inDrag
                opacity: view.isFading ? 0 : 1
                Behavior on opacity { NumberAnimation { duration: 300 } }
            }
        }
        CountBadge {
            anchors { right: parent.right; bottom: parent.bottom; margins: 6 }
            count: bar.waiting
        }
        Tooltip {
            text: view.slotTooltip
            shown: box.isPointedAt && view.idle > 0 && !bar.hand.inDrag
            locked: view.slotTooltipLocked
        }
    }
}
