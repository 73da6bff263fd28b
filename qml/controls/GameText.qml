import QtQuick
import Varnu

Text {
    property real size: 30

    color: Theme.ink
    font { family: Theme.font; pixelSize: size }
}
