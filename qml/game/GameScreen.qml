import QtQuick
import Varnu

// The running game, from the ground up.
Item {
    id: screen

    MapCamera { id: mapCamera; viewport: Qt.size(screen.width, screen.height); onChanged: Hand.rest() }
    CellsView { id: cellsView }
    ScreeshotController {
        id: capture
        HotKey { key: Qt.Key_I; onPressed: capture.nextHudMode() }
        HotKey { key: Qt.Key_Y; onPressed: capture.scrollTechs(false) }
        HotKey { key: Qt.Key_U; onPressed: capture.scrollTechs(true) }
    }

    MapLayer { id: map; anchors.fill: parent; camera: mapCamera }

    Stage { WeatherLayer { anchors.fill: parent; camera: mapCamera } }

    MapInput {
        anchors.fill: parent
        camera: mapCamera
        CellLayer { anchors.fill: parent; camera: mapCamera; view: cellsView; hiddenCell: map.hiddenCell }
    }

    Stage {
        WorkerLayer { anchors.fill: parent; visible: capture.isCanvasShown; camera: mapCamera }
        DragHint { anchors.fill: parent; visible: !cellsView.hasOpened; camera: mapCamera }
        CourtButtons { visible: capture.isCanvasShown; court: courtScreen; shop: shopScreen.shop }
        Hud {
            anchors.fill: parent
            visible: capture.isCanvasShown
            availableCults: cults.available
            availableTechs: techs.available
            cells: cellsView
            GameMenu {}
        }
        CultScreen { id: cults }
        TechScreen { id: techs }
        BuildScreen {}
        WonderBuilder {}
        QuizScreen {}
        CourtScreen { id: courtScreen }
        ShopScreen { id: shopScreen }
    }
    LoadedEvents {}
    // Over all else here: who has hidden the buttons by chance finds no other way back.
    EscapeKey { visible: capture.hidesSomething; onPressed: capture.showAll() }
}
