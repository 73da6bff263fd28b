import QtQuick
import Varnu

// One card of a list, with the ways to its neighbours. `more` stands under the bonuses.
Sheet {
    id: detail

    required property var cards
    property int index
    readonly property var card: cards[index] ?? ({ bonuses: [], materials: [], starMaterials: [] })
    property alias more: facts.data
    property alias buttons: footer.data

    objectName: "heroDetail"
    title: card.name ?? ""
    topInset: Theme.barHeight
    contentWidth: 1340
    contentHeight: 720

    Image {
        width: 600
        height: 600
        source: detail.card.cardId ? Pictures.file("cards/show/" + detail.card.cardId) : ""
        mipmap: true
    }
    Column {
        id: facts
        x: 650
        width: 690
        spacing: 12

        TitleText { text: detail.card.title ?? ""; size: 36; color: Theme.blue }
        StarBar { stars: detail.card.stars ?? 0; most: detail.card.starsMax ?? 0 }
        GameText { text: Theme.text("hero_bonus"); color: Theme.faded }
        HeroBonuses { bonuses: detail.card.bonuses }
    }
    Row {
        y: 640
        spacing: 20
        WordButton { objectName: "previousHero"; width: 290; text: Theme.text("hero_previous"); interactable: detail.index > 0; onActivated: --detail.index }
        WordButton { objectName: "nextHero"; width: 290; text: Theme.text("hero_next"); interactable: detail.index < detail.cards.length - 1; onActivated: ++detail.index }
    }
    Row { id: footer; x: 650; y: 640; spacing: 20 }
}
