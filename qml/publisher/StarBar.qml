import QtQuick
import Varnu

// The stars that a hero has, and pale those that may come.
Row {
    id: bar

    property int stars
    property int most

    Repeater {
        model: Math.min(bar.most, 10)
        Image {
            required property int index

            width: 38
            height: 38
            source: "star.svg"
            opacity: index < bar.stars ? 1 : 0.25
            mipmap: true
        }
    }
}
