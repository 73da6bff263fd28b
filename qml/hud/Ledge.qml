import QtQuick
import Varnu

// A piece of the painted wall that reaches in over the edge of the window, with the dialogs' border drawn smaller.
Item {
    id: ledge

    // Those of its edges that lie on the window's and have no border: Qt.TopEdge | Qt.LeftEdge …
    property int openEdges: 0
    readonly property real fineness: 0.5

    function beyond(edge) { return openEdges & edge ? 20 : 0 }

    Frame {
        name: "dialog"
        x: -ledge.beyond(Qt.LeftEdge)
        y: -ledge.beyond(Qt.TopEdge)
        width: (ledge.width - x + ledge.beyond(Qt.RightEdge)) / scale
        height: (ledge.height - y + ledge.beyond(Qt.BottomEdge)) / scale
        scale: ledge.fineness
        transformOrigin: Item.TopLeft
    }
    Shield {}
}
