import QtQuick
import Varnu

// A small tablet, as large as the words on it.
Frame {
    id: note

    property alias text: words.markup
    property real maximumWidth: 620
    // For one that lies on the map unasked.
    property bool isSmall: false

    name: "tooltip"
    width: Math.ceil(words.contentWidth) + 2 * words.x
    height: words.height + 2 * words.y

    IconsRichText {
        id: words
        x: note.isSmall ? 17 : 26
        y: note.isSmall ? 11 : 18
        width: note.maximumWidth
        size: Hand.isOnPhone(Window.width, Window.height) ? 40 : note.isSmall ? 22 : 26
    }
}
