import QtQuick
import Varnu

// Saves a picture of a result: the game's name, the result, and the verdict.
WordButton {
    id: button

    property string verdict
    property Component result

    objectName: "share"
    width: 240
    text: Theme.text("share_button")
    tooltip: Theme.text("share_tooltip")
    onActivated: card.active = true

    ScreenshotTaker { id: taker; onFinished: card.active = false }
    Loader {
        id: card
        x: -10000 // drawn for the picture alone
        active: false
        onLoaded: taker.Share(item)
        sourceComponent: Rectangle {
            width: 1200
            height: 900
            color: Theme.plaster

            Frame { name: "dialog"; anchors.fill: parent }
            Column {
                anchors.centerIn: parent
                width: 1060
                spacing: 22
                TitleText { anchors.horizontalCenter: parent.horizontalCenter; text: Theme.text("credits_game"); size: 64; color: Theme.red }
                Loader { width: parent.width; sourceComponent: button.result }
                GameText { width: parent.width; text: button.verdict; size: 34; wrapMode: Text.Wrap; horizontalAlignment: Text.AlignHCenter }
            }
        }
    }
}
