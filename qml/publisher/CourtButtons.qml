import QtQuick
import Varnu

// The court, the market and the heroes who serve, between the left ledge and the idle workers. In a narrow window
// they stand over one another, or above the ledges.
Grid {
    id: bar

    required property CourtScreen court
    required property CellShopingViewController shop
    readonly property int room: (parent.width / 2 - 250 - x) / 74

    x: 468
    anchors { bottom: parent.bottom; bottomMargin: room > 0 ? 8 : 124 }
    columns: room > 0 ? room : 2
    spacing: 4

    RoundButton {
        objectName: "mainCity"
        width: 70
        disc: "menu_orange"
        picture: Pictures.get("icons", "icon_regalia")
        glows: true
        tooltip: Theme.text("hero_city_tooltip")
        onActivated: bar.court.open("")
    }
    RoundButton {
        objectName: "shop"
        width: 70
        visible: bar.shop.hasButton
        picture: Qt.resolvedUrl("diamond.svg")
        tooltip: Theme.text("shop_title")
        onActivated: bar.shop.ShowInQueue()
    }
    Repeater {
        model: bar.court.view.hall.length > 0 ? 2 : 0
        HeroIcon {
            required property int index

            objectName: "cityHero" + index
            width: 70
            hero: bar.court.view.dispatched[index]
            showsLevel: false
            tooltip: hero.name ?? Theme.text("hero_dispatch")
            onActivated: bar.court.open("dispatch")
        }
    }
}
