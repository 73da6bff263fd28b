import QtQuick
import Varnu

// A great moment of the game.
Loader {
    anchors.fill: parent
    active: view.isShown
    sourceComponent: GreatPicture { image: view.image; caption: view.caption; onClosed: view.close() }

    FullScreenView { id: view }
}
