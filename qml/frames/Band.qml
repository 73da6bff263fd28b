import QtQuick
import Varnu

// A strip of stars over the whole width, as on the upper edge of a wall painting.
Image {
    property string tint: "blue"

    anchors { left: parent.left; right: parent.right }
    height: 40
    source: Pictures.part("band_" + tint)
    fillMode: Image.TileHorizontally
}
