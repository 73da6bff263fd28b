import QtQuick
import Varnu

// A game is running.
Scene {
    GameHost {
        anchors.fill: parent
        GameScreen {}
    }
}
