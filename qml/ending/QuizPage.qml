import QtQuick
import Varnu

// A question with its answers: below a wide painting, or beside an upright one.
Item {
    id: page

    property string fresco
    property string message
    property var options: []
    readonly property bool isWide: painting.implicitWidth > painting.implicitHeight

    signal chosen(int option)

    anchors.fill: parent

    Image {
        id: painting
        width: page.isWide ? parent.width : 0.42 * parent.width
        height: page.isWide ? 430 : parent.height
        source: Pictures.get("frescs", page.fresco)
        fillMode: Image.PreserveAspectFit
        mipmap: true
        cache: false
    }
    GameText {
        id: question
        objectName: "question"
        anchors { right: parent.right; bottom: buttons.top; bottomMargin: 12 }
        width: page.isWide ? parent.width : parent.width - painting.width - 36
        height: buttons.y - 24 - (page.isWide ? painting.height : 0)
        text: page.message
        size: 34
        wrapMode: Text.Wrap
        fontSizeMode: Text.Fit
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Grid {
        id: buttons
        anchors { horizontalCenter: question.horizontalCenter; bottom: parent.bottom }
        columns: page.isWide ? Math.min(2, page.options.length) : 1
        spacing: 10
        Repeater {
            model: page.options.length // a button stays from question to question, and with it whether the mouse is on it
            WordButton {
                required property int index

                objectName: "option" + index
                width: page.isWide ? page.width / 2 - 60 : question.width
                text: page.options[index] ?? ""
                clicks: false
                onActivated: page.chosen(index)
            }
        }
    }
}
