import QtQuick
import QtQuick.Templates as T
import Varnu

// Own look on Qt's button logic: keyboard, touch and accessibility come with the template.
T.Button {
    id: button

    property bool isRed: false
    property real size: 34

    readonly property string look: !enabled ? "disabled" : down ? "pressed" : hovered || visualFocus ? "hover" : "regular"

    implicitWidth: Math.max(220, label.implicitWidth + 96)
    implicitHeight: 76
    onClicked: Sounds.click()
    background: BorderImage {
        source: Pictures.part((button.isRed ? "button_red_" : "button_") + button.look)
        border { left: 34; right: 34; top: 30; bottom: 30 }
    }
    contentItem: TitleText {
        id: label
        text: button.text
        size: button.size
        color: button.enabled ? "#fff6e0" : "#e4d8c2"
        style: Text.Outline
        styleColor: button.enabled ? Theme.ink : "#6f665a"
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
