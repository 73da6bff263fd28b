import QtQuick
import Varnu

// One person at work before a landscape, in a border.
Item {
    id: card

    required property workerLook look
    property bool isLit: false
    // Only a card at rest may be tilted: the window has no stencil to clip it with.
    property bool isWorking: true
    // Pixels of a picture that is read, to one of its 160 × 200: sharp also on a selected cell.
    readonly property real grain: Math.min(1, Theme.scale * 0.8)

    width: 100
    height: 125

    Rectangle { x: 2; y: 4; width: card.width + 1; height: card.height; radius: 5; color: Theme.night; opacity: 0.35 }
    Image {
        anchors { fill: parent; margins: 2 }
        source: card.look.background
        sourceSize.height: 200 * card.grain
    }
    Item {
        anchors.fill: parent
        clip: card.isWorking
        Item {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 1 }
            width: 160
            height: 200
            scale: card.width / 152
            transformOrigin: Item.Bottom
            transform: Scale { origin.x: 80; xScale: card.look.isNpc ? -1 : 1 }
            Image {
                x: card.isWorking && card.visible ? -160 * Workers.frame : 0
                width: card.isWorking ? 960 : 160
                height: 200
                fillMode: card.isWorking ? Image.Stretch : Image.PreserveAspectCrop
                horizontalAlignment: Image.AlignLeft
                source: card.look.sheet
                sourceSize.height: 200 * card.grain
            }
            Image {
                x: card.look.neck.x - 28
                y: card.look.neck.y - 74
                width: 64
                height: 80
                source: card.look.head
                sourceSize.height: 80 * card.grain
                transform: Rotation { origin.x: 28; origin.y: 74; angle: card.look.bow }
            }
        }
    }
    Image {
        anchors.fill: parent
        source: Pictures.part("worker_" + card.look.relation + (card.isLit ? "_lit" : ""))
        sourceSize.height: 200 * card.grain
    }
}
