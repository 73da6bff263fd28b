import QtQuick
import Varnu

// Visits that bring diamonds, each once.
Sheet {
    id: gifts

    required property MainCityUI view

    title: Theme.text("gift_title")
    topInset: Theme.barHeight
    contentWidth: 640
    contentHeight: entries.height

    Column {
        id: entries
        spacing: 12
        Purse { anchors.horizontalCenter: parent.horizontalCenter; diamonds: gifts.view.diamonds }
        Repeater {
            model: gifts.view.gifts
            WordButton {
                required property var modelData

                objectName: modelData.id
                width: 640
                isRed: !modelData.isClaimed
                text: modelData.title
                onActivated: gifts.view.visit(modelData.id)
            }
        }
    }
}
