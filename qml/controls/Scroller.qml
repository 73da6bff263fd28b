import QtQuick
import Varnu

// Shows a part of what is too high for it, and then a handle at its right side that tells which part.
Flickable {
    id: scroller

    readonly property bool overflows: contentHeight > height + 1

    clip: overflows
    interactive: overflows
    boundsBehavior: Flickable.StopAtBounds

    BorderImage {
        parent: scroller
        anchors.right: parent.right
        y: scroller.visibleArea.yPosition * scroller.height
        height: scroller.visibleArea.heightRatio * scroller.height / scale
        scale: 0.6
        transformOrigin: Item.TopRight
        visible: scroller.overflows
        source: Pictures.part("scroll_handle")
        border { top: 14; bottom: 14 }
    }
}
