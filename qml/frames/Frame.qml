import QtQuick
import Varnu

// A painted frame that grows with what it holds: "panel", "dialog", "tooltip", "slot" with their
// ground, "border_blue", "border_red" without.
BorderImage {
    property string name: "panel"
    readonly property int corner: ({ panel: 40, dialog: 34, tooltip: 18, slot: 24 })[name] ?? 30

    source: Pictures.part(name)
    border { left: corner; right: corner; top: corner; bottom: corner }
    horizontalTileMode: name === "dialog" ? BorderImage.Round : BorderImage.Stretch
    verticalTileMode: horizontalTileMode

    // The coloured blocks of the dialog's border repeat, its ground must not.
    Image {
        anchors { fill: parent; margins: 33 }
        visible: parent.name === "dialog"
        source: visible ? Pictures.file("ground/plaster") : ""
        fillMode: Image.Tile
    }
}
