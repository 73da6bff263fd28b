import QtQuick
import Varnu

// The gods, and the offerings that win their blessing.
ModalScreen {
    readonly property alias available: cults.available

    view: CultController { id: cults }
    title: Theme.text("ui_bottom_cults_title")
    contentWidth: 1660
    contentHeight: 820

    Item {
        objectName: "cultScreen"

        Item {
            anchors { left: parent.left; right: page.left; top: parent.top; bottom: parent.bottom; rightMargin: 24 }
            Grid {
                anchors.centerIn: parent
                scale: Math.min(parent.width / width, parent.height / height)
                columns: 4
                spacing: 26
                Repeater {
                    model: cults.cards
                    PaintingCard {
                        id: card

                        required property bool canBeHonored
                        required property bool isBlessing
                        required isLocked

                        paint: isLocked ? 0 : 1
                        shade: isLocked ? 0.82 : !canBeHonored ? 1 - 116 / 255 : isSelected ? 0 : 1 - 224 / 255
                        isReady: canBeHonored
                        isSelected: cults.selected === key
                        showsPrice: !isLocked
                        plaque: isBlessing ? Theme.green : canBeHonored ? "#ffd75e" : isLocked ? "#a99c86" : Theme.white
                        lettering: isBlessing ? "#fff6e0" : Theme.ink
                        onClicked: cults.select(key)

                        Connections {
                            target: cults
                            function onHonored(id) { if (id === card.key) card.celebrate() }
                        }
                    }
                }
            }
        }
        PaintingPage {
            id: page
            anchors { right: parent.right; top: parent.top; bottom: parent.bottom }
            picture: cults.selected ? cults.picture : Pictures.get("concepts", "priests_offering_sun")
            title: cults.title
            description: cults.description

            WordButton {
                objectName: "honor"
                width: 300
                isRed: true
                text: Theme.text("ui_cult_honor_button")
                tooltip: Theme.text("ui_cult_honor_button_tooltip")
                tooltipSide: Qt.LeftEdge
                interactable: cults.canHonor
                onActivated: cults.honor()
            }
        }
    }
}
