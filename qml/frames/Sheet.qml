import QtQuick
import Varnu

// A painted sheet before the dimmed screen, with a title and a red cross. What it holds gets the room inside; the
// sheet is as large as asked, or as the window allows.
Item {
    id: sheet

    property string title
    property real contentWidth: roomWidth
    property real contentHeight: roomHeight
    // Stays free above it.
    property real topInset: 0
    property bool canClose: true
    property alias crossName: cross.objectName
    // Where the cross does more than close.
    property alias crossTooltip: cross.tooltip
    // Without it the owner hears the key by an EscapeKey of its own.
    property alias closesByEscape: escapeKey.enabled
    default property alias content: body.data

    readonly property bool isSheet: true
    readonly property real rim: 64
    readonly property real head: title === "" ? rim : 128
    readonly property real roomWidth: width - 2 * rim - 48
    readonly property real roomHeight: height - topInset - head - rim - 24

    signal closed

    anchors.fill: parent

    Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.55 }
    Shield {}
    EscapeKey { id: escapeKey; onPressed: if (sheet.canClose) sheet.closed() }
    Frame {
        name: "dialog"
        anchors { centerIn: parent; verticalCenterOffset: sheet.topInset / 2 }
        width: body.width + 2 * sheet.rim
        height: body.height + sheet.head + sheet.rim

        TitleText {
            objectName: "title"
            anchors { left: parent.left; right: parent.right; margins: sheet.rim + 20 }
            y: 42
            height: 76
            text: sheet.title
            size: 46
            color: Theme.red
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
        Item {
            id: body
            x: sheet.rim
            y: sheet.head
            width: Math.min(sheet.contentWidth, sheet.roomWidth)
            height: Math.min(sheet.contentHeight, sheet.roomHeight)
        }
        RedCross {
            id: cross
            objectName: "redCross"
            anchors { right: parent.right; top: parent.top; margins: -10 }
            interactable: sheet.canClose
            onActivated: sheet.closed()
        }
    }
}
