import QtQuick
import QtQuick.Templates as T
import Varnu

// The player's name in a cartouche.
T.TextField {
    id: field

    // From 0 to 1: the empty field asks for a name, in red.
    property real reminder: 0
    // How far its label stands out to the left.
    readonly property real labelReach: label.width + 16

    objectName: "name"
    width: 480
    height: 76
    leftPadding: 36
    rightPadding: 36
    maximumLength: 24
    selectByMouse: true
    color: Theme.ink
    selectionColor: Theme.blue
    selectedTextColor: Theme.white
    font { family: Theme.titleFont; bold: true; pixelSize: 34 }
    horizontalAlignment: TextInput.AlignHCenter
    verticalAlignment: TextInput.AlignVCenter
    background: Rectangle {
        radius: height / 2
        color: "#fbf2da"
        border { color: field.activeFocus ? Theme.blue : Theme.ink; width: 4 }

        Rectangle {
            anchors { fill: parent; margins: 4 }
            radius: height / 2
            color: "transparent"
            border { color: Theme.gold; width: 4 }
        }
        GameText {
            id: label
            objectName: "nameLabel"
            anchors { right: parent.left; rightMargin: 16; verticalCenter: parent.verticalCenter }
            text: Theme.text("ui_your_name")
            size: 26
        }
        GameText {
            objectName: "placeholder"
            anchors.centerIn: parent
            visible: field.length === 0 && field.preeditText === ""
            text: Theme.text("ui_enter_name")
            color: Qt.tint("#8c7a62", Qt.rgba(1, 0, 0, field.reminder))
        }
    }
}
