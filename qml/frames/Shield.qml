import QtQuick
import Varnu

// Keeps clicks, drags, the wheel and the mouse's passing from what lies behind it.
MouseArea {
    anchors.fill: parent
    acceptedButtons: Qt.AllButtons
    hoverEnabled: true
    preventStealing: true
    onWheel: (wheel) => wheel.accepted = true
}
