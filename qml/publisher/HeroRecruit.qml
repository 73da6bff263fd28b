import QtQuick
import Varnu

// The call for a hero, its chances, and where diamonds come from.
Sheet {
    id: recruit

    required property MainCityUI view
    property int page: 0
    property var drawn: ({})

    title: Theme.text("hero_recruit")
    topInset: Theme.barHeight
    contentWidth: 1100
    contentHeight: 740

    Row {
        spacing: 12
        Repeater {
            model: [{ key: "hero_recruit_call" }, { key: "hero_recruit_chances" }, { key: "hero_recruit_sources" }]
            WordButton {
                required property var modelData
                required property int index

                objectName: "tab" + index
                width: 270
                isRed: recruit.page === index
                text: Theme.text(modelData.key)
                onActivated: recruit.page = index
            }
        }
    }
    Purse { anchors.right: parent.right; y: 10; diamonds: recruit.view.diamonds }
    Column {
        y: 96
        width: parent.width
        visible: recruit.page !== 1
        spacing: 16
        Image {
            width: parent.width
            height: 420
            source: Pictures.get("frescs", recruit.page === 0 ? "priests_procession" : "workshop_jewelry")
            fillMode: Image.PreserveAspectFit
            mipmap: true
            cache: false
        }
        GameText {
            width: parent.width
            text: recruit.page === 0 ? Theme.text("hero_recruit_help")
                : Theme.text(recruit.view.gifts.length > 0 ? "hero_recruit_sources_gifts_help" : "hero_recruit_sources_help", recruit.view.salePrice)
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Column {
        x: 20
        y: 96
        visible: recruit.page === 1
        spacing: 6
        Repeater {
            model: recruit.view.pools
            Row {
                id: pool

                required property var modelData

                spacing: 12
                TitleText { anchors.verticalCenter: parent.verticalCenter; width: 300; text: Theme.text("hero_recruit_pool", pool.modelData.chance); size: 32 }
                Repeater {
                    model: pool.modelData.cardIds
                    Column {
                        id: kind

                        required property int modelData
                        readonly property var hero: recruit.view.gallery.find(card => card.cardId === modelData) ?? ({ bonuses: [] })

                        width: 180
                        HeroIcon {
                            anchors.horizontalCenter: parent.horizontalCenter
                            width: 100
                            hero: kind.hero
                            tooltip: hero.name ?? ""
                            showsLevel: false
                            actsAtOnce: false
                            clicks: false
                        }
                        HeroGift { anchors.horizontalCenter: parent.horizontalCenter; bonuses: kind.hero.bonuses }
                    }
                }
            }
        }
    }
    WordButton {
        objectName: "summon"
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        width: 520
        isRed: true
        text: Theme.text("hero_recruit_button", recruit.view.recruitPrice)
        onActivated: recruit.drawn = recruit.view.recruit()
    }
    Loader {
        parent: recruit
        anchors.fill: parent
        active: recruit.drawn.cardId !== undefined
        sourceComponent: Sheet {
            id: arrival
            objectName: "drawn"
            title: recruit.drawn.name ?? ""
            topInset: Theme.barHeight
            contentWidth: 980
            contentHeight: 642
            canClose: !growth.running // or a second press on the call would send the hero off unseen
            onClosed: recruit.drawn = ({})

            Image {
                width: 410
                height: 642
                source: recruit.drawn.cardId ? Pictures.file("cards/partnercard_" + recruit.drawn.cardId) : ""
                mipmap: true
                NumberAnimation on scale { id: growth; from: 0.2; to: 1; duration: 500; easing.type: Easing.OutBack }
            }
            Column {
                x: 460
                y: 60
                width: 520
                spacing: 24
                TitleText { width: parent.width; text: recruit.drawn.title ?? ""; size: 36; color: Theme.blue; wrapMode: Text.Wrap }
                GameText { text: Theme.text("hero_bonus"); color: Theme.faded }
                HeroBonuses { columns: 2; bonuses: (recruit.drawn.bonuses ?? []).filter(bonus => bonus.isGiven) }
                GameText { width: parent.width; text: Theme.text("hero_drawn_help"); wrapMode: Text.Wrap }
            }
            GameButton {
                objectName: "welcome"
                anchors { right: parent.right; bottom: parent.bottom }
                visible: arrival.canClose
                isRed: true
                text: Theme.text("ui_continue")
                onClicked: recruit.drawn = ({})
            }
        }
    }
}
