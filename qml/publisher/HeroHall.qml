import QtQuick
import Varnu

// The heroes that the player owns: each can be looked at, and released.
Item {
    id: hall

    required property MainCityUI view
    property int opened: -1

    signal closed
    signal recruitAsked

    Sheet {
        visible: hall.opened < 0
        title: Theme.text("hero_hall")
        topInset: Theme.barHeight
        contentWidth: 6 * 190 + 20
        contentHeight: 690
        onClosed: hall.closed()

        HeroGrid { anchors.fill: parent; heroes: hall.view.hall; onChosen: (index) => hall.opened = index }
    }
    Loader {
        anchors.fill: parent
        active: hall.opened >= 0
        sourceComponent: HeroDetail {
            id: detail

            property bool isSelling: false

            cards: hall.view.hall
            index: hall.opened
            onClosed: hall.opened = -1
            more: HeroGrowth { width: 690; card: detail.card; hall: detail.cards }
            buttons: [
                WordButton { text: Theme.text("hero_recruit"); onActivated: hall.recruitAsked() },
                WordButton { objectName: "sell"; isRed: true; text: Theme.text("hero_sell"); onActivated: detail.isSelling = true }
            ]

            Confirmation {
                parent: detail
                shown: detail.isSelling
                title: detail.title
                question: Theme.text("hero_sell_question", hall.view.salePrice)
                onRejected: detail.isSelling = false
                onAccepted: {
                    hall.view.sell(detail.card.stamp)
                    hall.opened = -1
                }
            }
        }
    }
}
