import QtQuick
import QtQuick.Templates as T
import Varnu

// One question of the new-game screen with the answer that stands. The open one points at its cards.
T.AbstractButton {
    id: tab

    required property int key
    required property string header
    required property string choice
    required property string iconId
    required property bool isShown

    objectName: "column" + key
    height: 104
    hoverEnabled: true
    onClicked: Sounds.click()

    Rectangle {
        anchors { horizontalCenter: parent.horizontalCenter; verticalCenter: parent.bottom; verticalCenterOffset: -3 }
        visible: tab.isShown
        width: 28
        height: 28
        rotation: 45
        antialiasing: true
        color: Theme.blue
        border { color: Theme.ink; width: 3 }
    }
    Rectangle {
        anchors.fill: parent
        radius: 14
        color: tab.isShown ? Theme.blue : tab.hovered || tab.visualFocus ? Theme.white : Qt.darker(Theme.plaster, 1.04)
        border { color: Theme.ink; width: 3 }

        Rectangle {
            anchors { fill: parent; margins: 5 }
            radius: 10
            color: "transparent"
            border { color: tab.isShown ? Theme.gold : Theme.ochre; width: 2 }
        }
    }
    Image {
        id: symbol
        anchors { left: parent.left; leftMargin: 14; verticalCenter: parent.verticalCenter }
        width: tab.width > 360 ? 68 : 52
        height: width
        mipmap: true
        source: Pictures.get("icons", tab.iconId)
    }
    Column {
        anchors { left: symbol.right; right: parent.right; margins: 12; verticalCenter: parent.verticalCenter }

        GameText {
            width: parent.width + 6 // rather into the margin than onto a second line
            height: Math.min(implicitHeight, 56)
            text: tab.header
            size: 22
            lineHeight: 0.85
            fontSizeMode: Text.VerticalFit
            minimumPixelSize: 14
            color: tab.isShown ? Theme.white : Theme.ink
            wrapMode: Text.Wrap
        }
        TitleText {
            objectName: "choice"
            width: parent.width
            text: tab.choice
            size: 26
            color: tab.isShown ? "#ffe29a" : Theme.red
            fontSizeMode: Text.HorizontalFit
        }
    }
}
