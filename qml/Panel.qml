import QtQuick

// A frame that keeps clicks, drags and the wheel from what lies behind it.
Frame {
    MouseArea {
        anchors.fill: parent
        acceptedButtons: Qt.AllButtons
        hoverEnabled: true
        onWheel: (wheel) => wheel.accepted = true
    }
}
