import QtQuick
import Varnu

// A text of the game with its colours and small pictures.
GameText {
    property string markup
    // Its colours are the bright ones then.
    property bool isOnDark: false

    text: Texts.rich(markup, size, isOnDark)
    textFormat: Text.StyledText
    wrapMode: Text.Wrap
}
