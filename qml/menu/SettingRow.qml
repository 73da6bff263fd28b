import QtQuick
import QtQuick.Templates as T
import Varnu

// A slider, and before it the words that tell how it stands.
Item {
    id: row

    property alias name: slider.objectName
    property alias label: words.text
    property alias to: slider.to
    property alias stepSize: slider.stepSize
    property real value

    signal moved(real wanted)
    signal released

    width: parent.width
    height: 66

    GameText {
        id: words
        anchors.verticalCenter: parent.verticalCenter
        width: parent.width - slider.width - 20
        fontSizeMode: Text.HorizontalFit
    }
    GameSlider {
        id: slider
        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
        stepSize: 1
        snapMode: T.Slider.SnapAlways
        value: row.value
        onMoved: row.moved(value)
        onPressedChanged: if (!pressed) row.released()
    }
}
