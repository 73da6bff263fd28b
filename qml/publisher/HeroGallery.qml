import QtQuick
import Varnu

// Every kind of hero; those that the player lacks stand in shadow.
Item {
    id: gallery

    required property MainCityUI view
    property int opened: -1

    signal closed

    Sheet {
        visible: gallery.opened < 0
        title: Theme.text("hero_gallery")
        topInset: Theme.barHeight
        contentWidth: 6 * 240
        contentHeight: grid.height
        onClosed: gallery.closed()

        Scroller {
            id: list
            anchors.fill: parent
            contentHeight: grid.height

            Grid {
                id: grid
                x: 10
                columns: Math.floor(list.width / 240)
                columnSpacing: 20
                rowSpacing: 8
                Repeater {
                    model: gallery.view.gallery
                    ButtonWithTooltip {
                        id: card

                        required property var modelData
                        required property int index

                        objectName: "kind" + index
                        width: 220
                        height: 385
                        onActivated: gallery.opened = index

                        Image {
                            width: 220
                            height: 345
                            source: Pictures.file("cards/partnercard_" + card.modelData.cardId)
                            sourceSize.width: 300
                            mipmap: true
                            Rectangle { anchors.fill: parent; visible: !card.modelData.isOwned; color: Theme.night; opacity: card.isPointedAt ? 0.3 : 0.55 }
                        }
                        TitleText { y: 346; width: 220; text: card.modelData.name; size: 26; horizontalAlignment: Text.AlignHCenter }
                    }
                }
            }
        }
    }
    Loader {
        anchors.fill: parent
        active: gallery.opened >= 0
        sourceComponent: HeroDetail { cards: gallery.view.gallery; index: gallery.opened; onClosed: gallery.opened = -1 }
    }
}
