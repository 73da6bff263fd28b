import QtQuick
import Varnu

// One picture over the whole screen, and a caption in its sky.
Rectangle {
    id: screen

    property string image
    property string caption
    readonly property bool isSheet: true

    signal closed

    objectName: "fullScreen"
    color: Theme.night

    Shield {}
    EscapeKey { onPressed: screen.closed() }
    Image {
        id: picture
        anchors.centerIn: parent
        width: Math.min(parent.width, parent.height * 16 / 9)
        height: width * 9 / 16
        source: Pictures.get("full_screen", screen.image)
        cache: false

        IconsRichText {
            objectName: "caption"
            anchors.horizontalCenter: parent.horizontalCenter
            y: picture.height * 0.14
            width: picture.width * 0.8
            height: picture.height * 0.17
            markup: screen.caption
            size: 56
            font { family: Theme.titleFont; bold: true }
            fontSizeMode: Text.Fit
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    GameButton {
        objectName: "closeEvent"
        anchors { horizontalCenter: parent.horizontalCenter; bottom: picture.bottom; bottomMargin: 84 }
        isRed: true
        text: Theme.text("ui_continue")
        onClicked: screen.closed()
    }
}
