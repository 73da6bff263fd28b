import QtQuick
import Varnu

// How far a thing is: a river of lapis in a golden bed.
BorderImage {
    property real value: 0

    height: 64
    source: Pictures.part("button_disabled")
    border { left: 34; right: 34; top: 30; bottom: 30 }

    Item {
        width: parent.width * Math.max(0, Math.min(1, parent.value))
        height: parent.height
        clip: true
        BorderImage {
            width: parent.parent.width
            height: parent.height
            source: Pictures.part("button_regular")
            border { left: 34; right: 34; top: 30; bottom: 30 }
        }
    }
}
