import QtQuick
import Varnu

// Tells the player something for as long as there is a message. The last of its buttons goes on.
Loader {
    id: notice

    property string title
    property string message
    property var buttons: [Theme.text("ui_continue")]

    signal answered(int button)

    anchors.fill: parent
    z: Theme.confirmationLayer
    active: message !== ""
    sourceComponent: Sheet {
        title: notice.title
        contentWidth: Math.max(860, row.width)
        contentHeight: words.height + 36 + row.height
        onClosed: notice.answered(notice.buttons.length - 1)

        IconsRichText {
            id: words
            objectName: "notice"
            width: parent.width
            markup: notice.message
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            id: row
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            spacing: 20
            Repeater {
                model: notice.buttons
                GameButton {
                    required property string modelData
                    required property int index

                    objectName: "noticeButton" + index
                    text: modelData
                    onClicked: notice.answered(index)
                }
            }
        }
    }
}
