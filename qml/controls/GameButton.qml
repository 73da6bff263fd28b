import QtQuick
import QtQuick.Templates as T
import Varnu

// Own look on Qt's button logic: keyboard, touch and accessibility come with the template.
T.Button {
    id: button

    property bool isRed: false
    property real size: 34

    readonly property string look: !enabled ? "disabled" : down ? "pressed" : hovered || visualFocus ? "hover" : "regular"

    implicitWidth: Math.max(220, words.advanceWidth + 96)
    implicitHeight: 76
    background: ButtonFace { isRed: button.isRed; look: button.look }
    leftPadding: 28
    rightPadding: 28
    contentItem: ButtonLabel { id: label; text: button.text; size: button.size; isLit: button.enabled; fontSizeMode: Text.HorizontalFit }
    onClicked: Sounds.click()

    TextMetrics { id: words; text: button.text; font: label.font }
}
