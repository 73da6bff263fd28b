import QtQuick
import QtQuick.Templates as T
import Varnu

T.Slider {
    id: slider

    implicitWidth: 520
    implicitHeight: 60
    background: BorderImage {
        anchors.verticalCenter: parent.verticalCenter
        width: parent.width
        height: 24
        source: Pictures.part("slider_track")
        border { left: 12; right: 12; top: 11; bottom: 11 }
    }
    handle: Image {
        x: slider.visualPosition * (slider.width - width)
        anchors.verticalCenter: parent.verticalCenter
        width: 56
        height: 56
        source: Pictures.part("slider_handle")
    }
}
