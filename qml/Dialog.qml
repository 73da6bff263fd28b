import QtQuick

// A sheet over the screen: a title, what it holds, and a button that closes it.
Panel {
    id: dialog

    property string title
    property string closeText: Theme.text("ui_close_button")
    default property alias content: body.data
    signal closed

    name: "dialog"
    width: 1180
    height: column.height + 140

    Column {
        id: column
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 62 }
        width: parent.width - 180
        spacing: 26

        TitleText {
            width: parent.width
            text: dialog.title
            color: Theme.red
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
        }
        Column {
            id: body
            width: parent.width
            spacing: 12
        }
        GameButton {
            anchors.horizontalCenter: parent.horizontalCenter
            objectName: "close"
            text: dialog.closeText
            onClicked: dialog.closed()
        }
    }
}
