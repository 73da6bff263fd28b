import QtQuick
import Varnu

// The two heroes who serve, and those who could.
Sheet {
    id: dispatch

    required property MainCityUI view

    title: Theme.text("hero_dispatch")
    topInset: Theme.barHeight
    contentWidth: 640 + 4 * 190 + 20
    contentHeight: 690

    Column {
        width: 600
        spacing: 20
        Repeater {
            model: 2
            Frame {
                id: slot

                required property int index
                readonly property var hero: dispatch.view.dispatched[index]

                name: "slot"
                width: 600
                height: 230

                HeroIcon {
                    id: head
                    objectName: "slot" + slot.index
                    x: 24
                    y: 30
                    hero: slot.hero
                    clicks: isFilled
                    onActivated: if (isFilled) dispatch.view.recall(hero.stamp)
                }
                Column {
                    x: 210
                    anchors.verticalCenter: parent.verticalCenter
                    spacing: 6
                    TitleText { objectName: "slotName" + slot.index; text: slot.hero.name ?? Theme.text("hero_not_dispatched"); size: 32 }
                    StarBar { stars: slot.hero.stars ?? 0; most: slot.hero.starsMax ?? 0; scale: 0.9; transformOrigin: Item.Left }
                    HeroBonuses { columns: 2; rowSpacing: 0; bonuses: (slot.hero.bonuses ?? []).filter(bonus => bonus.isGiven) }
                }
            }
        }
        GameText { width: parent.width; text: Theme.text("hero_dispatch_help"); size: 26; wrapMode: Text.Wrap }
    }
    HeroGrid {
        anchors { fill: parent; leftMargin: 640 }
        heroes: dispatch.view.hall
        away: Array.from(dispatch.view.dispatched, hero => hero.stamp)
        onChosen: (index) => dispatch.view.dispatch(heroes[index].stamp)
    }
}
