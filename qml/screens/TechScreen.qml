import QtQuick
import Varnu

// What the people know and could learn.
ModalScreen {
    readonly property alias available: techs.available

    view: TechController { id: techs }
    title: Theme.text("ui_bottom_tech_title")

    Item {
        objectName: "techScreen"

        TechTree {
            anchors { left: parent.left; right: page.left; top: parent.top; bottom: parent.bottom; rightMargin: 20 }
            view: techs
        }
        PaintingPage {
            id: page
            anchors { right: parent.right; top: parent.top; bottom: parent.bottom }
            picture: techs.selected ? techs.picture : Pictures.get("techs", "tech_blank")
            title: techs.title
            description: techs.description

            WordButton {
                objectName: "techDetails"
                width: 220
                text: Theme.text("ui_details_tech_button")
                tooltip: techs.infoTooltip
                tooltipSide: Qt.LeftEdge
                interactable: techs.canShowInfo
                onActivated: techs.showInfoSelected()
            }
            WordButton {
                objectName: "research"
                width: 220
                isRed: true
                text: Theme.text("ui_explore_tech_button")
                tooltip: Theme.text("ui_explore_tech_button_tooltip")
                tooltipSide: Qt.LeftEdge
                interactable: techs.canExplore
                onActivated: techs.exploreSelected()
            }
        }
    }
}
