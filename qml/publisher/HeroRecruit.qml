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
                : recruit.view.canEarnDiamonds ? Theme.text("hero_recruit_sources_help", recruit.view.salePrice)
                : Theme.text("hero_no_diamonds_here")
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Column {
        x: 120
        y: 104
        visible: recruit.page === 1
        spacing: 10
        Repeater {
            model: recruit.view.pools
            Row {
                id: pool

                required property var modelData

                spacing: 12
                TitleText { anchors.verticalCenter: parent.verticalCenter; width: 300; text: Theme.text("hero_recruit_pool", pool.modelData.chance); size: 32 }
                Repeater {
                    model: pool.modelData.cardIds
                    HeroIcon {
                        required property int modelData

                        width: 124
                        hero: recruit.view.gallery.find(card => card.cardId === modelData) ?? ({})
                        tooltip: hero.name ?? ""
                        showsLevel: false
                        actsAtOnce: false
                        clicks: false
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
        interactable: recruit.view.canEarnDiamonds || recruit.view.diamonds >= recruit.view.recruitPrice
        tooltip: interactable ? "" : Theme.text("hero_no_diamonds_here")
        onActivated: recruit.drawn = recruit.view.recruit()
    }
    Loader {
        parent: recruit
        anchors.fill: parent
        active: recruit.drawn.cardId !== undefined
        sourceComponent: Sheet {
            objectName: "drawn"
            title: recruit.drawn.name ?? ""
            topInset: Theme.barHeight
            contentWidth: 600
            contentHeight: 740
            onClosed: recruit.drawn = ({})

            Image {
                anchors.horizontalCenter: parent.horizontalCenter
                width: 410
                height: 642
                source: recruit.drawn.cardId ? Pictures.file("cards/partnercard_" + recruit.drawn.cardId) : ""
                mipmap: true
                NumberAnimation on scale { from: 0.2; to: 1; duration: 500; easing.type: Easing.OutBack }
            }
            GameButton {
                objectName: "welcome"
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
                isRed: true
                text: Theme.text("ui_continue")
                onClicked: recruit.drawn = ({})
            }
        }
    }
}
