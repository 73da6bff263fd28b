import QtQuick
import Varnu

// A game is running.
Scene {
    Shortcut { sequence: "F5"; enabled: !Program.loading.shown; onActivated: Program.game.quicksave() }
    Shortcut { sequence: "F9"; enabled: !Program.loading.shown; onActivated: Program.game.quickload() }
    GameHost {
        anchors.fill: parent
        GameScreen {}
    }
}
