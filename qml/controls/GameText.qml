import QtQuick
import Varnu

Text {
    property real size: 30

    textFormat: Text.PlainText // Qt would take a saved name for markup, and fetch the pictures that it names
    color: Theme.ink
    font { family: Theme.font; pixelSize: size }
}
