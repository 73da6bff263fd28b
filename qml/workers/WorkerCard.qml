import QtQuick
import Varnu

// One person at work before a landscape, in a border.
Item {
    id: card

    required property workerLook look
    property bool isLit: false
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
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 1 }
        width: 160
        height: 200
        scale: card.width / 160
        transformOrigin: Item.Bottom
        transform: Scale { origin.x: 80; xScale: card.look.isNpc ? -1 : 1 }
        // A picture for each pose: clipping the sheet would have every card drawn by itself, at half the frame rate.
        Repeater {
            model: card.isWorking ? 6 : 1
            Image {
                required property int index
                readonly property int unit: Math.ceil(40 * card.grain)

                width: 160
                height: 200
                visible: !card.isWorking || index === Workers.frame
                source: Workers.pose(card.look.sheet, index)
                sourceSize { width: 4 * unit; height: 5 * unit }
            }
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
    Image {
        anchors.fill: parent
        source: Pictures.part("worker_" + card.look.relation + (card.isLit ? "_lit" : ""))
        sourceSize.height: 200 * card.grain
    }
}
