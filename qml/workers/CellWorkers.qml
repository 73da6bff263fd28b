import QtQuick
import Varnu

// The cards of the player's workers and of the other people on a cell, side by side.
Item {
    id: place

    required property CellView cell
    readonly property CellCards cards: Workers.cardsOf(cell)
    readonly property bool hasWorker: cards.workers > 0
    // The cards on show: 0, 1 or 2. A free place for the card that is carried counts as one.
    readonly property int count: (hasWorker || cards.isOffered ? 1 : 0) + (cards.hasNpc ? 1 : 0)

    width: Math.max(1, count) * 104
    height: 128

    Loader {
        x: 2
        active: place.cards.isOffered && !place.hasWorker
        sourceComponent: WorkerSlot { objectName: "slot"; look: place.cards.workerLook; isLanding: place.cards.isLanding }
    }
    Loader {
        x: 2
        active: place.hasWorker
        sourceComponent: WorkerCard {
            id: worker

            objectName: "worker"
            look: place.cards.workerLook
            isLit: hand.isHovered && place.cards.canBeTaken()
            opacity: place.cards.isFading ? 0 : place.cards.isTaken && place.cards.workers === 1 ? 0.45 : 1
            Behavior on opacity { NumberAnimation { duration: place.cards.isFading ? 800 : 100 } }
            NumberAnimation on scale { from: 1.2; to: 1; duration: 160; easing.type: Easing.OutQuad }

            Loader {
                anchors.fill: parent
                active: place.cards.isLanding || place.cards.isOffered
                sourceComponent: Glow { color: place.cards.isLanding ? "#ffc21f" : Theme.blue; thickness: place.cards.isLanding ? 8 : 4 }
            }
            CountBadge {
                anchors { right: parent.right; top: parent.top; margins: -6 }
                height: 38
                visible: count > 1
                count: place.cards.workers
            }
            HoverArea {
                id: hand
                anchors.fill: parent
                preventStealing: true
                cursorShape: Qt.OpenHandCursor
                onLeftPressed: place.cards.press()
            }
        }
    }
    Loader {
        x: place.width - 102
        active: place.cards.hasNpc
        sourceComponent: WorkerCard { objectName: "npc"; look: place.cards.npcLook }
    }
}
