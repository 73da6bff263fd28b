import QtQuick
import Varnu

// The technologies from the oldest to the newest, on a wall that scrolls sideways.
Item {
    id: tree

    required property TechController view
    readonly property real columnWidth: 316
    readonly property real rowHeight: 268
    readonly property real farthest: wall.contentWidth - wall.width
    readonly property bool techIsScrolling: glide.running

    function glideTo(x) {
        glide.stop()
        glide.to = Math.max(0, Math.min(x, farthest))
        glide.start()
    }
    function isNear(column) { return column >= wall.firstSeen - 1 && column <= wall.lastSeen + 1 }

    Flickable {
        id: wall

        readonly property int firstSeen: contentX / tree.columnWidth
        readonly property int lastSeen: (contentX + width) / tree.columnWidth

        objectName: "techTree"
        anchors { fill: parent; topMargin: -14; bottomMargin: 40 }
        contentWidth: tree.view.columns * tree.columnWidth
        flickableDirection: Flickable.HorizontalFlick
        boundsBehavior: Flickable.StopAtBounds
        clip: true
        onWidthChanged: if (width > 0) contentX = Math.min(tree.view.firstColumn * tree.columnWidth, contentWidth - width)
        onContentXChanged: tree.view.firstColumn = contentX / tree.columnWidth
        onDragStarted: glide.stop()

        MouseArea {
            width: wall.contentWidth
            height: wall.height
            onWheel: (wheel) => tree.glideTo((glide.running ? glide.to : wall.contentX)
                                             - 2 * (wheel.angleDelta.x + wheel.angleDelta.y))
        }
        Repeater {
            model: tree.view.columns
            Loader {
                id: ribbons

                required property int index

                x: index * tree.columnWidth
                y: 16
                active: tree.isNear(index)
                sourceComponent: TechLinks {
                    width: tree.columnWidth
                    height: 3 * tree.rowHeight
                    view: tree.view
                    column: ribbons.index
                    card: Qt.size(232, 232)
                    rowHeight: tree.rowHeight
                    pixelsPerUnit: Theme.scale
                }
            }
        }
        Repeater {
            model: tree.view.cards
            PaintingCard {
                id: card

                required property int column
                required property int row
                required property bool isExplored
                required property bool canBeExplored
                required property bool isWithinReach
                // Of a card at the very edge only a black stroke would be left.
                readonly property bool isSliver: Math.min(x + width - wall.contentX, wall.contentX + wall.width - x) < 34

                x: (column + 0.5) * tree.columnWidth - width / 2
                y: 16 + row * tree.rowHeight
                isNear: tree.isNear(column)
                visible: isNear && !isSliver
                paint: isExplored ? 1 : canBeExplored ? 0.8 : isWithinReach ? 0.45 : 0
                shade: isExplored || isWithinReach ? 0 : 0.42
                isLocked: !isExplored && !canBeExplored
                isTooDear: isWithinReach
                isReady: canBeExplored
                isSelected: tree.view.selected === key
                plaque: isExplored ? Theme.blue : canBeExplored ? "#ffd75e" : isWithinReach ? Theme.white : "#a99c86"
                lettering: isExplored ? "#fff6e0" : Theme.ink
                onClicked: tree.view.select(key)

                Connections {
                    target: tree.view
                    function onExplored(id) { if (id === card.key) card.celebrate() }
                }
            }
        }
    }
    GameSlider {
        objectName: "techScroll"
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; bottomMargin: -16 }
        focusPolicy: Qt.NoFocus
        value: wall.contentX / tree.farthest
        onMoved: {
            glide.stop()
            wall.contentX = value * tree.farthest
        }
    }
    NumberAnimation { id: glide; target: wall; property: "contentX"; duration: 500; easing.type: Easing.OutCubic }
    Connections {
        target: tree.view
        function onEdgeAsked(isLast) {
            if (tree.techIsScrolling)
                glide.stop()
            else
                tree.glideTo(isLast ? tree.farthest : 0)
        }
        function onScrollAsked(column) {
            if (column <= wall.firstSeen || column >= wall.lastSeen)
                tree.glideTo((column - 1) * tree.columnWidth)
        }
    }
}
