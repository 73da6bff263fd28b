import QtQuick
import Varnu

// Tells of the selected card: its painting as large as the words leave room for, and the buttons below them.
Frame {
    id: page

    property url picture
    property string title
    property string description
    default property alias buttons: row.data

    name: "tooltip"
    width: 530

    Image {
        id: painting
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 28 }
        width: height
        height: Math.max(0, Math.min(340, row.y - words.height - 58))
        source: page.picture
    }
    Column {
        id: words
        anchors { left: parent.left; right: parent.right; top: painting.bottom; margins: 28; topMargin: 14 }
        spacing: 6
        TitleText {
            objectName: "name"
            width: parent.width
            visible: text !== ""
            text: page.title
            size: 34
            color: Theme.blue
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        IconsRichText {
            objectName: "description"
            width: parent.width
            markup: page.description
            size: 25
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Row {
        id: row
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 26 }
        spacing: 10
    }
}
