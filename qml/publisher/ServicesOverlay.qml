import QtQuick
import Varnu

// Over every scene: the wait for an advert, and the tip of the moment.
Stage {
    id: overlay

    readonly property ServicesView view: Program.services
    readonly property int tipCount: view.tipCount

    onTipCountChanged: bounce.restart()

    Rectangle {
        anchors.fill: parent
        visible: overlay.view.advertSeconds > 0
        color: Qt.alpha(Theme.night, 0.85)

        Shield {}
        TitleText {
            objectName: "advertWait"
            anchors.centerIn: parent
            text: Theme.text("shop_advert_loading", overlay.view.advertSeconds)
            color: Theme.white
        }
    }
    Frame {
        id: tip
        name: "tooltip"
        anchors.horizontalCenter: parent.horizontalCenter
        y: Theme.barHeight + 16
        width: words.contentWidth + 72
        height: words.height + 44
        visible: overlay.view.tip !== ""

        GameText {
            id: words
            objectName: "tip"
            x: 36
            y: 22
            width: Math.min(1300, overlay.width - 120)
            text: overlay.view.tip
            size: 34
            wrapMode: Text.Wrap
        }
        NumberAnimation { id: bounce; target: tip; property: "scale"; from: 0; to: 1; duration: 300; easing.type: Easing.OutBack }
    }
}
