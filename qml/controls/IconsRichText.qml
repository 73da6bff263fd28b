import QtQuick
import Varnu

// A text of the game with its colours and small pictures.
GameText {
    property string markup
    // Its colours are the bright ones then.
    property bool isOnDark: false

    text: Texts.rich(markup, size, isOnDark, Theme.scale)
    // The lighter format lets a line end before any picture.
    textFormat: wrapMode !== Text.NoWrap && markup.includes("<icon=") ? Text.RichText : Text.StyledText
    wrapMode: Text.Wrap
}
