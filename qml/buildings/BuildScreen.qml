import QtQuick
import Varnu

// The buildings of the capital, on a wall that scrolls sideways.
ModalScreen {
    view: BuildController { id: buildings }
    title: Theme.text("ui_build_title")

    Item {
        objectName: "buildScreen"

        Flickable {
            id: wall

            readonly property real rowHeight: height / 3

            objectName: "wall"
            anchors { fill: parent; rightMargin: 300 }
            contentWidth: buildings.columns * buildings.elementWidth
            contentX: buildings.scroll
            flickableDirection: Flickable.HorizontalFlick
            boundsBehavior: Flickable.StopAtBounds
            clip: true
            onContentXChanged: if (moving) buildings.scroll = contentX

            Binding { target: buildings; property: "viewportWidth"; value: wall.width; restoreMode: Binding.RestoreNone }
            Repeater {
                model: buildings.cards
                PaintingCard {
                    id: card

                    required property int place
                    required property var arrows
                    required property bool isBuilt
                    required property bool isWithinReach
                    required property string words

                    x: (Math.floor(place / 3) + 0.5) * buildings.elementWidth - width / 2
                    y: (place % 3 + 0.5) * wall.rowHeight - height / 2
                    price: ""
                    paint: isBuilt ? 1 : isWithinReach ? 0.5 : 0
                    isSelected: buildings.selected === key
                    onClicked: buildings.select(key)

                    Repeater {
                        model: card.arrows
                        Image {
                            required property string modelData
                            readonly property int side: ({ from_top: -1, from_down: 1 })[modelData] ?? 0

                            anchors { centerIn: parent; horizontalCenterOffset: side ? 0 : -card.width / 2 - 46; verticalCenterOffset: side * (card.height / 2 + 22) }
                            rotation: -90 * side
                            source: "arrow.svg"
                        }
                    }
                    Tooltip { text: card.words; shown: (card.hovered && Hand.isPointing) || (card.isSelected && Hand.isFinger); side: Qt.RightEdge }
                }
            }
        }
        Column {
            anchors { right: parent.right; bottom: parent.bottom }
            spacing: 16

            WordButton {
                objectName: "lookTo"
                width: 280
                text: Theme.text("ui_build_look")
                interactable: buildings.canLook
                onActivated: buildings.lookTo()
            }
            WordButton {
                objectName: "build"
                width: 280
                isRed: true
                text: Theme.text(buildings.buildLabel)
                interactable: buildings.canBuild
                onActivated: buildings.build()

                CountBadge { x: parent.width - 34; y: -12; count: buildings.available; visible: count > 0 }
            }
        }
    }
}
