import QtQuick
import Varnu

// An arrow that flies in an arc over the front.
Image {
    id: arrow

    property real start
    property real reach
    property real rise
    property real flown: 1

    // Direction: 1 to the right, -1 to the left.
    function shoot(front, direction) {
        start = front - direction * (180 + Math.random() * 220)
        reach = front + direction * (120 + Math.random() * 300) - start
        rise = 110 + Math.random() * 110
        flight.restart()
    }

    x: start + reach * flown - width / 2
    y: 250 - 4 * rise * flown * (1 - flown)
    width: 84
    height: 14
    rotation: Math.atan2(4 * rise * (2 * flown - 1), reach) * 180 / Math.PI
    visible: flown < 1
    source: "arrow.svg"

    NumberAnimation { id: flight; target: arrow; property: "flown"; from: 0; to: 1; duration: 850 }
}
