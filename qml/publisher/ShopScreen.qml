import QtQuick
import Varnu

// The market: one page of what tales bring, one of what diamonds buy.
ModalScreen {
    id: screen

    readonly property CellShopingViewController shop: CellShopingViewController {}

    view: shop
    title: Theme.text("shop_title")
    contentWidth: 4 * 320 + 3 * 16
    contentHeight: 96 + 2 * 330 + 16 + 48

    Item {
        id: market

        property bool isForDiamonds: false
        readonly property var offers: screen.shop.offers.filter(offer => (offer.price > 0) === isForDiamonds)

        objectName: "market"

        Row {
            spacing: 12
            WordButton { objectName: "forAdverts"; isRed: !market.isForDiamonds; text: Theme.text("shop_page_adverts"); onActivated: market.isForDiamonds = false }
            WordButton { objectName: "forDiamonds"; isRed: market.isForDiamonds; text: Theme.text("shop_page_diamonds"); onActivated: market.isForDiamonds = true }
        }
        Purse { anchors.right: parent.right; y: 10; diamonds: screen.shop.diamonds }
        Grid {
            y: 96
            columns: 4
            spacing: 16
            Repeater {
                model: market.offers
                ShopOffer {
                    required property var modelData

                    offer: modelData
                    onTaken: screen.shop.take(offer.id)
                }
            }
        }
        GameText {
            objectName: "traders"
            anchors.horizontalCenter: parent.horizontalCenter
            y: 96 + 330 + 60
            visible: screen.shop.offers.length === 1
            text: screen.shop.turnsToTraders > 0 ? Theme.text("shop_traders_come", screen.shop.turnsToTraders) : Theme.text("shop_page_empty")
            color: Theme.faded
        }
        GameText {
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
            text: Theme.text("shop_what_stays")
            size: 28
            color: Theme.faded
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
