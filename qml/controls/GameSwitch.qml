import QtQuick
import QtQuick.Templates as T
import Varnu

T.Switch {
    id: control

    implicitWidth: picture.width + label.implicitWidth + 24
    implicitHeight: 60
    indicator: Image {
        id: picture
        anchors.verticalCenter: parent.verticalCenter
        source: Pictures.part(control.checked ? "toggle_on" : "toggle_off")
    }
    contentItem: GameText {
        id: label
        leftPadding: picture.width + 24
        text: control.text
        verticalAlignment: Text.AlignVCenter
    }
}
