import QtQuick
import Varnu

// A small tablet, as large as the words on it.
Frame {
    id: note

    property alias text: words.markup
    property real maximumWidth: 620

    name: "tooltip"
    width: Math.ceil(words.contentWidth) + 52
    height: words.height + 36

    IconsRichText {
        id: words
        x: 26
        y: 18
        width: note.maximumWidth
        size: Hand.isOnPhone(Window.width, Window.height) ? 40 : 26
    }
}
