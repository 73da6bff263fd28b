import QtQuick

Text {
    property real size: 30

    color: Theme.ink
    font { family: Theme.font; pixelSize: size }
}
