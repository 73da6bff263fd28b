import QtQuick
import Varnu

// Stands in for the game where its land cannot be drawn.
Window {
    width: 720
    height: 200
    visible: true
    color: Theme.night
    title: Theme.text("credits_game")

    GameText {
        anchors { fill: parent; margins: 30 }
        text: Theme.text("ui_no_graphics")
        size: 24
        color: Theme.white
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
