import QtQuick
import Varnu

// The copies that the player owns, each with its name and gift.
Scroller {
    id: list

    property var heroes: []
    // The stamps of those that serve.
    property var away: []

    signal chosen(int index)

    contentHeight: grid.height

    Grid {
        id: grid
        columns: Math.floor((list.width - 20) / 190)
        padding: 6
        spacing: 20
        Repeater {
            model: list.heroes
            Column {
                id: entry

                required property var modelData
                required property int index

                opacity: list.away.includes(modelData.stamp) ? 0.4 : 1
                HeroIcon { objectName: "hero" + entry.index; hero: entry.modelData; onActivated: list.chosen(entry.index) }
                GameText { width: 170; text: entry.modelData.name; size: 26; horizontalAlignment: Text.AlignHCenter }
                HeroGift { anchors.horizontalCenter: parent.horizontalCenter; bonuses: entry.modelData.bonuses }
            }
        }
    }
    GameText {
        width: list.width
        y: 120
        visible: list.heroes.length === 0
        text: Theme.text("hero_hall_empty")
        color: Theme.faded
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
    }
}
