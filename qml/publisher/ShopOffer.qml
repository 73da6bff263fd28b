import QtQuick
import Varnu

// One stall of the market.
Frame {
    id: stall

    required property var offer

    signal taken

    name: "tooltip"
    width: 320
    height: 330

    Row {
        spacing: 8
        anchors { horizontalCenter: parent.horizontalCenter; verticalCenter: parent.top; verticalCenterOffset: 100 }
        Image { width: 130; height: 130; visible: stall.offer.diamonds > 0; source: "diamond.svg"; mipmap: true }
        HeroIcon { width: 150; visible: stall.offer.cardId > 0; hero: visible ? stall.offer : ({}); showsLevel: false; clicks: false }
        Column {
            anchors.verticalCenter: parent.verticalCenter
            visible: stall.offer.cardId > 0
            GameText { width: 120; text: Theme.text("hero_bonus"); size: 24; color: Theme.faded; wrapMode: Text.Wrap }
            HeroGift { bonuses: stall.offer.bonuses }
        }
        Repeater {
            model: stall.offer.icons
            Image {
                required property string modelData

                width: stall.offer.icons.length > 1 ? 88 : 120
                height: width
                source: Pictures.get("text_icons", modelData)
                fillMode: Image.PreserveAspectFit
                mipmap: true
            }
        }
    }
    TitleText { anchors.horizontalCenter: parent.horizontalCenter; y: 180; text: stall.offer.label; size: 32 }
    GameText { objectName: "counter"; anchors { right: parent.right; rightMargin: 22 } y: 188; text: stall.offer.counter; size: 26 }
    WordButton {
        objectName: stall.offer.id
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 20 }
        text: stall.offer.isObtained ? Theme.text("shop_obtained")
            : stall.offer.price > 0 ? Theme.text("shop_price", stall.offer.price) : Theme.text("shop_watch")
        interactable: !stall.offer.isObtained
        onActivated: stall.taken()
    }
}
