import QtQuick
import Varnu

// A text of the game with its colours and small pictures.
GameText {
    property string markup

    text: Texts.rich(markup, size)
    textFormat: Text.StyledText
    wrapMode: Text.Wrap
}
