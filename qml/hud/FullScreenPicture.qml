import QtQuick
import Varnu

// A great moment: one picture, and a caption in its sky.
Loader {
    anchors.fill: parent
    active: view.isShown
    sourceComponent: Rectangle {
        readonly property bool isSheet: true

        objectName: "fullScreen"
        color: Theme.night

        Shield {}
        EscapeKey { onPressed: view.close() }
        Image {
            id: picture
            anchors.centerIn: parent
            width: Math.min(parent.width, parent.height * 16 / 9)
            height: width * 9 / 16
            source: Pictures.get("full_screen", view.image)
            cache: false

            IconsRichText {
                objectName: "caption"
                anchors.horizontalCenter: parent.horizontalCenter
                y: picture.height * 0.14
                width: picture.width * 0.8
                height: picture.height * 0.17
                markup: view.caption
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
            onClicked: view.close()
        }
    }

    FullScreenView { id: view }
}
