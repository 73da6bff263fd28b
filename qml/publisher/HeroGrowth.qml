import QtQuick
import Varnu

// A hero's next level or star, and what it would take.
Column {
    id: growth

    required property var card
    required property var hall
    property bool showsStars: false
    readonly property int now: (showsStars ? card.stars : card.level) ?? 0
    readonly property bool isAtMaximum: card.level >= card.levelMax || card.stars >= card.starsMax
    readonly property int others: hall.filter(other => other.cardId === card.cardId).length - 1

    function named(step) { return showsStars ? Theme.text("hero_stars", step) : Theme.text("hero_level", step) }

    topPadding: 14
    spacing: 14

    Row {
        spacing: 12
        WordButton { width: 240; height: 66; isRed: !growth.showsStars; text: Theme.text("hero_level_section"); onActivated: growth.showsStars = false }
        WordButton { objectName: "stars"; width: 240; height: 66; isRed: growth.showsStars; text: Theme.text("hero_star_section"); onActivated: growth.showsStars = true }
    }
    GameText {
        text: growth.isAtMaximum ? Theme.text("hero_at_maximum") : growth.named(growth.now) + "   ›   " + growth.named(growth.now + 1)
        font.bold: true
    }
    Row {
        visible: !growth.isAtMaximum
        spacing: 12
        GameText { anchors.verticalCenter: parent.verticalCenter; text: Theme.text("hero_materials"); color: Theme.faded }
        Repeater {
            model: growth.showsStars ? growth.card.starMaterials : growth.card.materials
            Image {
                required property string modelData

                width: 130
                height: 130
                source: Pictures.file("cards/show/" + modelData)
                mipmap: true
            }
        }
        GameText {
            anchors.verticalCenter: parent.verticalCenter
            visible: growth.showsStars && growth.others > 0
            text: Theme.text("hero_same_cards")
            size: 26
            color: Theme.faded
        }
        CountBadge { anchors.verticalCenter: parent.verticalCenter; visible: growth.showsStars && count > 0; count: growth.others }
    }
}
