import QtQuick
import Varnu

// The running game, from the ground up.
Item {
    id: screen

    MapCamera { id: mapCamera; viewport: Qt.size(screen.width, screen.height) }
    CellsView { id: cellsView }

    MapLayer { id: map; anchors.fill: parent; camera: mapCamera }

    CellLayer { anchors.fill: parent; camera: mapCamera; view: cellsView; hiddenCell: map.hiddenCell }

    Stage {
        WeatherLayer { anchors.fill: parent; camera: mapCamera }
        WorkerLayer { anchors.fill: parent; camera: mapCamera }
        DragHint { anchors.fill: parent; camera: mapCamera }
        Hud {
            anchors.fill: parent
            availableCults: cults.available
            availableTechs: techs.available
            isCellMenuOpen: cellsView.hasOpened
            GameMenu {}
        }
        CultScreen { id: cults }
        TechScreen { id: techs }
        WonderBuilder {}
        QuizScreen {}
    }
}
