import QtQuick
import Varnu

// A small picture on its coloured tile.
Image {
    id: tile

    property string iconId
    property string backgroundId
    property real inset: width / 9

    source: Pictures.get("IconBackgrounds", backgroundId)
    sourceSize.width: width * Theme.scale > 56 ? 128 : 64 // shrunk to less than half, a picture crumbles

    // A picture may have the colour of its tile.
    Image { anchors { fill: parent; margins: tile.inset } visible: tile.backgroundId !== ""; source: "../controls/glow.svg" }
    Image {
        anchors { fill: parent; margins: tile.inset }
        source: Pictures.get("icons", tile.iconId)
        sourceSize.width: tile.sourceSize.width
        fillMode: Image.PreserveAspectFit
    }
}
