import QtQuick
import QtQuick.Templates as T

// Own look on Qt's button logic: keyboard, touch and accessibility come with the template.
T.Button {
    id: button

    implicitWidth: Math.max(300, label.implicitWidth + 80)
    implicitHeight: 76
    background: Rectangle {
        border { color: Theme.ink; width: 4 }
        color: !button.enabled ? "#b9a886" : button.down ? "#8f3420" : button.hovered ? Theme.gold : Theme.red
    }
    contentItem: GameText {
        id: label
        text: button.text
        size: 36
        color: Theme.white
        font.bold: true
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
