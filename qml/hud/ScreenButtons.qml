import QtQuick
import Varnu

// The ways to the other map, to the gods and to knowledge.
Ledge {
    id: corner

    required property ButtonsController view
    property int availableCults
    property int availableTechs

    width: 460
    height: 116
    openEdges: Qt.LeftEdge | Qt.BottomEdge

    Row {
        x: 22
        y: -40
        spacing: 28

        MainButton {
            objectName: "map"
            status: corner.view.map
            disc: "menu_green"
            picture: Pictures.get("icons", corner.view.mapIcon)
            text: Theme.text(corner.view.mapIcon === "icon_pyramids" ? "ui_map_button_varnu_label" : "ui_map_button_city_label")
            onActivated: corner.view.switchMap()
        }
        MainButton {
            objectName: "cults"
            status: corner.view.cults
            badge: corner.availableCults
            disc: "menu_violet"
            picture: Pictures.get("icons", "icons_cult")
            text: Theme.text("ui_bottom_cults_title")
            onActivated: corner.view.open("cults")
        }
        MainButton {
            objectName: "techs"
            status: corner.view.techs
            badge: corner.availableTechs
            disc: "menu_blue"
            picture: Pictures.get("icons", "icon_ankh")
            text: Theme.text("ui_bottom_tech_title")
            onActivated: corner.view.open("techs")
        }
    }
}
