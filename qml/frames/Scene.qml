import QtQuick
import Varnu

// What fills the window between two loading screens. It comes up when it is ready.
Item {
    property bool isReady: true
}
